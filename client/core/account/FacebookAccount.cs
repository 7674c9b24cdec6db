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
    public static void Bind(bool force = false) => Network.instance?.Send(new BIND_ACCOUNT_REQ
    {
        account_type = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_FB,
        id = Client.UserId, name = Client.UserName, email = Client.Email, force = force ? 1 : 0,
    });

    /// <summary>Goes on with the castle of this account.</summary>
    public static void Change()
    {
        var player = DataManager.instance!;
        (player.mAuthType, player.auth_id, player.auth_name, player.auth_email) = (Common.AUTH_TYPE.FACEBOOK, Client.UserId, Client.UserName, Client.Email);
        Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST), (int)Common.AUTH_TYPE.FACEBOOK);
        Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_FACEBOOK), Client.UserId);
        Game.Settings.Flush();
        Game.Stage.Scenes.Load(GameScenes.Title);
    }

    public static void LogOut()
    {
        if (Client.IsInitialised) Client.LogOut();
    }
}
