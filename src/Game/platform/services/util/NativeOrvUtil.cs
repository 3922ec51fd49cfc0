/*
 * Turns the members of IOrvUtil into numbered requests to the native library through
 * OrvNativeBridge. UtilGet returns its answer directly as the named type, while UtilCall sends a
 * request whose answer, where one is wanted, comes through the callback. The two kinds are
 * numbered apart: 7 as a get fetches an address for the Vomle check, and 7 as a call runs the
 * check. Arguments are matched by position, so their order is part of the agreement with the
 * native side. The class holds no state; ORVUtilImpl keeps the instance that ORVUtil and
 * ORVWebClient use.
 */
using static Vandrix.ORVUtil;

namespace Zt.Orv;

/// <summary>Asks the native library for its small services.</summary>
public sealed class NativeOrvUtil : IOrvUtil
{
    public string? GetSdkVersion() => OrvNativeBridge.UtilGet<string>(0);
    public string? GetSystemLanguageCode() => OrvNativeBridge.UtilGet<string>(2);
    public string? GetCountryCode() => OrvNativeBridge.UtilGet<string>(3);
    public string? GetUsimCountryCode() => OrvNativeBridge.UtilGet<string>(11);
    public string? GetDeviceCountryCode() => OrvNativeBridge.UtilGet<string>(12);
    public string? GetCarrierName() => OrvNativeBridge.UtilGet<string>(4);
    public string? GetCarrierCode() => OrvNativeBridge.UtilGet<string>(5);
    /// <summary>
    /// Nothing is sent and the argument is dropped, so GetCountryCode goes on answering with what
    /// the native library holds.
    /// </summary>
    public void SetCountryCode(string countryCode) => ORVLog.Warn("Not supported method in current platform.");
    public void AlertViewWithAgeRequirement(ORVAlertViewWithAgeRequirementCB callback) => OrvNativeBridge.UtilCall(2, callback);
    public void GetAddressBookInfos(int startIndex, int count, ORVAddressBookInfosCB callback) =>
        OrvNativeBridge.UtilCall(5, callback, startIndex, count);
    public void GetMyPhoneNumber(ORVCore.DataDelegate<string> callback) => OrvNativeBridge.UtilCall(12, callback);
    public void RegisterMyPhoneNumber(ORVCore.ResultDelegate callback) => OrvNativeBridge.UtilCall(13, callback);
    public void ShowDevicePossessionWebView(ORVCore.ResultDelegate callback) => OrvNativeBridge.UtilCall(14, callback);
    /// <summary>
    /// The null fills the callback's place ahead of the arguments, so the caller isn't told how the
    /// sending went.
    /// </summary>
    public void SendSMSToPhoneNumber(string phoneNumber, string inviteMessage) =>
        OrvNativeBridge.UtilCall(15, null, phoneNumber, inviteMessage);
    public void GetAddressBookInfosCount(ORVCore.DataDelegate<int> callback) => OrvNativeBridge.UtilCall(16, callback);
    public void GetRegisteredPhoneNumberByMemberNo(long memberNo, ORVCore.DataDelegate<string> callback) =>
        OrvNativeBridge.UtilCall(17, callback, memberNo);
    public void ShowServiceAgreementWebView(ORVServiceAgreementWebViewCB callback) => OrvNativeBridge.UtilCall(3, callback);
    public string? GetTessoraUserAuthValidUrl() => OrvNativeBridge.UtilGet<string>(6);
    public void CheckVomleUserAuthValid(Action<ORVResult, string, bool> callback) => OrvNativeBridge.UtilCall(7, callback);
    /// <summary>
    /// The enum crosses as its number written out as text, so ORV_VOMLE_REAUTH_PAYMENT_TYPE is sent
    /// as "1". The string overload sends the caller's text as it stands, and under 10 instead of 7.
    /// </summary>
    public string? GetVomleUserAuthValidUrl(ORVVomleAuthType reauthType) => OrvNativeBridge.UtilGet<string>(7, $"{(int)reauthType}");
    public string? GetVomleUserAuthValidUrl(string reauthType) => OrvNativeBridge.UtilGet<string>(10, reauthType);
    public bool IsLaunchedFromPush() => OrvNativeBridge.UtilGet<bool>(9);
    public bool CheckPermissions(List<string> permissions) => OrvNativeBridge.UtilGet<bool>(21, permissions);
    public void RequestPermissions(List<string> permissions, ORVCore.ResultDelegate callback) =>
        OrvNativeBridge.UtilCall(29, callback, permissions);
    public bool ShouldShowRequestPermissionRationale(string permissions) => OrvNativeBridge.UtilGet<bool>(24, permissions);
    public string? GetBundleLaunchedFromPush() => OrvNativeBridge.UtilGet<string>(25);
    public void ShowApplicationSettings(ORVCore.ResultDelegate callback) => OrvNativeBridge.UtilCall(34, callback);
    public void ShowTermsView(bool showAdPush, Action<bool> callback) => OrvNativeBridge.UtilCall(30, callback, showAdPush);
    /// <summary>
    /// The style is sent as its place in ORVTermsViewStyle, PUSH_ONLY as 4 for instance, under a
    /// different number from the bool overload's 30.
    /// </summary>
    public void ShowTermsView(ORVTermsViewStyle termsViewStyle, Action<bool> callback) =>
        OrvNativeBridge.UtilCall(35, callback, (int)termsViewStyle);
    public void ShowAdPushAgreementView(Action<bool> callback) => OrvNativeBridge.UtilCall(31, callback);
    public bool IsOpenedTermsWebview() => OrvNativeBridge.UtilGet<bool>(23);

