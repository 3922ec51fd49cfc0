namespace Vandrix;

/// <summary>
/// The look and the sounds of the button on its object as a switch. It has no value of its own: its entry tells it what to show.
/// </summary>
public sealed class ConfigSwitch : Component
{
    public Image Picture = null!;
    public Sprite OnSprite = null!, OffSprite = null!;
    public string OnSound = "", OffSound = "";

    public bool IsOn
    {
        get => Picture.Sprite == OnSprite;
        set => Picture.Sprite = value ? OnSprite : OffSprite;
    }

    /// <summary>Listeners come after the template's calls, so the sound is that of the new value.</summary>
    protected override void StartStep() =>
        GetComponent<Button>()!.Click.Add(() => KyAudioManager.PlaySe(IsOn ? OnSound : OffSound, 0, 0, false, false));
}
