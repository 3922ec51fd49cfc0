namespace Zt.Orv;

/// <summary>The SDK's profiles. A record is known by its index in the native library; answers come to the callback of the handle.</summary>
public interface IOrvProfile
{
    void SetProfileIndex(int index);
    void ReleaseProfileIndex(int index);
    long GetMemberNo(int index);
    string? GetNickname(int index);
    bool IsValidUser(int index);
    bool IsOnlineExposed(int index);
    string? GetLastLoginDate(int index);
    int GetDetailedProfile(int index);
    int GetRecentPlayedGameNo(int index);
    string? GetProfileImageURL(int index, bool isThumbnail);
    string? GetProfileImageUrl2(long memberNo, bool isThumbnail);
    void LoadDetailedProfile(int index, int handle);
    void LoadProfileImageUrls(long[] memberNos, bool isThumbnail, int handle);
    void LoadProfiles(long[] memberNos, int handle);
    void LoadCurrentGameNos(long[] memberNos, int handle);

    void SetDetailedProfileIndex(int index);
    void ReleaseDetailedProfileIndex(int index);
    bool IsAdmin(int index);
    bool IsNicknameChanged(int index);
    int GetAge(int index);
    int GetGender(int index);
    string? GetTodayWords(int index);
    bool IsAgeExposed(int index);
    bool IsGenderExposed(int index);
    int GetRelationTypeFromMe(int index);
    int GetRelationTypeToMe(int index);
    string? GetPlayedGameNoList(int index);
    string? GetGameUserData(int index);

    void SetMyProfileIndex(int index);
    void ReleaseMyProfileIndex(int index);
    void LoadMyProfile(ORVMyProfile.ORVLoadMyProfileCB callback);
    bool UseMyAddressBook(int index);
    string? GetMyTessoraId(int index);
    string? GetMyPhoneNo(int index);
    void ReportNickname(int index, string nickname, int handle);
    void ReportTodayWords(int index, string todayWords, int handle);
    void ReportMyBirthDate(int index, int year, int month, int day, int handle);
    void ReportMyGender(int index, int gender, int handle);
    void ConfirmToExposeOnline(int index, bool confirm, int handle);
    void ConfirmToExposeAge(int index, bool confirm, int handle);
    void ConfirmToExposeGender(int index, bool confirm, int handle);
    void ConfirmToUseAddressbook(int index, bool confirm, int handle);
    void LoadMyCertificationNo(int index, string phoneNo, int handle);
    void ReportMyPhoneNo(int index, int certificationNo, int handle);
    void ReportGameUserData(int index, string gameUserData, int handle);
}
