namespace Tavrin;

/// <summary>Purchases through the store.</summary>
public sealed class IAPManager : Component
{
    public static IAPManager? instance => Game.Stage.FindFirst<IAPManager>();

    /// <summary>A payment is under way.</summary>
    public bool isPayment;
}
