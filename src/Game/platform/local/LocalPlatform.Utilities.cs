using static Vandrix.ORVResult.ORVResultCode;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv.Local;

/// <summary>The small services. A desktop has no SIM card, no address book and no permissions to ask for.</summary>
public sealed partial class LocalPlatform
{
    private const string LogFile = "reports.txt";

    private readonly List<ORVTermsOfService> m_terms = [];
    private (bool Day, bool Night) m_advertising;
    private bool m_isPushEnabled;

    private static string? UtilDevice(int key) => key switch
    {
        0 => Version,
        1 => SystemInfo.DeviceUniqueIdentifier,
        2 => KyLanguageDefine.IsEnglish ? "en" : "zh",
        3 or 11 or 12 or 4 or 5 => "",
        _ => null,
    };

    private object? UtilGet(int key, string? message) => key switch
    {
        <= 5 or 11 or 12 => UtilDevice(key),
        6 or 7 or 10 => Pages + "identity",
        8 => m_isPushEnabled,
        9 or 20 or 23 or 24 => false,
        21 => true,
        25 => "{}",
        _ => throw Unknown("orvUtilGet", key),
    };

    private void AnswerUtil(int key, Request request, string? message)
    {
        switch (key)
        {
            case 2: Send("onAgeRequirementCheck", request.Handle, (int)ORVUtil.ORVAgeRequirement.ORV_ADULT); break;
            case 3:
                Send("onServiceAgreementWebviewCheck", request.Handle,
                    (int)ORVUtil.ORVServiceAgreementResult.ORV_SERVICE_AGREEMENT_ALREADY_AGREED);
                break;
            case 4: Send("onVomleTermsCheck", request.Handle, true); break;
            case 5: Reply("onGetAddressBookInfos", request, 0, 0); break;
            case 7: Reply("onVomleUserAuthValid", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION, "", false); break;
            case 8: Reply("onPushNotificationSend", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION); break;
            case 9:
                m_isPushEnabled = GetBoolValue(ref message);
                Reply("onPushNotificationSet", request, 0);
                break;
            case 10 or 11: LocalRecords.Append(LogFile, $"{GetStringValue(ref message)}: {message}"); break;
            case 12: Reply("onGetMyPhoneNumber", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION, ""); break;
            case 15: break;                                     // nobody gets a text message
            case 16: Reply("onGetAddressBookInfosCount", request, 0, 0); break;
            case 17: Reply("onGetRegisteredPhoneNumberByMemberNo", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION, ""); break;
            case 20: Reply("onWebClientProcess", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION, ""); break;
            case 27:
                m_advertising = (GetBoolValue(ref message), GetBoolValue(ref message));
                Reply("onAdPushAgreement", request, 0, m_advertising.Day, m_advertising.Night);
                break;
            case 28: Reply("onAdPushAgreement", request, 0, m_advertising.Day, m_advertising.Night); break;
            case 29: Reply("onCompleted", request, 0); break;
            case 30 or 31 or 35: Send("onShowTermsView", request.Handle, true); break;
            case 32:
                KeepTerms(message);
                TellTerms("onSetTermsOfService", request);
                break;
            case 33: TellTerms("onGetTermsOfService", request); break;
            case 34: Reply("onShowApplicationSettings", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION); break;
            case 36 or 37: Reply("onVomleUserAuthValidToken", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION, ""); break;
            case 38: Reply("onCheckUnderGDPRPolicy", request, 0, false); break;
            case 39: Reply("onShowGDPRWebView", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION); break;
            case 13 or 14: Reply("onCompleted", request, ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION); break;
            default: throw Unknown("orvUtilCall", key);
        }
    }

    /// <summary>Four lists side by side.</summary>
    private void KeepTerms(string? message)
    {
        List<string> Texts() => TakeList(ref message, static rest => (GetStringValue(ref rest) ?? "", rest));
        (List<string> categories, List<string> answers, List<string> firstDates, List<string> dates) = (Texts(), Texts(), Texts(), Texts());
        for (int i = 0; i < categories.Count; i++)
        {
            m_terms.RemoveAll(term => term.category == categories[i]);
            m_terms.Add(new ORVTermsOfService
            {
                category = categories[i],
                answer = answers[i] == "Y",
                firstDate = firstDates[i],
                modDate = dates[i],
            });
        }
    }

    private void TellTerms(string answer, Request request) => Reply(
        answer,
        request,
        0,
        [m_terms.Count, .. m_terms.SelectMany(static term => new object[] { term.category, term.answer, term.firstDate, term.modDate })]);
}
