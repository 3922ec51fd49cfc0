/*
 * Gives the game one entry point for login, logout, account linking and their listeners.
 * CreateInstance runs the start-up and, if it succeeds, keeps the single ORVCore that GetInstance
 * hands out; until then GetInstance gives null. The object holds almost no state: who is signed in
 * lives in the platform core behind OrvCoreImpl. Calls take one of three ways: to Core for plain
 * platform operations, to Impl for those it handles itself, or straight to the bridge. Listeners
 * are kept apart, in ORVEventListener.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>The front of the platform's SDK: signs the player in and out, and links the account to other identities.</summary>
public sealed partial class ORVCore
{
    private static ORVCore? instance;
    /// <summary>
    /// Belongs to one ORVCore, so a core created after a reset brings a new one.
    /// </summary>
    private readonly ORVServiceProperties serviceProperties = new();

    /// <summary>
    /// Runs before the first use of a static member, so the handler is in place before an instance
    /// can exist. Dropping the instance lets Create run its start-up again instead of only warning.
    /// </summary>
    static ORVCore() => Loop.WasReset += static () => instance = null;

    private ORVCore() { }

    /// <summary>
    /// Looked up at each use and not stored, so this class keeps no reference to an older
    /// implementation or core.
    /// </summary>
    private static OrvCoreImpl Impl => OrvCoreImpl.Instance;
    private static IOrvCore Core => Impl.core;

    /// <summary>
    /// Static like the ticket and member number, so it can be read without an instance; the value
    /// comes from the core and not from whether CreateInstance has succeeded.
    /// </summary>
    public static bool IsLoggedIn => Core.IsLoggedIn;

    /// <summary>A secret: for the game server, not for logs.</summary>
    public static string? Ticket => Core.Ticket;
    public static long MemberNo => Core.MemberNo;
    public static string? GameInfoString => Core.GameInfoString;

    /// <param name="launchingZone">null or empty: the game's own</param>
    /// <returns>whether there is a core now; after a failure it can be tried again</returns>
    public static bool CreateInstance(string? launchingZone) => Create(() => Impl.Init(launchingZone));
    public static bool CreateInstance(ORVEnginePluginSetting setting) => Create(() => Impl.Init(setting));
    public static bool CreateInstance(int gameNo, string gameId, string gameVersion) =>
        Create(() => Impl.Init(gameNo, gameId, gameVersion));

    public static ORVCore? GetInstance() => instance;
    public ORVServiceProperties GetServiceProperties() => serviceProperties;
    public string? GetTicket() => Core.Ticket;
    public long GetMemberNo() => Core.MemberNo;
    public ORVLoginType GetLoginType() => Core.LoginType;
    public ORVState GetState() => Core.State;
    public int GetGameNo() => ORVEnginePlugin.GameNo;
    public string? GetGameID() => ORVEnginePlugin.GameId;
    public string? GetGameVersion() => ORVEnginePlugin.GameVersion;
    /// <summary>
    /// Asks the bridge directly, as IOrvCore has no member for this token. It is not the Ticket,
    /// which the core holds.
    /// </summary>
    public string? GetOAuthAccessToken() => OrvNativeBridge.CoreGet<string>(CoreGetters.AccessToken);

    // In and out

    public void Login(bool useManualLogin, ORVLoginCB? callback) => Core.Login(useManualLogin, OrvCoreImpl.AsResult(callback));
    /// <summary>
    /// Hands the callback over unwrapped, unlike the other logins, because the core first decides
    /// between a provider's library and the bridge.
    /// </summary>
    public void Login(ORVOAuthProviderType providerType, ORVLoginCB? callback) => Core.Login(providerType, callback);
    public void LoginByGuest(ORVLoginCB? callback) => Core.LoginByGuest(OrvCoreImpl.AsResult(callback));

    /// <summary>Does nothing, and never calls back, while nobody is signed in.</summary>
    public void Resume(ORVResumeCB? callback)
    {
        if (IsLoggedIn) Core.Resume(OrvCoreImpl.AsResult(callback));
    }

    /// <summary>
    /// Takes the callback before the data, while Impl takes it last. It needs no instance and goes
    /// through Impl, not straight to the core's method of the same purpose.
    /// </summary>
    public static void Login(
        string loginType,
        ResultDelegate? callback,
        Dictionary<string, string>? datas) => Impl.LoginWithAccessToken(loginType, datas, callback);
    /// <summary>
    /// The token comes last here but second in the core. Both it and the login type are strings, so
    /// swapping them would still compile.
    /// </summary>
    public static void LoginWithVomleToken(string loginType, ResultDelegate? callback, string vomleAccessToken) =>
        Core.LoginWithVomleToken(loginType, vomleAccessToken, callback);

    /// <summary>
    /// A null callback has to stay null: making a delegate from a method of a null object would
    /// throw. The parameter's type also picks the path, as an ORVLogoutCB leads through Impl and a
    /// ResultDelegate straight to Core.
    /// </summary>
    public void Logout(ORVLogoutCB? callback) => Impl.Logout(callback is null ? null : callback.OnLogout);
    public void Logout(bool openLogoutView, ORVLogoutCB? callback) =>
        Impl.Logout(openLogoutView, callback is null ? null : callback.OnLogout);

    /// <summary>Stays signed in at the identity's provider.</summary>
    public static void Logout(ResultDelegate? callback)
    {
        // Logged before the call, so it shows the state in which the logout began.
        ORVLog.Debug("Logout call!! IsLoggedIn : " + IsLoggedIn);
        Core.Logout(callback);
    }

    /// <summary>Does nothing, and never calls back.</summary>
    public void Suspend(ORVSuspendCB? callback) { }
    /// <summary>
    /// With GPGSImplementation this only logs an error, since it inherits GoogleLogout from the
    /// version without a library.
    /// </summary>
    public void GPGSLogout() => Impl.gpgsImplementation.GoogleLogout();

    // The account

    public void WithdrawAccount(ORVWithdrawAccountCB? callback) => Impl.WithdrawAccount(callback);
    /// <summary>
    /// Goes past IOrvCore, which has no reset, so a different core behind that interface would not
    /// see this call.
    /// </summary>
    public void ResetAccount(ORVResetAccountCB? callback) => OrvNativeBridge.CoreCall(CoreCalls.ResetAccount, callback);

    /// <param name="overwrite">takes the identity from another member who has it</param>
    public void RequestMappingToAccount(ORVMappingType mappingType, bool overwrite, ORVReMappingAndMemberNoCB? callback) =>
        Impl.RequestMappingToAccount(mappingType, overwrite, callback);

    public void RequestMappingToAccount(
        string mappingType, bool overwrite, Dictionary<string, string>? datas, ORVReMappingAndMemberNoCB? callback) =>
        Impl.RequestMappingToAccount(mappingType, overwrite, datas, callback);

    /// <summary>
    /// The callback's type sets this apart from the overloads above: it learns only the result, not
    /// a previous member number, and there is no overwrite to choose. Like the next overload it
    /// goes straight to the bridge, where a mapping to GOOGLE is sent as call 7 with the number 4.
    /// </summary>
    public void RequestMappingToAccount(ORVRequestMappingToAccountCB? callback) => OrvNativeBridge.CoreCall(CoreCalls.Mapping, callback);
    public void RequestMappingToAccount(ORVMappingType mappingType, ORVRequestMappingToAccountCB? callback) =>
        OrvNativeBridge.CoreCall(CoreCalls.MappingByType, callback, (int)mappingType);
    public void LoadShortTermTicket(DataDelegate? callback) => Core.LoadShortTermTicket(callback);
    public void LoadTransferKey(DataDelegate? callback) => Core.LoadTransferKey(callback);
    public void TransferAccount(string transferKey, ResultDelegate? callback) => Core.TransferAccount(transferKey, callback);
    /// <summary>
    /// These two also have no counterpart in IOrvCore and use the bridge directly.
    /// </summary>
    public void RequestServerUTC(ORVRequestServerUTCCB? callback) => OrvNativeBridge.CoreCall(CoreCalls.ServerUtc, callback);
    public void ChangeGuestMemberNo(ORVRequestChangeGuestMemberNoCB? callback) =>
        OrvNativeBridge.CoreCall(CoreCalls.ChangeGuestMemberNo, callback);

    // Web views

    /// <summary>There is one: it replaces the last.</summary>
    public static void AddScreenStateCallback(Action<ORVScreenState>? callback) => Impl.screenStateCallback = callback;
    /// <summary>
    /// What happens depends on the core: NativeOrvCore opens no view and calls back at once.
    /// </summary>
    public static void OpenVerificationWebview(VoidDelegate? callback) => Core.OpenVerificationWebview(callback);
    public static void SetWebviewDebugEnable(bool enable) => WebAdapterImplementation.Instance.SetWebviewDebugEnable(enable);

    // Listeners

    public void AddAfterLoginListener(ORVAfterLoginListener listener) => ORVEventListener.afterLoginListenerList.Add(listener);
    public void RemoveAfterLoginListener(ORVAfterLoginListener listener) => ORVEventListener.afterLoginListenerList.Remove(listener);
    public void AddAfterLogoutListener(ORVAfterLogoutListener listener) => ORVEventListener.afterLogoutListenerList.Add(listener);
    public void RemoveAfterLogoutListener(ORVAfterLogoutListener listener) => ORVEventListener.afterLogoutListenerList.Remove(listener);
    public void AddAfterResetAccountListener(ORVAfterResetAccountListener listener) =>
        ORVEventListener.afterResetAccountListenerList.Add(listener);
    public void RemoveAfterResetAccountListener(ORVAfterResetAccountListener listener) =>
        ORVEventListener.afterResetAccountListenerList.Remove(listener);
    public void AddAfterMappingToAccountListener(ORVAfterMappingToAccountListener listener) =>
        ORVEventListener.afterMappingToAccountListenerList.Add(listener);
    public void RemoveAfterMappingToAccountListener(ORVAfterMappingToAccountListener listener) =>
        ORVEventListener.afterMappingToAccountListenerList.Remove(listener);
    /// <summary>
    /// The listeners told beforehand are kept apart from those told afterwards, so an object that
    /// implements both has to be added and removed once for each.
    /// </summary>
    public void AddBeforeLoginListener(ORVBeforeLoginListener listener) => ORVEventListener.sReceiveBeforeLoginListenerSet.Add(listener);
    public void RemoveBeforeLoginListener(ORVBeforeLoginListener listener) =>
        ORVEventListener.sReceiveBeforeLoginListenerSet.Remove(listener);
    public void AddBeforeLogoutListener(ORVBeforeLogoutListener listener) => ORVEventListener.sReceiveBeforeLogoutListenerSet.Add(listener);
    public void RemoveBeforeLogoutListener(ORVBeforeLogoutListener listener) =>
        ORVEventListener.sReceiveBeforeLogoutListenerSet.Remove(listener);
    public void AddBeforeResetAccountListener(ORVBeforeResetAccountListener listener) =>
        ORVEventListener.sReceiveBeforeResetAccountListenerSet.Add(listener);
    public void RemoveBeforeResetAccountListener(ORVBeforeResetAccountListener listener) =>
        ORVEventListener.sReceiveBeforeResetAccountListenerSet.Remove(listener);
    public void AddBeforeMappingToAccountListener(ORVBeforeMappingToAccountListener listener) =>
        ORVEventListener.sReceiveBeforeMappingToAccountListenerSet.Add(listener);
    public void RemoveBeforeMappingToAccountListener(ORVBeforeMappingToAccountListener listener) =>
        ORVEventListener.sReceiveBeforeMappingToAccountListenerSet.Remove(listener);

    /// <summary>
    /// Stores the instance only after init has returned true, so a false or an exception leaves it
    /// null and the next call tries again. Once there is one, init is not run: a second call with
    /// another zone or game number logs a warning, returns true and leaves the first settings in
    /// force.
    /// </summary>
    private static bool Create(Func<bool> init)
    {
        if (instance is not null) ORVLog.Warn("Already initialized.");
        else if (init()) instance = new ORVCore();
        return instance is not null;
    }
}
