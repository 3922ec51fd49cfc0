using System.Collections;
using static Vandrix.ORVCore;
using static Zt.Orv.NativePluginUtil.StringBuilder;
using static Zt.Orv.ORVEventListener;

namespace Zt.Orv;

/// <summary>Answers about login and account. Only they change who is signed in.</summary>
public sealed partial class ORVCallbackManager
{
    internal const string TimeFormat = "yyyyMMddHHmmss";
    private const string MappingSuccess = "Mapping to account success", MappingFailure = "Failed to map to account.";

    private static IOrvCore Core => OrvCoreImpl.Instance.core;

    /// <summary>Signs the member in even when nobody waits for it.</summary>
    public void onLogin(string? payload)
    {
        Find(ref payload, out int handle, out ResultDelegate? callback);
        GetBoolValue(ref payload);
        var member = TakeMember(ref payload);
        ORVResult result = TakeResult(ref payload, "Login success", "Failed to login.");
        if (result.IsSuccess())
        {
            Core.IsLoggedIn = true;
            (Core.LoginType, Core.MemberNo, Core.Ticket) = member;
            StartRoutine(WaitForLogin(result, handle));
            return;
        }
        Core.LoginExtraType = ORVLoginType.UNKNOWN;
        Tell(callback, handle, result);
    }

    public void onLogout(string? payload) =>
        Answer<ResultDelegate>(payload, "Logout success", "Failed to logout.", static (callback, result) =>
        {
            if (result.IsSuccess()) SignOut(keepsExtraType: false);
            callback(result);
        });

    public void onShortTermTicketLoad(string? payload) =>
        AnswerText(payload, "Load short-term ticket success", "Failed to load short-term ticket.");
    public void onTransferKey(string? payload) => AnswerText(payload, "Transfer key success", "Failed to transfer key.");

    public void onSuspend(string? payload) =>
        Answer<ORVSuspendCB>(payload, "Suspend success", "Failed to suspend.", static (callback, result) => callback.OnSuspend(result));

    public void onAccountReset(string? payload) =>
        Answer<ORVResetAccountCB>(payload, "Reset account success", "Failed to reset account.", static (callback, result) =>
        {
            if (result.IsSuccess()) SignOut(keepsExtraType: true);
            callback.OnAccountReset(result);
        });

    public void onAccountWithdraw(string? payload) =>
        Answer<ORVWithdrawAccountCB>(payload, "Withdraw account success", "Failed to withdraw account.", static (callback, result) =>
        {
            if (result.IsSuccess()) SignOut(keepsExtraType: false);
            callback.OnAccountWithdraw(result);
        });

    public void onAccountMapping(string? payload)
    {
        if (!Find(ref payload, out int handle, out ORVRequestMappingToAccountCB? callback)) return;
        var member = TakeMember(ref payload);
        ORVResult result = TakeResult(ref payload, MappingSuccess, MappingFailure);
        if (result.IsSuccess()) (Core.LoginType, Core.MemberNo, Core.Ticket) = member;
        else Core.LoginType = ORVLoginType.UNKNOWN;
        callback.OnIdpIDMap(result);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    public void onAccountRemapping(string? payload)
    {
        if (!Find(ref payload, out int handle, out ORVReMappingAndMemberNoCB? callback)) return;
        long prevMemberNo = GetLongValue(ref payload);
        var member = TakeMember(ref payload);
        ORVResult result = TakeResult(ref payload, MappingSuccess, MappingFailure);
        if (result.IsSuccess()) (Core.LoginType, Core.MemberNo, Core.Ticket) = member;
        callback.OnIdpIDMap(result, prevMemberNo);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    /// <summary>Here the result comes before the data.</summary>
    public void onServerUtcReceive(string? payload)
    {
        if (!Find(ref payload, out int handle, out ORVRequestServerUTCCB? callback)) return;
        ORVResult result = TakeResult(ref payload, "Request server time success", "Failed to request server time.");
        callback.OnServerUTCReceive(DateTime.ParseExact(GetStringValue(ref payload) ?? "", TimeFormat, null), result);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    public void onGuestMemberNoChange(string? payload)
    {
        if (!Find(ref payload, out int handle, out ORVRequestChangeGuestMemberNoCB? callback)) return;
        (long, string?) member = (GetLongValue(ref payload), GetStringValue(ref payload));
        ORVResult result = TakeResult(ref payload, "Change Guest member no success", "Failed to change Guest member no.");
        if (result.IsSuccess()) (Core.MemberNo, Core.Ticket) = member;
        callback.OnChangeGuestMemberNo(result);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    public void onServicePropertiesLoad(string? payload) => Answer<ORVServiceProperties.ORVLoadServicePropertiesCB>(payload,
        "Load service properties success",
        "Failed to load service properties.",
        static (callback, result) => callback.OnServicePropertiesLoad(result));

    public void onBeforeLogin(string? payload) => sReceiveBeforeLoginListenerSet.ForEach(static listener => listener.OnBeforeLogin());
    public void onAfterLogin(string? payload) => afterLoginListenerList.ForEach(static listener => listener.OnAfterLogin());
    public void onBeforeLogout(string? payload) => sReceiveBeforeLogoutListenerSet.ForEach(static listener => listener.OnBeforeLogout());
    public void onAfterLogout(string? payload) => afterLogoutListenerList.ForEach(static listener => listener.OnAfterLogout());
    public void onBeforeResetAccount(string? payload) =>
        sReceiveBeforeResetAccountListenerSet.ForEach(static listener => listener.OnBeforeResetAccount());
    public void onAfterResetAccount(string? payload) =>
        afterResetAccountListenerList.ForEach(static listener => listener.OnAfterResetAccount());
    public void onBeforeMappingToAccount(string? payload) =>
        sReceiveBeforeMappingToAccountListenerSet.ForEach(static listener => listener.OnBeforeMappingToAccount());
    public void onAfterMappingToAccount(string? payload) =>
        afterMappingToAccountListenerList.ForEach(static listener => listener.OnAfterMappingToAccount());

    /// <summary>Gives the native side one frame to come online, no more.</summary>
    private static IEnumerator WaitForLogin(ORVResult result, int handle)
    {
        var callback = ORVCallbackHandler.GetCallback(handle) as ResultDelegate;
        bool isOnline = false;
        Attempt(() => isOnline = Core.State == ORVState.ORV_STATE_ONLINE);
        if (!isOnline) yield return null;
        Attempt(OrvNativeBridge.CallWaitingCallbacks);
        Tell(callback, handle, result);

        // The member is signed in whatever fails here, and the caller has to hear of it.
        static void Attempt(Action call)
        {
            try { call(); }
            catch (NativeCallException e) { Log.Exception(e); }
        }
    }

    private static void Tell(ResultDelegate? callback, int handle, ORVResult result)
    {
        if (callback is null) return;
        callback(result);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    private static void AnswerText(string? payload, string success, string failure)
    {
        if (!Find(ref payload, out int handle, out DataDelegate? callback)) return;
        string? data = GetStringValue(ref payload);
        callback(TakeResult(ref payload, success, failure), data);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    private static (ORVLoginType Type, long No, string? Ticket) TakeMember(ref string? payload) =>
        ((ORVLoginType)GetIntValue(ref payload), GetLongValue(ref payload), GetStringValue(ref payload));

    private static void SignOut(bool keepsExtraType)
    {
        (Core.IsLoggedIn, Core.LoginType, Core.MemberNo, Core.Ticket) = (false, ORVLoginType.UNKNOWN, -1, null);
        if (!keepsExtraType) Core.LoginExtraType = ORVLoginType.UNKNOWN;
    }
}
