/*
 * Tries the platform's steps one button at a time: creating the core, checking for maintenance,
 * asking for the download address, logging in as a guest and switching two settings. The core has
 * to be created first, because the other handlers go through WithCore, which shows an error while
 * there is none. The two checks use WithProperties, which names the environment, loads the service
 * properties and then hands core and result to the handler. Both checks finish through
 * reloadScene, which loads this scene again once its message is confirmed.
 */
using static Vandrix.ORVCore;
using static Vandrix.ORVServiceProperties;

namespace Vandrix;

/// <summary>
/// A scene to try what the platform says before the game starts: maintenance, downloads of a new version, and a guest's login.
/// </summary>
public sealed class OrvMaintenanceCheckManager : Component, ORVLoginCB
{
    private const string ORV_LAUNCHING_ZONE_ALPHA = ORVConfiguration.LAUNCHINGZONE_ALPHA_KR;
    private const string ORV_LAUNCHING_ZONE_REAL = ORVConfiguration.LAUNCHINGZONE_REAL_VOMLE;
    private const string DIALOG_OK = "OK";
    private const string SceneName = "OrvMaintenanceCheck", Restart = "シーンを再起動します。";

    /// <summary>
    /// Required fields of the template; ListenToButtons uses them without a null check.
    /// </summary>
    [TemplateField(Required = true)] public Button m_btnCreateInstance = null!, m_btnMaintenanceCheck = null!;
    [TemplateField(Required = true)] public Button m_btnDownloadUrlCheck = null!, m_btnOrvLogin = null!;
    [TemplateField(Required = true)] public Button m_btnUseUiForMaintenance = null!, m_btnUseUiForVersionCheck = null!;

    private static OutgameDialogManager Dialogs => OutgameDialogManager.Instance;

    /// <summary>
    /// Login calls this, as onClickOrvLogin passes this component as the receiver. Success and
    /// failure share one dialog and differ only in its first line.
    /// </summary>
    public void OnLogin(ORVResult result, bool isPlayable)
    {
        string outcome = result.IsSuccess() ? "ORVログイン成功:" : "ORVログイン失敗:";
        Dialogs.ShowInfomationDialog(
            "ORV OnLogin", $"{outcome}\nmsg = {result.GetMessage()}\ncode = {result.GetCode()}", null, DIALOG_OK);
    }

