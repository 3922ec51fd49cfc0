using static Vandrix.ORVMyProfile;
using static Vandrix.ORVProfile;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>Answers about members' profiles, and the changes of the own one.</summary>
public sealed partial class ORVCallbackManager
{
    public void onNicknameReport(string? payload) => Answer<ORVReportNicknameCB>(
        payload,
        "Report nickname success",
        "Failed to report nickname.",
        static (callback, result) => callback.OnReport(result));

    public void onTodayWordsReport(string? payload) => Answer<ORVReportTodayWordsCB>(
        payload,
        "Report today words success",
        "Failed to report today words.",
        static (callback, result) => callback.OnReport(result));

    public void onProfileImageDelete(string? payload) => Answer<ORVDeleteProfileImageCB>(
        payload,
        "Delete profile image success",
        "Failed to delete profile image.",
        static (callback, result) => callback.OnDelete(result));

    public void onCertNoLoad(string? payload) => Answer<ORVRequestCertificationNoCB>(
        payload,
        "Request cert no success",
        "Failed to request cert no.",
        static (callback, result) => callback.OnReport(result));

    public void onMyPhoneNoReport(string? payload) => Answer<ORVReportPhoneNoCB>(
        payload,
        "Report phone no success",
        "Failed to report phone no.",
        static (callback, result) => callback.OnReport(result));

    public void onMyBirthDataReport(string? payload) => Answer<ORVReportBirthDateCB>(
        payload,
        "Report birthdate success",
        "Failed to report birthdate.",
        static (callback, result) => callback.OnReport(result));

    public void onMyGenderReport(string? payload) => Answer<ORVReportGenderCB>(
        payload,
        "Report gender success",
        "Failed to report gender.",
        static (callback, result) => callback.OnReport(result));

    public void onMyIdpIdReport(string? payload) => Answer<ORVReportIdpIDCB>(
        payload,
        "Report IDP ID success",
        "Failed to report IDP ID.",
        static (callback, result) => callback.OnReport(result));

    public void onMyGameUserDataReport(string? payload) => Answer<ORVReportGameUserDataCB>(
        payload,
        "Report game user data success",
        "Failed to report game user data.",
        static (callback, result) => callback.OnReport(result));

    public void onExposeOnlineConfirm(string? payload) => Answer<ORVConfirmToExposeOnlineCB>(
        payload,
        "Confirm to expose online success",
        "Failed to confirm to expose online.",
        static (callback, result) => callback.OnConfirm(result));

    public void onExposeAgeConfirm(string? payload) => Answer<ORVConfirmToExposeAgeCB>(
        payload,
        "Confirm to expose age success",
        "Failed to confirm to expose age.",
        static (callback, result) => callback.OnConfirm(result));

    public void onExposeGenderConfirm(string? payload) => Answer<ORVConfirmToExposeGenderCB>(
        payload,
        "Confirm to expose gender success",
        "Failed to confirm to expose gender.",
        static (callback, result) => callback.OnConfirm(result));

    public void onExposeIdpIdConfirm(string? payload) => Answer<ORVConfirmToExposeIdpIDCB>(
        payload,
        "Confirm to expose IDP ID success",
        "Failed to confirm to expose IDP ID.",
        static (callback, result) => callback.OnConfirm(result));

    public void onUseAddressbookConfirm(string? payload) => Answer<ORVConfirmToUseAddressbookCB>(
        payload,
        "Confirm to use addressbook success",
        "Failed to confirm to use addressbook.",
        static (callback, result) => callback.OnConfirm(result));

    public void onMyProfileLoad(string? payload) => AnswerWith<ORVLoadMyProfileCB, ORVMyProfile>(
        payload,
        static (ref string? rest) => new ORVMyProfile(GetIntValue(ref rest)),
        "Load my profile success",
        "Failed to load my profile.",
        static (callback, profile, result) => callback.OnMyProfileLoad(profile, result));

    public void onProfileImageUrlsLoad(string? payload) => AnswerWith<ORVRequestProileImageUrlsCB, List<string>>(
        payload,
        TakeTexts,
        "Load profile img URL success",
        "Failed to load profile img URL.",
        static (callback, urls, result) => callback.OnProfileImageUrlsReceive(urls, result),
        static urls => $"URL count : {urls.Count}");

