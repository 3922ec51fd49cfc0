using static Vandrix.ORVCore;
using static Vandrix.ORVUtil;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>Answers of the small services, and the SDK's screens as they come and go.</summary>
public sealed partial class ORVCallbackManager
{
    public void onAgeRequirementCheck(string? payload) => AnswerPlain<ORVAlertViewWithAgeRequirementCB, int>(
        payload, GetIntValue, static (callback, age) => callback.OnCheckResult((ORVAgeRequirement)age),
        static age => $"Result : {(ORVAgeRequirement)age}");
    public void onServiceAgreementWebviewCheck(string? payload) => AnswerPlain<ORVServiceAgreementWebViewCB, int>(
        payload, GetIntValue, static (callback, answer) => callback.onResult((ORVServiceAgreementResult)answer),
        static answer => $"Result : {(ORVServiceAgreementResult)answer}");
    public void onVomleTermsCheck(string? payload) => AnswerPlain<ORVAlertViewWithVomleTermsCB, bool>(
        payload, GetBoolValue, static (callback, isAgreed) => callback.onCheckResult(isAgreed),
        static isAgreed => $"Is agree? {isAgreed}");
    public void onShowTermsView(string? payload) =>
        AnswerPlain<Action<bool>, bool>(payload, GetBoolValue, static (callback, isAgreed) => callback(isAgreed));

    public void onGetAddressBookInfos(string? payload) => AnswerWith<ORVAddressBookInfosCB, List<ORVAddressBookPersonalInfo>>(
        payload,
        static (ref string? rest) => TakeList(
            ref rest, static (ref string? entry) => new ORVAddressBookPersonalInfo(TakeText(ref entry), TakeText(ref entry))),
        "Read addressbook info success",
        "Failed to read addressbook info.",
        static (callback, infos, result) => callback.onReceive(infos, result));

    // The callbacks of these three stay for the next time.

    public void onGetAddressBookInfosCount(string? payload) => AnswerData(payload, GetIntValue, keepsCallback: true);
    public void onGetMyPhoneNumber(string? payload) => AnswerData(payload, TakeText, keepsCallback: true);
    public void onGetRegisteredPhoneNumberByMemberNo(string? payload) => AnswerData(payload, TakeText, keepsCallback: true);

    public void onTessoraUserAuthValid(string? payload) => AnswerAuthorisation(payload, "Tessora User AuthValid success");
    public void onVomleUserAuthValid(string? payload) => AnswerAuthorisation(payload, "Vomle User AuthValid success");
    public void onVomleUserAuthValidToken(string? payload) => AnswerText(payload, "Load token success", "Failed to load token.");

    public void onAdPushAgreement(string? payload) => AnswerWith<Action<bool, bool, ORVResult>, (bool Day, bool Night)>(
        payload,
        static (ref string? rest) => (GetBoolValue(ref rest), GetBoolValue(ref rest)),
        "AdPushAgreement success",
        "Failed to check the agreement of Ad Push.",
        static (callback, agreed, result) => callback(agreed.Day, agreed.Night, result));

    public void onSetTermsOfService(string? payload) => AnswerTerms(payload);
    public void onGetTermsOfService(string? payload) => AnswerTerms(payload);
    public void onShowApplicationSettings(string? payload) => onCompleted(payload);
    public void onShowGDPRWebView(string? payload) => onCompleted(payload);
    public void onCheckUnderGDPRPolicy(string? payload) => AnswerData(payload, GetBoolValue, keepsCallback: false);

    public void onWebClientProcess(string? payload) => AnswerWith<ORVWebClient.ORVWebClientCB, string>(
        payload,
        TakeText,
        "Process success",
        "Failed to process.",
        static (callback, script, result) => callback.OnResult(script, result));

    /// <summary>Another machine's.</summary>
    public void onLoadGameCenterProfileImage(string? payload) { }

    public void onMemberNOsForSubscription(string? payload) =>
        AnswerData(payload, static (ref string? rest) => TakeMap(ref rest, TakeText, GetLongValue), keepsCallback: false);
    public void onMemberNOsForSubscriptionTransactionIDs(string? payload) => onMemberNOsForSubscription(payload);

    public void onUiShow(string? payload) => ORVEventListener.sUiEventListnerSet.ForEach(static listener => listener.OnShow());
    public void onUiHide(string? payload) => ORVEventListener.sUiEventListnerSet.ForEach(static listener => listener.OnHide());
    public void onUiClose(string? payload) => ORVEventListener.sUiEventListnerSet.ForEach(static listener => listener.OnClose());

    private static void AnswerTerms(string? payload) => AnswerWith<Action<ORVResult, List<ORVTermsOfService>>, List<ORVTermsOfService>>(
        payload,
        static (ref string? rest) => TakeList(ref rest, TakeTerm),
        null,
        null,
        static (callback, terms, result) => callback(result, terms));

    private static ORVTermsOfService TakeTerm(ref string? payload) => new()
    {
        category = TakeText(ref payload),
        answer = GetBoolValue(ref payload),
        firstDate = TakeText(ref payload),
        modDate = TakeText(ref payload),
    };

    private static void AnswerAuthorisation(string? payload, string success) =>
        AnswerWith<Action<ORVResult, string, bool>, (string Text, bool Flag)>(
            payload,
            static (ref string? rest) => (TakeText(ref rest), GetBoolValue(ref rest)),
            success,
            "Failed to authorize user.",
            static (callback, answer, result) => callback(result, answer.Text, answer.Flag));

    /// <summary>An answer without a result.</summary>
    /// <param name="describe">none for an answer that is not logged</param>
    private static void AnswerPlain<TCallback, T>(
        string? payload, EntryReader<T> read, Action<TCallback, T> tell, Func<T, string>? describe = null)
        where TCallback : class
    {
        if (!Find(ref payload, out int handle, out TCallback? callback)) return;
        T data = read(ref payload);
        if (describe is not null) ORVLog.Debug(describe(data));
        tell(callback, data);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    /// <summary>An answer with data in front of its result.</summary>
    /// <param name="success">none for an answer that is not logged</param>
    /// <param name="describe">what a success logs of the data</param>
    private static void AnswerWith<TCallback, T>(
        string? payload, EntryReader<T> read, string? success, string? failure, Action<TCallback, T, ORVResult> tell,
        Func<T, string>? describe = null)
        where TCallback : class
    {
        if (!Find(ref payload, out int handle, out TCallback? callback)) return;
        T data = read(ref payload);
        ORVResult result = success is null ? ExtractORVResult(ref payload) : TakeResult(ref payload, success, failure!);
        if (result.IsSuccess() && describe is not null) ORVLog.Debug(describe(data));
        tell(callback, data, result);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    /// <summary>How many are new. The same line of the log tells it.</summary>
    private static void AnswerCount<TCallback>(string? payload, string success, string failure, Action<TCallback, int, ORVResult> tell)
        where TCallback : class
    {
        if (!Find(ref payload, out int handle, out TCallback? callback)) return;
        int count = GetIntValue(ref payload);
        tell(callback, count, TakeResult(ref payload, $"{success} Count : {count}", failure));
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    private static Dictionary<TKey, TValue> TakeMap<TKey, TValue>(ref string? payload, EntryReader<TKey> key, EntryReader<TValue> value)
        where TKey : notnull
    {
        Dictionary<TKey, TValue> map = [];
        for (int left = GetIntValue(ref payload); left > 0; left--) map.Add(key(ref payload), value(ref payload));
        return map;
    }
}
