namespace Main.Util;

/// <summary>A switch of two pictures that rests after each tap. Who listens sets <see cref="IsOn"/> once the change is accepted.</summary>
public sealed class ToggleButton : Component
{
    public Button bunnton = null!;
    public Graphic onImage = null!, offImage = null!;
    public int blockmsec = 1000;
    public UiEvent<bool> OnValueChanged = new();

    private bool isOn;

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            onImage.SceneObject.SetActive(value);
            offImage.SceneObject.SetActive(!value);
        }
    }

    protected override void StartStep() => bunnton.Click.Add(Flip);

    private void Flip()
    {
        if (!bunnton.Interactable) return;
        bunnton.Interactable = false;
        isOn = !isOn;
        OnValueChanged.Raise(isOn);
        bunnton.TargetGraphic = isOn ? onImage : offImage;
        Streams.Timer(blockmsec / 1000f, Streams.RealTime).Subscribe(_ => bunnton.Interactable = true).BindTo(this);
    }
}
