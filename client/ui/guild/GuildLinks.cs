namespace Tavrin;

/// <summary>Ways from the guild's screens to others, which open over them.</summary>
static class GuildLinks
{
    public static void Visit(ulong dominion_uid) => PopUpManager.CreatePushBackPopUp("Panel_Castle", true)?.Get<Panel_Castle>()?.SetTileInfo(dominion_uid);

    /// <summary>A letter to these lords, called by their plain names.</summary>
    public static void Write(params List<string> names) =>
        PopUpManager.CreatePushBackPopUp("Panel_Mail", true)?.Get<Panel_Mail>()?.SetTabType(Panel_Mail.TABTYPE.TAB_COMPOSE).SetMailRecipients(names);
}