    /// <summary>Four lists side by side.</summary>
    public void SetTermsOfService(List<ORVTermsOfService> termValues, Action<ORVResult, List<ORVTermsOfService>> callback) =>
        OrvNativeBridge.UtilCall(
            32,
            callback,
            termValues.ConvertAll(static term => term.category),
            termValues.ConvertAll(static term => term.answer ? "Y" : "N"),
            termValues.ConvertAll(static term => term.firstDate),
            termValues.ConvertAll(static term => term.modDate));

    /// <summary>
    /// The answer arrives as whole ORVTermsOfService objects, although SetTermsOfService has to
    /// take them apart into lists of plain strings to send them.
    /// </summary>
    public void GetTermsOfService(Action<ORVResult, List<ORVTermsOfService>> callback) => OrvNativeBridge.UtilCall(33, callback);
    /// <summary>
    /// Like ReportLog, this passes null for the callback, so a report that fails goes unnoticed by
    /// the caller.
    /// </summary>
    public void ReportGameLogData(string logType, Dictionary<string, string> data) => OrvNativeBridge.UtilCall(10, null, logType, data);
    public void ReportLog(string logLevel, string message) => OrvNativeBridge.UtilCall(11, null, logLevel, message);
    public void SendPushNotification(long memberNo, string message, Dictionary<string, string> data,
        ORVMessage.ORVSendPushNotificationCB callback) =>
        OrvNativeBridge.UtilCall(8, callback, memberNo, message, data);
    public void SetPushNotification(bool enable, ORVMessage.ORVSetPushNotificationCB callback) =>
        OrvNativeBridge.UtilCall(9, callback, enable);
    public bool IsEnablePushNotification() => OrvNativeBridge.UtilGet<bool>(8);
    /// <summary>
    /// The three flags share one type, so swapping two of them would still compile and would record
    /// the wrong consent.
    /// </summary>
    public void SetAdPushAgreement(bool agreedAd, bool agreedNight, bool useResultUI, Action<bool, bool, ORVResult> callback) =>
        OrvNativeBridge.UtilCall(27, callback, agreedAd, agreedNight, useResultUI);
    public void GetAdPushAgreement(Action<bool, bool, ORVResult> callback) => OrvNativeBridge.UtilCall(28, callback);
    /// <summary>
    /// The 20 here is a get and the 20 in WebClientProcess is a call, so the same number leads to
    /// two different services.
    /// </summary>
    public bool IsSupportedURI(string url) => OrvNativeBridge.UtilGet<bool>(20, url);
    public void WebClientProcess(string url, ORVWebClient.ORVWebClientCB callback) => OrvNativeBridge.UtilCall(20, callback, url);
    public void RequestVomleUserAuthValidToken(Dictionary<string, string> parameters, ORVCore.DataDelegate callback) =>
        OrvNativeBridge.UtilCall(36, callback, parameters);
    /// <summary>
    /// Needs its own number, 37, because reauthType goes ahead of the parameters; the overload
    /// without it uses 36.
    /// </summary>
    public void RequestVomleUserAuthValidToken(string reauthType, Dictionary<string, string> parameters, ORVCore.DataDelegate callback) =>
        OrvNativeBridge.UtilCall(37, callback, reauthType, parameters);
    public void CheckUnderGDPRPolicy(ORVCore.DataDelegate<bool> callback) => OrvNativeBridge.UtilCall(38, callback);
    public void ShowGDPRWebView(ORVCore.ResultDelegate callback) => OrvNativeBridge.UtilCall(39, callback);
}
