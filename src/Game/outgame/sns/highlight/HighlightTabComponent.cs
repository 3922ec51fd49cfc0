using Main.Common;

namespace Main.Sns.Highlight;

/// <summary>The button of one tab.</summary>
public sealed class HighlightTabComponent : FixedListPanelComponent<HighlightTabItem>
{
    public HighlightView m_highlightView = null!;
    public Button m_btnTab = null!;
    public TextLabel m_txtTabName = null!;
    public SceneObject m_goSelect = null!, m_goNew = null!;

    public override void SetData(HighlightTabItem item)
    {
        Item = item;
        m_btnTab.Interactable = !item.IsSelected;
        m_txtTabName.Text = item.Name;
        m_goSelect.SetActive(item.IsSelected);
        m_goNew.SetActive(item.IsNew);
    }

    protected override void StartStep() => m_btnTab.Click.Add(() => m_highlightView.OnClickTab(Item));
}
