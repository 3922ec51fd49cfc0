namespace Main.Common;

/// <summary>OK and cancel. The template makes cancel the dialog's default button, which closes it.</summary>
public sealed class ConfirmDialogHelper : DialogHelper
{
    public Button okButton = null!, cancelButton = null!;
    public TextLabel okText = null!, cancelText = null!;
    private Action? okButtonDelegate, cancelButtonDelegate;

    private protected override (Button, Action)[] Buttons =>
        [(okButton, () => AnswerAndClose(okButtonDelegate)), (cancelButton, () => cancelButtonDelegate?.Invoke())];

    /// <param name="okName">null: yes; and no for cancel</param>
    public void Ready(Action? okAction, string? okName, string? cancelName, Action? cancelAction)
    {
        (okText.Text, cancelText.Text) = (okName ?? Yes, cancelName ?? No);
        (okButtonDelegate, cancelButtonDelegate) = (okAction, cancelAction);
        SetEnabled(true);
    }
}
