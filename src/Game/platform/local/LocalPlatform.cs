using System.Collections;
using System.Text.Json;
using static Vandrix.ORVResult.ORVResultCode;
using static Vandrix.ORVServiceProperties;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv.Local;

/// <summary>
/// Plays the native library, and the platform's servers behind it, on this machine: it reads and writes the bridge's messages, keeps
/// its members in the data folder, and fails as the <see cref="Trouble"/> file says.
/// </summary>
public sealed partial class LocalPlatform : Component, INativeLibrary
{
    private const string Version = "local", Pages = "https://corvane.example/vandrix/";
    private const int MaxRankingSize = 100;

    /// <summary>Where the questions to the player hang.</summary>
    public SceneObject? m_sheets;

    private readonly Dictionary<(int Key, string? Name), string?> m_configuration = [];
    private readonly Dictionary<int, Dictionary<string, string?>> m_addresses = [];

    /// <summary>What the game side knows by an index: profiles, rankings, scores and logs.</summary>
    private readonly Dictionary<int, object> m_objects = [];
    private int m_nextObject;

    /// <summary>The scene object that answers go to. Null before the initialisation.</summary>
    private string? m_receiver;

    /// <summary>Answers that wait until the game has taken in a login. Null at other times.</summary>
    private List<(string Name, string Payload)>? m_heldBack;

    /// <summary>Null before the service was asked.</summary>
    private ORVLaunchingState? m_launchingState;
    private ORVCore.ORVState m_state;

    /// <summary>Holds the members and the trouble.</summary>
    public static string Folder => Path.Combine(Application.DataFolder, "platform");

    protected override void CreationStep() => WebView.InsteadOfBrowser = LocalBroadcasting.Open;

    public INativeObject GetClass(string name) => new Reference((method, arguments) => (name, method, arguments) switch
    {
        (OrvNativeBridge.CoreClass, "orvCoreCall", [int key, int handle, string message]) =>
            Nothing(() => StartRoutine(Serve(handle, request => Answer(key, request, message)))),
        (OrvNativeBridge.PurchaseClass, "orvPurchaseCall", [int key, int handle, string message]) =>
            Nothing(() => StartRoutine(Serve(handle, request => AnswerPurchase(key, request, message)))),
        (OrvNativeBridge.PurchaseClass, "orvPurchaseGet", [int key, string message]) => PurchaseGet(key, message)?.ToString(),
        (OrvNativeBridge.ProductInfoClass, OrvNativeBridge.Constructor, [int index]) => ProductObject(index),
        (OrvNativeBridge.CoreClass, "orvCoreGet", [int key, string message]) => CoreGet(key, message)?.ToString(),
        (OrvNativeBridge.ConfigClass, "orvConfigCall", [int key, string message]) => Nothing(() => Configure(key, message)),
        (OrvNativeBridge.ConfigClass, "orvConfigGet", [int key, var entry]) => m_configuration.GetValueOrDefault((key, (string?)entry)),
        (OrvNativeBridge.UtilClass, "orvUtilGet", [int key, string message]) => UtilGet(key, message)?.ToString(),
        (OrvNativeBridge.UtilClass, "orvUtilCall", [int key, int handle, string message]) =>
            Nothing(() => StartRoutine(Serve(handle, request => AnswerUtil(key, request, message)))),
        (OrvNativeBridge.UiClass, "orvUiGet", [int key, string message]) => UiGet(key, message)?.ToString(),
        (OrvNativeBridge.UiClass, "orvUiCall", [int key, _, string message]) => Nothing(() => CallUi(key, message)),
        (OrvNativeBridge.SocialClass, "orvSocialCall", [int key, int handle, string message]) =>
            Nothing(() => StartRoutine(Serve(handle, request => AnswerSocial(key, request, message)))),
        (OrvNativeBridge.RankingClass, "orvRankingGet", [int key, string message]) => RankingGet(key, message)?.ToString(),
        (OrvNativeBridge.RankingClass, "orvRankingScoreGet", [int key, string message]) => ScoreGet(key, message)?.ToString(),
        (OrvNativeBridge.RankingClass, "orvRankingCall", [int key, int handle, string message]) =>
            Nothing(() => StartRoutine(Serve(handle, request => AnswerRanking(key, request, message)))),
        (OrvNativeBridge.SupportClass, "orvSupportPlatformGet", _) => false.ToString(),
        (OrvNativeBridge.SupportClass, "orvSupportPlatformCall", [_, int handle, _]) =>
            Nothing(() => StartRoutine(Serve(handle, request => Reply("onCompleted", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION)))),
        (NativeOrvProfile.ProfileClass or NativeOrvProfile.MyProfileClass or NativeOrvProfile.DetailedClass, _, _) =>
            CallProfiles(name, method, arguments),
        (ORVGameLog.ClassName, _, _) => CallGameLogs(method, arguments),
        (OrvNativeBridge.ObjectsClass, "removeObject", [int index]) => Nothing(() => Release(index)),
        (OrvNativeBridge.CallbacksClass, "getInstance", []) => GetClass(name),
        (OrvNativeBridge.CallbacksClass, "callWaitingCallbacks", []) => Nothing(ReleaseAnswers),
        _ => throw Unknown($"{name}.{method}", arguments.FirstOrDefault()),
    });

