/*
 * Holds the single object that joins the native core to the Facebook and Google adapters. One of
 * the Init overloads comes first: each takes the plugin's settings, checks the game's identity,
 * sets the log levels and then starts the native core. Logins and links record their provider in
 * the core's LoginExtraType, and the logouts and the withdrawal read it back to sign out of the
 * matching adapter before they call the core. Screen states pass through here as well, on their
 * way to one registered callback.
 */
using Melko.Social;
using static Vandrix.ORVCore;

namespace Zt.Orv;

/// <summary>What stands behind <see cref="ORVCore"/>: the native core, and the adapters of the identity providers.</summary>
public sealed partial class OrvCoreImpl
{
    /// <summary>
    /// Created at the first use of Instance and dropped when the loop is reset, so the next use
    /// builds a new object with a new native core and new adapters.
    /// </summary>
    private static OrvCoreImpl? s_instance;

    public readonly IOrvCore core = new NativeOrvCore();
    public GPGSImplementation gpgsImplementation = new();
    /// <summary>
    /// The last state that was passed on, not the last one that arrived.
    /// </summary>
    private ORVScreenState screenState;
    internal Action<ORVScreenState>? screenStateCallback;
    public readonly FacebookImplementation facebookImplementation = new();

    static OrvCoreImpl() => Loop.WasReset += static () => s_instance = null;

    private OrvCoreImpl()
    {
        if (gpgsImplementation.HasAdapter()) gpgsImplementation.InitializeGPGS();
    }

    public static OrvCoreImpl Instance => s_instance ??= new OrvCoreImpl();

    /// <summary>
    /// Takes the zone from the argument, or from the plugin's settings if that is null or empty.
    /// The plugin's log level goes to the logger as it is and to the native side converted, where a
    /// level without a counterpart becomes NONE.
    /// </summary>
    public bool Init(string? launchingZone)
    {
        if (!TakeSettings(null) || !HasIdentity()) return false;
        ORVConfiguration.LaunchingZone = string.IsNullOrEmpty(launchingZone)
            ? ORVEnginePlugin.LaunchingZone
            : ORVConfiguration.ConvertEngineLaunchingZone(launchingZone);
        ORVLog.LogLevel = ORVEnginePlugin.LogLevel;
        ORVConfiguration.LogLevel = ORVUtility.ConvertLogLevelTypeToORVLogLevelType(ORVEnginePlugin.LogLevel);
        return InitNative();
    }

    /// <summary>
    /// Here the setting carries the native log level, so the conversion runs the other way: HIGH,
    /// for example, makes the logger use DEBUG.
    /// </summary>
    public bool Init(ORVEnginePluginSetting setting)
    {
        if (!TakeSettings(setting) || !HasIdentity()) return false;
        (ORVConfiguration.LaunchingZone, ORVConfiguration.LogLevel) = (setting.launchingZone, setting.logLevel);
        ORVLog.LogLevel = ORVUtility.ConvertORVLogLevelTypeToLogLevelType(ORVConfiguration.LogLevel);
        return InitNative();
    }

    /// <summary>
    /// The identity is written after TakeSettings, so that the arguments are what HasIdentity
    /// checks and InitNative passes on. The launching zone is left as it was, and the logger
    /// follows the log level already configured.
    /// </summary>
    public bool Init(int gameNo, string gameId, string gameVersion)
    {
        if (!TakeSettings(null)) return false;
        (ORVEnginePlugin.GameNo, ORVEnginePlugin.GameId, ORVEnginePlugin.GameVersion) = (gameNo, gameId, gameVersion);
        if (!HasIdentity()) return false;
        ORVLog.LogLevel = ORVUtility.ConvertORVLogLevelTypeToLogLevelType(ORVConfiguration.LogLevel);
        return InitNative();
    }

    /// <summary>
    /// The type is recorded before the core is called, so it stays recorded even if the login then
    /// fails.
    /// </summary>
    public void LoginWithAccessToken(string loginType, Dictionary<string, string>? datas, ResultDelegate? callback)
    {
        SetLoginExtraType(loginType);
        core.LoginWithAccessToken(loginType, datas, callback);
    }

    /// <summary>
    /// The adapter goes first, because LogoutAdapter picks it by the LoginExtraType that the core
    /// holds before its own logout. The overload below and WithdrawAccount keep the same order.
    /// </summary>
    public void Logout(ResultDelegate? callback)
    {
        LogoutAdapter();
        core.Logout(callback);
    }

    public void Logout(bool openLogoutView, ResultDelegate? callback)
    {
        LogoutAdapter();
        core.Logout(openLogoutView, callback);
    }

    public void WithdrawAccount(ORVWithdrawAccountCB? callback)
    {
        LogoutAdapter();
        core.WithdrawAccount(callback);
    }

