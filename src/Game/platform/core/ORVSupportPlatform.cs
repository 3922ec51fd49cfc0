/*
 * Offers the extra functions of single store channels as typed static methods. Each channel
 * method, apart from Weixin's, passes a function number, an optional callback and its arguments to
 * Call, which hands them to OrvNativeBridge.SupportPlatformCall. Weixin asks through
 * SupportPlatformGet instead and returns the answer directly. Nothing is stored here, so a
 * callback lives on only through the bridge.
 */
using Zt.Orv;
using static Vandrix.ORVCore;

namespace Vandrix;

/// <summary>
/// What the stores of single channels offer beside the platform: each has a class of its own. This game calls none of it.
/// </summary>
public static class ORVSupportPlatform
{
    public static class AcFun
    {
        /// <summary>
        /// The number alone selects the function. Numbers run in one series across the channels:
        /// the quit popup is 55 here, 17 for Anzhi and 27 for Baidu. The values 0 to 60 are in use
        /// except 15, 16, 30 and 31. A mistyped number still compiles and calls something else.
        /// </summary>
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(54, callback);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(55, callback);
        public static void SwitchAccount() => Call(56, null);
    }

    public static class Anzhi
    {
        public static void ShowQuitPopup(VoidDelegate callback) => Call(17, callback);
        /// <summary>
        /// The null fills the callback's place; activate then becomes the only entry of the
        /// arguments array, boxed as a bool.
        /// </summary>
        public static void ActivateFloatView(bool activate) => Call(18, null, activate);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(19, callback);
        /// <summary>
        /// Arguments travel by position, without their names, so the order in the array has to stay
        /// as it is.
        /// </summary>
        public static void SendRoleInfo(string roleId, string roleName, string serverId, string serverName, string roleLevel) =>
            Call(20, null, roleId, roleName, serverId, serverName, roleLevel);
    }

    public static class Baidu
    {
        /// <summary>
        /// Function number 0 is a real function, so 0 cannot serve as a mark for "none".
        /// </summary>
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(0, callback);
        public static void CloseFloatView() => Call(1, null);
        public static void ReleaseMemory() => Call(2, null);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(27, callback);
    }

    public static class Bilibili
    {
        /// <summary>
        /// Takes the same two texts as SendRoleInfo below; only the numbers 6 and 29 keep the two
        /// apart.
        /// </summary>
        public static void NotifyZone(string roleId, string roleName) => Call(6, null, roleId, roleName);
        /// <summary>
        /// Takes a VoidDelegate, while the account events of other channels take a ResultDelegate,
        /// so the two kinds of handler cannot be exchanged.
        /// </summary>
        public static void SetInvalidAccountEvent(VoidDelegate callback) => Call(11, callback);
        public static void SendRoleInfo(string roleId, string roleName) => Call(29, null, roleId, roleName);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(58, callback);
        public static void SwitchAccount() => Call(59, null);
        public static void RealNameAuth(ResultDelegate callback) => Call(60, callback);
    }

    public static class C360
    {
        public static void CloseFloatView() => Call(3, null);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(4, callback);
        /// <summary>
        /// Fills twenty places, from roleId at index 0 to saveState at index 19. The first nineteen
        /// are texts, even level and balance, so swapping two of them compiles without a warning;
        /// naming the arguments at the call guards against that. Only saveState goes over as an
        /// int.
        /// </summary>
        public static void SendRoleInfo(
            string roleId, string roleName, string serverId, string serverName, string roleLevel, string roleVip,
            string roleBalance, string professionid, string profession, string roleGender, string professionroleid,
            string professionrolename, string power, string partyId, string partyName, string partyRoleId, string partyRoleName,
            string friendlist, string ranking, int saveState) =>
            Call(
                32, null, roleId, roleName, serverId, serverName, roleLevel, roleVip, roleBalance, professionid, profession,
                roleGender, professionroleid, professionrolename, power, partyId, partyName, partyRoleId, partyRoleName,
                friendlist, ranking, saveState);
        public static void SwitchAccount() => Call(34, null);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(35, callback);
    }

    public static class C37
    {
        public static void ShowQuitPopup(VoidDelegate callback) => Call(9, callback);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(10, callback);
        /// <summary>
        /// Not a shortened form of the list for C360: two times follow roleVip, which moves
        /// roleBalance from index 6 to index 8. Eleven places are filled.
        /// </summary>
        public static void SendRoleInfo(
            string roleId, string roleName, string serverId, string serverName, string roleLevel, string roleVip,
            string roleCtime, string roleLevelMTime, string roleBalance, string partyName, int saveState) =>
            Call(
                46, null, roleId, roleName, serverId, serverName, roleLevel, roleVip, roleCtime, roleLevelMTime, roleBalance,
                partyName, saveState);
        public static void SwitchAccount() => Call(47, null);
    }

