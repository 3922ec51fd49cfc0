namespace Vandrix;

/// <summary>Tries out reports, notifications, permissions and what the platform knows of the machine.</summary>
public sealed class UtilExample : FamilyExample, ORVMessage.ORVSetPushNotificationCB
{
    public string pushNoti = "Y", logMessage = "test msg", agreedAd = "Y", agreedNight = "Y", useResultUI = "Y";
    public string permissionName1 = "android.permission.READ_SMS", permissionName2 = "android.permission.READ_PHONE_STATE";

    private List<string> Permissions => [permissionName1, permissionName2];

    public void OnPushNotificationSet(ORVResult result) => Show(result);

    protected override void DrawFamily()
    {
        if (ORVGUI.Button("Report Indicator")) ORVRyx.ReportGameLogData("login", new Dictionary<string, string> { ["level"] = "3" });
        ORVGUI.LabelAndTextField("Message", ref logMessage);
        if (ORVGUI.Button("Report Log")) ORVRyx.ReportLog(ORVRyx.LogLevel.DEBUG, logMessage);

        if (ORVGUI.Button("System Language Code")) ShowValues(("System Language code", ORVUtil.GetSystemLanguageCode()));
        if (ORVGUI.Button("Country Code")) ShowValues(("Country code", ORVUtil.GetCountryCode()));
        if (ORVGUI.Button("Carrier Info"))
            ShowValues(("Carrier name", ORVUtil.GetCarrierName()), ("Carrier code", ORVUtil.GetCarrierCode()));

        ORVGUI.LabelAndTextField("Push notification on/off(Y/N)", ref pushNoti);
        if (ORVGUI.Button("Set push\n notification")) ORVMessage.SetPushNotification(pushNoti != "N", this);

        ORVGUI.LabelAndTextField("AgreedAd?(Y/N)", ref agreedAd);
        ORVGUI.LabelAndTextField("AgreedNight?(Y/N)", ref agreedNight);
        ORVGUI.LabelAndTextField("UseResultUI?(Y/N)", ref useResultUI);
        if (ORVGUI.Button("SetAdPushAgreement"))
            ORVMessage.SetAdPushAgreement(ORVGUI.IsYes(agreedAd), ORVGUI.IsYes(agreedNight), ORVGUI.IsYes(useResultUI), ShowAgreement);
        if (ORVGUI.Button("GetAdPushAgreement")) ORVMessage.GetAdPushAgreement(ShowAgreement);

        ORVGUI.LabelAndTextField("permission", ref permissionName1);
        ORVGUI.LabelAndTextField("permission", ref permissionName2);
        if (ORVGUI.Button("CheckPermissions")) Show(ORVUtil.CheckPermissions(Permissions).ToString());
        if (ORVGUI.Button("RequestPermissions")) ORVUtil.RequestPermissions(Permissions, result => Show(result));
    }

    private void ShowValues(params ReadOnlySpan<(string Name, string? Value)> values)
    {
        Show("");
        foreach ((string name, string? value) in values) Add(name, value);
    }

    private void ShowAgreement(bool isAgreed, bool isAgreedAtNight, ORVResult result) =>
        Show(result, ("agreedAd", isAgreed), ("agreedNight", isAgreedAtNight));
}
