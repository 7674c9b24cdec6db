namespace Tavrin;

/// <summary>Signs in to the social network. What comes of it may outlive the screen that asked.</summary>
public static class FacebookAccount
{
    static ISocialService Client => Game.Stage.Services.Social;

    /// <summary>Goes on once the player is signed in and his name is known; a sign-in that fails changes nothing.</summary>
    public static void SignIn(Action then)
    {
        var client = Client;
        if (client.IsInitialised) LogIn();
        else
        {
            client.Initialised += OnInit;
            client.Initialise();
        }

        void OnInit(bool done)
        {
            client.Initialised -= OnInit;
            if (client.IsLoggedIn) LoadUser();
            else LogIn();
        }

        void LogIn()
        {
            client.LoggedIn += OnAuth;
            client.LogIn();
        }

        void OnAuth(bool done)
        {
            client.LoggedIn -= OnAuth;
            if (client.IsLoggedIn) LoadUser();
        }

        void LoadUser()
        {
            client.UserLoaded += OnUser;
            client.LoadUser();
        }

        void OnUser(bool done)
        {
            client.UserLoaded -= OnUser;
            if (done) then();
        }
    }

    /// <param name="force">Takes the account from another castle that holds it.</param>
    public static void Bind(bool force = false) => DataManager.BindAccount(ACCOUNT_TYPE.ACCOUNT_TYPE_FB, Client.UserId, Client.UserName, Client.Email, force);

    /// <summary>Goes on with the castle of this account.</summary>
    public static void Change() => DataManager.instance?.ChangeAccount(Common.AUTH_TYPE.FACEBOOK, Client.UserId, Client.UserName, Client.Email);

    public static void LogOut()
    {
        if (Client.IsInitialised) Client.LogOut();
    }
}
