using System.Globalization;

namespace Tavrin;

/// <summary>The sign-in: world server, then the server of the player's continent.</summary>
public sealed partial class Network
{
    /// <summary>Seconds between two tries to reach a server.</summary>
    public const float RetryTime = 3;
    const float AnswerTime = 30;

    double answerDue = double.PositiveInfinity;
    bool refused;

    /// <summary>Tells the player that the sign-in was refused. However it goes away, the sign-in is then tried once more.</summary>
    public Node? Refusal { get; set; }

    public void StartConnect()
    {
        if (DataManager.instance is not { } player) return;
        string address = player.GetServerIp();
        int colon = address.LastIndexOf(':');
        if (colon < 0 || !ushort.TryParse(address.AsSpan(colon + 1), NumberStyles.None, null, out ushort port)) return;
        _state = STATE.CONNECTING_WORLD_SERVER;
        Connection(CONNECTION_TYPE.CONNECTION_TYPE_WORLD).StartConnect(address[..colon], port, SendAuth, CloseAllConnection);
    }

    /// <summary>Signs in again when nothing is under way and no refusal waits for the player to read it.</summary>
    public void TryConnect()
    {
        if (_state == STATE.NOT_CONNECTED && !refused) StartConnect();
    }

    /// <summary>What closing the error dialog of an answer does: a refused sign-in is tried once more.</summary>
    public static Panel_MessageDialog.MessageDialogCallBack? AfterError(uint cmd) =>
        cmd == AUTH_RES.GetKey() || cmd == ENTER_DOMINION_RES.GetKey() ? instance!.SignInAgain : null;

    void SignInAgain()
    {
        Refusal = null;
        refused = false;
        CloseAllConnection();
    }

    NetworkConnection Connection(CONNECTION_TYPE type) => _connections[(int)type];

    /// <summary>Sends a request of the sign-in; a server that stays silent counts as lost after a while.</summary>
    void Ask(IProtocol request, CONNECTION_TYPE type)
    {
        Send(request, type);
        answerDue = Stage.Clock.Time + AnswerTime;
    }

    void SendAuth()
    {
        var player = DataManager.instance!;
        Ask(new AUTH_REQ
        {
            account_type = (int)player.mAuthType, id = player.auth_id, name = player.auth_name, email = player.auth_email,
            device = player.device_name, os = player.os_name, version = player.version, nation_code = Stage.Localisation.Language,
        }, CONNECTION_TYPE.CONNECTION_TYPE_WORLD);
    }

    void OnAuthRes(AUTH_RES res)
    {
        answerDue = double.PositiveInfinity;
        if (res.err == (int)ERRCODE.FAIL_NEED_UPDATE) return;
        if (res.err != 0)
        {
            refused = true;
            // Any other fault may pass; only these say that the account itself is of no use.
            if ((ERRCODE)res.err is ERRCODE.FAIL_NO_AUTH or ERRCODE.FAIL_NO_ACCOUNT or ERRCODE.FAIL_NO_DOMINION) DataManager.instance!.InitAccount();
            return;
        }
        if (res.maintenance_info is { maintenance_uid: not 0 } maintenance)
        {
            ShowMaintenance(maintenance);
            return;
        }
        _state = STATE.CONNECTED_WORLD_SERVER;
        DataManager.instance!.KeepSignIn();
        _continentConnections.TryAdd(DataManager.instance!.mContinentInfo!.continent_code, Connection(CONNECTION_TYPE.CONNECTION_TYPE_CONTINENT));
        _state = STATE.CONNECTING_CONTINENT_SERVER;
        ConnectContinentServer();
    }

    void ShowMaintenance(MAINTENANCE_INFO maintenance)
    {
        void Restart() => Stage.Scenes.Load(GameScenes.Title);
        SceneBase.OpenMessage(Common.Notice, Game.Text(maintenance.desc_code, maintenance.remain_time),
            Panel_MessageDialog.MessageType.OK, Restart, Restart);
    }

    void ConnectContinentServer()
    {
        var continent = DataManager.instance!.mContinentInfo!;
        Connection(CONNECTION_TYPE.CONNECTION_TYPE_CONTINENT)
            .StartConnect(continent.server_ip, continent.server_port, SendEnterDominion, () => CallLater(ConnectContinentServer, RetryTime));
    }

    void SendEnterDominion()
    {
        var player = DataManager.instance!;
        Ask(new ENTER_DOMINION_REQ
        {
            nation_code = Stage.Localisation.Language, ad_id = player.mADID,
            fcm_token = player.mFCMToken, apn_token = player.mAPNToken, is_tutorial = player.mIsTutorial ? 1 : 0,
        }, CONNECTION_TYPE.CONNECTION_TYPE_CONTINENT);
    }

    void OnEnterDominionRes(ENTER_DOMINION_RES res)
    {
        answerDue = double.PositiveInfinity;
        if (res.err == 0) _state = STATE.CONNECTED_CONTINENT_SERVER;
        else
        {
            refused = true;
            CloseAllConnection();
        }
    }
}