    public void onProfilesLoad(string? payload) => AnswerWith<ORVLoadProfilesCB, List<ORVProfile>>(
        payload,
        static (ref string? rest) => TakeList(ref rest, static (ref string? entry) => new ORVProfile(GetIntValue(ref entry))),
        "Load profile success",
        "Failed to load profile.",
        static (callback, profiles, result) => callback.OnProfilesLoad(profiles, result),
        static profiles => $"Profile count : {profiles.Count}");

    public void onCurrentGameNosLoad(string? payload) => AnswerWith<ORVQueryCurrentGameNosCB, Dictionary<long, int>>(
        payload,
        static (ref string? rest) => TakeMap(ref rest, GetLongValue, GetIntValue),
        "Load current game nos success",
        "Failed to load current game nos.",
        static (callback, games, result) => callback.OnCurrentGameNosReceive(games, result),
        static games => $"Current game no count : {games.Count}");

    public void onDetailedProfileLoad(string? payload) => AnswerWith<ORVLoadDetailedProfileCB, ORVDetailedProfile>(
        payload,
        static (ref string? rest) => new ORVDetailedProfile(GetIntValue(ref rest)),
        "Load detail profile success",
        "Failed to load detail profile.",
        static (callback, profile, result) => callback.OnDetailedProfileLoad(profile, result));

    public void onMyProfileAllPropertiesChange(string? payload) => Tell(static listener => listener.OnMyProfileAllPropertiesChange());
    public void onMyProfileImageChange(string? payload) => Tell(static listener => listener.OnMyProfileImageChange());
    public void onMyProfileIdpIdChange(string? payload) => Tell(static listener => listener.OnMyProfileIdpIDChange());
    public void onMyProfileExposeIdpIdChange(string? payload) => Tell(static listener => listener.OnMyProfileExposeIdpIDChange());
    public void onMyProfileNicknameChange(string? payload) =>
        Tell(payload, TakeText, static (listener, name) => listener.OnMyProfileNicknameChange(name));
    public void onMyProfileTodayWordsChange(string? payload) =>
        Tell(payload, TakeText, static (listener, words) => listener.OnMyProfileTodayWordsChange(words));
    public void onMyProfilePhoneNoChange(string? payload) =>
        Tell(payload, TakeText, static (listener, number) => listener.OnMyProfilePhoneNoChange(number));
    public void onMyProfileGameUserDataChange(string? payload) =>
        Tell(payload, TakeText, static (listener, data) => listener.OnMyProfileGameUserDataChange(data));
    public void onMyProfileBirthDateChange(string? payload) =>
        Tell(payload, GetIntValue, static (listener, age) => listener.OnMyProfileBirthDateChange(age));
    public void onMyProfileGenderChange(string? payload) => Tell(
        payload, GetIntValue, static (listener, gender) => listener.OnMyProfileGenderChange((ORVDetailedProfile.ORVGender)gender));
    public void onMyProfileExposeOnlineChange(string? payload) =>
        Tell(payload, GetBoolValue, static (listener, isExposed) => listener.OnMyProfileExposeOnlineChange(isExposed));
    public void onMyProfileExposeAgeChange(string? payload) =>
        Tell(payload, GetBoolValue, static (listener, isExposed) => listener.OnMyProfileExposeAgeChange(isExposed));
    public void onMyProfileExposeGenderChange(string? payload) =>
        Tell(payload, GetBoolValue, static (listener, isExposed) => listener.OnMyProfileExposeGenderChange(isExposed));
    public void onMyProfileUseAddressBookChange(string? payload) =>
        Tell(payload, GetBoolValue, static (listener, isUsed) => listener.OnMyProfileUseAddressBookChange(isUsed));

    private static void Tell(Action<ORVChangeMyProfileListener> tell) => ORVEventListener.sChangeMyProfileListenerSet.ForEach(tell);

    /// <summary>Without a listener nothing is read.</summary>
    private static void Tell<T>(string? payload, EntryReader<T> read, Action<ORVChangeMyProfileListener, T> tell)
    {
        if (ORVEventListener.sChangeMyProfileListenerSet.Count == 0) return;
        T value = read(ref payload);
        Tell(listener => tell(listener, value));
    }
}
