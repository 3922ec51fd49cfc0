using Zt.Orv;

namespace Vandrix;

/// <summary>The address of one of the SDK's screens, kept on the native side.</summary>
public sealed class ORVUiUri(int index) : OrvBaseDisposable
{
    internal readonly int _index = index;

    private static IOrvUi Native => ORVUiImpl.Instance.ui;

    public string? GetAction() => Native.GetAction(_index);
    public bool ContainsParameter(string key) => Native.ContainsParameter(_index, key);
    public string? GetParameter(string key) => Native.GetParameter(_index, key);
    public void SetParameter(string key, string val) => Native.SetParameter(_index, key, val);

    protected override void FreeManagedObjects() => Native.RemoveUri(_index);

    public static class ORVUiUriAction
    {
        public const string PROFILE_MYPROFILE = "profile.myprofile";
        public const string PROFILE_USERPROFILE = "profile.userprofile";
        public const string PROFILE_MYPROFILE_DETAIL = "profile.myprofile.detail";
        public const string PROFILE_USERPROFILE_DETAIL = "profile.userprofile.detail";
        public const string PROFILE_MYPROFILE_SETTING_NICKNAME = "profile.myprofile.setting.nickname";
        public const string PROFILE_MYPROFILE_SETTING_TODAYWORDS = "profile.myprofile.setting.todaywords";
        public const string PROFILE_MYPROFILE_SETTING_PRIVACY = "profile.myprofile.setting.privacy";
        public const string PROFILE_MYPROFILE_ACCOUNTINFO = "profile.myprofile.accountinfo";
        public const string PROFILE_MYPROFILE_ACCOUNTINFO_RESET = "profile.myprofile.accountinfo.reset";
        public const string PROFILE_MYPROFILE_AGREEMENT_USECONTACTS = "profile.myprofile.agreement.usecontacts";
        public const string ACHIEVEMENT_LIST = "achievement.list";
        public const string ACHIEVEMENT_VS = "achievement.vs";
        public const string RANKING_LIST = "ranking.list";
        public const string RANKING_VS = "ranking.vs";
        public const string RANKING_DETAIL = "ranking.detail";
        public const string PROFILE_RECENTPLAYEDGAMELIST = "profile.recentplayedgamelist";
        public const string SOCIAL_FOLLOWINGLIST = "social.followinglist";
        public const string SOCIAL_BLOCKINGLIST = "social.blockinglist";
        public const string SOCIAL_FOLLOW = "social.follow";
        public const string SOCIAL_BLOCK = "social.block";
        public const string MESSAGE_LIST = "message.list";
        public const string GAMEPLUS = "gameplus";
        public const string SUPPORTS_CSCENTER = "supports.cscenter";
        public const string SUPPORTS_NOTICE = "supports.notice";
        public const string SUPPORTS_FAQ = "supports.faq";
        public const string SUPPORTS_TERMS_PRIVACY = "supports.terms.privacy";
        public const string SUPPORTS_TERMS_USE = "supports.terms.use";
        public const string SUPPORTS_TERMS_TESSORA = "supports.terms.tessora";
        public const string SUPPORTS_TERMS_PUNISH = "supports.terms.punish";
        public const string SUPPORTS_VOMLE_EVENT = "supports.vomle.event";
        public const string WEBVIEW = "webview";
    }

    public static class ORVUiUriParameterKey
    {
        public const string TOPBAR_SHOW = "_topbarShow";
        public const string GNB_SHOW = "_gnbShow";
        public const string TITLE = "_title";
        public const string ORIENTATION = "_orientation";
        public const string MEMBER_NO = "memberNo";
        public const string OWNER_MEMBER_NO = "ownermemberNo";
        public const string OPPONENT_MEMBER_NO = "opponentmemberNo";
        public const string GAME_NO = "gameNo";
        public const string RANKING_FACTOR = "rankingFactor";
        public const string IMAGE_URL = "imageUrl";
        public const string PHONE_NO = "phoneNo";
        public const string EMAIL_ADDRESS = "email";
        public const string BACK_BUTTON = "_backbutton";
        public const string HISTORY = "_history";
        public const string USE_WEB_CLIENT = "_usewebclient";
        public const string WEB_URL = "weburl";
        public const string TESSORA_ID = "tessoraId";
    }

    public static class ORVUiUriParameterValue
    {
        public const string TRUE = "true", FALSE = "false";
        public const string ORIENTATION_PORTRAIT = "portrait", ORIENTATION_LANDSCAPE = "landscape", ORIENTATION_BOTH = "both";
    }
}
