using common;
using Main.Util;
using Network.WebSocket;
using static common.CompetitionState;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>The lower part of the room: its battles, its chat, its members and the player's missions.</summary>
public sealed partial class CompeTopTabMenu : Component
{
    public CompeTopTabItem[] m_tabs = [];
    public CompeBattleLogList m_battleLogList = null!;
    public CompeChatList m_chatList = null!;
    public CompeMemberList m_memberList = null!;
    public CompeMissionList m_missionList = null!;
    public CompeTopBtnExpansion m_btnExpansion = null!;
    public SceneObject m_goMyScore = null!;
    public TextLabel m_txtMyScore = null!;

    private readonly List<(string Text, int UnixTime)> m_displayedSystemMsg = [];
    private CompeTopState m_state = null!;
    private ECompeTopTabIndex m_currentTab;

    public ECompeTopTabIndex CurrentTab => m_currentTab;

    private CompetitionState Phase => m_state.RoomInfo?.competitionState ?? STATE_NONE;

    public void Init(CompeTopState aState)
    {
        m_state = aState;
        m_displayedSystemMsg.Clear();
        m_currentTab = ECompeTopTabIndex.BattleLog;
        m_txtMyScore.Text = string.Format(KyMasterDataText.GetText(COMPE_TOP_YOUR_SCORE_POINT), aState.MyScore);
        m_goMyScore.SetActive(false);
        m_btnExpansion.Init(() => HoldLists(true), () => HoldLists(false));
        HoldLists(false);           // the room may have been left while they folded
        UpdateTabContents(aState);
        ProgressCompe(Phase);
        _selectTab(Phase == STATE_RECRUIT ? ECompeTopTabIndex.Chat : ECompeTopTabIndex.BattleLog);
        InitMissions();
        InitInput();
        StartQueues();
    }

    /// <summary>After each change of the room: what is open, the badge, and how the teams are doing.</summary>
    public void UpdateTabView(CompeTopState aState)
    {
        m_state = aState;
        m_tabs[(int)ECompeTopTabIndex.BattleLog].SetLock(Phase == STATE_RECRUIT);
        SceneObject.SetActive(Phase != STATE_RECRUIT || aState.RoomInfo is { isJoined: true });
        UpdateMyScore();
        _changeSparkEffect();
    }

    /// <summary>The player has become a member.</summary>
    public void JoinCompe(CompeTopState aState)
    {
        m_displayedSystemMsg.Clear();
        UpdateTabContents(aState);
        ProgressCompe(Phase);
    }

    /// <summary>Tells in the chat what happens now.</summary>
    public void ProgressCompe(CompetitionState aState)
    {
        TEXT_ID_MAIN? text = aState switch
        {
            STATE_AGGREGATE or STATE_FINISH => TX_COMPE_TOP_TAB_INFO_FINISH,
            STATE_BATTLE when m_state.RoomInfo.IsOwnerAndDontBattle() => TX_COMPE_TOP_TAB_INFO_BATTLE_OWNER,
            STATE_BATTLE => TX_COMPE_TOP_TAB_INFO_BATTLE,
            STATE_RECRUIT => TX_COMPE_TOP_TAB_INFO_RECRUIT,
            _ => null,
        };
        if (text is { } id) _addSystemMsg(KyMasterDataText.GetText(id), mayRepeat: false);
    }

    /// <summary>The organiser has written a new comment.</summary>
    public void UpdateComment() => _addSystemMsg(KyMasterDataText.GetText(TX_COMPE_TOP_TAB_UPDATE_COMMENT), mayRepeat: true);

    protected override void CreationStep()
    {
        foreach ((int index, CompeTopTabItem tab) in m_tabs.Index())
        {
            tab.BtnTab.Click.Add(() =>
            {
                if (tab.SelectMark.ActiveSelf) return;
                HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_TAP00);
                _selectTab((ECompeTopTabIndex)index);
            });
        }
        BindInput();
    }

    /// <summary>What was hidden had no size, and so no place to scroll to.</summary>
    protected override void EnablingStep() => Streams.NextFrame().UntilDisabled(this).Subscribe(_ => _selectTab(m_currentTab));

    private void _selectTab(ECompeTopTabIndex chosen)
    {
        m_currentTab = chosen;
        foreach ((int index, CompeTopTabItem tab) in m_tabs.Index()) tab.SetSelect(index == (int)chosen);
    }

    private void _addSystemMsg(string text, bool mayRepeat)
    {
        if (!mayRepeat && m_displayedSystemMsg.Exists(shown => shown.Text == text)) return;
        int now = ServerDateTime.Now().ToUnixTime();
        m_displayedSystemMsg.Add((text, now));
        m_chatList.AddData(new CompeChatItem(text, now));
    }

    private void UpdateMyScore() => m_goMyScore.SetActive(
        SceneObject.ActiveSelf
        && !m_btnExpansion.IsExpand
        && !m_state.RoomInfo.IsOwnerAndDontBattle()
        && Phase is STATE_BATTLE or STATE_AGGREGATE or STATE_FINISH);

    private void InitMissions()
    {
        CompeTopTabItem missions = m_tabs[(int)ECompeTopTabIndex.Mission];
        missions.BtnTab.SceneObject.SetActive(KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_DISABLE_SWITCH).param2 <= 0);
        missions.SetLock(m_state.RoomInfo.IsOwnerAndDontBattle());
    }

    /// <summary>A tab's button and its page.</summary>
    [TemplateRecord]
    public sealed class CompeTopTabItem
    {
        public Button BtnTab = null!;
        public SceneObject SelectMark = null!, LockMark = null!, Contents = null!;
        public ScrollView Scroll = null!;

        /// <summary>Where the page stands when it is opened: 1 is the top, 0 the bottom.</summary>
        public int DefaultScrollPos;

        public void SetSelect(bool isSelected)
        {
            SelectMark.SetActive(isSelected);
            Contents.SetActive(isSelected);
            Scroll.VerticalNormalizedPosition = DefaultScrollPos;
        }

        public void SetLock(bool isLocked)
        {
            BtnTab.Interactable = !isLocked;
            LockMark.SetActive(isLocked);
        }
    }
}
