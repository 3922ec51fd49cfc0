/*
 * Keeps one loaded copy of the launching info and reads the Facebook permissions out of it.
 * LoadLaunchingInfo stores the caller's two callbacks and hands this object to the service
 * properties, which answer through OnServicePropertiesLoad. Success fills the dictionary and runs
 * the first callback; failure runs the second. GetFacebookPermission works from the kept
 * dictionary alone, so it gives null until a load has succeeded.
 */
using System.Text.Json;

namespace Zt.Orv;

/// <summary>The launching info as it was first loaded, for the logins that need it.</summary>
public sealed class ORVLaunchingInfo : ORVServiceProperties.ORVLoadServicePropertiesCB
{
    public const string KEY_IDP_INFO = "idpInfo", KEY_MEMO = "memo", KEY_FACEBOOK_PERMISSION = "facebook_permission";
    private const string Hint = "Check the additional information for Facebook authentication in the platform's administration console.\n";

    private static ORVLaunchingInfo? s_instance;
    private Dictionary<string, object?>? launchingInfo;
    private Action? loadLaunchingInfocallback;
    private Action<ORVResult>? m_loadFailed;

    /// <summary>
    /// A reset drops the instance together with its info and waiting callbacks, so the next use of
    /// Instance starts empty and has to load again.
    /// </summary>
    static ORVLaunchingInfo() => Loop.WasReset += static () => s_instance = null;

    public static ORVLaunchingInfo Instance => s_instance ??= new ORVLaunchingInfo();

    private static ORVServiceProperties Properties => ORVCore.GetInstance()!.GetServiceProperties();

    public bool HasLaunchingInfo() => launchingInfo is not null;

    /// <summary>A caller that still waits is replaced.</summary>
    /// <param name="failed">in the place of the callback, when it cannot be loaded</param>
    public void LoadLaunchingInfo(Action? callback, Action<ORVResult>? failed = null)
    {
        // Info already held is answered inside this call, so the callback may run before
        // LoadLaunchingInfo returns.
        if (HasLaunchingInfo())
        {
            callback?.Invoke();
            return;
        }
        (loadLaunchingInfocallback, m_loadFailed) = (callback, failed);
        Properties.LoadServiceProperties(this);
    }

    public void OnServicePropertiesLoad(ORVResult result)
    {
        if (result.IsSuccess())
        {
            // Set before the callback runs, because the callback may ask for the permissions
            // straight away.
            launchingInfo = Properties.GetLaunchingInfo();
            loadLaunchingInfocallback?.Invoke();
            return;
        }
        ORVLog.Debug($"Failed to load service properties. code:{result.GetCode()}, message:{result.GetMessage()}");
        m_loadFailed?.Invoke(result);
    }

    /// <summary>They stand in a memo, which is JSON in a text of JSON.</summary>
    public List<string>? GetFacebookPermission()
    {
        // Unwraps two layers: base64 text to a JSON object keyed by provider, then the provider's
        // memo, itself parsed as JSON. A memo of {"facebook_permission":["email"]} ends as a list
        // holding "email".
        if (launchingInfo?.GetValueOrDefault(KEY_IDP_INFO) is not string idpInfo) return null;
        try
        {
            JsonElement providers = JsonElement.Parse(ORVUtility.DecodeFromBase64(idpInfo));
            if (!JsonDataContainsKey(providers, ORVCore.AuthTypes.Facebook)) return null;
            JsonElement facebook = providers.GetProperty(ORVCore.AuthTypes.Facebook);
            return JsonDataContainsKey(facebook, KEY_MEMO)
                ? ReadPermissions(JsonElement.Parse(facebook.GetProperty(KEY_MEMO).ToString()))
                : null;
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            ORVLog.Warn($"{Hint} exception.Message:{e.Message}");
            return null;
        }
    }

    /// <summary>
    /// The kind is tested first because TryGetProperty throws InvalidOperationException on anything
    /// but an object, and GetFacebookPermission does not catch that.
    /// </summary>
    public static bool JsonDataContainsKey(JsonElement data, string key) =>
        data.ValueKind == JsonValueKind.Object && data.TryGetProperty(key, out _);

    private static List<string>? ReadPermissions(JsonElement memo)
    {
        if (!JsonDataContainsKey(memo, KEY_FACEBOOK_PERMISSION))
        {
            ORVLog.Warn($"{Hint} Key not found:{KEY_FACEBOOK_PERMISSION}");
            return null;
        }
        // A JSON null gives a null list; a value that is not a list of texts throws JsonException,
        // which GetFacebookPermission turns into a warning and null.
        List<string>? permissions = memo.GetProperty(KEY_FACEBOOK_PERMISSION).Deserialize<List<string>>();
        ORVLog.Debug($"Facebook Permissions:{JsonSerializer.Serialize(permissions)}");
        return permissions;
    }
}
