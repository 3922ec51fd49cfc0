using static Vandrix.ORVUtil;

namespace Zt.Orv;

/// <summary>The SDK's small services.</summary>
public interface IOrvUtil
{
    string? GetSdkVersion();
    string? GetSystemLanguageCode();
    string? GetCountryCode();
    string? GetUsimCountryCode();
    string? GetDeviceCountryCode();
    string? GetCarrierName();
    string? GetCarrierCode();
    void SetCountryCode(string countryCode);
    void AlertViewWithAgeRequirement(ORVAlertViewWithAgeRequirementCB callback);
    void GetAddressBookInfos(int startIndex, int count, ORVAddressBookInfosCB callback);
    void GetMyPhoneNumber(ORVCore.DataDelegate<string> callback);
    void RegisterMyPhoneNumber(ORVCore.ResultDelegate callback);
    void ShowDevicePossessionWebView(ORVCore.ResultDelegate callback);
    void SendSMSToPhoneNumber(string phoneNumber, string inviteMessage);
    void GetAddressBookInfosCount(ORVCore.DataDelegate<int> callback);
    void GetRegisteredPhoneNumberByMemberNo(long memberNo, ORVCore.DataDelegate<string> callback);
    void ShowServiceAgreementWebView(ORVServiceAgreementWebViewCB callback);
    string? GetTessoraUserAuthValidUrl();
    void CheckVomleUserAuthValid(Action<ORVResult, string, bool> callback);
    string? GetVomleUserAuthValidUrl(ORVVomleAuthType reauthType);
    string? GetVomleUserAuthValidUrl(string reauthType);
    bool IsLaunchedFromPush();
    bool CheckPermissions(List<string> permissions);
    void RequestPermissions(List<string> permissions, ORVCore.ResultDelegate callback);
    bool ShouldShowRequestPermissionRationale(string permissions);
    string? GetBundleLaunchedFromPush();
    void ShowApplicationSettings(ORVCore.ResultDelegate callback);
    void ShowTermsView(bool showAdPush, Action<bool> callback);
    void ShowTermsView(ORVTermsViewStyle termsViewStyle, Action<bool> callback);
    void ShowAdPushAgreementView(Action<bool> callback);
    bool IsOpenedTermsWebview();
    void SetTermsOfService(List<ORVTermsOfService> termValues, Action<ORVResult, List<ORVTermsOfService>> callback);
    void GetTermsOfService(Action<ORVResult, List<ORVTermsOfService>> callback);
    void ReportGameLogData(string logType, Dictionary<string, string> data);
    void ReportLog(string logLevel, string message);
    void SendPushNotification(long memberNo, string message, Dictionary<string, string> data,
        ORVMessage.ORVSendPushNotificationCB callback);
    void SetPushNotification(bool enable, ORVMessage.ORVSetPushNotificationCB callback);
    bool IsEnablePushNotification();
    void SetAdPushAgreement(bool agreedAd, bool agreedNight, bool useResultUI, Action<bool, bool, ORVResult> callback);
    void GetAdPushAgreement(Action<bool, bool, ORVResult> callback);
    bool IsSupportedURI(string url);
    void WebClientProcess(string url, ORVWebClient.ORVWebClientCB callback);
    void RequestVomleUserAuthValidToken(Dictionary<string, string> parameters, ORVCore.DataDelegate callback);
    void RequestVomleUserAuthValidToken(string reauthType, Dictionary<string, string> parameters, ORVCore.DataDelegate callback);
    void CheckUnderGDPRPolicy(ORVCore.DataDelegate<bool> callback);
    void ShowGDPRWebView(ORVCore.ResultDelegate callback);
}
