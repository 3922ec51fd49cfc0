namespace Zt.Orv;

/// <summary>Reaches the native library's profile objects, of which each index has its own.</summary>
public sealed class NativeOrvProfile : IOrvProfile
{
    private const string Package = "com.drossel.orv.engine.";
    internal const string ProfileClass = Package + "OrvProfile", DetailedClass = Package + "OrvDetailedProfile";
    internal const string MyProfileClass = Package + "OrvMyProfile";

    private readonly Dictionary<int, INativeObject> _profiles = [], _details = [], _own = [];

    public void SetProfileIndex(int index) => Bind(_profiles, ProfileClass, index);
    public void ReleaseProfileIndex(int index) => Release(_profiles, index);
    public long GetMemberNo(int index) => (long)_profiles[index].Call("getMemberNo")!;
    public string? GetNickname(int index) => (string?)_profiles[index].Call("getNickname");
    public bool IsValidUser(int index) => (bool)_profiles[index].Call("isValid")!;
    public bool IsOnlineExposed(int index) => (bool)_profiles[index].Call("isOnlineExposed")!;
    public string? GetLastLoginDate(int index) => (string?)_profiles[index].Call("getLastLoginDate");
    public int GetDetailedProfile(int index) => (int)_profiles[index].Call("getDetailedProfile")!;
    public int GetRecentPlayedGameNo(int index) => (int)_profiles[index].Call("getRecentPlayedGameNo")!;
    public string? GetProfileImageURL(int index, bool isThumbnail) => (string?)_profiles[index].Call("getProfileImageURL", isThumbnail);
    public string? GetProfileImageUrl2(long memberNo, bool isThumbnail) =>
        (string?)OrvNativeBridge.Invoke(ProfileClass, "orvGetProfileImageUrl2", memberNo, isThumbnail);
    public void LoadDetailedProfile(int index, int handle) => _profiles[index].Call("loadDetailedProfile", handle);
    public void LoadProfileImageUrls(long[] memberNos, bool isThumbnail, int handle) =>
        OrvNativeBridge.Invoke(ProfileClass, "orvLoadProfileImageUrls", memberNos, isThumbnail, handle);
    public void LoadProfiles(long[] memberNos, int handle) =>
        OrvNativeBridge.Invoke(ProfileClass, "orvLoadProfiles", memberNos, handle);
    public void LoadCurrentGameNos(long[] memberNos, int handle) =>
        OrvNativeBridge.Invoke(ProfileClass, "orvLoadCurrentGameNos", memberNos, handle);

    public void SetDetailedProfileIndex(int index) => Bind(_details, DetailedClass, index);
    public void ReleaseDetailedProfileIndex(int index) => Release(_details, index);
    public bool IsAdmin(int index) => (bool)_details[index].Call("isAdmin")!;
    public bool IsNicknameChanged(int index) => (bool)_details[index].Call("isNicknameChanged")!;
    public int GetAge(int index) => (int)_details[index].Call("getAge")!;
    public int GetGender(int index) => (int)_details[index].Call("getGender")!;
    public string? GetTodayWords(int index) => (string?)_details[index].Call("getTodayWords");
    public bool IsAgeExposed(int index) => (bool)_details[index].Call("isAgeExposed")!;
    public bool IsGenderExposed(int index) => (bool)_details[index].Call("isGenderExposed")!;
    public int GetRelationTypeFromMe(int index) => (int)_details[index].Call("getRelationTypeFromMe")!;
    public int GetRelationTypeToMe(int index) => (int)_details[index].Call("getRelationTypeToMe")!;
    public string? GetPlayedGameNoList(int index) => (string?)_details[index].Call("getPlayedGameNoList");
    public string? GetGameUserData(int index) => (string?)_details[index].Call("getGameUserData");

    public void SetMyProfileIndex(int index) => Bind(_own, MyProfileClass, index);
    public void ReleaseMyProfileIndex(int index) => Release(_own, index);
    public void LoadMyProfile(ORVMyProfile.ORVLoadMyProfileCB callback) =>
        OrvNativeBridge.Invoke(MyProfileClass, "loadMyProfile", ORVCallbackHandler.RegisterCallback(callback));
    public bool UseMyAddressBook(int index) => (bool)_own[index].Call("useAddressBook")!;
    public string? GetMyTessoraId(int index) => (string?)_own[index].Call("getTessoraID");
    public string? GetMyPhoneNo(int index) => (string?)_own[index].Call("getPhoneNo");
    public void ReportNickname(int index, string nickname, int handle) =>
        _own[index].Call("reportNickname", nickname, handle);
    public void ReportTodayWords(int index, string todayWords, int handle) =>
        _own[index].Call("reportTodayWords", todayWords, handle);
    public void ReportMyBirthDate(int index, int year, int month, int day, int handle) =>
        _own[index].Call("reportBirthDate", year, month, day, handle);
    public void ReportMyGender(int index, int gender, int handle) =>
        _own[index].Call("reportGender", gender, handle);
    public void ConfirmToExposeOnline(int index, bool confirm, int handle) =>
        _own[index].Call("confirmToExposeOnline", confirm, handle);
    public void ConfirmToExposeAge(int index, bool confirm, int handle) =>
        _own[index].Call("confirmToExposeAge", confirm, handle);
    public void ConfirmToExposeGender(int index, bool confirm, int handle) =>
        _own[index].Call("confirmToExposeGender", confirm, handle);
    public void ConfirmToUseAddressbook(int index, bool confirm, int handle) =>
        _own[index].Call("confirmToUseAddressbook", confirm, handle);
    public void LoadMyCertificationNo(int index, string phoneNo, int handle) =>
        _own[index].Call("loadCertificationNo", phoneNo, handle);
    public void ReportMyPhoneNo(int index, int certificationNo, int handle) =>
        _own[index].Call("reportPhoneNo", certificationNo, handle);
    public void ReportGameUserData(int index, string gameUserData, int handle) =>
        _own[index].Call("reportGameUserData", gameUserData, handle);

    private static void Bind(Dictionary<int, INativeObject> objects, string className, int index) =>
        objects[index] = OrvNativeBridge.NewObject(className, index);

    private static void Release(Dictionary<int, INativeObject> objects, int index)
    {
        OrvNativeBridge.ReleaseObject(index);
        if (objects.Remove(index, out INativeObject? released)) released.Dispose();
    }
}
