/*
 * Each tap, hooked up by the base's StartStep, disables all three buttons, runs the action that
 * Ready stored, if any, and starts the close.
 */
namespace Main.Common;

/// <summary>Three buttons, each of which closes the dialog.</summary>
public sealed class ThreeChoicesDialogHelper : DialogHelper
{
    public Button button1 = null!, button2 = null!, button3 = null!;
    public TextLabel txtButton1 = null!, txtButton2 = null!, txtButton3 = null!;
    private Action? button1Delegate, button2Delegate, button3Delegate;

    /// <summary>
    /// The lambdas read the delegate fields when tapped, so a later Ready replaces the actions
    /// without new listeners.
    /// </summary>
    private protected override (Button, Action)[] Buttons =>
        [
            (button1, () => AnswerAndClose(button1Delegate)),
            (button2, () => AnswerAndClose(button2Delegate)),
            (button3, () => AnswerAndClose(button3Delegate)),
        ];

    public void Ready(
        string? button1Name, Action? button1Action, string? button2Name, Action? button2Action, string? button3Name, Action? button3Action)
    {
        txtButton1.Text = button1Name ?? "";
        txtButton2.Text = button2Name ?? "";
        txtButton3.Text = button3Name ?? "";
        button1Delegate = button1Action;
        button2Delegate = button2Action;
        button3Delegate = button3Action;
        // An earlier answer or close has left the buttons disabled.
        SetEnabled(true);
    }
}
