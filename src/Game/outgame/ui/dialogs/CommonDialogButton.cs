namespace Vandrix;

/// <summary>Gives the button on its object a sound.</summary>
public sealed class CommonDialogButton : Component
{
    public string OnClickSe = "";

    protected override void StartStep()
    {
        var button = GetComponent<Button>();
        if (button != null) button.Click.AsObservable().Subscribe(_ => Play()).BindTo(this);
    }

    private void Play()
    {
        if (OnClickSe.Length > 0) KyAudioManager.PlaySe(OnClickSe, 0, 0, false, false);
    }
}
