/*
 * Draws one tab and passes a click on it to RegulationView. Indexes start at 0, so the tab with
 * index 0 reads "1"; the official list has a text instead. The selected tab cannot be clicked.
 */
using Main.Common;

namespace Main.Battle.Common;

/// <summary>Chooses a list of rules.</summary>
public sealed class RegulationTab : FixedListPanelComponent<RegulationTabItem>
{
    public RegulationView m_view = null!;
    public Button m_button = null!;
    public TextLabel m_name = null!;
    public SceneObject m_selected = null!;

    public override void SetData(RegulationTabItem item)
    {
        Item = item;
        m_button.Interactable = !item.isSelected;
        m_name.Text = item.isOfficial ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_OFFICIAL_RULE) : $"{item.tabIndex + 1}";
        m_selected.SetActive(item.isSelected);
    }

    protected override void StartStep() => m_button.Click.Add(() => m_view.OnClickTab(Item));
}
