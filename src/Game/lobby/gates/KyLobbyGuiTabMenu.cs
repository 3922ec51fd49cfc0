using Main.Util;

namespace Vandrix;

/// <summary>The tabs at the lounge's lower edge: motions, stamps, phrases and chat. A second tap on a tab closes it.</summary>
public sealed class KyLobbyGuiTabMenu : Component
{
    /// <summary>Lies behind open stamps and phrases, and closes them.</summary>
    public Button m_btnScreen = null!;

    /// <summary>In the order of <see cref="ELobbyTabIndex"/>.</summary>
    public LobbyTabItem[] m_tabs = [];
    public KyLobbyGuiStampList m_stampList = null!;
    public KyLobbyGuiFixPhraseList m_fixPhraseList = null!;
    public KyBattleStickInput m_stickInput = null!;
    public SceneObject m_goTabRoot = null!;

    private ELobbyTabIndex m_currentTab;

    public ELobbyTabIndex CurrentTab => m_currentTab;

    /// <summary>Its tabs can be pressed.</summary>
    public bool IsUncovered => Focus.CanPress(m_tabs[0].BtnTab);

    private LobbyTabItem Current => m_tabs[(int)m_currentTab];

    /// <summary>Nothing is open at first.</summary>
    public void Init()
    {
        m_stampList.SetData();
        m_fixPhraseList.SetData();
        _selectTab((int)ELobbyTabIndex.Chat);
        _toggleContent((int)ELobbyTabIndex.Chat);
        CoverStick(false);
        m_goTabRoot.SetActive(true);
    }

    /// <summary>The back key, as a tap beside open stamps and phrases.</summary>
    public void CloseList()
    {
        if (m_btnScreen.SceneObject.ActiveSelf) m_btnScreen.Click.Raise();
    }

    /// <summary>For the chat's key: the stamps first, then the phrases, then the field.</summary>
    public void OpenNextTab()
    {
        bool isOpen = Current.Contents.ActiveSelf && m_currentTab is ELobbyTabIndex.Stamp or ELobbyTabIndex.FixedPhrase;
        ELobbyTabIndex next = isOpen ? m_currentTab + 1 : ELobbyTabIndex.Stamp;
        m_tabs[(int)next].BtnTab.Click.Raise();
    }

    protected override void CreationStep()
    {
        foreach ((int index, LobbyTabItem tab) in m_tabs.Index()) tab.BtnTab.Click.Add(() => Tap(index));
        m_btnScreen.Click.Add(() => Current.BtnTab.Click.Raise());
        m_btnScreen.SceneObject.SetActive(false);
    }

    /// <summary>The lists have to exist by now, to hear of the pause between stamps.</summary>
    protected override void StartStep()
    {
        foreach (LobbyTabItem tab in m_tabs) tab.Contents.SetActive(false);
    }

    private void Tap(int index)
    {
        LobbyTabItem tab = m_tabs[index];
        if (index == (int)m_currentTab)
        {
            _toggleContent(index);
            HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_TAP00);
        }
        else if (tab.SelectMark == null || !tab.SelectMark.ActiveSelf)
        {
            tab.Contents.SetActive(true);
            _selectTab(index);
            HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_TAP00);
        }
        bool isOpen = Current.Contents.ActiveSelf;
        if (isOpen && Current.Tweener != null) Current.Tweener.PlayFromStart();
        CoverStick(isOpen && m_currentTab is ELobbyTabIndex.Stamp or ELobbyTabIndex.FixedPhrase);
        if (m_currentTab != ELobbyTabIndex.Chat) return;
        KyLobbyGuiController.Instance.ChatInput.InputFieldActivate();
        m_goTabRoot.SetActive(false);
    }

    private void CoverStick(bool isCovered)
    {
        _setEnableStickInput(!isCovered);
        m_btnScreen.SceneObject.SetActive(isCovered);
    }

    private void _selectTab(int aIndex)
    {
        m_currentTab = (ELobbyTabIndex)aIndex;
        foreach ((int index, LobbyTabItem tab) in m_tabs.Index()) tab.SetSelect(index == aIndex);
    }

    private void _toggleContent(int aIndex)
    {
        LobbyTabItem tab = m_tabs[aIndex];
        bool isShown = !tab.Contents.ActiveSelf;
        tab.Contents.SetActive(isShown);
        if (tab.SelectMark != null) tab.SelectMark.SetActive(isShown);
    }

    private void _setEnableStickInput(bool aIsEnable)
    {
        if (!aIsEnable) m_stickInput.CancelInput();
        m_stickInput.Show(aIsEnable);
    }

    /// <summary>A tab and what it opens.</summary>
    [TemplateRecord]
    public sealed class LobbyTabItem
    {
        public Button BtnTab = null!;
        public SceneObject? SelectMark;
        public SceneObject Contents = null!;
        public ScrollView? Scroll;
        public Tweener? Tweener;

        private bool m_isInitialized;

        public void SetSelect(bool aIsSelect)
        {
            if (SelectMark != null) SelectMark.SetActive(aIsSelect);
            Contents.SetActive(aIsSelect);
            if (!aIsSelect || m_isInitialized) return;
            m_isInitialized = true;
            if (Scroll != null) Scroll.VerticalNormalizedPosition = 1;
        }
    }
}
