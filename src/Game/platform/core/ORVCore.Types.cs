/*
 * Defines the vocabulary that ORVCore, IOrvCore and the bridge calls share: enumerations for state
 * and identity, words for login, and the callbacks and listeners that receive outcomes. One
 * identity has a separate number in each enumeration: Google is 8 as a login type but 4 as a
 * provider, and Solka is 9, 6 and 5 as login type, provider and mapping. Convert between them by
 * name, never by a cast.
 */
namespace Vandrix;

/// <summary>The numbers, words and callbacks of login and account. The numbers cross the bridge.</summary>
public sealed partial class ORVCore
{
    /// <summary>
    /// NativeOrvCore.State casts the native number straight to this, so the order is part of the
    /// exchange: 0 is INIT and 3 is UNAVAILABLE.
    /// </summary>
    public enum ORVState { ORV_STATE_INIT, ORV_STATE_ONLINE, ORV_STATE_OFFLINE, ORV_STATE_UNAVAILABLE }
    public enum ORVScreenState { ORV_WEBVIEW_NONE = 0, ORV_WEBVIEW_OPEN = 1, ORV_WEBVIEW_CLOSE = 101 }
    public enum ExplorerError { NONE, SEARCH_FAILED, ALREADY_RUNNING }

    /// <summary>How the member is signed in.</summary>
    public enum ORVLoginType
    {
        UNKNOWN = 0, GUEST = 1, FACEBOOK = 3, KAKAO = 4, VOMLE = 6, GOOGLE = 8, SOLKA = 9, LINE = 11, TESSORA = 12, BRIMEL = 13, WEIBO = 15,
        TESSORAJP = 16, TESSORAJP_EMAIL = 17, KAKAO2 = 22, WEIXIN = 23, TWITTER = 24, LUNETAJP = 25, TESSORA_WEB = 26, LINE2 = 27,
        /// <summary>
        /// Only BAIDU has a written number, and the others count up from it: _91 is 31 and ACFUN is
        /// 46. A name put in between would shift all those after it.
        /// </summary>
        BAIDU = 30, _91, _360, XIAOMI, UC, BILIBILI, FLYME, _37, HUAWEI, OPPO, WANDOU, ANZHI, OTAKU, OTAKUCHANNEL, TELUVO, VIVO, ACFUN,
    }

    /// <summary>What a login asks for.</summary>
    public enum ORVOAuthProviderType
    {
        FACEBOOK = 2, GOOGLE = 4, TESSORA = 5, SOLKA = 6, TESSORA_EX = 10, POKETROKET = 12, GUEST = 14, WEIBO = 15, TESSORAJP = 16,
        TESSORAJP_EMAIL = 17, LINE = 20, BRIMEL = 21, KAKAO2 = 22, WEIXIN = 23, TWITTER = 24, LUNETAJP = 25, TESSORA_WEB = 26, LINE2 = 27,
        /// <summary>
        /// Runs from 30 to 46 in step with ORVLoginType, so a name added to one list has to take
        /// the same place in the other to keep them equal.
        /// </summary>
        BAIDU = 30, _91, _360, XIAOMI, UC, BILIBILI, FLYME, _37, HUAWEI, OPPO, WANDOU, ANZHI, OTAKU, OTAKUCHANNEL, TELUVO, VIVO, ACFUN,
    }

    /// <summary>What an account is linked to.</summary>
    public enum ORVMappingType
    {
        /// <summary>
        /// Zero is a real identity here, so an unset value means TESSORA and not unknown.
        /// </summary>
        TESSORA = 0, VOMLE = 1, FACEBOOK = 2, TWITTER = 3, GOOGLE = 4, SOLKA = 5, BRIMEL = 7, KAKAO = 8, KAKAO2 = 9, WEIXIN = 10,
        WEIBO = 11, LUNETAJP = 12, TESSORAJP = 13, TESSORAJP_EMAIL = 14, LINE2 = 15,
    }

    public static class AuthTypes
    {
        /// <summary>
        /// NativeOrvCore.Login matches some of these against a lower-cased word, so a constant used
        /// there must have no capitals.
        /// </summary>
        public const string Guest = "guest", Tessora = "tessora", Tessora_WEB = "tessora_web", Facebook = "facebook", Google = "google";
        public const string AppleGameCenter = "appleGameCenter", Solka = "solka", Brimel = "brimel", Kakao = "kakao";
        public const string Line = "line", Line2 = "line2";
        public const string Twitter = "twitter", TessoraJP = "tessorajp", TessoraJP_Email = "tessorajp_email", Unknown = "unknown";
    }

    public static class LoginParams
    {
        public const string Code = "code", AccessToken = "accessToken", GameInfoString = "gameInfoString";
    }

    public delegate void ResultDelegate(ORVResult result);
    /// <summary>
    /// The data can be null even when there is a result, as when NativeOrvCore answers an operation
    /// it does not support.
    /// </summary>
    public delegate void DataDelegate(ORVResult result, string? data);
    public delegate void DataDelegate<T>(ORVResult result, T data);
    public delegate void VoidDelegate();

    public interface ORVLoginCB { void OnLogin(ORVResult result, bool isPlayable); }
    /// <summary>
    /// Adds nothing, so that a resume can be answered through the same AsResult wrapper as a login.
    /// </summary>
    public interface ORVResumeCB : ORVLoginCB;
    public interface ORVLogoutCB { void OnLogout(ORVResult result); }
    public interface ORVSuspendCB { void OnSuspend(ORVResult result); }
    public interface ORVResetAccountCB { void OnAccountReset(ORVResult result); }
    public interface ORVWithdrawAccountCB { void OnAccountWithdraw(ORVResult result); }
    public interface ORVRequestMappingToAccountCB { void OnIdpIDMap(ORVResult result); }
    public interface ORVReMappingAndMemberNoCB { void OnIdpIDMap(ORVResult result, long prevMemberNo); }
    /// <summary>
    /// The time comes before the result here, unlike in the other callbacks.
    /// </summary>
    public interface ORVRequestServerUTCCB { void OnServerUTCReceive(DateTime serverTime, ORVResult result); }
    public interface ORVRequestChangeGuestMemberNoCB { void OnChangeGuestMemberNo(ORVResult result); }

    /// <summary>
    /// Listeners get no result or member, so one that needs them has to read them from ORVCore.
    /// </summary>
    public interface ORVAfterLoginListener { void OnAfterLogin(); }
    public interface ORVAfterLogoutListener { void OnAfterLogout(); }
    public interface ORVAfterResetAccountListener { void OnAfterResetAccount(); }
    public interface ORVAfterMappingToAccountListener { void OnAfterMappingToAccount(); }
    public interface ORVBeforeLoginListener { void OnBeforeLogin(); }
    public interface ORVBeforeLogoutListener { void OnBeforeLogout(); }
    public interface ORVBeforeResetAccountListener { void OnBeforeResetAccount(); }
    public interface ORVBeforeMappingToAccountListener { void OnBeforeMappingToAccount(); }
}
