namespace Engine.Ui;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>The one that is on can be switched off, so that none is.</summary>
    [TemplateField]
    public bool AllowSwitchOff { get; set; }

    /// <summary>Null when none is on.</summary>
    public Toggle? Chosen => _toggles.Find(static t => t.IsOn);

    internal void Add(Toggle toggle) => _toggles.Add(toggle);
    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);
    internal bool HasOther(Toggle toggle) => _toggles.Exists(t => t != toggle && t.IsOn);

    internal void SwitchOffOthers(Toggle toggle, bool tell)
    {
        for (int i = 0; i < _toggles.Count; i++)
            if (_toggles[i] != toggle) _toggles[i].Set(false, tell);
    }
}
