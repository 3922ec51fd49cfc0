namespace Main.Common;

/// <summary>An OK that has to be held until its gauge is full, and cancel. The template makes cancel the dialog's default button.</summary>
public sealed class LongPressConfirmDialogHelper : DialogHelper
{
    public Button okButton = null!, cancelButton = null!;
    public TextLabel okText = null!, cancelText = null!;

    /// <summary>Shown while OK is held.</summary>
    public SceneObject goCountDown = null!;
    public EventHelperLongPressConfirm longPress = null!;
    private Action? okButtonDelegate, cancelButtonDelegate;

    private protected override (Button, Action)[] Buttons => [(cancelButton, () => cancelButtonDelegate?.Invoke())];

    /// <param name="okName">null: yes; and no for cancel</param>
    public void Ready(Action? okAction, string? okName, string? cancelName, Action? cancelAction, float longPressSec)
    {
        (okText.Text, cancelText.Text) = (okName ?? Yes, cancelName ?? No);
        (okButtonDelegate, cancelButtonDelegate) = (okAction, cancelAction);
        goCountDown.SetActive(false);
        longPress.SetLongPressSec(longPressSec);
        SetEnabled(true);
    }

    protected override void StartStep()
    {
        base.StartStep();
        longPress.onStartPress.Add(() => goCountDown.SetActive(true));
        longPress.onStopPress.Add(() => goCountDown.SetActive(false));
        longPress.onFinish.Add(Confirm);
    }

    private protected override void SetEnabled(bool isEnabled)
    {
        base.SetEnabled(isEnabled);
        okButton.Enabled = isEnabled;
    }

    private void Confirm()
    {
        goCountDown.SetActive(false);
        SetEnabled(false);
        AnswerAndClose(okButtonDelegate);
    }
}
