namespace Tavrin;

/// <summary>Owns every connection of the client, signs in and starts over when a server is lost.</summary>
public sealed partial class Network : Manager<Network>
{
    public enum STATE { NOT_CONNECTED, CONNECTING_WORLD_SERVER, CONNECTED_WORLD_SERVER, CONNECTING_CONTINENT_SERVER, CONNECTED_CONTINENT_SERVER }

    public enum CONNECTION_TYPE { CONNECTION_TYPE_WORLD, CONNECTION_TYPE_CONTINENT }

    readonly NetworkConnection[] _connections = [new(), new()];
    /// <summary>By continent code. The player's own continent shares the connection of its slot.</summary>
    readonly Dictionary<int, NetworkConnection> _continentConnections = [];
    readonly List<NetworkConnection> pumped = [];
    STATE _state;
    bool dropped;

    protected override void Begin()
    {
        this.Listen<AUTH_RES>(OnAuthRes, OnAuthRes);
        this.Listen<ENTER_DOMINION_RES>(OnEnterDominionRes, OnEnterDominionRes);
    }

    protected override void OnTitleAgain() => CloseAllConnection();

    protected override void OnDestroy()
    {
        if (IsFirst) CloseAllConnection();
    }

    public STATE GetCurrentState() => _state;

    /// <summary>Sends a message in the player's name.</summary>
    /// <param name="answered">Takes the answer to this very request.</param>
    public void Send(IProtocol packet, CONNECTION_TYPE connectionType = CONNECTION_TYPE.CONNECTION_TYPE_CONTINENT, EventManager.Listener? answered = null)
    {
        EventManager.NoteRequest(packet, answered);
        Send(packet, _connections[(int)connectionType]);
    }

    /// <summary>For what is there to be taken once: until the answer comes, another press does nothing.</summary>
    public void SendOnce(IProtocol packet)
    {
        if (!EventManager.IsAsked(packet)) Send(packet);
    }

    bool Send(IProtocol packet, NetworkConnection connection)
    {
        if (packet is ISigned request) request.Token = DataManager.instance!.mAuthToken;
        bool sent = connection.Send(packet);
        dropped |= !sent;
        return sent;
    }

    /// <summary>Asks the server of some continent; false when there is no connection to it.</summary>
    public bool Send2C(int continentCode, IProtocol packet) =>
        _continentConnections.TryGetValue(continentCode, out var connection) && Send(packet, connection);

    /// <summary>Knows another continent from now on, and connects to its server if it has one.</summary>
    public void AddContinentNetwork(CONTINENT_INFO continentInfo)
    {
        var connection = new NetworkConnection();
        if (_continentConnections.TryAdd(continentInfo.continent_code, connection) && continentInfo.server_port != 0) Connect(continentInfo, connection);
    }

    /// <summary>Tries again and again, until another sign-in has made a new connection.</summary>
    void Connect(CONTINENT_INFO continent, NetworkConnection connection)
    {
        if (_continentConnections.GetValueOrDefault(continent.continent_code) != connection) return;
        connection.StartConnect(continent.server_ip, continent.server_port, () =>
        {
            if (continent.is_online == 1) return;
            continent.is_online = 1;
            GameFieldManager.Instance?.Reopen();
        }, () =>
        {
            continent.is_online = 0;
            CallLater(() => Connect(continent, connection), RetryTime);
        });
    }

    public void InitConnect()
    {
        CancelCalls(ConnectContinentServer);
        for (int i = 0; i < _connections.Length; i++)
        {
            _connections[i].Disconnect();
            _connections[i] = new();
        }
        _state = STATE.NOT_CONNECTED;
        answerDue = double.PositiveInfinity;
        EventManager.ForgetRequests();
    }

    public void CloseAllContinentConnection()
    {
        foreach (var c in _continentConnections.Values) c.Disconnect();
        _continentConnections.Clear();
    }

    public void CloseAllConnection()
    {
        CloseAllContinentConnection();
        InitConnect();
    }

    protected override void OnFixedStep()
    {
        // Listeners may close and replace connections.
        pumped.Clear();
        pumped.AddRange(_connections);
        foreach (var c in _continentConnections.Values) pumped.Add(c);
        foreach (var c in pumped)
        {
            dropped |= !c.Step();
            // A listener may close this connection; what is left of its frames is then dropped.
            while (c.TryTake(out var token)) Deliver(token);
        }
        if (refused && Refusal is { } dialog && !dialog.Alive()) SignInAgain();
        if (HasLost() || Stage.Clock.Time >= answerDue)
        {
            CloseAllConnection();
            dropped = true;
        }
        // Nobody will ever answer what these overlays wait for.
        if (dropped)
        {
            SceneBase.RemoveWaitMessages(Stage);
            EventManager.ForgetRequests();
        }
        dropped = false;
    }

    /// <summary>Hands a frame to the error display and to its listeners.</summary>
    static void Deliver(ProcessToken token)
    {
        string received = $"receive : {token.cmd}, err : {token.err}";
        if (token.err == 0) Log.Detail(received);
        else
        {
            Log.Info(received);
            Log.Info($"{Frames.NameOf(token.cmd)} says {(ERRCODE)token.err}");
        }
        var afterwards = AfterError(token.cmd);
        var dialog = Common.IsToldInPlace(token.cmd) || Common.IsKnown(token.cmd, token.err) ? null : Common.SetMessageError(token.err, afterwards);
        if (afterwards != null) instance!.Refusal = dialog;
        EventManager.TriggerEvent(token.cmd, token.stream);
    }

    bool HasLost()
    {
        foreach (var c in _connections) if (c.IsLost) return true;
        foreach (var c in _continentConnections.Values) if (c.IsLost) return true;
        return false;
    }
}
