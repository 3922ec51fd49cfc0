using System.Security.Cryptography;
using static Vandrix.ORVCore;
using static Vandrix.ORVResult.ORVResultCode;
using static Vandrix.ORVServiceProperties;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv.Local;

/// <summary>The calls of the core family. The providers on this machine believe every proof.</summary>
public sealed partial class LocalPlatform
{
    private const int TicketLength = 32;

    /// <summary>Who is signed in; the number is 0 when nobody is.</summary>
    private (ORVLoginType Type, long No, string Ticket) m_member = (ORVLoginType.UNKNOWN, 0, "");

    internal static string NewTicket() => RandomNumberGenerator.GetHexString(TicketLength, lowercase: true);

    private void Answer(int key, Request request, string? message)
    {
        switch (key)
        {
            case CoreCalls.Login or CoreCalls.Resume: LoginWithAccounts(request, null); break;
            case CoreCalls.LoginByGuest: LoginWithAccounts(request, ORVLoginType.GUEST); break;
            case CoreCalls.LoginByProvider: LoginWithAccounts(request, TypeOf((ORVOAuthProviderType)GetIntValue(ref message))); break;
            case CoreCalls.LoginWithData: LoginWithAccounts(request, TypeOf(GetStringValue(ref message))); break;
            case CoreCalls.Suspend: m_state = ORVState.ORV_STATE_OFFLINE; break;
            case CoreCalls.Logout or CoreCalls.LogoutWithView:
                Leave(request, "onLogout", "Logout", Trouble.Logout, static members => members.Last = null);
                break;
            case CoreCalls.ResetAccount:
                Leave(request, "onAccountReset", "ResetAccount", Trouble.Account, members => members.Remove(m_member.No));
                break;
            case CoreCalls.WithdrawAccount:
                Leave(request, "onAccountWithdraw", null, Trouble.Account, members => members.Remove(m_member.No));
                break;
            case CoreCalls.Mapping: Map(request, ORVLoginType.GOOGLE, null); break;
            case CoreCalls.MappingByType: Map(request, TypeOf((ORVMappingType)GetIntValue(ref message)), null); break;
            case CoreCalls.Remapping: Remap(request, TypeOf((ORVMappingType)GetIntValue(ref message)), GetBoolValue(ref message)); break;
            case CoreCalls.RemappingWithData: Remap(request, TypeOf(GetStringValue(ref message)), GetBoolValue(ref message)); break;
            case CoreCalls.ChangeGuestMemberNo: ChangeGuest(request); break;
            case CoreCalls.ShortTermTicket: Reply("onShortTermTicketLoad", request, Refusal(request, Trouble.Account), NewTicket()); break;
            case CoreCalls.TransferKey: Reply("onTransferKey", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION, ""); break;
            case CoreCalls.TransferAccount: Reply("onCompleted", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION); break;
            case CoreCalls.ServiceProperties: Reply("onServicePropertiesLoad", request, AskService(request.Trouble)); break;
            case CoreCalls.ServerUtc:
                Send(
                    "onServerUtcReceive",
                    [request.Handle, .. Result(request.Trouble.CodeOf(Trouble.Account)), DateTime.UtcNow.ToString(ORVCallbackManager.TimeFormat)]);
                break;
            default: throw Unknown("orvCoreCall", key);
        }
    }

    /// <summary>A service that is closed has answered all the same.</summary>
    private int AskService(Trouble trouble)
    {
        int code = trouble.CodeOf(Trouble.Properties);
        if (code == 0) m_launchingState = trouble.State;
        return code;
    }

    /// <param name="wanted">null: a renewal, as the last time</param>
    private void Login(Request request, ORVLoginType? wanted)
    {
        Send("onBeforeLogin");
        (ORVLoginType Type, long No) member = default;
        int code = AskService(request.Trouble);
        if (code == 0) code = CodeOf(request.Trouble.State);
        if (code == 0) code = request.Trouble.CodeOf(wanted is null ? Trouble.Resume : Trouble.Login);
        if (code == 0)
            code = wanted == ORVLoginType.UNKNOWN
                ? ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION
                : LocalMembers.Use(members => member = members.SignIn(wanted));
        if (code != 0)
        {
            Reply("onLogin", request, code, false, (int)ORVLoginType.UNKNOWN, 0L, "");
            return;
        }
        (m_member, m_state) = ((member.Type, member.No, NewTicket()), ORVState.ORV_STATE_ONLINE);
        Reply("onLogin", request, 0, true, (int)m_member.Type, m_member.No, m_member.Ticket);
        m_heldBack ??= [];
        Send("onAfterLogin");
    }

