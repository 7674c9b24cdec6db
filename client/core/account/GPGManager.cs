namespace Tavrin;

/// <summary>Signs in with the account of the machine's games service.</summary>
public sealed class GPGManager : Manager<GPGManager>
{
    IGamesService Games => Stage.Services.Games;

    protected override void Begin() => Games.Activate();

    /// <summary>Takes up this account, or the device's own when it cannot be had.</summary>
    public void Check()
    {
        if (Games.IsSignedIn) TakeIdentity();
        else Games.SignIn(done =>
        {
            if (done) TakeIdentity();
            else DataManager.instance?.UseDevice();
        });
    }

    /// <summary>Asks the server to bind an account of the player's choice to his castle.</summary>
    public void AccountBind() => SignInAgain(() => Bind());

    /// <param name="force">Takes the account from another castle that holds it.</param>
    public void Bind(bool force = false) => Network.instance?.Send(new BIND_ACCOUNT_REQ
    {
        account_type = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE,
        id = Games.UserId, name = Games.UserName, email = Games.Email, force = force ? 1 : 0,
    });

    /// <summary>Goes on with the castle of another account.</summary>
    public void AccountChange() => SignInAgain(() =>
    {
        TakeIdentity();
        Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST), (int)Common.AUTH_TYPE.GOOGLE);
        Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_GOOGLE), Games.UserId);
        Game.Settings.Flush();
        Stage.Scenes.Load(GameScenes.Title);
    });

    public void SignOut() => Games.SignOut();

    // Signing out first lets the player choose an account anew.
    void SignInAgain(Action then)
    {
        if (Games.IsSignedIn) SignOut();
        Games.SignIn(done =>
        {
            if (done) then();
        });
    }

    void TakeIdentity()
    {
        if (DataManager.instance is not { } player) return;
        (player.mAuthType, player.auth_id, player.auth_name, player.auth_email) = (Common.AUTH_TYPE.GOOGLE, Games.UserId, Games.UserName, Games.Email);
    }
}
