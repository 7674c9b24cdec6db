namespace Tavrin;

/// <summary>Whoever asks something stands alone: of the screens behind, only cut words would look out at the sides.</summary>
public sealed partial class PopUpManager
{
    bool isAlone;

    protected override void OnLateFrame()
    {
        bool reconnects = Panel_Reconnect.Any;
        var top = Panel_Base._goPopupCur;
        // Without a server only a dialog can say something: why it lets nobody in.
        var speaker = reconnects && top is not Panel_MessageDialog ? null : top;
        bool alone = reconnects || top is { StandsAlone: true };
        // The town and the map lie still behind it, whatever arrow key is held.
        if (alone != isAlone) Controller?.KeySpeed = (isAlone = alone) ? 0 : 1;
        if (curPanel is { } screen) UIRect.Of(screen)?.Fade(!alone);
        // Every frame: an enumerator would be left behind each time.
        for (int i = 0; i < Panel_Base.InstantScreens.Count; i++)
            if (Panel_Base.InstantScreens[i] is var other && other.Alive()) UIRect.Of(other.Node)?.Fade(!alone || other == speaker);
    }
}
