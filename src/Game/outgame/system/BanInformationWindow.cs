using System.Globalization;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Tells until when, in unix seconds, the account or its chat is banned.</summary>
public sealed class BanInformationWindow : BaseWindow<(BanInformationWindow.BanType Type, int End)>
{
    public Button button = null!;
    public TextLabel mainText = null!;

    private Action? buttonAction;

    public enum BanType { ACCOUNT_BAN, CHAT_BAN }

    public override void OnBackKey() => buttonAction?.Invoke();

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        button.Click.Add(() => buttonAction?.Invoke());
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((BanType Type, int End) item)
    {
        DateTime end = ServerDateTime.FromUnixTime(item.End);
        if (item.Type == BanType.CHAT_BAN) Tell(TEXT_ID_MAIN.TX_HOME_CHAT_BAN_INFO, end, Close);
        else if (item.Type == BanType.ACCOUNT_BAN)
            Tell(TEXT_ID_MAIN.TX_HOME_ACCOUNT_BAN_INFO, end.ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture), null);
    }

    private void Tell(TEXT_ID_MAIN text, object end, Action? onButton)
    {
        mainText.Text = string.Format(CultureInfo.InvariantCulture, KyMasterDataText.GetText(text), end);
        buttonAction = onButton;
    }
}
