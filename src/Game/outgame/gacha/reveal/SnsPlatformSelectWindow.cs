using System.Reactive.Linq;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Asks where a text is to be shared. No desktop has those applications, so each answer says that.</summary>
public sealed class SnsPlatformSelectWindow : BaseWindow<string>
{
    public Button qqButton = null!, weiboButton = null!, wechatButton = null!;

    public string shareText { get; private set; } = "";

    protected override void StartStep()
    {
        base.StartStep();
        foreach (Button button in (ReadOnlySpan<Button>)[qqButton, weiboButton, wechatButton])
            button.OnClickUnique(_ => showShareErrorDialog()).BindTo(this);
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(string item) => shareText = item;

    private void showShareErrorDialog() => CommonDialogManager.Instance.ShowDialogAsObservable("TX_SNS_APP_NOT_INSTALLED", static dialog =>
    {
        dialog.TitleText = GetText(TX_HOME_COMMON_ERROR);
        dialog.BodyText = GetText(TX_MAIN_APP_NOT_INSTALLED);
        dialog.AddButton(GetText(TX_HOME_COMMON_OK), 0, true);
    }, -1, null).Subscribe().BindTo(this);
}
