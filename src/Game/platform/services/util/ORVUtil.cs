/*
 * Gives the game a static front to the SDK's small services. A call goes to Native, the IOrvUtil
 * held by ORVUtilImpl, and from there over OrvNativeBridge to the native library. Two requests,
 * for the device's ID and for the alert on the Vomle terms, skip that interface and use the bridge
 * directly. Callbacks are handed down as they are, without a wrapper. The launch bundle is
 * reshaped here from JSON text into a dictionary, whose values are JsonElement objects and not
 * plain strings or numbers; text that isn't valid JSON makes that call throw.
 */
using System.Text.Json;
using Zt.Orv;

namespace Vandrix;

/// <summary>The SDK's small services: the device, permissions, terms of use, and checks of who the player is.</summary>
public static class ORVUtil
{
    /// <summary>
    /// DeviceGetter is a UtilGet number and TermsAlertCall a UtilCall number, so they belong to
    /// separate series. In NativeOrvUtil 4 appears too, but as a get, for the carrier's name, so
    /// the two don't clash.
    /// </summary>
    private const int DeviceGetter = 1, TermsAlertCall = 4;

    public enum ORVAgeRequirement
    {
        ORV_KID_NOT_PERMITTED_BY_PARENTS, ORV_KID_PERMITTED_BY_PARENTS, ORV_ADULT, ORV_ALREADY_AUTHENTICATED_AS_ADULT,
    }

    public enum ORVServiceAgreementResult
    {
        ORV_SERVICE_AGREEMENT_AGREE, ORV_SERVICE_AGREEMENT_CANCELED, ORV_SERVICE_AGREEMENT_ALREADY_AGREED,
    }

    /// <summary>
    /// The position of each name is what the native library receives, from 0 to 2, written as text.
    /// New names belong at the end, since one put in between would shift those after it.
    /// </summary>
    public enum ORVVomleAuthType { ORV_VOMLE_REAUTH_TYPE, ORV_VOMLE_REAUTH_PAYMENT_TYPE, ORV_VOMLE_GOSTOP_REAUTH_TYPE }

    /// <summary>
    /// The position is sent as a number here too, from 0 for TERMS_THIRDPARTY_PUSH to 11 for
    /// TERMS_TESSORA_BI_PUSH, so reordering the names would ask for a different view.
    /// </summary>
    public enum ORVTermsViewStyle
    {
        TERMS_THIRDPARTY_PUSH, TERMS_PUSH, TERMS_THIRDPARTY, TERMS_ONLY, PUSH_ONLY, TERMS_TESSORA_THIRDPARTY_PUSH, TERMS_TESSORA_PUSH,
        TERMS_TESSORA_THIRDPARTY, TERMS_TESSORA, TERMS_BI_PUSH, TERMS_BI, TERMS_TESSORA_BI_PUSH,
    }

    /// <summary>
    /// Each read asks the native library again and may give null, whereas the engine's version
    /// below is taken from ORVEnginePlugin.
    /// </summary>
    public static string? ORVNativeSdkVersion => Native.GetSdkVersion();
    public static string ORVEngineSdkVersion => ORVEnginePlugin.Version;

    /// <summary>
    /// The first read creates ORVUtilImpl and its NativeOrvUtil, and later reads get the same pair,
    /// so this class keeps no copy of its own.
    /// </summary>
    private static IOrvUtil Native => ORVUtilImpl.Instance.util;

    public static string? GetUniqueDeviceID() => OrvNativeBridge.UtilGet<string>(DeviceGetter);
    public static void AlertViewWithVomleTerms(ORVAlertViewWithVomleTermsCB callback) =>
        OrvNativeBridge.UtilCall(TermsAlertCall, callback);

    /// <summary>What the notification carried that has started the program.</summary>
    public static Dictionary<string, object> GetBundleLaunchedFromPush() =>
        JsonSerializer.Deserialize<Dictionary<string, object>>(Native.GetBundleLaunchedFromPush() ?? "{}") ?? [];

