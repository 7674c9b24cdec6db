using System.Security.Cryptography;
using System.Text.Json;

namespace Tavrin;

/// <summary>
/// Sells for play money where a machine has no store of its own. What is paid is written down before anybody hears of it, and
/// kept until it is consumed.
/// </summary>
public sealed class LocalStore(Stage stage, Settings owned) : IBilling
{
    const int Cancelled = 1, Failed = 6, AlreadyOwned = 7, NotOwned = 8;

    readonly List<string> products = [];

    public event Action<StoreResult>? Connected, Purchased, Consumed, Queried;

    public IReadOnlyList<string> Products => products;

    public void Register(string product)
    {
        if (!products.Contains(product)) products.Add(product);
    }

    public void Connect() => stage.Post(() => Connected?.Invoke(new(true, 0, "")));

    public void Query() => stage.Post(() => Queried?.Invoke(new(true, 0, "")));

    public StorePurchase? Owned(string product) => owned.Has(product) ? new(product, owned.Get(product)) : null;

    public void Purchase(string product, string payload)
    {
        if (IsOwned(product)) return;
        // "orvane_4.99_1" costs 4.99.
        string price = product.Split('_')[1];
        bool paid = false;
        var question = SceneBase.OpenMessage(Game.Text("store_title"), Game.Text("store_pay", price), Panel_MessageDialog.MessageType.YESNO, () =>
        {
            paid = true;
            Pay(product, payload);
        });
        // The dialog can go in many ways; only one of them is yes.
        question?.Add<Farewell>().Gone = () => stage.Post(() =>
        {
            if (!paid) End(Cancelled, "User cancelled");
        });
    }

    sealed class Farewell : Component
    {
        public Action? Gone;

        protected override void OnDestroy() => Gone?.Invoke();
    }

    /// <summary>A kept receipt is money paid: another never takes its place.</summary>
    bool IsOwned(string product)
    {
        if (Owned(product) is not { } kept) return false;
        End(AlreadyOwned, "Item already owned", kept);
        return true;
    }

    void Pay(string product, string payload)
    {
        if (IsOwned(product)) return;
        owned.Set(product, JsonSerializer.Serialize(new
        {
            orderId = Convert.ToHexString(RandomNumberGenerator.GetBytes(8)),
            packageName = Game.PackageName,
            productId = product,
            purchaseTime = new DateTimeOffset(stage.Clock.Now).ToUnixTimeMilliseconds(),
            purchaseState = 0,
            developerPayload = payload,
        }));
        if (owned.Flush()) stage.Post(() => Purchased?.Invoke(new(true, 0, "Success", Owned(product))));
        else
        {
            owned.Delete(product);
            End(Failed, "The purchase could not be kept");
        }
    }

    void End(int code, string message, StorePurchase? kept = null) => stage.Post(() => Purchased?.Invoke(new(false, code, message, kept)));

    public void Consume(string product)
    {
        bool had = owned.Has(product);
        owned.Delete(product);
        owned.Flush();
        stage.Post(() => Consumed?.Invoke(had ? new(true, 0, "Success") : new(false, NotOwned, "Item not owned")));
    }
}
