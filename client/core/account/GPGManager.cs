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
    public void Bind(bool force = false) => DataManager.BindAccount(ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE, Games.UserId, Games.UserName, Games.Email, force);

    /// <summary>Goes on with the castle of another account.</summary>
    public void AccountChange() =>
        SignInAgain(() => DataManager.instance?.ChangeAccount(Common.AUTH_TYPE.GOOGLE, Games.UserId, Games.UserName, Games.Email));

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

    void TakeIdentity() => DataManager.instance?.UseAccount(Common.AUTH_TYPE.GOOGLE, Games.UserId, Games.UserName, Games.Email);
}
