using System.Security.Cryptography;
using System.Text;

namespace Tavrin;

/// <summary>Who signs in, and where.</summary>
public sealed partial class DataManager
{
    const int DeviceIdLength = 32;

    /// <summary>The world server's address and port with a colon between them.</summary>
    public string GetServerIp() => Stage.Assets.Bundle("textdata.bndl")?.GetText("server") ?? "";

    /// <summary>Names the file that says where the bundles of this version are.</summary>
    public string GetURL() => $"{AssetBundleServerURL}url_{version}.txt";

    /// <summary>Whether somebody has played here before.</summary>
    public static bool HasSignedIn(Settings settings) => settings.Has(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST));

    /// <summary>Sees to it that this device has a key to its castle.</summary>
    /// <returns>Its fingerprint, by which the server on this machine knows it, but nobody could enter.</returns>
    public static string MakeKey(Settings settings)
    {
        const string device = nameof(Common.OPTION_TYPE.OPTION_AUTH_DEVICE);
        if (settings.Get(device).Length == 0) settings.Set(device, Common.GenerateRandomId(DeviceIdLength));
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(settings.Get(device))));
    }

    /// <summary>Whether the castle can be entered with an account of that kind.</summary>
    public static bool IsBound(ACCOUNT_TYPE type) => instance?.mMyDominion?.bindings?.Exists(b => b.account_type == (int)type) == true;

    /// <summary>Takes up the identity of the last sign-in; a service that fails leaves the device's own account.</summary>
    public void ProcessLogin()
    {
        int kind = Game.Settings.Get(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST), 0);
        // Nothing signs in to the other kinds here; such a setting would wait for ever.
        mAuthType = kind is (int)Common.AUTH_TYPE.FACEBOOK or (int)Common.AUTH_TYPE.GOOGLE ? (Common.AUTH_TYPE)kind : Common.AUTH_TYPE.DEVICE;
        auth_id = auth_email = auth_name = "";
        var social = Stage.Services.Social;
        social.Initialised -= OnInitFB;
        social.Initialised += OnInitFB;
        social.Initialise();
        if (mAuthType == Common.AUTH_TYPE.GOOGLE) GPGManager.instance?.Check();
        if (mAuthType != Common.AUTH_TYPE.DEVICE) return;
        UseDevice();
        KeepSignIn();
    }

    void OnInitFB(bool done)
    {
        var social = Stage.Services.Social;
        social.Initialised -= OnInitFB;
        social.Count("activated");
        if (mAuthType != Common.AUTH_TYPE.FACEBOOK) return;
        if (TakeFacebookUser()) return;
        social.LoggedIn += OnAuthFB;
        social.LogIn();
    }

    void OnAuthFB(bool done)
    {
        Stage.Services.Social.LoggedIn -= OnAuthFB;
        if (!TakeFacebookUser()) UseDevice();
    }

    bool TakeFacebookUser()
    {
        var social = Stage.Services.Social;
        if (!social.IsLoggedIn) return false;
        social.LoadUser();
        UseAccount(Common.AUTH_TYPE.FACEBOOK, social.UserId, "", "");
        return true;
    }

    /// <summary>The ids by which this device opened other castles.</summary>
    const string GivenUpDevices = "OPTION_AUTH_DEVICE_GIVEN_UP";

    static string DeviceId
    {
        get => Game.Settings.Get(nameof(Common.OPTION_TYPE.OPTION_AUTH_DEVICE));
        set => Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_DEVICE), value);
    }

    public static bool HasEarlierDevice => Game.Settings.Get(GivenUpDevices).Length > 0;

    /// <summary>A castle may hang on the device's id, so none is ever forgotten. The way back leads first to the one that was left last.</summary>
    static void GiveUpDevice()
    {
        string earlier = Game.Settings.Get(GivenUpDevices);
        if (DeviceId.Length > 0) Game.Settings.Set(GivenUpDevices, earlier.Length > 0 ? $"{DeviceId},{earlier}" : DeviceId);
    }

    /// <summary>Lets this device into the castle by itself.</summary>
    /// <param name="other">With a new id, as the one it has opens another castle.</param>
    public static BIND_ACCOUNT_REQ BindDevice(bool other)
    {
        if (other) GiveUpDevice();
        if (other || DeviceId.Length == 0) DeviceId = Common.GenerateRandomId(DeviceIdLength);
        return new() { account_type = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_DEVICE_ID, id = DeviceId };
    }

    /// <summary>Goes on with another castle of this device; used again and again it comes to each of them.</summary>
    public void UseEarlierDevice()
    {
        string[] ids = $"{Game.Settings.Get(GivenUpDevices)},{DeviceId}".Split(',', StringSplitOptions.RemoveEmptyEntries);
        Game.Settings.Set(GivenUpDevices, string.Join(',', ids.Skip(1)));
        DeviceId = ids[0];
        ChangeAccount(Common.AUTH_TYPE.DEVICE, ids[0], "", "");
    }

    /// <summary>Begins anew with a new account of this device.</summary>
    public void InitAccount()
    {
        GiveUpDevice();
        switch ((Common.AUTH_TYPE)Game.Settings.Get(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST), 0))
        {
            case Common.AUTH_TYPE.GOOGLE: GPGManager.instance?.SignOut(); break;
            case Common.AUTH_TYPE.FACEBOOK: Stage.Services.Social.LogOut(); break;
        }
        foreach (var key in (Common.OPTION_TYPE[])[Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST, Common.OPTION_TYPE.OPTION_AUTH_DEVICE,
            Common.OPTION_TYPE.OPTION_AUTH_FACEBOOK, Common.OPTION_TYPE.OPTION_AUTH_GOOGLE])
            Game.Settings.Delete(key.ToString());
        mAuthToken = "";
        UseDevice();
        KeepSignIn();
    }

    /// <summary>Signs in as this device from now on, with its known id or a new one.</summary>
    public void UseDevice()
    {
        string known = DeviceId;
        UseAccount(Common.AUTH_TYPE.DEVICE, known.Length > 0 ? known : Common.GenerateRandomId(DeviceIdLength), "", "");
    }

    /// <summary>Signs in with that account from now on.</summary>
    public void UseAccount(Common.AUTH_TYPE type, string id, string name, string email) =>
        (mAuthType, auth_id, auth_name, auth_email) = (type, id, name, email);

    /// <summary>Goes on with the castle of another account.</summary>
    public void ChangeAccount(Common.AUTH_TYPE type, string id, string name, string email)
    {
        UseAccount(type, id, name, email);
        KeepSignIn();
        Stage.Scenes.Load(GameScenes.Title);
    }

    /// <summary>The next start signs in with the account in use.</summary>
    public void KeepSignIn()
    {
        Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST), (int)mAuthType);
        string? key = mAuthType switch
        {
            Common.AUTH_TYPE.GOOGLE => nameof(Common.OPTION_TYPE.OPTION_AUTH_GOOGLE),
            Common.AUTH_TYPE.FACEBOOK => nameof(Common.OPTION_TYPE.OPTION_AUTH_FACEBOOK),
            Common.AUTH_TYPE.DEVICE when _Device_idPlus.Length == 0 => nameof(Common.OPTION_TYPE.OPTION_AUTH_DEVICE),
            _ => null,
        };
        if (key != null) Game.Settings.Set(key, auth_id);
        Game.Settings.Flush();
    }

    /// <summary>Asks the server to let an account into this castle.</summary>
    /// <param name="force">Takes the account from another castle that holds it.</param>
    public static void BindAccount(ACCOUNT_TYPE type, string id, string name, string email, bool force) =>
        Network.instance?.Send(new BIND_ACCOUNT_REQ { account_type = (int)type, id = id, name = name, email = email, force = force ? 1 : 0 });
}
