/*
 * Looks once, at the start, for a control on its object and plays the named sound on each of its
 * taps.
 */
namespace Vandrix;

/// <summary>Gives the button, toggle or drop-down on its object a sound.</summary>
public sealed class CommonDialogButton : Component
{
    public string OnClickSe = "";

    protected override void StartStep()
    {
        // The first match wins: with both a button and a toggle, only the button sounds.
        if (SceneObject.TryGetComponent(out Button? button)) PlayAt(button.Click);
        else if (SceneObject.TryGetComponent(out Toggle? toggle)) PlayAt(toggle.Tapped);
        else if (SceneObject.TryGetComponent(out DropDown? list)) PlayAt(list.Tapped);
    }

    private void PlayAt(UiEvent tapped) => tapped.AsObservable().Subscribe(_ => Play()).BindTo(this);

    private void Play()
    {
        if (OnClickSe.Length > 0) KyAudioManager.PlaySe(OnClickSe, 0, 0, false, false);
    }
}
