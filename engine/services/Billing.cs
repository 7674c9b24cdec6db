namespace Engine;

/// <param name="Data">The store's record of the purchase, JSON, exactly as the store wrote it.</param>
public sealed record StorePurchase(string Product, string Data);

/// <summary>How a call to the store ended.</summary>
public sealed record StoreResult(bool Success, int Code, string Message, StorePurchase? Purchase = null);

/// <summary>
/// The store that sells for real money. Every call ends in its notice, on the main thread in a later frame; handlers may
/// subscribe and unsubscribe from inside.
/// </summary>
public interface IBilling
{
    event Action<StoreResult>? Connected, Purchased, Consumed, Queried;

    /// <summary>Products made known, in that order.</summary>
    IReadOnlyList<string> Products { get; }

    void Register(string product);
    void Connect();
    /// <param name="payload">Comes back inside the purchase's data.</param>
    void Purchase(string product, string payload);
    void Consume(string product);
    /// <summary>Looks up what the player owns; ask <see cref="Owned"/> after the notice.</summary>
    void Query();
    /// <summary>The purchase of a product that was paid and not yet consumed.</summary>
    StorePurchase? Owned(string product);
}

/// <summary>Where there is no store: every call fails, none is silent.</summary>
public sealed class NoBilling(Stage stage) : IBilling
{
    private static readonly StoreResult s_absent = new(false, 3, "There is no store on this machine.");
    private readonly List<string> _products = [];

    public event Action<StoreResult>? Connected, Purchased, Consumed, Queried;

    public IReadOnlyList<string> Products => _products;

    public void Register(string product)
    {
        if (!_products.Contains(product)) _products.Add(product);
    }

    public void Connect() => stage.Post(() => Connected?.Invoke(s_absent));
    public void Purchase(string product, string payload) => stage.Post(() => Purchased?.Invoke(s_absent));
    public void Consume(string product) => stage.Post(() => Consumed?.Invoke(s_absent));
    public void Query() => stage.Post(() => Queried?.Invoke(s_absent));
    public StorePurchase? Owned(string product) => null;
}
