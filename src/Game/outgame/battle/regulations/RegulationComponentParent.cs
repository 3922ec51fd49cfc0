/*
 * Switches a group of rules at once and folds it away while it is off. The panel calls
 * SetToggleStatusByChildren once the rows hold their items; a click goes the other way, through
 * Switch of the children.
 */
using Main.Util;

namespace Main.Battle.Common;

/// <summary>The head of a group of rules, which unfold when it is switched on.</summary>
public sealed class RegulationComponentParent : Component
{
    public ToggleButton m_toggle = null!;
    public SceneObject m_fold = null!;

    private RegulationComponentChild[] Children => m_fold.GetComponentsInChildren<RegulationComponentChild>(includeInactive: true);

    public void SetToggleStatusByChildren()
    {
        // The first child speaks for the group. Without one, the head is off and locked.
        RegulationItem? first = Children.Select(static child => child.Item).FirstOrDefault();
        m_toggle.bunnton.Interactable = first is { editable: true };
        Show(first is { available: true });
    }

    protected override void StartStep() => m_toggle.OnValueChanged.Add(isOn =>
    {
        foreach (RegulationComponentChild child in Children) child.Switch(isOn);
        HomeUtilBase.PlaySwitch(isOn);
        Show(isOn);
    });

    private void Show(bool isOn)
    {
        m_toggle.IsOn = isOn;
        m_fold.SetActive(isOn);
    }
}
