namespace Engine;

/// <summary>The account of the machine's games service.</summary>
public interface IGamesService
{
    bool IsSignedIn { get; }
    string UserId { get; }
    string UserName { get; }
    string Email { get; }
    void Activate();
    void SignIn(Action<bool> done);
    void SignOut();
}

/// <summary>Where there is none: signing in fails at once, and the device's own account is used.</summary>
public sealed class NoGamesService : IGamesService
{
    public bool IsSignedIn => false;
    public string UserId => "";
    public string UserName => "";
    public string Email => "";
    public void Activate() { }
    public void SignIn(Action<bool> done) => done(false);
    public void SignOut() { }
}

/// <summary>The account of a social network. Each call ends in its notice; true means it went well.</summary>
public interface ISocialService
{
    event Action<bool>? Initialised, LoggedIn, LoggedOut, UserLoaded, Invited;

    bool IsInitialised { get; }
    bool IsLoggedIn { get; }
    string UserId { get; }
    string UserName { get; }
    string Email { get; }
    void Initialise();
    void LogIn();
    void LogOut();
    void LoadUser();
    void Invite(string title, string message);
    void Count(string happening, IReadOnlyDictionary<string, string>? details = null);
}

/// <summary>Where there is none: every call completes as failed, in a later frame.</summary>
public sealed class NoSocialService(Stage stage) : ISocialService
{
    public event Action<bool>? Initialised, LoggedIn, LoggedOut, UserLoaded, Invited;

    public bool IsInitialised => false;
    public bool IsLoggedIn => false;
    public string UserId => "";
    public string UserName => "";
    public string Email => "";
    public void Initialise() => stage.Post(() => Initialised?.Invoke(false));
    public void LogIn() => stage.Post(() => LoggedIn?.Invoke(false));
    public void LogOut() => stage.Post(() => LoggedOut?.Invoke(false));
    public void LoadUser() => stage.Post(() => UserLoaded?.Invoke(false));
    public void Invite(string title, string message) => stage.Post(() => Invited?.Invoke(false));
    public void Count(string happening, IReadOnlyDictionary<string, string>? details = null) { }
}
