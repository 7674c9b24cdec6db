namespace Tavrin;

/// <summary>
/// Buys in the store and has each receipt verified by the server. A product stays the player's in the store until the server
/// has credited it, so a purchase is found again whatever ends the game in between.
/// </summary>
public sealed class IAPManager : Manager<IAPManager>
{
    readonly List<(string Product, VERIFY_AND_CLAIM_BILLING_REQ Request)> _qBilling = [];
    (string Product, VERIFY_AND_CLAIM_BILLING_REQ Request)? _currentBilling;

    /// <summary>The store's payment screens may hide the game meanwhile.</summary>
    public bool isPayment { get; set; }

    IBilling Store => Stage.Services.Billing;

    protected override void Begin()
    {
        EventManager.StartListening<VERIFY_AND_CLAIM_BILLING_RES>(this, OnVerifyAndClaimBillingRes);
        foreach (string product in Common.Const.CASH_CODE) Store.Register(product);
        Store.Purchased += OnProductPurchased;
        Store.Connected += OnBillingConnected;
        Store.Connect();
    }

    protected override void OnDestroy()
    {
        if (!IsFirst) return;
        Store.Purchased -= OnProductPurchased;
        EventManager.StopListening(this);
    }

    public void Purchase(string productId, string payload)
    {
        isPayment = true;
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
            Verify(purchase);
            Log.Info("Product Purchased : " + purchase.Product);
        }
        else
        {
            Log.Info($"Product Purchase Failed : {result.Code} {result.Purchase?.Product} {result.Message}");
            isPayment = false;
        }
        Log.Detail($"Purchased Response: {result.Code} {result.Message}");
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
        if (!signedIn || _currentBilling != null || _qBilling.Count == 0) return;
        var next = _qBilling[0];
        _qBilling.RemoveAt(0);
        _currentBilling = next;
        Network.instance!.Send(next.Request);
    }

    void OnVerifyAndClaimBillingRes(uint cmd, byte[] stream)
    {
        // A refused receipt stays with the store, and the next sign-in tries it once more.
        if (_currentBilling is { } verified && stream.Read<VERIFY_AND_CLAIM_BILLING_RES>().err == 0)
        {
            Store.Consumed -= OnProductConsumed;
            Store.Consumed += OnProductConsumed;
            Store.Consume(verified.Product);
        }
        _currentBilling = null;
    }

    void OnProductConsumed(StoreResult result)
    {
        Store.Consumed -= OnProductConsumed;
        if (!result.Success) isPayment = false;
    }
}
