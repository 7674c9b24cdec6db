/*
 * Passes purchases and the query for unconsumed ones to the stage's billing service.
 */
namespace Tavrin;

/// <summary>Purchases through the store.</summary>
public sealed class IAPManager : Component
{
    /// <summary>
    /// Searched anew on every access, so it is null while the stage has none.
    /// </summary>
    public static IAPManager? instance => Game.Stage.FindFirst<IAPManager>();

    /// <summary>A payment is under way.</summary>
    public bool isPayment;

    public void Purchase(string productId, string payload)
    {
        isPayment = true;
        Stage.Services.Billing.Purchase(productId, payload);
    }

    public void ProcessUnConsumedProducts() => Stage.Services.Billing.Query();
}
