/*
 * Builds the page of one guild and keeps it current. Ready names the guild and the way back,
 * BeforeDisplay loads it, and _setData draws from m_targetGuild and chooses between the member,
 * master and non-member parts. A return to the page draws at once and reloads if the data is old.
 * If BeforeDisplay fails, TakeBack renews the player's guild list, restores the former target and
 * refreshes the previous screen. m_shown remembers the last guild that loaded, since Ready may
 * overwrite the target while the page still shows another.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Battle.GuildRankingHistory;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using structure;

namespace Main.Community.UserGuild;

/// <summary>One guild: what it says of itself, its members, and what the player may do in it.</summary>
public sealed partial class GuildTopView : MainContentView
{
    private const int Hidden = 0, StaffOnly = 2;

    public ScrollView m_scroll = null!;
    public GuildIconComponent m_guildIcon = null!;
    public TextLabel m_txtName = null!, m_txtMasterName = null!, m_txtMemberNum = null!, m_txtMemberCapacity = null!;
    public TextLabel m_txtNotice = null!, m_txtDescription = null!;
    public FlowingTxt m_flowingNotice = null!;
    public Button m_btnZoom = null!;

    /// <summary>Gone while the guild says nothing of itself, as is the notice.</summary>
    public SceneObject m_goDescription = null!;
    public GuildTopProfileList m_guildTopProfileList = null!;
    public SceneObject m_goMemberNonPublish = null!;

    // For members
    public SceneObject m_goMemberContentRoot = null!, m_goMainTag = null!;
    public Button m_btnMainGuild = null!, m_btnTimeline = null!;

    // For the master
    public SceneObject m_goMasterContentRoot = null!, m_goEntryBadge = null!;
    public Button m_btnEdit = null!, m_btnForceLeave = null!, m_btnCheckEntry = null!;

    // For everybody else
    public SceneObject m_goNonMemberContentRoot = null!;
    public Button m_btnAction = null!;
    public TextLabel m_txtBtnAction = null!;
    public GuildConditionTag m_conditionTag = null!;

    /// <summary>Stands among the members' buttons, or before the others' one.</summary>
    public Button m_guildRankingHistoryButton = null!;
    public GuildRankingHistoryView m_rankingHistoryView = null!;

    [NotInTemplate] public Guild? m_targetGuild;

    /// <summary>Runs when the player goes back, or when the guild cannot be shown.</summary>
    [NotInTemplate] public Action? m_onBackCallback;
    /// <summary>
    /// Serial slots: a new button handler or page reload disposes the one before it.
    /// </summary>
    private readonly SerialDisposable m_joinBtnDisposable = new(), m_reloading = new();

    /// <summary>The guild that the page has last shown, and its way back. Another one may be asked for from here, and be gone.</summary>
    private (Guild? Guild, Action? WayBack) m_shown;

    public void Ready(Guild aTargetGuild, Action? aOnBackCallback) => (m_targetGuild, m_onBackCallback) = (aTargetGuild, aOnBackCallback);

    /// <summary>
    /// An error anywhere in this chain, even one thrown by _setData, leads to TakeBack.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => ObservableMasterData.Load<KyMasterDataExItemGuildIcon>()
        .SelectMany(_ => ObservableUserData.GetGuildInfo(m_targetGuild!))
        .Select(guild =>
        {
            m_targetGuild = guild;
            // Recorded after the load, so a guild that could not be fetched does not become the
            // state to return to.
            m_shown = (guild, m_onBackCallback);
            _setData();
            return true;
        })
        .Catch((Exception _) => TakeBack(preview));

    /// <summary>A guild that is gone takes its page along.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        _setData();
        if (!ObservableUserData.IsGuildPageOld(m_targetGuild!)) return;
        m_reloading.Disposable = ObservableUserData.GetGuildInfo(m_targetGuild!).Subscribe(
            guild =>
            {
                m_targetGuild = guild;
                // The new guild is kept even if the page is hidden by now; just the drawing is
                // left out.
                if (IsVisible) _setData();
            },
            e =>
            {
                // A settled error leaves the page; after any other the old data stays on show.
                if (IsVisible && GuildUtility.IsSettled(e)) Manager.OnClickBackButton();
            });
    }

    protected override void StartStep()
    {
        base.StartStep();
        OnViewGo.Add(_onViewGo);
        OnSameViewGo.Add(_onViewGo);
        // The callback is read when the player goes back, not now, because Ready and TakeBack
        // change it later.
        OnBackPrev.Add(() => m_onBackCallback?.Invoke());
        GuildMenuManager menu = GuildMenuManager.Instance;
        m_btnZoom.Click.Add(() => WindowsManager.Instance.Show<GuildDescriptionAll, string>(m_txtDescription.Text));
        m_btnMainGuild.OnClickUnique(_ => ChooseAsMain()).BindTo(this);
        m_btnTimeline.Click.Add(() => menu.ShowGuildTimeline(m_targetGuild!));
        m_btnEdit.Click.Add(() => menu.ShowEdit(true, m_targetGuild!));
        m_btnForceLeave.Click.Add(() => menu.ShowForceLeave(true, m_targetGuild!));
        m_btnCheckEntry.Click.Add(() => menu.ShowCheckEntry(true, m_targetGuild!));
        m_guildRankingHistoryButton.Click.Add(ShowRankingHistory);
    }

    protected override void DestructionStep()
    {
        m_joinBtnDisposable.Dispose();
        m_reloading.Dispose();
    }

    /// <summary>
    /// A value of 0 hides the button, 2 keeps it for operation accounts, and anything else, such as
    /// 1, shows it to all.
    /// </summary>
    private static bool IsRankingHistoryShown() =>
        (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_TOP_RANKING_HISTORY_BUTTON_VISIBILITY).param1 switch
        {
            Hidden => false,
            StaffOnly => ObservableUserData.IsOperationAccount(),
            _ => true,
        };

    /// <summary>The player has been told why. The screen that he stays on shows the guilds that he still has.</summary>
    private IObservable<bool> TakeBack(MainContentView? preview) => ObservableUserData.GetGuildList()
        .Select(static _ => false)
        .Finally(() =>
        {
            // The order matters: the callback belongs to the guild that failed and must run before
            // m_shown overwrites it. With guild A shown and B refused, B's callback runs, then the
            // target is A again; with nothing shown before, the target stays B. Finally does this
            // even when loading the guild list fails.
            m_onBackCallback?.Invoke();
            if (m_shown.Guild is not null) (m_targetGuild, m_onBackCallback) = m_shown;
            // Refreshes the previous screen as if the player had come back to it, after the list
            // request has ended.
            if (preview != null) preview.BeforeDisplayOnBack(this);
        });

    private void _setData()
    {
        Guild guild = m_targetGuild!;
        m_flowingNotice.SetTxt(guild.Notice(), m_txtNotice.Color);
        m_guildIcon.SetData(new GuildIconItem(guild.iconId, false, guild.rankGrade, null));
        m_txtName.Text = guild.Name();
        m_txtMasterName.Text = guild.guildMaster.Name();
        m_txtMemberNum.Text = $"{guild.MemberNum()}";
        m_txtMemberCapacity.Text = $"{guild.memberCapacity}";
        m_txtDescription.Text = guild.Description();
        m_goDescription.SetActive(m_txtDescription.Text.Length > 0);
        m_flowingNotice.SceneObject.SetActive(m_txtNotice.Text.Length > 0);
        _updateMember();
        _updateMainButton();
        m_goMasterContentRoot.SetActive(guild.IsGuildMaster());
        // A master counts as a member even where CanPost is false.
        bool isMember = guild.IsGuildMaster() || guild.CanPost();
        m_goMemberContentRoot.SetActive(isMember);
        m_goNonMemberContentRoot.SetActive(!isMember);
        m_guildRankingHistoryButton.SceneObject.SetActive(IsRankingHistoryShown());
        Transform buttons = (isMember ? m_goMemberContentRoot : m_goNonMemberContentRoot).Transform;
        // One button serves both parts, so it is moved under the active one. The parent is set
        // before the index, which counts among the new siblings: with the timeline button at 2 it
        // goes to 3, for non-members to 0.
        m_guildRankingHistoryButton.Transform.SetParent(buttons, false);
        m_guildRankingHistoryButton.Transform.SiblingIndex = isMember ? m_btnTimeline.Transform.SiblingIndex + 1 : 0;
        if (!isMember) _setContentNonMember();
    }

    /// <summary>The master, the player, then whoever was here last.</summary>
    private void _updateMember()
    {
        Guild guild = m_targetGuild!;
        bool isHidden = guild.isHideMember && !guild.CanPost();
        m_goMemberNonPublish.SetActive(isHidden);
        // Sorts the guild's own list in place, latest login first. OrderBy is stable and keeps
        // this order within a rank: the master has 0, the player 1, the rest 2, so two others with
        // logins at 9 and 12 o'clock appear as 12, 9.
        guild.members.Sort(static (a, b) => b.lastLogin.CompareTo(a.lastLogin));
        m_guildTopProfileList.SetData(isHidden ? [] : [.. guild.members
            .OrderBy(member => member.userId == guild.guildMaster?.userId ? 0 : ObservableUserData.User.IsMyself(member.userId) ? 1 : 2)
            .Select(member => new GuildTopProfileItem(
                member,
                guild,
                ObservableUserData.User.IsFollow(member.userId),
                guild.guildUserMessage.Find(told => told.userId == member.userId)?.message))]);
        m_goEntryBadge.SetActive(guild.isQueueRequest);
        m_btnCheckEntry.Interactable = guild.isQueueRequest;
        m_btnForceLeave.Interactable = guild.MemberNum() > 1;
    }

    private void _updateMainButton()
    {
        m_btnMainGuild.SceneObject.SetActive(!m_targetGuild!.isMainGuild);
        m_goMainTag.SetActive(m_targetGuild.isMainGuild);
    }

    private void _onViewGo()
    {
        // The notice is switched off for a frame and on again before Play; the scroll reset waits
        // for the same frame.
        m_txtNotice.Enabled = false;
        Streams.NextFrame().Subscribe(_ =>
        {
            m_txtNotice.Enabled = true;
            m_flowingNotice.Play();
            m_scroll.VerticalNormalizedPosition = 1;
        }).BindTo(this);
    }

    /// <summary>Going to and fro between the two screens does not pile them up.</summary>
    private void ShowRankingHistory()
    {
        // Has to come before both ways of showing, so that the view knows its guild in time.
        m_rankingHistoryView.Ready(m_targetGuild!.guildId);
        if (Manager.GetPreviousContentView() != m_rankingHistoryView)
        {
            m_rankingHistoryView.Show();
            return;
        }
        Manager.ViewStack.Pop();
        m_rankingHistoryView.ShowNoStack();
    }
}
