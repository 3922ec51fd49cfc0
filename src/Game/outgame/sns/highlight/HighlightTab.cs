namespace Main.Sns.Highlight;

/// <summary>A strip of two tabs, each with contents of its own. A tab can be locked.</summary>
public sealed class HighlightTab : Component
{
    public HighlightTabItem[] m_tabs = [];

    public enum EHighlightTabIndex { Info, Strategy }

    public void Init() => _selectTab((int)EHighlightTabIndex.Info);

    public void _selectTab(int aTabIndex)
    {
        foreach ((int index, HighlightTabItem tab) in m_tabs.Index()) tab.SetSelect(index == aTabIndex);
    }

    protected override void CreationStep()
    {
        foreach ((int index, HighlightTabItem tab) in m_tabs.Index())
        {
            tab.BtnTab.Click.Add(() =>
            {
                if (tab.SelectMark.ActiveSelf) return;
                MainControl.Instance.HomeUtil.SE_UI_TAP00();
                _selectTab(index);
            });
        }
    }

    [TemplateRecord]
    public sealed class HighlightTabItem
    {
        public Button BtnTab = null!;
        public SceneObject SelectMark = null!, LockMark = null!, Contents = null!;
        public UiEvent OnActive = new(), OnInactive = new();

        public void SetSelect(bool isSelected)
        {
            SelectMark.SetActive(isSelected);
            Contents.SetActive(isSelected);
            (isSelected ? OnActive : OnInactive).Raise();
        }

        public void SetLock(bool isLocked)
        {
            BtnTab.Interactable = !isLocked;
            LockMark.SetActive(isLocked);
        }
    }
}