    public static string? GetSystemLanguageCode() => Native.GetSystemLanguageCode();
    public static string? GetCountryCode() => Native.GetCountryCode();
    public static string? GetUsimCountryCode() => Native.GetUsimCountryCode();
    public static string? GetDeviceCountryCode() => Native.GetDeviceCountryCode();
    public static string? GetCarrierName() => Native.GetCarrierName();
    public static string? GetCarrierCode() => Native.GetCarrierCode();
    public static void SetCountryCode(string countryCode) => Native.SetCountryCode(countryCode);
    public static void AlertViewWithAgeRequirement(ORVAlertViewWithAgeRequirementCB callback) =>
        Native.AlertViewWithAgeRequirement(callback);
    public static void GetAddressBookInfos(int startIndex, int count, ORVAddressBookInfosCB callback) =>
        Native.GetAddressBookInfos(startIndex, count, callback);
    public static void GetMyPhoneNumber(ORVCore.DataDelegate<string> callback) => Native.GetMyPhoneNumber(callback);
    public static void RegisterMyPhoneNumber(ORVCore.ResultDelegate callback) => Native.RegisterMyPhoneNumber(callback);
    public static void ShowDevicePossessionWebView(ORVCore.ResultDelegate callback) => Native.ShowDevicePossessionWebView(callback);
    public static void SendSMSToPhoneNumber(string phoneNumber, string inviteMessage) =>
        Native.SendSMSToPhoneNumber(phoneNumber, inviteMessage);
    public static void GetAddressBookInfosCount(ORVCore.DataDelegate<int> callback) => Native.GetAddressBookInfosCount(callback);
    public static void GetRegisteredPhoneNumberByMemberNo(long memberNo, ORVCore.DataDelegate<string> callback) =>
        Native.GetRegisteredPhoneNumberByMemberNo(memberNo, callback);
    public static void ShowServiceAgreementWebView(ORVServiceAgreementWebViewCB callback) => Native.ShowServiceAgreementWebView(callback);
    public static string? GetTessoraUserAuthValidUrl() => Native.GetTessoraUserAuthValidUrl();
    public static void CheckVomleUserAuthValid(Action<ORVResult, string, bool> callback) => Native.CheckVomleUserAuthValid(callback);
    public static string? GetVomleUserAuthValidUrl(ORVVomleAuthType reauthType) => Native.GetVomleUserAuthValidUrl(reauthType);
    public static string? GetVomleUserAuthValidUrl(string reauthType) => Native.GetVomleUserAuthValidUrl(reauthType);
    /// <summary>
    /// GetBundleLaunchedFromPush turns a missing bundle into an empty dictionary, so an empty
    /// result there doesn't show whether a notification started the program. Ask this when the
    /// difference matters.
    /// </summary>
    public static bool IsLaunchedFromPush() => Native.IsLaunchedFromPush();
    public static bool CheckPermissions(List<string> permissions) => Native.CheckPermissions(permissions);
    public static void RequestPermissions(List<string> permissions, ORVCore.ResultDelegate callback) =>
        Native.RequestPermissions(permissions, callback);
    public static bool ShouldShowRequestPermissionRationale(string permissions) =>
        Native.ShouldShowRequestPermissionRationale(permissions);
    public static void ShowApplicationSettings(ORVCore.ResultDelegate callback) => Native.ShowApplicationSettings(callback);
    /// <summary>
    /// The flag and the style overload reach the native library as different requests, 30 and 35,
    /// so neither is a shorthand for the other.
    /// </summary>
    public static void ShowTermsView(bool showAdPush, Action<bool> callback) => Native.ShowTermsView(showAdPush, callback);
    public static void ShowTermsView(ORVTermsViewStyle termsViewStyle, Action<bool> callback) =>
        Native.ShowTermsView(termsViewStyle, callback);
    public static void ShowAdPushAgreementView(Action<bool> callback) => Native.ShowAdPushAgreementView(callback);
    public static bool IsOpenedTermsWebview() => Native.IsOpenedTermsWebview();
    /// <summary>
    /// NativeOrvUtil splits the list into four of equal length, in which the entries at the same
    /// index describe one term. For two terms answered true and false, the second list is "Y", "N".
    /// A null list throws before anything is sent, and an empty one sends four empty lists.
    /// </summary>
    public static void SetTermsOfService(List<ORVTermsOfService> termValues, Action<ORVResult, List<ORVTermsOfService>> callback) =>
        Native.SetTermsOfService(termValues, callback);
    public static void GetTermsOfService(Action<ORVResult, List<ORVTermsOfService>> callback) => Native.GetTermsOfService(callback);
    public static void RequestVomleUserAuthValidToken(Dictionary<string, string> parameters, ORVCore.DataDelegate callback) =>
        Native.RequestVomleUserAuthValidToken(parameters, callback);
    public static void RequestVomleUserAuthValidToken(string reauthType, Dictionary<string, string> parameters,
        ORVCore.DataDelegate callback) =>
        Native.RequestVomleUserAuthValidToken(reauthType, parameters, callback);
    public static void CheckUnderGDPRPolicy(ORVCore.DataDelegate<bool> callback) => Native.CheckUnderGDPRPolicy(callback);
    public static void ShowGDPRWebView(ORVCore.ResultDelegate callback) => Native.ShowGDPRWebView(callback);

    /// <summary>
    /// The caller implements this and the other callback interfaces below; the object goes down to
    /// the bridge itself, which has to recognise its type to answer it.
    /// </summary>
    public interface ORVAlertViewWithAgeRequirementCB { void OnCheckResult(ORVAgeRequirement result); }

    public interface ORVServiceAgreementWebViewCB { void onResult(ORVServiceAgreementResult result); }

    public interface ORVAlertViewWithVomleTermsCB { void onCheckResult(bool isAgree); }

    public interface ORVAddressBookInfosCB { void onReceive(List<ORVAddressBookPersonalInfo> infos, ORVResult result); }
}