    protected override void StartStep()
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = true;
        // Inactive buttons are included, so one that is shown later is locked as well.
        Button[] buttons = GetComponentsInChildren<Button>(includeInactive: true);
        foreach (Button button in buttons) button.Interactable = false;
        KyAudioManager.LoadCommonAsObservable().Subscribe(_ =>
        {
            // Buttons are unlocked and given their handlers in the same step, once the common
            // audio has loaded. If that never delivers, they stay locked.
            foreach (Button button in buttons) button.Interactable = true;
            ListenToButtons();
        }).BindTo(this);
    }

    private void ListenToButtons()
    {
        m_btnCreateInstance.Click.Add(onClickCreateInstance);
        m_btnMaintenanceCheck.Click.Add(onClickMaintenanceCheck);
        m_btnDownloadUrlCheck.Click.Add(onClickDownloadUrlCheck);
        m_btnOrvLogin.Click.Add(onClickOrvLogin);
        m_btnUseUiForMaintenance.Click.Add(onClickUseUiForMaintenance);
        m_btnUseUiForVersionCheck.Click.Add(onClickUseUiForVersionCheck);
    }

    private static void onClickCreateInstance()
    {
        // A core that exists is never replaced. In the dialog both buttons create one: the
        // confirming one for Alpha, the cancelling one for Real.
        if (GetInstance() is not null) showError("ORVCore.GetInstance() != null");
        else
            Dialogs.ShowConfirmCancelDialog(SceneName, "環境を選択して下さい。",
                static () => CreateInstance(ORV_LAUNCHING_ZONE_ALPHA), "Alpha", "Real",
                static () => CreateInstance(ORV_LAUNCHING_ZONE_REAL));
    }

    private void onClickMaintenanceCheck() => WithProperties(SceneName, (core, result) =>
    {
        // Read only after the load has reported back, since WithProperties calls this from the
        // loader's callback.
        ORVServiceProperties properties = core.GetServiceProperties();
        // A missing entry gives the fallback text, so the report can be shown after a failed load
        // too.
        string url = properties.GetLaunchingInfo().GetValueOrDefault(ORVWebName.ORV_WEBNAME_DOWNLOAD_URL)?.ToString()
            ?? "failed to get url";
        string message = $"isSuccess = {result.IsSuccess()}\nerrorCode = {result.GetCode()}\nmessage = {result.GetMessage()}"
            + $"\ndetailCode = {result.GetDetailCode()}\nstate = {properties.GetLaunchingState()}\nurl = {url}";
        // The details come first; whether the check succeeded is acted on only after OK.
        Dialogs.ShowInfomationDialog(SceneName + "完了", message, () =>
        {
            if (result.IsSuccess()) onSuccessMaintenanceCheck(properties);
            else reloadScene("メンテナンスチェックに失敗しました。\n" + Restart);
        }, DIALOG_OK);
    });

    private static void onSuccessMaintenanceCheck(ORVServiceProperties properties)
    {
        // An inspection of the game and one of the whole platform both count as maintenance. Any
        // other state leads to the message that there is none, and to a reload.
        bool isInMaintenance = properties.GetLaunchingState()
            is ORVLaunchingState.ORV_LAUNCHINGSTATE_GAME_INSPECTION or ORVLaunchingState.ORV_LAUNCHINGSTATE_PLATFORM_INSPECTION;
        if (!isInMaintenance) reloadScene("現在メンテナンス中ではありません。\n" + Restart);
        else
            Dialogs.ShowConfirmCancelDialog(SceneName + "成功", "現在メンテナンス中です。",
                () => ShowMaintenancePage(properties), "WebView", "閉じる", static () => reloadScene(Restart));
    }

    private static void ShowMaintenancePage(ORVServiceProperties properties)
    {
        // A missing entry and a null text both lead to the message that no address was found.
        if (properties.GetLaunchingInfo().GetValueOrDefault(ORVWebName.ORV_WEBNAME_MAINTENANCE_INFO_URL)?.ToString() is { } url)
        {
            KyOrvUtility.LaunchWebView(url, "Maintenance");
            reloadScene(Restart);
        }
        else reloadScene("launchingInfoからメンテナンスページのURLを取得できませんでした。\n" + Restart);
    }

    private void onClickDownloadUrlCheck()
    {
        const string title = "DownloadUrlCheck";
        WithProperties(title, static (core, _) =>
        {
            // The load's result is ignored here, as having the address or not decides between the
            // two dialogs.
            object? url = core.GetServiceProperties().GetLaunchingInfo().GetValueOrDefault(ORVWebName.ORV_WEBNAME_DOWNLOAD_URL);
            if (url?.ToString() is not { } address) reloadScene("Urlの取得に失敗しました。\n" + Restart);
            else
                Dialogs.ShowInfomationDialog(title, "Urlの取得に成功しました : " + address, () =>
                {
                    // The address is opened only after OK, and the reload message follows it.
                    Application.Machine.OpenAddress(address);
                    reloadScene(Restart);
                }, DIALOG_OK);
        });
    }

    /// <summary>
    /// Not static, unlike most handlers here, because the component itself receives the login's
    /// result.
    /// </summary>
    private void onClickOrvLogin() => WithCore(core => core.Login(ORVOAuthProviderType.GUEST, this));

    /// <summary>
    /// The setting belongs to ORVConfiguration and the core is not used, yet WithCore still demands
    /// that one exists.
    /// </summary>
    private static void onClickUseUiForMaintenance() => WithCore(static _ => AskToSwitch(
        "UseUiForMaintenance", ORVConfiguration.UseUiForMaintenance, static isOn => ORVConfiguration.UseUiForMaintenance = isOn));

    private static void onClickUseUiForVersionCheck() => WithCore(static _ => AskToSwitch(
        "UseUiForVersionCheck", ORVConfiguration.UseUiForVersionCheck, static isOn => ORVConfiguration.UseUiForVersionCheck = isOn));

    /// <summary>
    /// Sets the chosen value instead of flipping the present one, so OFF on a setting that is
    /// already off changes nothing. The text shows the value read at the click.
    /// </summary>
    private static void AskToSwitch(string name, bool isOn, Action<bool> set) =>
        Dialogs.ShowConfirmCancelDialog(name, $"現在の設定 {name} = {isOn}", () => set(true), "ON", "OFF", () => set(false));

    /// <summary>
    /// The core is looked up at each call, so handlers need not keep it or test for null.
    /// </summary>
    private static void WithCore(Action<ORVCore> action)
    {
        if (GetInstance() is { } core) action(core);
        else showError("ORVCore.GetInstance() == null");
    }

    /// <summary>Tells in which environment it looks, and loads what the platform says of the game there.</summary>
    private static void WithProperties(string title, Action<ORVCore, ORVResult> show) => WithCore(core => Dialogs.ShowInfomationDialog(
        title,
        $"{ORVConfiguration.LaunchingZone} 環境でチェックを行います。",
        () => KyOrvServicePropertiesLoader.LoadServiceProperties(result => show(core, result)),
        DIALOG_OK));

    private static void showError(string message) => Dialogs.ShowInfomationDialog("error", message, null, null);

    /// <summary>
    /// Only shows the message; the scene is loaded by the OK button, so code after a call still
    /// runs in the present scene.
    /// </summary>
    private static void reloadScene(string message) =>
        Dialogs.ShowInfomationDialog(SceneName, message, static () => Scenes.Load(SceneName), DIALOG_OK);
}
