namespace Engine.Ui;

/// <summary>Is on or off, and changes when it is tapped.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool _isOn;

    /// <summary>In a group that needs one, the last toggle that is on cannot be switched off.</summary>
    [TemplateField]
    public bool IsOn
    {
        get => _isOn;
        set => Set(value, tell: true);
    }

    [TemplateField]
    public ToggleGroup? Group
    {
        get;
        set
        {
            if (IsCreated && field != null) field.Remove(this);
            field = value;
            if (IsCreated && field != null) field.Add(this);
        }
    }

    /// <summary>Shown while it is on.</summary>
    [TemplateField]
    public Graphic? Mark { get; set; }

    /// <summary>In place of the target graphic's sprite while it is on.</summary>
    [TemplateField]
    public Sprite? OnSprite { get; set; }

    /// <summary>Raised at every change, whoever makes it.</summary>
    [TemplateField]
    public UiEvent<bool> ValueChanged { get; private set; } = new();

    /// <summary>Raised when the player taps it, before it changes.</summary>
    public UiEvent Tapped { get; } = new();

    private protected override Sprite? NormalSprite => _isOn ? OnSprite : null;

    /// <summary>Changes it, and the others of its group, without raising events.</summary>
    public void SetSilently(bool isOn) => Set(isOn, tell: false);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsInteractable) return;
        Tapped.Raise();
        IsOn = !IsOn;
    }

    protected internal override void CreationStep()
    {
        if (Group != null) Group.Add(this);
        ShowValue();
    }

    protected internal override void DestructionStep()
    {
        if (Group != null) Group.Remove(this);
    }

    internal void Set(bool isOn, bool tell)
    {
        if (_isOn == isOn) return;
        if (IsCreated && !isOn && Group is { IsDestroyed: false, AllowSwitchOff: false } group && !group.HasOther(this)) return;
        _isOn = isOn;
        if (isOn && Group != null) Group.SwitchOffOthers(this, tell);
        ShowValue();
        if (tell) ValueChanged.Raise(isOn);
    }

    private void ShowValue()
    {
        if (!IsCreated) return;
        if (Mark != null) Mark.Enabled = _isOn;
        ShowState();
    }
}
