namespace Tavrin;

/// <summary>What tells a castle on the map from others of its size: its guild's emblem beside the name, and whether it burns.</summary>
public sealed class CastleMarks : Component
{
    /// <summary>Room for the level between the emblem and the name.</summary>
    const float Aside = 0.72f;

    static readonly Vector3 fire = new(0.33f, -0.542f, 0);

    [FromTemplate] WorldSprite[] sprMark = null!;
    [FromTemplate] WorldSprite _sprObject = null!;

    Node? _fireParticle;
    DOMINION_BRIEF_INFO lord = new();

    /// <param name="length">Of the label, whose left end the emblem stands at.</param>
    public void Show(DOMINION_BRIEF_INFO lord, float length)
    {
        this.lord = lord;
        bool shown = lord.guild_emblem_code.Length >= 6;
        for (int i = 0; i < sprMark.Length; i++)
        {
            sprMark[i].Node.Active = shown;
            if (shown) sprMark[i].PictureName = $"emb_{i + 1}_{lord.guild_emblem_code.Substring(i * 2, 2)}";
        }
        if (!shown) return;
        var holder = sprMark[0].Node.Parent!;
        holder.LocalPosition = holder.LocalPosition with { X = -length / 2 - Aside };
    }

    protected override void OnRefresh()
    {
        bool burns = lord.fire_type != 0 && lord.fire_end_datetime > DataManager.instance!.GetDBTimestamp();
        if (!burns)
        {
            _fireParticle.OrNone()?.Destroy();
            _fireParticle = null;
            return;
        }
        _fireParticle ??= Common.CreateLocalPaticleEffect(_sprObject.Node, Common.GAME_EFFECT.FIELDFIRE, _sprObject.LocalBounds.Centre - fire);
        if (_fireParticle != null)
            ParticleSystem.SetStartColour(_fireParticle, Colour.White.Fade(lord.fire_type == (int)FIRE_TYPE.FIRE_TYPE_1 ? 30 / 255f : 1));
    }
}