    public void RequestMappingToAccount(ORVMappingType mappingType, bool overwrite, ORVReMappingAndMemberNoCB? callback)
    {
        // With an adapter, Google and Facebook first ask for a proof and come back through the
        // string overload. Other types, or these two without an adapter, are left to the core.
        if (mappingType == ORVMappingType.GOOGLE && gpgsImplementation.HasAdapter())
            MapWith(AuthTypes.Google, AskGoogle, overwrite, callback);
        else if (mappingType == ORVMappingType.FACEBOOK && facebookImplementation.HasAdapter())
            MapWith(AuthTypes.Facebook, AskFacebook, overwrite, callback);
        else core.AccountMapping(mappingType, overwrite, callback);
    }

    public void RequestMappingToAccount(
        string mappingType, bool overwrite, Dictionary<string, string>? datas, ORVReMappingAndMemberNoCB? callback)
    {
        SetLoginExtraType(mappingType);
        core.AccountMapping(mappingType, overwrite, datas, callback);
    }

    /// <summary>A close is passed on only after an open.</summary>
    public void OnScreenStateCallback(ORVScreenState state)
    {
        // After open, close, close the second close is dropped, as the stored state is then
        // already a close. States that arrive while no callback is set are not stored either.
        if (screenStateCallback is null || (state == ORVScreenState.ORV_WEBVIEW_CLOSE && screenState != ORVScreenState.ORV_WEBVIEW_OPEN))
            return;
        // Stored before the call, so that a state reported from within the callback is compared
        // with this one.
        screenState = state;
        screenStateCallback(state);
    }

    /// <summary>
    /// "AMD64" gives true; "x86", an empty value or a missing variable gives false.
    /// </summary>
    public bool Is64Bit() =>
        Environment.GetEnvironmentVariable("PROCESSOR_ARCHITECTURE") is { Length: > 0 } processor && !processor.StartsWith("x86");

    /// <summary>The answer to a login finds only this type of callback.</summary>
    internal static ResultDelegate? AsResult(ORVLoginCB? callback) =>
        callback is null ? null : result => callback.OnLogin(result, result.IsSuccess());

    /// <summary>
    /// Needs the plugin controller to be in the scene. A null setting makes the controller
    /// initialise itself without one.
    /// </summary>
    private static bool TakeSettings(ORVEnginePluginSetting? setting)
    {
        if (!ORVEnginePluginController.HasInstance) return Refuse("The game object for ORV Engine SDK is not exist.");
        if (setting is null) ORVEnginePluginController.Instance!.Init();
        else ORVEnginePluginController.Instance!.Init(setting);
        ORVLog.ComponentName = "ORVEngineSDK";
        return true;
    }

    /// <summary>
    /// Stops at the first value that is missing, so one call logs at most one reason.
    /// </summary>
    private static bool HasIdentity()
    {
        if (ORVEnginePlugin.GameNo == 0) return Refuse("Please setup the Game No.");
        if (string.IsNullOrEmpty(ORVEnginePlugin.GameId)) return Refuse("Please setup the Game Id.");
        if (string.IsNullOrEmpty(ORVEnginePlugin.GameVersion)) return Refuse("Please setup the Game Version.");
        return true;
    }

    private static bool Refuse(string reason)
    {
        ORVLog.Error(reason);
        return false;
    }

    /// <summary>
    /// Call it only after HasIdentity, which rules out the nulls that the two ! operators pass
    /// over.
    /// </summary>
    private bool InitNative()
    {
        if (!core.Init(ORVEnginePlugin.GameNo, ORVEnginePlugin.GameId!, ORVEnginePlugin.GameVersion!)) return false;
        core.WriteInitLog();
        return true;
    }

    /// <summary>
    /// The type is lowered first, so the constants match only if they are in lower case. An unknown
    /// type assigns the current value again and so changes nothing.
    /// </summary>
    private void SetLoginExtraType(string type) => core.LoginExtraType = type.ToLowerInvariant() switch
    {
        AuthTypes.Facebook => ORVLoginType.FACEBOOK,
        AuthTypes.Google => ORVLoginType.GOOGLE,
        _ => core.LoginExtraType,
    };

    private void LogoutAdapter()
    {
        if (core.LoginExtraType == ORVLoginType.FACEBOOK && facebookImplementation.HasAdapter())
        {
            ORVLog.Debug("FacebookLogout", this, nameof(LogoutAdapter));
            facebookImplementation.FBLogout();
        }
        else if (core.LoginExtraType == ORVLoginType.GOOGLE && gpgsImplementation.HasAdapter())
        {
            ORVLog.Debug("GPGSLogout", this, nameof(LogoutAdapter));
            gpgsImplementation.GoogleLogout();
        }
    }
}
