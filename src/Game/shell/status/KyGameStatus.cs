using System.Net;
using System.Net.Sockets;

namespace Vandrix;

/// <summary>
/// What all scenes share: where the servers are, who is logged in, and what a screen hands to the battle that it starts.
/// Nothing of it is stored.
/// </summary>
public sealed partial class KyGameStatus : Singleton<KyGameStatus>
{
    private const int RuleValues = 30;

    /// <summary>The client's version: whole numbers with points between them.</summary>
    public string Version = "0.0.0";

    // Told by the game server.
    public int ServerRevision, CompeServerRevision;
    public string WebViewUrl = "";

    // Where the servers are. The formats take host, port and the lobby server's id.
    public string HostName = IPAddress.Loopback.ToString();
    public int GameServerPort = 10011, BattleServerPort = 10012, ChatServerPort = 10013;
    public int WebSocketPort = 1443;
    public string WebSocketAddress = "ws://{0}:{1}/Tazmir";
    public int HttpPort = 8089;
    public int LobbySocketPort = 8040;

    /// <summary>0 before the first lobby.</summary>
    public int LobbyServerId;
    public string LobbySocketAddress = "ws://{0}:{1}/vandrix/proxy/{2}";
    public string StageMakerHost = IPAddress.Loopback.ToString();
    public int StageMakerPort = 8111;

    /// <summary>How many seconds ahead walkers keep clear of each other.</summary>
    public float NavAgentAvoidancePredictionTime = 0.5f;

    /// <summary>Of the build, for developers.</summary>
    public string Revision = "";

    /// <summary>The tutorials that the player has finished.</summary>
    public List<int> tutorials = [];

    /// <summary>The player's record; none while nobody is logged in. Without one the home scene begins with the login.</summary>
    public structure.User? user;

    public bool IsBattleFromLobby;

    /// <summary>The stage maker works without a login, on stages of this machine.</summary>
    public bool IsLocalSaveMode;

    /// <summary>The lobby's gate that the player went through last; 0 for none.</summary>
    public int LastEnteredAdapterId;

    /// <summary>The server is to make the played hero and deck the main ones.</summary>
    public bool updateMainDeckHero;
    public bool m_isRequestRematch;

    private List<int>? versionInt;
    private string m_resolvedHost = "", m_serverAddress = "";
    private bool m_isResolving;

    /// <summary>The player's number in the platform's login, or what developers' builds have in its place.</summary>
    public string? userSno { get; set; }
    public int userId { get; set; }
    public string? userName { get; set; }

    /// <summary>An account whose data are being rescued.</summary>
    public bool IsSalvageAccount { get; set; }

    /// <summary>The sign-up begins with the creation of the account.</summary>
    public bool ToCreateAccountViewDirectly { get; set; }

    /// <summary>The login goes through the platform's SDK.</summary>
    public bool UseOrv { get; set; }

    /// <summary>
    /// The game server's address in numbers. "" while it is not known: then each question looks the name up again, without
    /// holding up the frame.
    /// </summary>
    public string ServerAddress
    {
        get
        {
            if (HasServerAddress) return m_serverAddress;
            if (!m_isResolving) Resolve(HostName);
            return "";
        }
    }

    /// <summary>Asking this starts no look-up.</summary>
    public bool HasServerAddress => m_resolvedHost == HostName && m_serverAddress.Length > 0;

    public static void SetServerAddress(string aAddress)
    {
        if (IsValid) Instance.HostName = aAddress;
    }

    public static void SetStageMakerHost(string stageMakerHost)
    {
        if (IsValid) Instance.StageMakerHost = stageMakerHost;
    }

    internal void SetAddresses(ServerAddresses servers)
    {
        HostName = servers.Host;
        WebSocketPort = servers.Port;
        LobbySocketPort = servers.Port;
        ChatServerPort = servers.LoungePort;
        HttpPort = servers.Port;
        GameServerPort = servers.Port;
        BattleServerPort = servers.Port;
        (StageMakerHost, StageMakerPort) = (servers.Host, servers.StageMakerPort);
    }

    public static string FillInWebViewUrl(string text) =>
        IsValid ? text.Replace("{WEBVIEW_URL}", Instance.WebViewUrl, StringComparison.Ordinal) : text;

    public static common.OsType GetOsType() => common.OsType.OS_TYPE_ANDROID;

    /// <summary>The numbers of the version as it was at the first call.</summary>
    public List<int> GetVersion() => versionInt ??= [.. Version.Split('.').Select(int.Parse)];

    public void ResetUserData() => (userSno, userId, userName, IsSalvageAccount, user) = (null, 0, null, false, null);

    public void SetIsRequestRematch(bool aIsRequestRematch) => m_isRequestRematch = aIsRequestRematch;
    public bool IsRequestRematch() => m_isRequestRematch;

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        (HostName, StageMakerHost) = (SharedSettings.Current.GameHost, SharedSettings.Current.StageMakerHost);
        if (ChosenServers.Addresses is { } servers) SetAddresses(servers);
        Time.TargetFrameRate = 30;
        TakeStartSize();
        NavMesh.AvoidanceSeconds = NavAgentAvoidancePredictionTime;
        Version = Application.Version;
        m_isRequestRematch = false;
        customRule = new CustomRule(customRuleValue);
        eventRule = new CustomRule(eventRuleValue);
        compeRule = new CustomRule(compeRuleValue);
    }

    private void Resolve(string host)
    {
        m_isResolving = true;
        MainThread.RunOnPool(() => Dns.GetHostAddresses(host, AddressFamily.InterNetwork), addresses =>
        {
            (m_resolvedHost, m_serverAddress) = (host, addresses.Length > 0 ? addresses[0].ToString() : "");
            m_isResolving = false;
        }, _ => m_isResolving = false);
    }
}