    public static class Flyme
    {
        public static void ReleaseMemory() => Call(7, null);
        public static void ActivateFloatView(bool activate) => Call(8, null, activate);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(48, callback);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(49, callback);
        public static void SwitchAccount() => Call(50, null);
    }

    public static class Huawei
    {
        public static void ActivateFloatView(bool activate) => Call(23, null, activate);
        public static void ReleaseMemory() => Call(24, null);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(25, callback);
        /// <summary>
        /// Starts with roleName and has no role id, unlike the lists of most other channels here.
        /// </summary>
        public static void SendRoleInfo(string roleName, string roleLevel, string serverName, string gameParty) =>
            Call(26, null, roleName, roleLevel, serverName, gameParty);
    }

    public static class Oppo
    {
        public static void ActivateFloatView(bool activate) => Call(21, null, activate);
        /// <summary>
        /// The server comes first here, so the role name sits at index 1 and the grade at index 2.
        /// </summary>
        public static void SendRoleInfo(string serverId, string roleName, string grade) => Call(22, null, serverId, roleName, grade);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(28, callback);
    }

    public static class OtakuChannel
    {
        public static void SendRoleInfo(
            string roleId, string roleName, string serverId, string serverName, string roleLevel, string roleVip,
            string roleBalance, int saveState) =>
            Call(12, null, roleId, roleName, serverId, serverName, roleLevel, roleVip, roleBalance, saveState);
        /// <summary>
        /// The callback must not be null: AsQuestion wraps it in a delegate that is never null
        /// itself, so a missing one would show only when the result arrives.
        /// </summary>
        public static void ShowQuitPopup(Action<bool> callback) => Call(13, AsQuestion(callback));
        public static void SetFloatViewLogoutEvent(VoidDelegate callback) => Call(14, callback);
    }

    public static class UC
    {
        public static void ShowQuitPopup(VoidDelegate callback) => Call(5, callback);
        /// <summary>
        /// Wandou's SendRoleInfo has the same six texts in the same order; only the number differs,
        /// 33 here and 43 there.
        /// </summary>
        public static void SendRoleInfo(
            string roleId, string roleName, string serverId, string serverName, string roleLevel, string roleCtime) =>
            Call(33, null, roleId, roleName, serverId, serverName, roleLevel, roleCtime);
        public static void SwitchAccount() => Call(36, null);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(37, callback);
    }

    public static class Vivo
    {
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(51, callback);
        /// <summary>
        /// The shortest list with a server id and name: four texts, with neither level nor save
        /// state.
        /// </summary>
        public static void SendRoleInfo(string roleId, string roleName, string serverId, string serverName) =>
            Call(52, null, roleId, roleName, serverId, serverName);
        public static void ShowQuitPopup(VoidDelegate callback) => Call(53, callback);
    }

    public static class Wandou
    {
        public static void ShowQuitPopup(VoidDelegate callback) => Call(42, callback);
        public static void SendRoleInfo(
            string roleId, string roleName, string serverId, string serverName, string roleLevel, string roleCtime) =>
            Call(43, null, roleId, roleName, serverId, serverName, roleLevel, roleCtime);
        public static void SwitchAccount() => Call(44, null);
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(45, callback);
    }

    public static class Weixin
    {
        /// <summary>
        /// The 0 belongs to the numbering of SupportPlatformGet and has nothing to do with Baidu's
        /// function 0 in Call.
        /// </summary>
        public static bool IsInstalled() => OrvNativeBridge.SupportPlatformGet<bool>(0);
    }

    public static class Teluvo
    {
        /// <summary>
        /// The level stands third and there is no server id. Arguments in the order used for Vivo
        /// would put the server id in the level's place, and the compiler would not object, since
        /// both are texts.
        /// </summary>
        public static void SendRoleInfo(string roleId, string roleName, string roleLevel, string serverName, int saveState) =>
            Call(38, null, roleId, roleName, roleLevel, serverName, saveState);
        /// <summary>
        /// The player's answer comes back as a result: success becomes true, and any other code
        /// becomes false, an error included.
        /// </summary>
        public static void ShowQuitPopup(Action<bool> callback) => Call(39, AsQuestion(callback));
        public static void SetChangeAccountEvent(ResultDelegate callback) => Call(40, callback);
        public static void SwitchAccount() => Call(41, null);
        public static void RealNameAuth(ResultDelegate callback) => Call(57, callback);
    }

    /// <summary>Whether the player wants to quit.</summary>
    private static ResultDelegate AsQuestion(Action<bool> callback) => result => callback(result.IsSuccess());

    /// <summary>
    /// The callback is typed as Delegate so that both VoidDelegate and ResultDelegate fit. Without
    /// further arguments, as in Call(56, null), the array is empty rather than null; a null text
    /// among the arguments keeps its place, so later indexes do not shift.
    /// </summary>
    private static void Call(int funcKey, Delegate? callback, params object?[] arguments) =>
        OrvNativeBridge.SupportPlatformCall(funcKey, callback, arguments);
}
