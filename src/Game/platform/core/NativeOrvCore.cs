/*
 * Carries out login, account and information requests by sending a number and plain arguments over
 * the bridge. CoreCall starts an operation whose outcome goes to the callback, while CoreGet
 * returns a value to the caller directly. Enumerations are cast to int first, because their
 * numbers are what crosses. Facebook and Google logins by provider leave this path when their
 * adapter is present, and operations that the platform lacks are answered here without a native
 * call.
 */
using System.Text.Json;
using static Vandrix.ORVCore;
using static Vandrix.ORVServiceProperties;
using static Zt.Orv.OrvNativeBridge;

namespace Zt.Orv;

/// <summary>Turns the core's operations into calls of the bridge. The answers write who is signed in.</summary>
public sealed class NativeOrvCore : IOrvCore
{
    public long MemberNo { get; set; }
    public string? Ticket { get; set; }
    public ORVLoginType LoginType { get; set; }
    public ORVLoginType LoginExtraType { get; set; }
    public bool IsLoggedIn { get; set; }

    /// <summary>The native side owns it.</summary>
    public ORVState State
    {
        get => (ORVState)CoreGet<int>(CoreGetters.State);
        // Discards the value: the interface demands a setter, but the next read still asks the
        // native side.
        set { }
    }

    public string? GameInfoString => null;

    public bool Init(int gameNo, string gameId, string gameVersion)
    {
        // Comes before the start, so that the market and store codes are already set when the
        // native core initializes.
        ORVConfiguration.SetMarket(ORVEnginePlugin.AndroidMarket);
        return CoreGet<bool>(CoreGetters.Init, gameNo, gameId, gameVersion, ORVEnginePlugin.ObjectName);
    }

    public void WriteInitLog() => ORVLog.Info($"""
        *****Inspector*****
        GameNo : {ORVEnginePlugin.GameNo}
        GameId : {ORVEnginePlugin.GameId}
        GameVersion : {ORVEnginePlugin.GameVersion}
        LaunchingZone : {ORVEnginePlugin.LaunchingZone}
        LogLevel : {ORVEnginePlugin.LogLevel}
        AndroidMarket : {ORVEnginePlugin.AndroidMarket}
        IOSMarket : {ORVEnginePlugin.IOSMarket}
        EngineMarket : {ORVEnginePlugin.EngineMarket}
        IsWebViewLogin : {ORVEnginePlugin.IsWebViewLogin}
        IsWebViewPurchase : {ORVEnginePlugin.IsWebViewPurchase}
        ORV Native SDK Version : {ORVUtil.ORVNativeSdkVersion}
        ORV engine sdk version : {ORVUtil.ORVEngineSdkVersion}
        """);

    public void TestLogin(string uuid, ResultDelegate? callback) => Unsupported(result => callback?.Invoke(result));
    public void Login(bool useManualLogin, ResultDelegate? callback) => CoreCall(CoreCalls.Login, callback, useManualLogin);

    public void Login(ORVOAuthProviderType providerType, ORVLoginCB? callback)
    {
        OrvCoreImpl impl = OrvCoreImpl.Instance;
        // The guards choose a library only when its adapter is present. GPGSImplementation
        // inherits a HasAdapter that is false, so with it GOOGLE falls through to the default and
        // crosses the bridge as 4. Only the default wraps the callback with AsResult; the library
        // logins take the interface itself.
        switch (providerType)
        {
            case ORVOAuthProviderType.FACEBOOK when impl.facebookImplementation.HasAdapter(): impl.LoginWithFacebook(callback); break;
            case ORVOAuthProviderType.GOOGLE when impl.gpgsImplementation.HasAdapter(): impl.LoginWithGoogle(callback); break;
            case ORVOAuthProviderType._91: ORVLog.Warn("Only supports iOS."); break;
            default: CoreCall(CoreCalls.LoginByProvider, OrvCoreImpl.AsResult(callback), (int)providerType); break;
        }
    }

    public void Resume(ResultDelegate? callback) => CoreCall(CoreCalls.Resume, callback);

    /// <summary>
    /// Lower-cases the word before matching, so "Google" is sent as GOOGLE, 4. A word without an
    /// arm here is sent as GUEST, 14. Unlike the overload by provider, this one goes straight to
    /// the bridge without asking for an adapter.
    /// </summary>
    public void Login(string loginType, ResultDelegate? callback) =>
        CoreCall(CoreCalls.LoginByProvider, callback, (int)(loginType.ToLowerInvariant() switch
        {
            AuthTypes.Facebook => ORVOAuthProviderType.FACEBOOK,
            AuthTypes.Google => ORVOAuthProviderType.GOOGLE,
            AuthTypes.Solka => ORVOAuthProviderType.SOLKA,
            AuthTypes.Tessora => ORVOAuthProviderType.TESSORA,
            AuthTypes.Line2 => ORVOAuthProviderType.LINE2,
            _ => ORVOAuthProviderType.GUEST,
        }));

