namespace Tavrin;

/// <summary>
/// Buys in the store and has each receipt verified by the server. A product stays the player's in the store until the server
/// has credited it, so a purchase is found again whatever ends the game in between.
/// </summary>
public sealed class IAPManager : Manager<IAPManager>
{
    /// <summary>Of a purchase the player has thought better of.</summary>
    const int Cancelled = 1;

    readonly List<(string Product, VERIFY_AND_CLAIM_BILLING_REQ Request)> _qBilling = [];
    (string Product, VERIFY_AND_CLAIM_BILLING_REQ Request)? _currentBilling;

    /// <summary>
    /// From the tap on a price until the server has credited the purchase or nothing came of it; there is one at a time. The
    /// store's payment screens may hide the game meanwhile.
    /// </summary>
    public bool isPayment { get; set; }

    Node? waitMessage;

    IBilling Store => Stage.Services.Billing;

    protected override void Begin()
    {
        this.Listen<VERIFY_AND_CLAIM_BILLING_RES>(OnVerifyAndClaimBillingRes, OnVerifyAndClaimBillingRes);
        foreach (string product in Common.Const.CASH_CODE) Store.Register(product);
        Store.Purchased += OnProductPurchased;
        Store.Connected += OnBillingConnected;
        Store.Connect();
    }

    protected override void OnDestroy()
    {
        if (!IsFirst) return;
        Store.Purchased -= OnProductPurchased;
    }

    /// <summary>Has the server name a purchase, for which the store then asks the money.</summary>
    public void Begin(GOLD_PACKAGE_INFO package)
    {
        if (isPayment) return;
        isPayment = true;
        ShowWait(true);
        this.Ask<GENERATE_PAYLOAD_RES>(new GENERATE_PAYLOAD_REQ { gold_package_info = package }, refused: _ => End());
    }

    void End()
    {
        isPayment = false;
        ShowWait(false);
    }

    void ShowWait(bool show)
    {
        if (show || waitMessage != null) Panel_Wait.Show(ref waitMessage, show, null, SceneBase.FindInstantPanel());
    }

    public void Purchase(string productId, string payload)
    {
        isPayment = true;
        ShowWait(false);
        Store.Purchase(productId, payload);
    }

    /// <summary>Has everything verified that was paid in earlier runs.</summary>
    public void ProcessUnConsumedProducts()
    {
        Store.Queried -= OnRetrieveProductsFinised;
        Store.Queried += OnRetrieveProductsFinised;
        Store.Query();
    }

    void OnBillingConnected(StoreResult result)
    {
        Store.Connected -= OnBillingConnected;
        if (result.Success) Log.Detail("Connected To IAP");
        else Log.Warning("Connection failed To IAP");
    }

    void OnProductPurchased(StoreResult result)
    {
        if (result is { Success: true, Purchase: { } purchase })
        {
            ShowWait(true);
            Verify(purchase);
            Log.Info("Product Purchased : " + purchase.Product);
        }
        else
        {
            Log.Info($"Product Purchase Failed : {result.Code} {result.Purchase?.Product} {result.Message}");
            End();
            if (result.Purchase is { } kept) TryAgain(kept);
            else if (result.Code != Cancelled) SceneBase.OpenMessage(Common.Notice, Game.Text("store_failed"), Panel_MessageDialog.MessageType.OK);
        }
        Log.Detail($"Purchased Response: {result.Code} {result.Message}");
    }

    /// <summary>What was paid at this price is still to be credited, and nothing else can be bought for it before.</summary>
    void TryAgain(StorePurchase kept)
    {
        SceneBase.OpenMessage(Common.Notice, Game.Text("store_kept"), Panel_MessageDialog.MessageType.OK);
        Verify(kept);
    }

    void OnRetrieveProductsFinised(StoreResult result)
    {
        Store.Queried -= OnRetrieveProductsFinised;
        if (result.Success) foreach (string product in Store.Products) if (Store.Owned(product) is { } purchase) Verify(purchase);
        if (!result.Success) Log.Warning($"Connection Response - {result.Code} {result.Message}");
        Log.Detail($"Connection Response: {result.Code} {result.Message}");
    }

    void Verify(StorePurchase purchase)
    {
        if (_currentBilling?.Product == purchase.Product || _qBilling.Exists(b => b.Product == purchase.Product)) return;
        _qBilling.Add((purchase.Product, new() { receipt = purchase.Data, market = "google" }));
    }

    protected override void OnFixedStep()
    {
        bool signedIn = Network.instance?.GetCurrentState() == Network.STATE.CONNECTED_CONTINENT_SERVER;
        if (!signedIn && _currentBilling is { } unanswered)
        {
            // The answer will never come; the server credits a receipt only once, however often it sees it.
            _qBilling.Insert(0, unanswered);
            _currentBilling = null;
        }
        // Nothing may cover the way back to the server. What was asked for without a receipt is lost with the connection.
        if (!signedIn && waitMessage != null)
        {
            ShowWait(false);
            isPayment = _qBilling.Count > 0;
        }
        if (!signedIn || _currentBilling != null || _qBilling.Count == 0) return;
        var next = _qBilling[0];
        _qBilling.RemoveAt(0);
        _currentBilling = next;
        Network.instance!.Send(next.Request);
    }

    void OnVerifyAndClaimBillingRes(VERIFY_AND_CLAIM_BILLING_RES answer)
    {
        // A refused receipt stays with the store, and the next sign-in tries it once more. One that the server will never know
        // would only keep the player from buying again.
        if (_currentBilling is { } verified && answer.err is 0 or (int)ERRCODE.FAIL_UNKNOWN_RECEIPT)
            Store.Consume(verified.Product);
        _currentBilling = null;
        End();
    }
}