    private static object? Nothing(Action call)
    {
        call();
        return null;
    }

    private static NativeCallException Unknown(string method, object? key) => new($"The local platform does not play {method}({key}).");

    private void Release(int index)
    {
        m_objects.Remove(index);
        m_addresses.Remove(index);
        m_products.Remove(index);
    }

    private object? CoreGet(int key, string? message) => key switch
    {
        CoreGetters.Init => Init(message),
        CoreGetters.State => (int)m_state,
        CoreGetters.AccessToken or CoreGetters.ServerAddress => null,
        CoreGetters.WebUrl => Pages + GetStringValue(ref message),
        CoreGetters.LaunchingState => (int)m_launchingState.GetValueOrDefault(),
        CoreGetters.MaxRankingSize => MaxRankingSize,
        CoreGetters.HasServiceProperties => m_launchingState is not null,
        CoreGetters.LaunchingInfo => m_launchingState is null ? null : JsonSerializer.Serialize(new
        {
            maintenanceInfoUrl = Pages + ORVWebName.ORV_WEBNAME_MAINTENANCE_INFO_URL,
            downloadUrl = Pages + ORVWebName.ORV_WEBNAME_DOWNLOAD_URL,
            idpInfo = new { facebook = new { memo = """{"facebook_permission":["public_profile"]}""" } },
        }),
        _ => throw Unknown("orvCoreGet", key),
    };

    private bool Init(string? message)
    {
        if (Trouble.Read().CodeOf(Trouble.Init) != 0) return false;
        _ = (GetIntValue(ref message), GetStringValue(ref message), GetStringValue(ref message));       // every game is welcome
        m_receiver = GetStringValue(ref message);
        return m_receiver is not null;
    }

    private void Configure(int key, string? message)
    {
        string? entry = key == ORVConfiguration.InfoKey ? GetStringValue(ref message) : null;
        m_configuration[(key, entry)] = key switch
        {
            ORVConfiguration.TcpKey or ORVConfiguration.HttpKey => GetLongValue(ref message).ToString(),
            >= ORVConfiguration.VersionUiKey and <= ORVConfiguration.AccelerationKey => GetBoolValue(ref message).ToString(),
            _ => GetStringValue(ref message),
        };
    }

    // Answers

    /// <summary>Never in the frame of the call: who tries again at each failure must not keep a frame from ending.</summary>
    private IEnumerator Serve(int handle, Action<Request> answer)
    {
        Trouble trouble = Trouble.Read();
        double due = Time.UnscaledNow + trouble.Delay;
        do yield return null;
        while (Time.UnscaledNow < due);
        answer(new Request(handle, trouble));
    }

    private void Send(string name, params object?[] fields) => Post(name, MakeMessage(fields));

    private void Post(string name, string payload)
    {
        if (m_heldBack is not null) m_heldBack.Add((name, payload));
        else if (m_receiver is not null) MainThread.SendMessage(m_receiver, name, payload);
    }

    private void ReleaseAnswers()
    {
        (var answers, m_heldBack) = (m_heldBack ?? [], null);
        foreach ((string name, string payload) in answers) Post(name, payload);
    }

    private sealed class Reference(Func<string, object?[], object?> call) : INativeObject
    {
        public object? Call(string method, params object?[] arguments) => call(method, arguments);
        public void Dispose() { }
    }
}
