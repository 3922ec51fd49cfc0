namespace Vandrix;

/// <summary>Leads to one of the player's lists of published stages.</summary>
public sealed class KyStageMakerUiPublishStageTab : Component
{
    public KyStageMakerUiSelectPublishStageView m_publishStageView = null!;
    public KyStageMakerUiSelectPublishStageView.TabType m_tabType;
    public Button m_btnTab = null!;
    public SceneObject m_select = null!;

    public KyStageMakerUiSelectPublishStageView.TabType TabType => m_tabType;

    public void OnChangeSelect(bool isSelected)
    {
        m_select.SetActive(isSelected);
        m_btnTab.Interactable = !isSelected;
    }

    protected override void StartStep() =>
        m_btnTab.OnClickUniqueAsObservable().Subscribe(_ => m_publishStageView.OnClickTab(this)).BindTo(this);
}
