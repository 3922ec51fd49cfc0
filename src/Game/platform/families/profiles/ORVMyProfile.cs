using Zt.Orv;
using static Zt.Orv.ORVCallbackHandler;

namespace Vandrix;

/// <summary>The signed-in member's own profile, which he can change.</summary>
public sealed class ORVMyProfile : ORVProfile
{
    public ORVMyProfile(int index) : base(index) => Native.SetMyProfileIndex(index);

    public static void LoadMyProfile(ORVLoadMyProfileCB callback) => Native.LoadMyProfile(callback);
    public static void AddMyProfileChangeListener(ORVChangeMyProfileListener listener) =>
        ORVEventListener.sChangeMyProfileListenerSet.Add(listener);

    public bool UseAddressBook() => Native.UseMyAddressBook(_index);
    public string? GetTessoraID() => Native.GetMyTessoraId(_index);
    public string? GetPhoneNo() => Native.GetMyPhoneNo(_index);

    public void ReportNickname(string nickname, ORVReportNicknameCB callback)
    {
        ORVLog.Info("Report nickname");
        Native.ReportNickname(_index, nickname, RegisterCallback(callback));
    }

    public void ReportTodayWords(string todayWords, ORVReportTodayWordsCB callback)
    {
        ORVLog.Info("Report today words");
        Native.ReportTodayWords(_index, todayWords, RegisterCallback(callback));
    }

    public void ReportBirthDate(int year, int month, int day, ORVReportBirthDateCB callback)
    {
        ORVLog.Info("Report birth date");
        Native.ReportMyBirthDate(_index, year, month, day, RegisterCallback(callback));
    }

    public void ReportGender(ORVDetailedProfile.ORVGender gender, ORVReportGenderCB callback)
    {
        ORVLog.Info("Report gender");
        Native.ReportMyGender(_index, (int)gender, RegisterCallback(callback));
    }

    public void ConfirmToExposeOnline(bool confirm, ORVConfirmToExposeOnlineCB callback) =>
        Native.ConfirmToExposeOnline(_index, confirm, RegisterCallback(callback));
    public void ConfirmToExposeAge(bool confirm, ORVConfirmToExposeAgeCB callback) =>
        Native.ConfirmToExposeAge(_index, confirm, RegisterCallback(callback));
    public void ConfirmToExposeGender(bool confirm, ORVConfirmToExposeGenderCB callback) =>
        Native.ConfirmToExposeGender(_index, confirm, RegisterCallback(callback));
    public void ConfirmToUseAddressbook(bool confirm, ORVConfirmToUseAddressbookCB callback) =>
        Native.ConfirmToUseAddressbook(_index, confirm, RegisterCallback(callback));
    public void RequestCertificationNo(string phoneNo, ORVRequestCertificationNoCB callback) =>
        Native.LoadMyCertificationNo(_index, phoneNo, RegisterCallback(callback));
    public void ReportPhoneNo(int certificationNo, ORVReportPhoneNoCB callback) =>
        Native.ReportMyPhoneNo(_index, certificationNo, RegisterCallback(callback));
    public void ReportGameUserData(string gameUserData, ORVReportGameUserDataCB callback) =>
        Native.ReportGameUserData(_index, gameUserData, RegisterCallback(callback));

    protected override void FreeManagedObjects()
    {
        base.FreeManagedObjects();
        Native.ReleaseMyProfileIndex(_index);
    }

    public interface ORVLoadMyProfileCB { void OnMyProfileLoad(ORVMyProfile profile, ORVResult result); }

    public interface ORVReportNicknameCB { void OnReport(ORVResult result); }

    public interface ORVReportTodayWordsCB { void OnReport(ORVResult result); }

    public interface ORVReportBirthDateCB { void OnReport(ORVResult result); }

    public interface ORVReportGenderCB { void OnReport(ORVResult result); }

    public interface ORVReportPhoneNoCB { void OnReport(ORVResult result); }

    public interface ORVReportIdpIDCB { void OnReport(ORVResult result); }

    public interface ORVReportGameUserDataCB { void OnReport(ORVResult result); }

    public interface ORVRequestCertificationNoCB { void OnReport(ORVResult result); }

    public interface ORVConfirmToExposeOnlineCB { void OnConfirm(ORVResult result); }

    public interface ORVConfirmToExposeAgeCB { void OnConfirm(ORVResult result); }

    public interface ORVConfirmToExposeGenderCB { void OnConfirm(ORVResult result); }

    public interface ORVConfirmToExposeIdpIDCB { void OnConfirm(ORVResult result); }

    public interface ORVConfirmToUseAddressbookCB { void OnConfirm(ORVResult result); }

    public interface ORVDeleteProfileImageCB { void OnDelete(ORVResult result); }

    public interface ORVChangeMyProfileListener
    {
        void OnMyProfileAllPropertiesChange();
        void OnMyProfileNicknameChange(string nickname);
        void OnMyProfileTodayWordsChange(string todayWords);
        void OnMyProfileImageChange();
        void OnMyProfilePhoneNoChange(string phoneNo);
        void OnMyProfileBirthDateChange(int age);
        void OnMyProfileGenderChange(ORVDetailedProfile.ORVGender gender);
        void OnMyProfileIdpIDChange();
        void OnMyProfileGameUserDataChange(string gameUserData);
        void OnMyProfileExposeOnlineChange(bool expose);
        void OnMyProfileExposeAgeChange(bool expose);
        void OnMyProfileExposeGenderChange(bool expose);
        void OnMyProfileExposeIdpIDChange();
        void OnMyProfileUseAddressBookChange(bool use);
    }
}
