namespace Tavrin;

// The gold store: offers, banners and purchases.
public sealed partial class DataManager
{
    const int RecommendedOffers = 5, Draws = 20, NeverSorted = 3;

    static bool IsLeft(GOLD_PACKAGE_INFO p) => p.num_remain_total != 0 && p.num_remain_daily != 0;

    /// <summary>A package that has just been sold for the last time; the answer to its purchase comes after that news.</summary>
    GOLD_PACKAGE_INFO? soldOut;

    /// <summary>False only where the player pays with play money and has too little of it.</summary>
    public bool CanPay(GOLD_PACKAGE_INFO package) => mPurse == null || package.cash_real <= mPurse;

    /// <summary>Takes over what is on offer, and chooses anew what is recommended and advertised.</summary>
    public void SetGoldPackageList(List<GOLD_PACKAGE_INFO> packages)
    {
        packages.RemoveAll(p => !IsLeft(p));
        mGoldPackages = packages;
        mGoldPackages.Sort(CompareOffers);
        mRecommendGoldPackages = Recommend();
        ChooseBanners();
    }

    /// <summary>Nobody is shown an advert for what he cannot pay.</summary>
    void ChooseBanners()
    {
        var payable = mGoldPackages.FindAll(CanPay);
        mBanner[0] = payable.Where(p => p is { type: not 1, expire_datetime: not 0, icon: not "", category: 1 }).MinBy(p => p.expire_datetime);
        mBanner[1] = payable.Find(p => p is { type: 1, num_remain_total: > 0 })
            ?? mRecommendGoldPackages.Find(p => p.banner.Length > 0 && CanPay(p)) ?? payable.Find(p => p.banner.Length > 0);
    }

    /// <summary>Timed offers first, by their end; all others by their place.</summary>
    static int CompareOffers(GOLD_PACKAGE_INFO a, GOLD_PACKAGE_INFO b) => (EndOf(a), a.order).CompareTo((EndOf(b), b.order));

    static ulong EndOf(GOLD_PACKAGE_INFO p) => p.type != 0 && p.category != NeverSorted && p.expire_datetime != 0 ? p.expire_datetime : ulong.MaxValue;

    /// <summary>Keeps what was recommended before while it lasts and draws the rest by lot; plain gold comes last.</summary>
    List<GOLD_PACKAGE_INFO> Recommend()
    {
        List<GOLD_PACKAGE_INFO> chosen =
        [
            .. mRecommendGoldPackages.Where(p => p.type != 0 && IsLeft(p)).Select(p => GetGoldPackage(p.gold_package_code)).OfType<GOLD_PACKAGE_INFO>(),
        ];
        for (int i = 0; i < Draws && chosen.Count < RecommendedOffers && mGoldPackages.Count > 0; i++)
        {
            var drawn = mGoldPackages[Stage.Random.Next(mGoldPackages.Count)];
            if (drawn.type != 0 && !chosen.Exists(p => p.gold_package_code == drawn.gold_package_code)) chosen.Add(drawn);
        }
        chosen.AddRange(mGoldPackages.Where(p => p.type == 0));
        return chosen;
    }

    void ListenToStore()
    {
        this.Listen<GET_GOLD_PACKAGES_RES>(OnGetGoldPackagesRes);
        this.Listen<UPDATE_GOLD_PACKAGE_NOTI>(OnUpdateGoldPackageNoti);
        this.Listen<UPDATE_PURSE_NOTI>(OnUpdatePurseNoti);
        this.Listen<BUY_PACKAGE_RES>(_ => AskForOffers(), _ => AskForOffers());
        this.Listen<GENERATE_PAYLOAD_RES>(OnGeneratePayloadRes);
        this.Listen<VERIFY_AND_CLAIM_BILLING_RES>(OnVerifyAndClaimBillingRes, _ => AskForOffers());
    }

    void OnGetGoldPackagesRes(GET_GOLD_PACKAGES_RES m)
    {
        if (m.gold_packages != null) SetGoldPackageList(m.gold_packages);
    }

    void OnUpdateGoldPackageNoti(UPDATE_GOLD_PACKAGE_NOTI m)
    {
        if (m.gold_package_info is not { } package) return;
        bool isGone = m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH;
        if (isGone) soldOut = package;
        SetGoldPackageList([.. mGoldPackages.Where(p => p.gold_package_code != package.gold_package_code), .. isGone ? [] : (GOLD_PACKAGE_INFO[])[package]]);
    }

    void OnUpdatePurseNoti(UPDATE_PURSE_NOTI m)
    {
        mPurse = m.money;
        ChooseBanners();
    }

    void AskForOffers() => Ask(new GET_GOLD_PACKAGES_REQ());

    /// <summary>The server knows what is to be paid for; now the store takes the payment.</summary>
    void OnGeneratePayloadRes(GENERATE_PAYLOAD_RES m)
    {
        if (m.gold_package_info is not { } package) return;
        if (Common.Const.CASH_CODE.ElementAtOrDefault(package.cash_type) is { } product) IAPManager.instance?.Purchase(product, m.payload);
        else Log.Error($"the store has nothing for cash type {package.cash_type}");
    }

    void OnVerifyAndClaimBillingRes(VERIFY_AND_CLAIM_BILLING_RES m)
    {
        if ((GetGoldPackage(m.gold_package_code) ?? (soldOut?.gold_package_code == m.gold_package_code ? soldOut : null)) is { } package)
            Common.CountPurchase(package, m.total_pay);
        AskForOffers();
    }
}
