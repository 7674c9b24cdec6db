namespace Engine;

/// <summary>Counts what brought players here; the place for such a service.</summary>
public interface IAttribution
{
    /// <param name="token">Six characters that name the event.</param>
    void Count(string token, double revenue = 0, string currency = "");
}

public sealed class NoAttribution : IAttribution
{
    public void Count(string token, double revenue = 0, string currency = "") { }
}

/// <summary>Services from outside the game. Each is there from the start, if only to say that it is absent.</summary>
public sealed class Services(Stage stage)
{
    public Http Http { get; } = new(stage);
    public Notifications Notifications { get; } = new(stage.Clock);
    public IBilling Billing { get; set; } = new NoBilling(stage);
    public IGamesService Games { get; set; } = new NoGamesService();
    public ISocialService Social { get; set; } = new NoSocialService(stage);
    public IAttribution Attribution { get; set; } = new NoAttribution();

    /// <summary>Somewhere else than on this device a player can have an account.</summary>
    public bool HasOutsideAccounts => Games is not NoGamesService || Social is not NoSocialService;

    /// <summary>The game came from a store where players can tell others what they think of it.</summary>
    public bool HasStorePage { get; set; }

    /// <summary>Where messages can be pushed to; stays empty when no service ever names it.</summary>
    public string PushToken { get; private set; } = "";
    public event Action<string>? PushTokenNamed;

    public void NamePushToken(string token)
    {
        PushToken = token;
        PushTokenNamed?.Invoke(token);
    }
}
