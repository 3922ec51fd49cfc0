using System.Reactive;

namespace Vandrix;

/// <summary>
/// The one way to downloadable content: keeps the list of what the content server has, fetches bundles with what they depend on,
/// and lets go of them when nobody reads from them any more.
/// </summary>
public sealed partial class YbAssetBundleLoaderEx : Component
{
    private const string RESOURCE_EMULATION_KEY = "tgl_resources_emulation";
    private static readonly string[] PrefixesForAssetBundleNameSearch = ["Assets/Game/Resources/", "Assets/Game/Scenes/Stage/"];
    private static YbAssetBundleLoaderEx? instance;

    public readonly ReactiveProperty<bool> IsAllAssetDownloading = new();

    /// <summary>
    /// Raised when the server has other content, before it is fetched: whoever holds some of the old gets it anew when it is next needed.
    /// </summary>
    public readonly Signal<Unit> manifestReloadedSubject = new();

    private string serverBaseUrl = $"https://{SharedSettings.Current.ContentHost}/tw_assetbundles";
    private bool isEnableResourceEmulation;

    /// <summary>Loads run, although nobody has answered yet.</summary>
    private bool m_isEarly;

    /// <summary>Made when it is first needed; it then stays.</summary>
    public static YbAssetBundleLoaderEx Instance
    {
        get
        {
            if (instance != null) return instance!;
            var sceneObject = new SceneObject("AssetBundleLoader");
            instance = sceneObject.AddComponent<YbAssetBundleLoaderEx>();
            if (Preferences.Has(RESOURCE_EMULATION_KEY))
                instance.IsEnableResourceEmulatation = Preferences.GetInt(RESOURCE_EMULATION_KEY) == 1;
            sceneObject.KeepAcrossScenes();
            return instance;
        }
    }

    public static bool IsValid => instance != null;

    public IObservable<Unit> OnManifestReloaded => manifestReloadedSubject;

    /// <summary>A developer's switch without effect: content always comes out of bundles.</summary>
    public bool IsEnableResourceEmulatation
    {
        get => false;
        set
        {
            isEnableResourceEmulation = value;
            Preferences.SetInt(RESOURCE_EMULATION_KEY, isEnableResourceEmulation ? 1 : 0);
            isDirty = true;
        }
    }

    /// <summary>The size of a download, in bytes, from which on the player is asked first.</summary>
    public long AssetBundleSizeThreshold { get; set; } = 52_428_800;

    /// <summary>Content is used as it is known, without asking the server.</summary>
    public bool IsForceUseCache { get; set; }

    /// <summary>It is known where content comes from: until then every load waits.</summary>
    public bool IsApplicationReady
    {
        get;
        set
        {
            field = value;
            m_isEarly = false;
        }
    }

    public string ServerBaseUrl
    {
        get => serverBaseUrl;
        set
        {
            if (value == serverBaseUrl) return;
            // The game server names it, and must not make us read local files.
            if (!value.StartsWith("http://", StringComparison.Ordinal) && !value.StartsWith("https://", StringComparison.Ordinal))
            {
                Log.Error($"\"{value}\" is no address of a content server.");
                return;
            }
            serverBaseUrl = value;
            isDirty = true;
        }
    }

    /// <summary>Without the platform's folder where bundles have none.</summary>
    public string ServerBaseUriForPlatform => YbStringHelper.CombineUri(serverBaseUrl, YbStringHelper.GetPlatformNameForPlay() ?? "");

    /// <summary>Loads begin before any server has answered. When none can be reached, they wait as if they had not begun.</summary>
    public void BeginEarly()
    {
        IsApplicationReady = true;
        m_isEarly = true;
    }

    protected override void CreationStep()
    {
        if (instance != null && instance != this)
        {
            Destroy(this);
            return;
        }
        Scenes.ActiveChanged += KeepCRCCache;
        IsAllAssetDownloading.UntilDisabled(this).Subscribe(KeepAwake, Log.Exception);
    }

    protected override void QuitStep() => WriteCRCCache();

    protected override void DestructionStep()
    {
        Scenes.ActiveChanged -= KeepCRCCache;
        if (instance == this) instance = null;
    }

    private void KeepCRCCache(Scene before, Scene after) => WriteCRCCache();

    private void KeepAwake(bool isDownloading)
    {
        var suppression = SceneObject.GetComponent<SuppressSleepTimeout>();
        if (isDownloading) (suppression == null ? SceneObject.AddComponent<SuppressSleepTimeout>() : suppression!).Register();
        else if (suppression != null) suppression.Unregister();
    }
}
