/*
 * Shows and claims the castle's gift, the July gift and the table of daily gifts. OnRefresh of the
 * panel picks one of the three by tab and passes the current time in seconds. The first two are
 * drawn straight from the player's data, while the daily table is asked from the server by
 * AskForDays and kept in days. The field day remembers for which day that was done, so a refresh
 * asks again only when it differs.
 */
namespace Tavrin;

// The gifts that come by themselves.
public sealed partial class Panel_StatueWheel
{
    const int SecondsOfDay = 86400;

    [FromTemplate] UIStatueGift _goDominionGift = null!, _goJulyGift = null!;
    [FromTemplate] UITable _tblDailyGift = null!;
    [FromTemplate] UILabel _lblDailyGiftDayDesc = null!;
    [FromTemplate] UIExtendButton _btnClaimDailyGift = null!;

    List<DAILY_GIFT_INFO> days = [];
    /// <summary>The day for which the table was asked; 0 asks for it.</summary>
    ulong day;

    /// <summary>
    /// The moment itself is not yet due: at now == next_gift_datetime the countdown still stands,
    /// with 0 seconds.
    /// </summary>
    static bool IsDue(DOMINION_GIFT_INFO gift, ulong now) => gift.next_gift_datetime < now;
    static bool IsThere(JULY_GIFT_INFO gift, ulong now) => gift.july_gift_uid != 0 && now < gift.expire_datetime;

    public void RefreshDominionGift(DOMINION_GIFT_INFO gift, ulong now)
    {
        bool due = IsDue(gift, now);
        // An empty time hides the countdown box. When not due, next_gift_datetime is at least now,
        // so the unsigned subtraction cannot wrap.
        _goDominionGift.Set(gift.item_brief_info, due, due ? "" : Common.ConvertSecToTimeString3((int)(gift.next_gift_datetime - now)));
    }

    public void RefreshJulyGift(JULY_GIFT_INFO gift, ulong now)
    {
        bool there = IsThere(gift, now);
        // Without a gift null goes in, which makes Set show boxNone instead of the item.
        _goJulyGift.Set(there ? gift.item_brief_info : null, there, there ? Common.ConvertSecToTimeString(gift.expire_datetime - now) : "");
    }

    /// <summary>At midnight there is another gift.</summary>
    void ShowDays(ulong now)
    {
        // Days are counted by whole division: 172799 / 86400 = 1 and 172800 / 86400 = 2, so the
        // number changes at midnight of the server's count.
        if (day != now / SecondsOfDay)
        {
            // Noted before asking, or each refresh until the answer came would send another
            // request.
            day = now / SecondsOfDay;
            AskForDays();
        }
        _tblDailyGift.Show("boxDailyGift", days, static gift => gift.day, static (boxDailyGift cell, DAILY_GIFT_INFO gift) => cell.SetData(gift));
        var today = days.Find(static gift => gift.today == 1);
        _lblDailyGiftDayDesc.Text = today == null ? "" : Game.Text("1729", today.day);
        // Without an entry for today the comparison with null is false, so the button is off as
        // well.
        _btnClaimDailyGift.isEnabled = today?.claimed == 0;
    }

    void AskForDays() => Ask<GET_DAILY_GIFT_TABLE_RES>(new GET_DAILY_GIFT_TABLE_REQ(), answer =>
    {
        days = answer.daily_gifts ?? [];
        // The tab's mark reads this flag, so it follows every table that arrives, also the one
        // asked for after a claim.
        DataManager.instance!.mHaveDailyGift = days.Exists(static gift => gift is { today: 1, claimed: 0 });
    });

    public void OnClaimDominionGift() => Ask<CLAIM_DOMINION_GIFT_RES>(new CLAIM_DOMINION_GIFT_REQ());
    public void OnClaimJulyGift() => Ask<CLAIM_JULY_GIFT_RES>(new CLAIM_JULY_GIFT_REQ());
    /// <summary>
    /// Asks for the whole table again, so that the claimed mark comes from the server and is not
    /// guessed here.
    /// </summary>
    public void OnClaimDailyGift() => Ask<CLAIM_DAILY_GIFT_RES>(new CLAIM_DAILY_GIFT_REQ(), _ => AskForDays());
}

/// <summary>One gift of the statue and when it is there.</summary>
public sealed class UIStatueGift : Component
{
    [FromTemplate] UITexture statue = null!, _texItem = null!;
    [FromTemplate] UILabel _lblName = null!, _lblAmount = null!, _lblTime = null!;
    [FromTemplate] UIExtendButton _btnClaim = null!;
    [FromTemplate] Node boxExist = null!, boxNone = null!, boxTime = null!;

    protected override void OnStart() => statue.MainTexture = Common.GetMonumentTexture();

    public void Set(ITEM_BRIEF_INFO? gift, bool claimable, string time)
    {
        (boxExist.Active, boxNone.Active) = (gift != null, gift == null);
        _btnClaim.isEnabled = claimable;
        _lblTime.Text = time;
        boxTime.Active = time.Length > 0;
        // The item's picture and labels keep their last values, out of sight with boxExist.
        if (gift == null) return;
        _texItem.MainTexture = Common.GetItemTexture(gift.item_code);
        _lblName.Text = Common.GetItemName(gift.item_code) ?? "";
        _lblAmount.Text = Common.ConvertTimes(gift.item_amount);
    }
}

/// <summary>One day's gift.</summary>
public sealed class boxDailyGift : Component
{
    [FromTemplate] Node _goSelectCheck = null!, _today = null!;
    [FromTemplate] UISprite _frame = null!;
    [FromTemplate] UITexture _textIcon = null!;
    [FromTemplate] UILabel _lblDay = null!, _lblAmount = null!;

    public void SetData(DAILY_GIFT_INFO gift)
    {
        bool claimed = gift.claimed != 0, today = gift.today == 1;
        (_goSelectCheck.Active, _today.Active) = (claimed, today);
        _frame.SpriteName = today ? "selection_frame2" : "frame3";
        _lblDay.Text = today ? Game.Text("1732") : Game.Text("statue_day", gift.day);
        _textIcon.MainTexture = Common.GetItemTexture(gift.item_brief_info!.item_code);
        // Set both ways, so a cell that is filled again with an unclaimed gift loses its grey.
        Common.SetGray(_textIcon.Material, claimed);
        // How many it was no longer matters once it is taken.
        _lblAmount.Text = claimed ? "" : Common.ConvertTimes(gift.item_brief_info.item_amount);
    }
}