    /// <param name="announced">what its events are called after, if it has any</param>
    private void Leave(Request request, string answer, string? announced, string call, Action<LocalMembers> change)
    {
        if (announced is not null) Send("onBefore" + announced);
        int code = Change(request, call, change);
        Reply(answer, request, code);
        if (code != 0) return;
        (m_member, m_state) = ((ORVLoginType.UNKNOWN, 0, ""), ORVState.ORV_STATE_INIT);
        if (announced is not null) Send("onAfter" + announced);
    }

    /// <param name="overwrite">null: the older calls, which do not, and are not told who has the identity</param>
    private void Map(Request request, ORVLoginType type, bool? overwrite)
    {
        Send("onBeforeMappingToAccount");
        long other = 0;
        int code = type == ORVLoginType.UNKNOWN ? ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION
            : Change(request, Trouble.Mapping, members => other = members.Link(type, m_member.No, overwrite == true));
        if (code == 0 && other != 0 && overwrite != true) code = ORV_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO;
        if (code == 0) m_member = (type, m_member.No, NewTicket());
        if (overwrite is null) Reply("onAccountMapping", request, code, (int)m_member.Type, m_member.No, m_member.Ticket);
        else Reply("onAccountRemapping", request, code, other, (int)m_member.Type, m_member.No, m_member.Ticket);
        if (code == 0) Send("onAfterMappingToAccount");
    }

    private void ChangeGuest(Request request)
    {
        long memberNo = 0;
        int code = m_member.Type != ORVLoginType.GUEST ? ORV_RESULT_CODE_INVALID_USING_API : Change(request, Trouble.Account, members =>
        {
            members.Remove(m_member.No);
            memberNo = members.SignIn(ORVLoginType.GUEST).No;
        });
        if (code == 0) m_member = (ORVLoginType.GUEST, memberNo, NewTicket());
        Reply("onGuestMemberNoChange", request, code, m_member.No, m_member.Ticket);
    }

    private int Change(Request request, string call, Action<LocalMembers> change) =>
        Refusal(request, call) is not 0 and var code ? code : LocalMembers.Use(change);

    /// <summary>Why a call that needs a member fails, or 0.</summary>
    private int Refusal(Request request, string call) => m_member.No == 0 ? ORV_RESULT_CODE_NOT_LOGIN : request.Trouble.CodeOf(call);

    private void Reply(string name, Request request, int code, params object[] data) =>
        Send(name, [request.Handle, .. data, .. Result(code)]);

    private static object[] Result(int code) => [ORVResult.ORVResultDomain.LOGINSERVICE, code, 0, Trouble.NameOf(code)];

    /// <summary>The enumerations number the providers differently, but call them alike.</summary>
    private static ORVLoginType TypeOf(object? provider) =>
        Enum.GetValues<ORVLoginType>().FirstOrDefault(type => $"{type}".Equals($"{provider}", StringComparison.OrdinalIgnoreCase));

    /// <summary>How a login ends while the service is in this state.</summary>
    private static int CodeOf(ORVLaunchingState state) => state switch
    {
        ORVLaunchingState.ORV_LAUNCHINGSTATE_OK or ORVLaunchingState.ORV_LAUNCHINGSTATE_CLIENT_LATESET_VERSION_EXIST =>
            ORV_RESULT_CODE_SUCCESS,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_GAME_INFO_FAIL => ORV_RESULT_CODE_GAMEINFO_FAIL,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL => ORV_RESULT_CODE_CLIENT_VERSION_FAIL,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_TESSORA_INSPECTION => ORV_RESULT_CODE_TESSORA_INSPECTION,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_GAME_INSPECTION => ORV_RESULT_CODE_GAME_INSPECTION,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_PLATFORM_INSPECTION => ORV_RESULT_CODE_PLATFORM_INSPECTION,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_RESOURCE_UPDATE_FAIL => ORV_RESULT_CODE_RESOURCE_UPDATE_FAIL,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_BLOCKED_DEVICE => ORV_RESULT_CODE_BLOCKED_DEVICE,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_NOT_USABLE_DEVICE => ORV_RESULT_CODE_NOT_USABLE_DEVICE,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_SERVICE_CLOSED => ORV_RESULT_CODE_SERVICE_CLOSED,
        ORVLaunchingState.ORV_LAUNCHINGSTATE_ACCESS_DENIED => ORV_RESULT_CODE_ADMIN_NOT_LOGINABLE,
        _ => ORV_RESULT_CODE_INTERNAL_ERROR,
    };

    private sealed record Request(int Handle, Trouble Trouble);
}
