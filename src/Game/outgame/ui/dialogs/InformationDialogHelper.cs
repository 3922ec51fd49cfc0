namespace Main.Common;

/// <summary>One button. The template makes it the dialog's default button, which closes it.</summary>
public sealed class InformationDialogHelper : DialogHelper
{
    public Button okButton = null!;
    public TextLabel okText = null!;
    private Action? okButtonDelegate;

    private protected override (Button, Action)[] Buttons => [(okButton, Abort)];

    /// <param name="okName">null: close</param>
    public void Ready(Action? okAction, string? okName)
    {
        okText.Text = okName ?? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_COMMON_WINDOW_CLOSE);
        okButtonDelegate = okAction;
        SetEnabled(true);
    }

    /// <summary>As a tap on the button.</summary>
    public void Abort()
    {
        SetEnabled(false);
        Action? action = okButtonDelegate;
        okButtonDelegate = null;
        action?.Invoke();
    }
}
