using Zt.Orv;

namespace Vandrix;

/// <summary>
/// The platform's SDK in the scene: the native library sends its answers to this component's object, by its name. It belongs on the
/// system object, since answers come in every scene.
/// </summary>
public sealed class ORVEnginePluginController : Component
{
    public int gameNo;
    public string gameId = "GAME_ID", gameVersion = "1.0.0";
    public ORVLaunchingZoneType launchingZone;
    public LogLevelType logLevel = LogLevelType.INFO;
    public ORVAndroidMarkets androidMarket;
    public ORVIOSMarkets iosMarket;
    public ORVEngineMarkets engineMarket;
    public bool isWebViewLogin = true, isWebViewPurchase = true;
    [NotInTemplate] public bool isQuit;

    public static ORVEnginePluginController? Instance { get; set; }
    public static bool HasInstance => Instance != null;

    public static new T? GetComponent<T>() where T : class => Instance != null ? Instance.SceneObject.GetComponent<T>() : null;
    public static void AddComponent<T>() where T : Component, new() => Instance!.SceneObject.AddComponent<T>();

    protected override void CreationStep()
    {
        if (HasInstance) return;
        Instance = this;
        ORVEnginePlugin.ObjectName = Name;
    }

    /// <summary>With this game's settings. Only the markets come from the scene.</summary>
    public void Init() => Init(new ORVEnginePluginSetting
    {
        gameNo = SharedSettings.Current.PlatformGameNo,
        gameId = SharedSettings.Current.PlatformGameId,
        gameVersion = Application.Version,
        launchingZone = ORVLaunchingZoneType.REAL_VOMLE,
        logLevel = ORVLogLevelType.LOW,
        androidMarket = androidMarket,
        iosMarket = iosMarket,
        engineMarket = engineMarket,
        isWebViewLogin = false,
        isWebViewPurchase = false,
    });

    public void Init(ORVEnginePluginSetting setting)
    {
        ORVEnginePlugin.GameNo = setting.gameNo;
        ORVEnginePlugin.GameId = setting.gameId;
        ORVEnginePlugin.GameVersion = setting.gameVersion;
        ORVEnginePlugin.LaunchingZone = setting.launchingZone;
        ORVEnginePlugin.LogLevel = ORVUtility.ConvertORVLogLevelTypeToLogLevelType(setting.logLevel);
        ORVEnginePlugin.AndroidMarket = setting.androidMarket;
        ORVEnginePlugin.IOSMarket = setting.iosMarket;
        ORVEnginePlugin.EngineMarket = setting.engineMarket;
        (ORVEnginePlugin.IsWebViewLogin, ORVEnginePlugin.IsWebViewPurchase) = (setting.isWebViewLogin, setting.isWebViewPurchase);
        InitElse();
    }

    /// <summary>One receiver, also after a creation of the core that failed: a second would hear every event again.</summary>
    public void InitElse()
    {
        if (SceneObject.GetComponent<ORVCallbackManager>() == null) SceneObject.AddComponent<ORVCallbackManager>();
    }

    protected override void PauseStep(bool isPaused)
    {
        if (isPaused && ORVCore.IsLoggedIn) OrvNativeBridge.CoreCall(CoreCalls.Suspend, null);
    }

    protected override void QuitStep() => isQuit = true;

    protected override void DestructionStep()
    {
        if (ReferenceEquals(Instance, this)) Instance = null;
    }
}
