/*
 * Plays the map-only kind of round. PlayMapRound takes each goal in s_goals and lets Order touch
 * the nearest such place and tap one slot of its ring after another; PressAll then works through
 * the screen that opens, and Answer reads and accepts its dialogs. Refusals come in through Hear,
 * which files them under the step that _meter.Doing names at that moment. The round counter
 * decides when a guild is joined, research is granted and the continent is left. Steps run inside
 * Do, so one that times out is counted and the round goes on.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Bench;

// The world map alone: touches one place of every kind, gives every order there is, and presses whatever the screens offer.
internal sealed partial class Player
{
    /// <summary>
    /// MostPresses bounds the presses on one screen, which could otherwise go on for as long as new
    /// buttons appear.
    /// </summary>
    private const int MostPresses = 24, MinutesBetweenRounds = 20;

    /// <summary>What the screens announce before it is refused: a count or a price in red, a dome over a castle, a word on the button's screen.</summary>
    private static readonly ERRCODE[] s_foreseen =
    [
        ERRCODE.FAIL_NO_MARCH_SLOT, ERRCODE.FAIL_NO_ENERGY, ERRCODE.FAIL_NO_GOLD, ERRCODE.FAIL_IN_DOMINION_PROTECTION, ERRCODE.FAIL_NO_HERO_PARTY_IN_DOMINION,
    ];

    /// <summary>
    /// Touch takes the nearest tile that passes the test, and the name becomes part of the step's
    /// name. A castle that is neither ours nor a guild mate's counts as weak only below level 8 and
    /// unprotected, so an unprotected one of level 8 or more fits no goal. The resource range has
    /// Resource.Count + 1 codes, its last being FirstResource + Resource.Count.
    /// </summary>
    private static readonly (string Name, Func<FIELD_OBJECT_INFO, bool> Is)[] s_goals =
    [
        ("own castle", static tile => IsMine(tile) && tile.object_code == FieldObjectCode.Castle),
        ("guild mate", static tile => tile.object_code == FieldObjectCode.Castle && IsMate(tile)),
        ("weak neighbour", static tile => tile.object_code == FieldObjectCode.Castle && !IsMine(tile) && !IsMate(tile)
            && tile is { level: < 8, is_protected: 0 }),
        ("protected neighbour", static tile => tile.object_code == FieldObjectCode.Castle && !IsMine(tile) && !IsMate(tile) && tile.is_protected != 0),
        .. Enumerable.Range(FieldObjectCode.FirstResource, Resource.Count + 1)
            .Select(static code => ($"site {code}", (Func<FIELD_OBJECT_INFO, bool>)(tile => tile.object_code == code
            && tile.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL))),
        ("own site", static tile => FieldObjectCode.IsResource(tile.object_code) && IsMine(tile)),
        .. Enumerable.Range(1, 5).Select(static level => ($"monster of level {level}",
            (Func<FIELD_OBJECT_INFO, bool>)(tile => tile.level == level && FieldObjectCode.IsMonster(tile.object_code)))),
    ];

    /// <summary>Every sentence by which something was refused or asked, where, and how often.</summary>
    public Dictionary<string, int> Told { get; } = [];

    /// <summary>Refusals that no sentence explained, or that nothing on the screen announced.</summary>
    public HashSet<string> Puzzles { get; } = [];

    /// <summary>
    /// A tile that nobody occupies has no dominion info; the comparison is then with null and gives
    /// false.
    /// </summary>
    private static bool IsMine(FIELD_OBJECT_INFO tile) => tile.occupy_dominion_info?.uid == Me.mUID;

    /// <summary>
    /// Guild 0 means no guild. Without that check a lord outside all guilds would take every other
    /// guildless lord for a mate.
    /// </summary>
    private static bool IsMate(FIELD_OBJECT_INFO tile) =>
        !IsMine(tile) && Me.mMyGuild.guild_uid != 0 && tile.occupy_dominion_info?.guild_uid == Me.mMyGuild.guild_uid;

    /// <summary>The server has refused something.</summary>
    public void Hear(int code)
    {
        // The refusal is put down to the step under way when it is heard, so _meter.Doing has to
        // be set before a request goes out.
        string what = $"{_meter.Doing}: {(ERRCODE)code}";
        Note(what);
        // Foreseen refusals are still counted in Told; they are only kept out of Puzzles.
        if (!s_foreseen.Contains((ERRCODE)code)) Puzzles.Add(what);
    }

    /// <summary>
    /// A sentence not yet in the dictionary counts from 0, so its first time is stored as 1.
    /// </summary>
    private void Note(string what) => Told[what] = Told.GetValueOrDefault(what) + 1;

    /// <summary>
    /// Needs a player who has signed in. It shares _round with PlayRound, so either kind of round
    /// moves the other's schedule on.
    /// </summary>
    public void PlayMapRound()
    {
        _round++;
        if (!GameScenes.IsIn(GameScenes.Map)) GoToMap();
        if (_round == 1) JoinNeighbours();
        if (_round == 3) Learn();
        // Slots are tried from 0 until Order returns false. A place with two orders takes three
        // calls, the last of which finds no slot2 and ends the loop. In odd rounds the marches
        // come home after each order that was there; in even rounds they pile up.
        foreach (var (name, isGoal) in s_goals)
            for (int slot = 0; slot < 4 && Order(name, isGoal, slot); slot++)
                // Every other time the marches get in each other's way.
                if (_round % 2 == 1 && Me.mMyMarchTasks.Count > 0) Do("bring the marches home", BringHome);
        Do("move the castle", MoveCastle);
        Do("press the marches", PressMarches);
        Do("look for places", LookForPlaces);
        Do("look around the map", LookAroundMap);
        Pass(MinutesBetweenRounds * 60);
        // Only rounds 3, 6, 9 and so on go further. The marches are brought home before the castle
        // leaves the continent.
        if (_round % 3 != 0) return;
        Do("bring the marches home", BringHome);
        Do("move to another continent", Emigrate);
    }

    /// <summary>From then on heroes may hunt everything.</summary>
    private void Learn()
    {
        ulong uid = Me.mUID;
        // The castle's research list is replaced, not added to: it then holds just the four rows
        // found for MonsterLevel2Unlock and the three abilities after it, each at level 1. Wait
        // holds the player until the server has done it.
        Server.Do(turn => turn.CastleOf(uid).Researches = [.. Enumerable.Range(AbilityCode.MonsterLevel2Unlock, 4)
            .Select(static ability => ScriptManager.SearchResearch(ability)!)
            .Select(static row => new RESEARCH_INFO { research_code = row.Int("code"), research_level = 1 })]).Wait();
        // The change was made on the server alone, so the player enters anew through the title
        // before going back to the map.
        BackToTitle("learn to hunt");
        GoToMap();
    }

    /// <summary>Whoever plays the map has a guild: that of the nearest lord who is in one.</summary>
    private void JoinNeighbours() => Do("join a guild", () =>
    {
        Map.CenterMyTile();
        _robot.Step(2 * FramesASecond);
        // MinBy gives null when no castle near has a guild. The exception is a TimeoutException
        // because that is the kind Do catches and counts as missed.
        var lord = Map.mListKingdom.Select(static shown => shown.FieldTile)
            .Where(static tile => tile.object_code == FieldObjectCode.Castle && tile.occupy_dominion_info!.guild_uid != 0)
            .MinBy(static tile => Me.GetMarchTime(tile.location, 1))?.occupy_dominion_info ?? throw new TimeoutException("nobody near is in a guild");
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = lord.guild_uid });
        _robot.Step(FramesASecond);
        Pass(2 * 60);
        _robot.WaitFor("the guild", static () => Me.mMyGuild.guild_uid != 0);
    });

    /// <returns>False when the place has no such order, or there is no such place.</returns>
    private bool Order(string place, Func<FIELD_OBJECT_INFO, bool> isGoal, int slot)
    {
        // Set inside the step and read after it. If the step times out before the slot is found,
        // this stays false and the place is given up; if it times out later, the next slot is
        // still tried.
        bool there = false;
        Do($"{place}, order {slot + 1}", () =>
        {
            Map.CenterMyTile();
            _robot.Step(FramesASecond / 3);
            // Touch would throw when there is no such place. Looking first lets a goal that is
            // absent pass without being counted as missed.
            if (!Map.mListKingdom.Exists(shown => isGoal(shown.FieldTile))) return;
            Touch(isGoal);
            _robot.Step(FramesASecond / 2);
            if (_robot.Find($"slot{slot}") is not { } order) return;
            there = true;
            _robot.Tap(order);
            _robot.Step(FramesASecond / 2);
            // An order without a screen leads out of the map.
            if (PopUpManager.curPanel == null) _robot.Step(4 * FramesASecond);
            PressAll();
            CloseAll();
        });
        // An order may have led to another scene, and the next one needs the map.
        if (!GameScenes.IsIn(GameScenes.Map)) GoToMap();
        return there;
    }

    /// <summary>Presses every button of the open screen once, those that leave it last, and reads and accepts whatever it asks.</summary>
    private void PressAll()
    {
        // Kept for the whole loop: presses are limited to what lies below this screen, and
        // whatever opens over it is recognised by being another panel.
        if (PopUpManager.curPanel is not { } screen) return;
        var pressed = new HashSet<Node>();
        for (int i = 0; i < MostPresses && !screen.Leaving; i++)
        {
            // The list is made afresh on each pass, since a press can change what is there. False
            // sorts before true, so tabs and buttons that send troops come last: “_btnMarch”
            // contains “arch” and “_btnAttack” contains “ttack”. The missing first letter lets
            // both spellings match. Exits are left out by their whole name.
            var next = Touchable().Select(static one => one.Node).Where(node => node.IsBelow(screen) && !pressed.Contains(node) && !s_exits.Contains(node.Name))
                .OrderBy(static node => node.Name.Contains("Tab") || node.Name.Contains("arch") || node.Name.Contains("ttack")
                    || node.Name.Contains("ransport")).FirstOrDefault();
            if (next == null) return;
            pressed.Add(next);
            _robot.Tap(next);
            _robot.Step(FramesASecond / 2);
            Answer();
            // A close button that is shown but cannot be tapped is taken to be covered, so one
            // step back is made to uncover it.
            if (screen.FindDeep("btnClose") is { ActiveInTree: true } close && !_robot.CanTap(close)) PopUpManager.GoBack();
            // Screens of other parts of the game open over this one.
            while (PopUpManager.curPanel is { } over && over != screen && !screen.Leaving)
            {
                PopUpManager.GoBack();
                _robot.Step(FramesASecond / 2);
                // Going back did not remove the panel on top. Trying again would never end, so the
                // screen is given up.
                if (PopUpManager.curPanel == over) return;
            }
        }
        // One that asked first has made room for the next.
        if (screen.Leaving && PopUpManager.curPanel?.Get<Panel_Field>() != null) PressAll();
    }

    private void Answer()
    {
        // An answer can bring up another question, so up to three are dealt with. The limit also
        // gets past a dialog that will not go.
        for (int i = 0; i < 3 && _stage.FindFirst<Panel_MessageDialog>() is { } dialog; i++)
        {
            if (dialog.Node.FindDeep("_lblMessage") is { ActiveInTree: true } message)
                Note($"{_meter.Doing}: “{LogBook.Alike(message.Get<UILabel>()!.Text)}”");
            // The order is the preference: agreeing comes before closing. The first button that is
            // found and can be tapped is used, and the rest are left alone.
            foreach (string button in (string[])["_btnYes", "_btnOK", "_btnOkGold", "_btnGoTo", "_goClose"])
            {
                if (_robot.Find("Panel_MessageDialog(Clone)/" + button) is not { } yes || !_robot.CanTap(yes)) continue;
                _robot.Tap(yes);
                break;
            }
            _robot.Step(FramesASecond / 2);
        }
    }

    private void MoveCastle()
    {
        Map.CenterMyTile();
        _robot.Step(FramesASecond);
        var home = Me.mMylocation!;
        // The goal lies four tiles further on both axes: from (100, 200) it is (104, 204).
        TouchTile(home.tile_x + 4, home.tile_y + 4);
        _robot.Step(FramesASecond / 2);
        // The order is given only where nothing stands on the tile; a ring opened by some other
        // object has a slot0 too.
        if (_robot.Find("slot0") is not { } order || Map.GetFieldObjectInfo(home.tile_x + 4, home.tile_y + 4) != null) return;
        _robot.Tap(order);
        _robot.Step(FramesASecond / 2);
        Answer();
        // Both names are tried in turn, so a buy button that is there after the use button was
        // tapped is tapped as well.
        foreach (string button in (string[])["_goUse", "_goBuy"])
            if (_robot.Find(button) is { } use) _robot.Tap(use);
        _robot.Step(FramesASecond);
        Answer();
        // If the panel is still open the move did not finish. It is cancelled so that the next
        // step does not start inside it.
        if (_stage.FindFirst<Panel_KingdomMove>() is { } still) still.OnClickCancel();
        _robot.Step(FramesASecond / 2);
    }

    private void PressMarches()
    {
        // Copied to a list first, because the presses below can add and remove rows.
        foreach (var row in _stage.FindAll<UIFieldTask>().ToList())
        {
            foreach (string button in (string[])["card", "_goBtnSpeedUp", "_goBtnInstantGo", "_goBtnCallBack"])
            {
                // Checked again for every button: an earlier one may have ended the march and
                // taken its row away.
                if (row.Node.Leaving || row.Node.FindDeep(button) is not { } part || !_robot.CanTap(part)) continue;
                _robot.Tap(part);
                _robot.Step(FramesASecond / 2);
                Answer();
                for (int slot = 0; slot < 3; slot++)
                {
                    if (_robot.Find($"slot{slot}") is not { } order || !_robot.CanTap(order)) continue;
                    _robot.Tap(order);
                    _robot.Step(FramesASecond / 2);
                    Answer();
                }
                // These panels are destroyed without using anything. Frames run after each one,
                // because the loop ends only when none is found any more.
                while (_stage.FindFirst<Panel_AccelItemUse>() is { } items)
                {
                    items.Node.Destroy();
                    _robot.Step(2);
                }
                CloseAll();
            }
        }
    }

    /// <summary>Keeps a place, goes to it, and types places there are and are not.</summary>
    private void LookForPlaces()
    {
        // The later taps build on this ring, then on the screen it opens. A timeout in any of them
        // ends the whole step.
        Touch(static tile => tile.object_code == FieldObjectCode.Castle && !IsMine(tile));
        _robot.Tap("bookMark");
        _robot.Step(FramesASecond / 2);
        _robot.Tap("btnSave");
        _robot.Step(FramesASecond / 2);
        _robot.Tap("bookmarks");
        _robot.Step(FramesASecond / 2);
        PressAll();
        CloseAll();
        foreach (string continent in (string[])["1", "2", "7", ""])
        {
            _robot.Tap("coordinates");
            _robot.Type("_inputContinent", continent);
            _robot.Tap("_btnGoTo");
            _robot.Step(FramesASecond);
            Answer();
        }
        _robot.Tap("Panel_Area(Clone)/map");
        _robot.Step(FramesASecond);
        _robot.Tap(new Vector2(700, 400));
        _robot.Step(2 * FramesASecond);
    }

    private void Emigrate()
    {
        if (Me.mMyGuild.guild_uid != 0) Network.instance!.Send(new LEAVE_GUILD_REQ());
        _robot.Step(FramesASecond);
        Me.LeaveGuild();
        // Remembered before the choice is made, as a changed code is the only sign of arrival that
        // is waited for.
        int before = Me.mMylocation!.empire_code;
        PopUpManager.CreatePopUp("PopUp_SelectContinent", true, 1);
        _robot.Step(FramesASecond);
        _robot.Tap("UIContinent(Clone)");
        _robot.Tap("_btnUse");
        _robot.WaitFor("the other continent", () => Me.mMylocation!.empire_code != before);
        // These calls run steps of their own inside the outer one. A timeout in one is counted
        // there, and the next still begins. A new guild is needed because the old one was left
        // above.
        EnterTown("move to another continent");
        GoToMap();
        JoinNeighbours();
    }

    /// <summary>Lets time pass for the server and for the player.</summary>
    private void Pass(int seconds)
    {
        // Both clocks move by the same number of seconds. If one were left behind, the player
        // would reckon the time left on marches differently from the server.
        Server.Clock.Advance(TimeSpan.FromSeconds(seconds));
        Me.mDBTime += (ulong)seconds;
        _robot.Step(2 * FramesASecond);
    }
}
