/*
 * Fills a panel with the client's addresses, user and traffic counters, and lets a developer pick
 * another server or read the socket's log. CreationStep starts the combo box; StartStep then hides
 * both panels, fills the list and attaches the handlers. SetVisible calls SetValues only on
 * opening, so the figures are those of that moment. Addresses and ports are read from KyGameStatus
 * and a new choice is written back there.
 */
using System.Globalization;

namespace Network.WebSocket;

/// <summary>A developers' panel: where the client is connected, what has travelled, and the game channel's log.</summary>
public sealed class ClientDebug : Component
{
    /// <summary>
    /// Fewer presets simply give a shorter list. Of each preset the last two pieces between colons
    /// are kept, so "Test:host:80" is offered as "host:80".
    /// </summary>
    private const int ServerChoices = 3;

    /// <summary>Left empty, it is the one that outlives the scenes.</summary>
    public KyNetworkManager? networkManager;
    public Button closeButton = null!, showLogButton = null!, closeLogPanelButton = null!, clearLogMessageButton = null!;
    public ComboBox iplist = null!;
    public SceneObject logPanel = null!, logMessagePrefab = null!;
    public Transform logMessageScrollContent = null!;
    public TextLabel cliVer = null!, SrvVer = null!, url = null!, udp = null!, sno = null!, userId = null!;
    public TextLabel tcpSndCnt = null!, tcpSndLen = null!, tcpRcvCnt = null!, tcpRcvLen = null!;
    public TextLabel udpSndCnt = null!, udpSndLen = null!, udpRcvCnt = null!, udpRcvLen = null!;

    private readonly List<SceneObject> loglist = [];

    /// <summary>"host:port": the first presets of the settings, without their labels.</summary>
    private readonly string[] ipList =
    [
        .. SharedSettings.Current.ServerPresets.Take(ServerChoices)
            .Select(static preset => string.Join(':', preset.Split(':').TakeLast(2))),
    ];

    /// <summary>
    /// Null and empty both fall back to zeros, so the texts built from it never start with a bare
    /// colon.
    /// </summary>
    private static string ServerAddress => KyGameStatus.Instance.ServerAddress is { Length: > 0 } address ? address : "0.0.0.0";

    public static DateTime RetrieveLinkerTimestamp() => DateTime.UtcNow.ToLocalTime();

    /// <summary>Hides it when it is shown and shows it when it is hidden, whatever the flag says.</summary>
    public void SetVisible(bool flag)
    {
        SceneObject.SetActive(!SceneObject.ActiveSelf);
        if (SceneObject.ActiveSelf) SetValues();
    }

    public void SetValues()
    {
        KyGameStatus status = KyGameStatus.Instance;
        cliVer.Text = RetrieveLinkerTimestamp().ToString("MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        url.Text = ObservableSocket.GetUrl();
        udp.Text = $"{ServerAddress}:{status.GameServerPort}";
        sno.Text = status.userSno ?? "";
        userId.Text = $"{status.userId}";
        Show(ObservableSocket.PacketInfo(), [tcpSndCnt, tcpSndLen, tcpRcvCnt, tcpRcvLen]);
        // A manager that is found is kept for later calls. If there is none, the UDP labels keep
        // their text and the next call searches again.
        if (networkManager == null) networkManager = FindRelayClient();
        if (networkManager != null) Show(networkManager.UdpInfo(), [udpSndCnt, udpSndLen, udpRcvCnt, udpRcvLen]);
    }

    protected override void CreationStep() => iplist.StartUp();

    protected override void StartStep()
    {
        SceneObject.SetActive(false);
        logPanel.SetActive(false);
        foreach (string server in ipList) iplist.Add(server);
        iplist.Input.Text = $"{ServerAddress}:{KyGameStatus.Instance.WebSocketPort}";
        // Attached after the entries and the starting text are in, so filling them cannot reach
        // ChooseServer and close the socket.
        iplist.List.ValueChanged.Add(_ => ChooseServer());
        closeButton.Click.Add(() => SceneObject.SetActive(false));
        showLogButton.Click.Add(ShowLog);
        clearLogMessageButton.Click.Add(() =>
        {
            RemoveRows();
            ObservableSocket.ClearLogMessage();
        });
        // Closing removes only the rows, so the same lines return when the log is next shown; the
        // clear button also empties the socket's own log.
        closeLogPanelButton.Click.Add(() =>
        {
            logPanel.SetActive(false);
            RemoveRows();
        });
    }

    private static KyNetworkManager? FindRelayClient()
    {
        List<KyNetworkManager> found = SceneObject.FindAll<KyNetworkManager>();
        return found.FirstOrDefault();
    }

    /// <summary>
    /// Pairs by position, so the labels must be passed in the order of the counters: sent count,
    /// sent length, received count, received length. Whatever is left over on the longer side is
    /// ignored.
    /// </summary>
    private static void Show(long[] counters, TextLabel[] labels)
    {
        foreach ((long counter, TextLabel label) in counters.Zip(labels)) label.Text = $"{counter}";
    }

    /// <summary>What is no host with a port changes nothing.</summary>
    private void ChooseServer()
    {
        if (ServerAddresses.Read(iplist.SelectedItem ?? "") is not { } server) return;
        KyGameStatus.Instance.HostName = server.Host;
        KyGameStatus.Instance.WebSocketPort = server.Port;
        // Comes last, so that whatever connects again after the closing finds the new host and
        // port.
        ObservableSocket.Close();
    }

    private void ShowLog()
    {
        logPanel.SetActive(true);
        foreach (string line in ObservableSocket.LogMessage())
        {
            SceneObject row = Copy(logMessagePrefab, logMessageScrollContent);
            row.SetActive(true);
            row.GetComponentInChildren<TextLabel>()!.Text = line;
            // Each row goes to the front, so lines A, B, C stand as C, B, A.
            row.Transform.SetAsFirstSibling();
            loglist.Add(row);
        }
    }

    private void RemoveRows()
    {
        foreach (SceneObject row in loglist) Destroy(row);
        // Forgets the destroyed rows, so that the next call does not destroy them again.
        loglist.Clear();
    }
}
