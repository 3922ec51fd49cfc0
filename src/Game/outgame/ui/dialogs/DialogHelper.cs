namespace Main.Common;

/// <summary>
/// What the buttons of a dialog do. The first answer counts: from then on none of them reacts, though the dialog can still be
/// seen for a moment.
/// </summary>
[Requires(typeof(DialogTween))]
public abstract class DialogHelper : Component
{
    private protected DialogTween Dialog => GetComponent<DialogTween>()!;

    /// <summary>All buttons, with what a tap does.</summary>
    private protected abstract (Button Button, Action Tapped)[] Buttons { get; }

    protected override void StartStep()
    {
        Dialog.OnClose.Add(() => SetEnabled(false));
        foreach ((Button button, Action tapped) in Buttons)
            button.Click.Add(() =>
            {
                SetEnabled(false);
                tapped();
            });
    }

    private protected virtual void SetEnabled(bool isEnabled)
    {
        foreach ((Button button, _) in Buttons) button.Enabled = isEnabled;
    }

    /// <summary>Runs the caller's part, then closes.</summary>
    private protected void AnswerAndClose(Action? action)
    {
        action?.Invoke();
        Dialog.HideStart();
    }

    private protected static string Yes => SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON00);
    private protected static string No => SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON01);
}
