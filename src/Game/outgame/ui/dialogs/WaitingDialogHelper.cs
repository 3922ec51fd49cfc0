/*
 * A tap disables the button, runs the action that Ready stored, if any, and hides the dialog at
 * once.
 */
namespace Main.Common;

/// <summary>One button that calls off what the dialog waits for.</summary>
public sealed class WaitingDialogHelper : DialogHelper
{
    public Button abortButton = null!;
    public TextLabel abortText = null!;
    private Action? abortButtonDelegate;

    private protected override (Button, Action)[] Buttons => [(abortButton, () =>
    {
        Abort();
        // Hide, unlike HideStart, skips the backward tween and OnClose.
        Dialog.Hide();
    })];

    /// <param name="abortName">null: cancel</param>
    public void Ready(Action? abortAction, string? abortName)
    {
        abortText.Text = abortName ?? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CANCEL);
        abortButtonDelegate = abortAction;
        SetEnabled(true);
    }

    /// <summary>
    /// Called directly, it neither disables the button nor hides the dialog itself.
    /// </summary>
    public void Abort() => abortButtonDelegate?.Invoke();
}
