/*
 * Plays the binding of a castle to a games account from the first screen on, with changes of
 * device in between. A device is only a set of stored settings here: deleting or replacing the
 * device id and restarting makes the game believe it runs elsewhere. The castle's mUID then tells
 * which castle has opened. OnePlayer stands in for the games service and gives the same user on
 * every device, which is what links them.
 */
using Tavrin;

namespace Tests.Journeys;

/// <summary>
/// The tests read shared static state such as Journey.Me and DataManager, so classes of this
/// collection must not run side by side.
/// </summary>
[Collection(Journey.OneAtATime)]
public class AccountTests
{
    /// <summary>A games service with one player.</summary>
    private sealed class OnePlayer : IGamesService
    {
        public bool IsSignedIn { get; private set; }
        public string UserId => "g-1";
        public string UserName => "Ada";
        public string Email => "ada@example.org";
        public void Activate() { }
        public void SignOut() => IsSignedIn = false;

        /// <summary>
        /// Answers at once, within the call, and always with success.
        /// </summary>
        public void SignIn(Action<bool> done)
        {
            IsSignedIn = true;
            done(true);
        }
    }

    [Fact]
    public void A_castle_bound_to_an_account_opens_on_another_device_and_frees_it_again()
    {
        using var journey = new Journey(prepare: stage => stage.Services.Games = new OnePlayer());
        journey.Robot.Tap("_gobtnGoogleBind", 3600);
        journey.SignIn();
        ulong castle = Journey.Me.mUID;
        Assert.Equal((int)Common.AUTH_TYPE.GOOGLE, journey.Settings.Get("OPTION_AUTH_TYPE_LAST", 0));

        // Another device knows the kind of account and nothing else.
        journey.Settings.Delete("OPTION_AUTH_DEVICE");
        // The change has to be stored before the restart, which reads the settings again.
        journey.Settings.Flush();
        journey.Restart();
        journey.SignIn();
        // The device id is gone, so only the account can have led to the same castle.
        Assert.Equal(castle, Journey.Me.mUID);

        var screen = journey.Stage.Templates.Create<Panel_AccountBind>("Panel_AccountBind", SceneBase.FindInstantPanel())!;
        screen.SetAccountBind(false, DataManager.IsBound(Tavrin.Packet.ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE));
        journey.Robot.Tap("_gobtnGoogleunBind");
        // The castle's news and the answer come one after the other.
        journey.WaitFor("the account to be free", () => !DataManager.IsBound(Tavrin.Packet.ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE)
            && journey.Settings.Get("OPTION_AUTH_TYPE_LAST", -1) == 0);

        // That device has never opened the castle by itself.
        journey.Restart();
        journey.Robot.Tap("btnClose", 3600);
        journey.SignIn();
        // With the binding removed, the castle must be found through the device alone, or a new
        // one would have been founded.
        Assert.Equal(castle, Journey.Me.mUID);
    }

    [Fact]
    public void One_account_for_two_castles_goes_to_the_one_the_player_chooses()
    {
        const string DeviceId = "OPTION_AUTH_DEVICE";
        using var journey = new Journey(prepare: stage => stage.Services.Games = new OnePlayer());
        journey.Robot.Tap("_gobtnGoogleBind", 3600);
        journey.SignIn();
        ulong first = Journey.Me.mUID;
        // Kept for the end, when the journey returns to the first device.
        string device = journey.Settings.Get(DeviceId);

        // On another device he has begun another castle.
        void Change(string id)
        {
            journey.Settings.Set(DeviceId, id);
            journey.Settings.Delete("OPTION_AUTH_TYPE_LAST");
            journey.Settings.Flush();
            journey.Restart();
        }
        Change("another-device-of-his");
        journey.Robot.Tap("btnClose", 3600);
        journey.SignIn();
        ulong second = Journey.Me.mUID;
        Assert.NotEqual(first, second);

        // Tries to bind the castle now open to the account that another castle already has, and
        // answers the question that follows. The number picks one of the two "keep" buttons: 0 for
        // the castle that has the account, 1 for the one now open.
        void Bind(int castle)
        {
            journey.Open<Panel_Setting>("Panel_Setting");
            journey.Robot.Tap("account");
            journey.Robot.Tap("btnBind");
            journey.Robot.Tap("_gobtnGoogleBind");
            journey.WaitFor("the question", () => journey.Stage.FindFirst<Panel_AccountConflict>() != null);
            journey.Robot.Step(40);
            var dialog = journey.Stage.FindFirst<Panel_AccountConflict>()!;
            journey.Robot.Tap(dialog.Node.GetAllInChildren<UIButton>().Where(static b => b.Node.Name == "keep").ElementAt(castle).Node);
            journey.WaitFor("the answer", () => journey.Stage.FindFirst<Panel_AccountConflict>() == null);
            journey.Robot.Step(30);
        }
        Bind(0);
        // Keeping the other castle leaves everything as it was, so the same question can be asked
        // again.
        Assert.False(DataManager.IsBound(Tavrin.Packet.ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE));
        Bind(1);
        journey.WaitFor("the account to be here", () => DataManager.IsBound(Tavrin.Packet.ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE));

        // The other castle still opens on its own device.
        Change(device);
        journey.Robot.Tap("btnClose", 3600);
        journey.SignIn();
        // The first castle has lost the account but not its device, whose id still opens it.
        Assert.Equal(first, Journey.Me.mUID);
    }
}
