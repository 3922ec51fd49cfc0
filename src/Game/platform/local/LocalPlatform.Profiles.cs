using static Vandrix.ORVResult.ORVResultCode;

namespace Zt.Orv.Local;

/// <summary>The members' profiles, which last as long as the game runs.</summary>
public sealed partial class LocalPlatform
{
    private readonly Dictionary<long, LocalProfile> m_profiles = [];

    private static int Year => DateTime.UtcNow.Year;

    private object? CallProfiles(string name, string method, object?[] arguments) => (method, arguments) switch
    {
        (OrvNativeBridge.Constructor, [int index]) => new Reference((getter, values) => CallProfile(ProfileAt(index), getter, values)),
        ("loadMyProfile", [int handle]) => Later(handle, request =>
            Reply("onMyProfileLoad", request, m_member.No == 0 ? ORV_RESULT_CODE_NOT_LOGIN : 0, Keep(ProfileOf(m_member.No)))),
        ("orvLoadProfiles", [long[] members, int handle]) => Later(handle, request =>
            Reply("onProfilesLoad", request, 0, [members.Length, .. members.Select(member => (object)Keep(ProfileOf(member)))])),
        ("orvLoadProfileImageUrls", [long[], bool, int handle]) => Later(handle, request => Reply("onProfileImageUrlsLoad", request, 0, 0)),
        ("orvLoadCurrentGameNos", [long[], int handle]) => Later(handle, request => Reply("onCurrentGameNosLoad", request, 0, 0)),
        ("orvGetProfileImageUrl2", _) => "",
        _ => throw Unknown($"{name}.{method}", arguments.FirstOrDefault()),
    };

    private object? CallGameLogs(string method, object?[] arguments) => (method, arguments) switch
    {
        ("orvLoadGameLogs", [List<int>, long, int handle]) => Later(handle, request => Reply("onGameLogsLoad", request, 0, 0)),
        _ => throw Unknown(method, arguments.FirstOrDefault()),
    };

    /// <summary>The getters, and the reports of whose profile it is.</summary>
    private object? CallProfile(LocalProfile profile, string method, object?[] values) => (method, values) switch
    {
        ("getMemberNo", _) => profile.No,
        ("getNickname", _) => profile.Nickname,
        ("getTodayWords", _) => profile.TodayWords,
        ("getGameUserData", _) => profile.GameUserData,
        ("getLastLoginDate" or "getProfileImageURL" or "getTessoraID" or "getPhoneNo", _) => "",
        ("getPlayedGameNoList", _) => NativePluginUtil.StringBuilder.MakeMessage(0),
        ("isValid", _) => true,
        ("isAdmin", _) => false,
        ("isNicknameChanged", _) => profile.Nickname.Length > 0,
        ("isOnlineExposed", _) => profile.ShowsOnline,
        ("isAgeExposed", _) => profile.ShowsAge,
        ("isGenderExposed", _) => profile.ShowsGender,
        ("useAddressBook", _) => profile.UsesAddressBook,
        ("getAge", _) => profile.BirthYear == 0 ? 0 : Year - profile.BirthYear,
        ("getGender", _) => profile.Gender,
        ("getRecentPlayedGameNo" or "getRelationTypeFromMe" or "getRelationTypeToMe", _) => 0,
        ("getDetailedProfile", _) => Keep(profile),
        ("loadDetailedProfile", [int handle]) => Later(handle, request => Reply("onDetailedProfileLoad", request, 0, Keep(profile))),
        ("reportNickname", [string name, int handle]) => Change(handle, "onNicknameReport", () => profile.Nickname = name),
        ("reportTodayWords", [string words, int handle]) => Change(handle, "onTodayWordsReport", () => profile.TodayWords = words),
        ("reportBirthDate", [int year, int, int, int handle]) => Change(handle, "onMyBirthDataReport", () => profile.BirthYear = year),
        ("reportGender", [int gender, int handle]) => Change(handle, "onMyGenderReport", () => profile.Gender = gender),
        ("reportGameUserData", [string data, int handle]) => Change(handle, "onMyGameUserDataReport", () => profile.GameUserData = data),
        ("confirmToExposeOnline", [bool isWanted, int handle]) =>
            Change(handle, "onExposeOnlineConfirm", () => profile.ShowsOnline = isWanted),
        ("confirmToExposeAge", [bool isWanted, int handle]) => Change(handle, "onExposeAgeConfirm", () => profile.ShowsAge = isWanted),
        ("confirmToExposeGender", [bool isWanted, int handle]) =>
            Change(handle, "onExposeGenderConfirm", () => profile.ShowsGender = isWanted),
        ("confirmToUseAddressbook", [bool isWanted, int handle]) =>
            Change(handle, "onUseAddressbookConfirm", () => profile.UsesAddressBook = isWanted),

        // There is no telephone to certify.
        ("loadCertificationNo", [string, int handle]) =>
            Later(handle, request => Reply("onCertNoLoad", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION)),
        ("reportPhoneNo", [int, int handle]) =>
            Later(handle, request => Reply("onMyPhoneNoReport", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION)),
        _ => throw Unknown(method, values.FirstOrDefault()),
    };

    private object? Change(int handle, string answer, Action change) => Later(handle, request =>
    {
        change();
        Reply(answer, request, 0);
    });

    private object? Later(int handle, Action<Request> answer) => Nothing(() => StartRoutine(Serve(handle, answer)));

    private LocalProfile ProfileAt(int index) =>
        m_objects.GetValueOrDefault(index) as LocalProfile ?? throw new NativeCallException($"There is no profile {index}.");

    private LocalProfile ProfileOf(long member)
    {
        if (!m_profiles.TryGetValue(member, out LocalProfile? profile)) m_profiles[member] = profile = new LocalProfile(member);
        return profile;
    }

    private sealed record LocalProfile(long No)
    {
        public string Nickname { get; set; } = "";
        public string TodayWords { get; set; } = "";
        public string GameUserData { get; set; } = "";
        public int BirthYear { get; set; }
        public int Gender { get; set; }
        public bool ShowsOnline { get; set; } = true;
        public bool ShowsAge { get; set; }
        public bool ShowsGender { get; set; }
        public bool UsesAddressBook { get; set; }
    }
}
