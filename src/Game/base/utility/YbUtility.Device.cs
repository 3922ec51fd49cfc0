using System.Text.RegularExpressions;
using common;

namespace Vandrix;

public static partial class YbUtility
{
    private static (string Model, bool HasNotch)? m_IsIphoneX;

    public static PlatformType GetPlatformTypeByRuntimePlatform(RuntimePlatform platform) => platform switch
    {
        RuntimePlatform.Mac or RuntimePlatform.MacEditor => PlatformType.PLATFORM_TYPE_OSX,
        RuntimePlatform.Windows or RuntimePlatform.WindowsEditor => PlatformType.PLATFORM_TYPE_WINDOWS,
        RuntimePlatform.IPhone => PlatformType.PLATFORM_TYPE_IOS,
        RuntimePlatform.Android => PlatformType.PLATFORM_TYPE_ANDROID,
        _ => PlatformType.PLATFORM_TYPE_NONE,
    };

    /// <summary>A phone whose screen has a notch. The texts say which ones; until they are loaded the answer is a guess.</summary>
    public static bool IsIphoneX()
    {
        if (m_IsIphoneX is { } known && known.Model == Application.DeviceModel) return known.HasNotch;
        string older = "", any = "";
        if (KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON))
        {
            older = CommonText("TX_COMMON_REGEX_MATCH_OLDER_THAN_IPHONE_X");
            any = CommonText("TX_COMMON_REGEX_MATCH_IPHONE");
        }
        bool isSettled = older.Length > 0 && any.Length > 0;
        if (older.Length == 0) older = "(iPhone[0-9],[0-9])|(iPhone10,(1|2|4|5))|(iPhone12,8)|(iPhone14,6)";
        if (any.Length == 0) any = "iPhone[0-9]+,[0-9]+";
        bool result = !Regex.IsMatch(Application.DeviceModel, older) && Regex.IsMatch(Application.DeviceModel, any);
        if (isSettled) m_IsIphoneX = (Application.DeviceModel, result);
        return result;
    }

    public static bool IsIphoneXR() => false;
    public static bool IsLowMemoryIos() => false;
    public static bool IsSlowToRunLoadAllAssetsAsyncInParallel() => false;

    /// <summary>For a moment, in place of the one before.</summary>
    public static void ShowToastMessage(string text, bool isRefusal = false) => Toast.Show(text, isRefusal);

    /// <summary>Copies a message and says so, if the game allows it. Addresses lose their form.</summary>
    public static void CopyTextToClipboard(string text) =>
        CopyExactTextToClipboard(text.Replace('.', '．').Replace('/', '／').Replace(':', '：'));

    /// <summary>The same for what must be entered elsewhere as it stands.</summary>
    public static void CopyExactTextToClipboard(string text)
    {
        if (KyMasterDataAll.GetById("COPY_MESSAGE_TO_CLIPBOARD_ENABLE") is not { param1: > 0 }) return;
        Application.Machine.Clipboard = text;
        ShowToastMessage(CommonText("TX_COMMON_COPY_TO_CLIPBOARD"));
    }

    public static bool HasBackKey =>
        Application.Platform is RuntimePlatform.Android or RuntimePlatform.WindowsEditor or RuntimePlatform.MacEditor;

    /// <summary>The key went down in this frame, and nothing blocks input.</summary>
    public static bool IsPushAndroidBackKey() =>
        HasBackKey
        && (!Main.MainControl.IsValid || !Main.MainControl.Instance.IsBlocking())
        && Bindings.WasPressed(Command.Back);

    /// <summary>Writes the names of all materials and textures in memory to the console.</summary>
    public static void DebugPlotLoadedResourceList()
    {
        HashSet<Material> materials = [];
        HashSet<Texture> textures = [];
        Resources.FindLoaded(materials);
        Resources.FindLoaded(textures);
        List<Renderer> renderers = SceneObject.FindAll<Renderer>(includeInactive: true);
        foreach (Renderer renderer in renderers)
            foreach (Material? material in renderer.SharedMaterials)
                if (material != null) materials.Add(material);
        foreach (Material material in materials) textures.UnionWith(material.SetTextures.Select(static pair => pair.Texture));
        Log.Info($"[materials] : {materials.Count}");
        Log.Info(string.Join('\n', materials.Select(static material => material.Name)));
        Log.Info($"[textures] : {textures.Count}");
        Log.Info(string.Join('\n', textures.Select(static texture => texture.Name)));
    }

    private static string CommonText(string name) => KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, name.GetHashCodeCompatible());
}
