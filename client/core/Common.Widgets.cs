namespace Tavrin;

/// <summary>Links, greying and searches in widget trees; effects and the camera in the world.</summary>
public sealed partial class Common
{
    const float BigEffect = 1.5f;

    /// <summary>Each name first among the direct children, then anywhere below.</summary>
    public static Node? FindTransform(Node? target, params ReadOnlySpan<string> names)
    {
        foreach (string name in names) target = target?.Find(name) ?? target?.FindDeep(name);
        return target;
    }

    /// <summary>Shows a place and leads there.</summary>
    public static void LinklableLoaction(UILabel label, LOCATION_INFO location)
    {
        label.Text = ConvertLocation(location);
        LinkTo(location, label);
    }

    /// <summary>A text that names a place, as in 120:300, leads there.</summary>
    public static void LinkNamedPlace(UILabel label)
    {
        if (Panel_ChattingPopup.Places(label.Text).FirstOrDefault() is not { Place: { } place, Word: var word }) return;
        label.Text = label.Text.Replace(word, $"[2f6f9f]{word}{COLOR_END}", StringComparison.Ordinal);
        LinkTo(place, label);
    }

    static void LinkTo(LOCATION_INFO place, UILabel label) => Link(label, () =>
    {
        PopUpManager.CloseAllPopUp();
        GameManagerContainer.GoLocation(place);
    });

    public static void LinkLable(UILabel label, Action? action)
    {
        label.Text = COLOR_YELLOW + label.Text + COLOR_END;
        Link(label, action);
    }

    /// <summary>A portrait leads to its player's castle.</summary>
    public static void LinkPortraitProfile(UIWidget portrait, DOMINION_BRIEF_INFO info, bool closeAllPopup) => Link(portrait, () =>
    {
        if (closeAllPopup) PopUpManager.CloseAllPopUp();
        PopUpManager.CreatePushBackPopUp("Panel_Castle", true)?.Get<Panel_Castle>()?.SetTileInfo(info.uid);
    });

    static void Link(UIWidget widget, Action? action)
    {
        widget.Node.GetOrAdd<UITouchArea>();
        var button = widget.Node.GetOrAdd<UIButton>();
        if (action != null) button.Click.Set(action);
    }

    public static void SetGrayWiget(UIWidget widget, bool gray)
    {
        foreach (var w in widget.Node.GetAllInChildren<UIWidget>())
        {
            if (w is UISprite s) s.GrayScale(gray);
            else if (w is UITexture t) SetGray(t.Material, gray);
            else if (w is UILabel l) l.Colour = gray ? Faded(Colour.White) : Colour.White;
        }
    }

    /// <summary>A text's colour on what is switched off: without its colour and a little weaker, but light on dark stays light and reads well.</summary>
    internal static Colour Faded(Colour colour)
    {
        const float weaker = 0.16f;
        float grey = 0.3f * colour.R + 0.59f * colour.G + 0.11f * colour.B, tone = grey + (0.5f - grey) * 2 * weaker;
        return new(tone, tone, tone, colour.A);
    }

    public static void SetGray(Material material, bool gray) => material.EffectAmount = gray ? 1 : 0;

    /// <summary>Jumps, without a glide.</summary>
    public static void CameraMove(Vector3 position)
    {
        if (Game.Stage.FindFirst<CameraController>() is not { } c) return;
        // A wide window would show the end of the land.
        position = c.Inside(position, c.Zoom);
        c.Node.LocalPosition = c.Node.LocalPosition with { X = position.X, Y = position.Y };
        c.ResetMovement();
    }

    public static void CameraSmoothMove(Vector3 position)
    {
        if (Game.Stage.FindFirst<CameraController>() is { } c) c.Target = position;
    }

    public static Node? CreatePaticleEffect(Node parent, GAME_EFFECT name, Vector3 position)
    {
        var effect = Game.Stage.Templates.Create("fx_" + name, parent);
        if (effect != null) effect.Position = position;
        return effect;
    }

    public static Node? CreateLocalPaticleEffect(Node parent, GAME_EFFECT name, Vector3 position)
    {
        var effect = Game.Stage.Templates.Create("fx_" + name, parent);
        if (effect != null) effect.LocalPosition = position;
        return effect;
    }

    /// <summary>In the middle of a sprite, and larger.</summary>
    public static void CreatePaticleEffect(WorldSprite sprite, GAME_EFFECT name)
    {
        if (CreateLocalPaticleEffect(sprite.Node, name, sprite.LocalBounds.Centre) is { } effect) effect.LocalScale *= BigEffect;
    }
}
