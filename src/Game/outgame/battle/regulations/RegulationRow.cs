using Main.CacheData;
using Main.Common;
using Main.Util;

namespace Main.Battle.Common;

/// <summary>
/// What every rule's row has: a name and a switch. A row that can be edited writes into the list that the player has chosen.
/// </summary>
public abstract class RegulationRow : PreInstantiatePanelComponent<RegulationItem>
{
    public Toggle tglAvailable = null!;
    public TextLabel txtName = null!;

    /// <summary>Shown when the player's hero or deck breaks the rule.</summary>
    public SceneObject? m_caution;

    /// <summary>In the template's words; the same as <see cref="PreInstantiatePanelComponent{T}.Relation"/>.</summary>
    [TemplateField]
    public common.BattleRegulation.RegulationType Rule
    {
        get => (common.BattleRegulation.RegulationType)Relation;
        set => Relation = (int)value;
    }

    protected common.BattleRegulation Regulation => ObservableUserData.GetBattleRegulationByType(Item.type);

    public sealed override void SetData(RegulationItem item)
    {
        Item = item;
        SceneObject.SetActive(!item.IsHidden);
        if (item.IsHidden) return;
        txtName.Text = item.name;
        tglAvailable.SetSilently(item.available);
        tglAvailable.Interactable = item.editable;
        if (m_caution != null) m_caution.SetActive(item.notSatisfy);
        Refresh();
    }

    /// <summary>Without a sound.</summary>
    public void Switch(bool isOn)
    {
        if (Item is not { editable: true }) return;
        Item.available = isOn;
        Regulation.enabled = isOn;
        if (isOn) Regulation.SetValue(Item.selectedValue);
        tglAvailable.SetSilently(isOn);
        Refresh();
        TellPanel();
    }

    protected override void StartStep() => tglAvailable.ValueChanged.Add(isOn =>
    {
        HomeUtilBase.PlaySwitch(isOn);
        Switch(isOn);
    });

    /// <summary>The player has changed the rule.</summary>
    protected void TellPanel() => GetComponentInParent<RegulationPanel>()!.OnChanged(Item);

    /// <summary>Shows what the row has beside its name and its switch.</summary>
    protected abstract void Refresh();
}