    public void LoginByGuest(ResultDelegate? callback) => CoreCall(CoreCalls.LoginByGuest, callback);
    /// <summary>
    /// Sends the word just as it comes: no lower-casing and no fallback to guest, unlike Login by
    /// word.
    /// </summary>
    public void LoginWithAccessToken(string loginType, Dictionary<string, string>? datas, ResultDelegate? callback) =>
        CoreCall(CoreCalls.LoginWithData, callback, loginType, datas);
    public void RequestAccessTokenByAuthCode(string loginType, string code, DataDelegate? callback) =>
        Unsupported(result => callback?.Invoke(result, null));
    public void LoginWithVomleToken(
        string loginType, string vomleAccessToken, ResultDelegate? callback) => Unsupported(result => callback?.Invoke(result));
    public void Logout(ResultDelegate? callback) => CoreCall(CoreCalls.Logout, callback);
    public void Logout(bool openLogoutView, ResultDelegate? callback) => CoreCall(CoreCalls.LogoutWithView, callback, openLogoutView);
    /// <summary>
    /// The type crosses as a number under call 8 here, and as a word under call 16 in the overload
    /// below. The arguments after the callback go by position, so their order is part of the call.
    /// </summary>
    public void AccountMapping(
        ORVMappingType mappingType,
        bool overwrite,
        ORVReMappingAndMemberNoCB? callback) => CoreCall(CoreCalls.Remapping, callback, (int)mappingType, overwrite);

    public void AccountMapping(
        string mappingType, bool overwrite, Dictionary<string, string>? datas, ORVReMappingAndMemberNoCB? callback) =>
        CoreCall(CoreCalls.RemappingWithData, callback, mappingType, overwrite, datas);

    public void LoadShortTermTicket(DataDelegate? callback) => CoreCall(CoreCalls.ShortTermTicket, callback);
    public void LoadTransferKey(DataDelegate? callback) => CoreCall(CoreCalls.TransferKey, callback);
    public void TransferAccount(string transferKey, ResultDelegate? callback) => CoreCall(CoreCalls.TransferAccount, callback, transferKey);
    public void WithdrawAccount(ORVWithdrawAccountCB? callback) => CoreCall(CoreCalls.WithdrawAccount, callback);

    public void LoadServiceProperties(ORVLoadServicePropertiesCB? callback) => CoreCall(CoreCalls.ServiceProperties, callback);
    public string? GetServerAddress(ORVServerName serverName) => CoreGet<string>(CoreGetters.ServerAddress, (int)serverName);

    /// <summary>
    /// Does not look at the key: the text returned is the same notice that is logged, not a
    /// property.
    /// </summary>
    public string GetServiceProperties(string key)
    {
        ORVLog.Warn(ORVStringRes.NotSupported);
        return ORVStringRes.NotSupported;
    }

    /// <summary>Empty while nothing is loaded. What is known of the identity providers stays a text, in Base64.</summary>
    public Dictionary<string, object?> GetLaunchingInfo()
    {
        string? json = CoreGet<string>(CoreGetters.LaunchingInfo);
        // Parse would throw on null or empty text. Malformed text still ends in a JsonException
        // for the caller.
        if (string.IsNullOrEmpty(json)) return [];
        using var document = JsonDocument.Parse(json);
        // Plain copies the whole tree into ordinary objects, because the elements cannot be read
        // once the document is disposed at the end of this method. A root that is not an object
        // gives an empty dictionary.
        var info = Plain(document.RootElement) as Dictionary<string, object?> ?? [];
        const string idpInfo = ORVLaunchingInfo.KEY_IDP_INFO;
        // Only an object under this key is replaced, and its text is taken from the raw JSON, not
        // from the converted dictionary. A missing key, a null, a string or a list stays as it is.
        if (info.GetValueOrDefault(idpInfo) is Dictionary<string, object?>)
            info[idpInfo] = ORVUtility.EncodeToBase64(ORVUtility.RetrieveJsonString(json, idpInfo));
        return info;
    }

    public ORVLaunchingState GetLaunchingState() => (ORVLaunchingState)CoreGet<int>(CoreGetters.LaunchingState);

    /// <summary>
    /// Opens nothing, but still calls back before it returns, so a caller waiting for the view to
    /// close can go on.
    /// </summary>
    public void OpenVerificationWebview(VoidDelegate? callback)
    {
        ORVLog.Warn(ORVStringRes.NotSupported);
        callback?.Invoke();
    }

    public string? GetWebURL(string webName) => CoreGet<string>(CoreGetters.WebUrl, webName);
    public int GetMaxRankingSize() => CoreGet<int>(CoreGetters.MaxRankingSize);
    public bool HasORVServiceProperties() => CoreGet<bool>(CoreGetters.HasServiceProperties);

    /// <summary>
    /// Answers before the calling method returns and without touching the member, ticket or login
    /// state. A callback from these operations is therefore no proof that anyone has signed in.
    /// </summary>
    private static void Unsupported(Action<ORVResult> tell)
    {
        ORVLog.Warn(ORVStringRes.NotSupportedAlwaysSuccess);
        tell(ORVResult.CreateNotSupportPlatformSuccessResult(ORVResult.ORVResultDomain.LOGINSERVICE));
    }

    /// <summary>
    /// Converts recursively. Grouping by name keeps the last of repeated members, where a plain
    /// ToDictionary would throw: {"a":1,"a":2} gives a = 2. A number that fits a long stays one and
    /// others become double, so 5 is a long and 1.5 a double; the cast to object keeps the
    /// conditional from turning both into double. Null becomes null.
    /// </summary>
    private static object? Plain(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Object =>
            value.EnumerateObject()
                .GroupBy(static member => member.Name)
                .ToDictionary(static same => same.Key, static same => Plain(same.Last().Value)),
        JsonValueKind.Array => value.EnumerateArray().Select(Plain).ToList(),
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.TryGetInt64(out long whole) ? whole : (object)value.GetDouble(),
        JsonValueKind.True or JsonValueKind.False => value.GetBoolean(),
        _ => null,
    };
}
