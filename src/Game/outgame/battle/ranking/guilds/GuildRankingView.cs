using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Community.UserGuild;
using message;
using Network.WebSocket;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.GuildRanking;

/// <summary>The season's ranking of guilds: its top, and the places around each of the player's guilds.</summary>
public sealed class GuildRankingView : MainContentView
{
    public const int LIMIT_RANKING_LIST = 100;
    private const int Overall = -1;

    public GuildRankingList rankingList = null!;
    public TabButton rankingTab = new();

    /// <summary>One for each guild that a player can be in.</summary>
    public TabButton[] myGuildTab = [];
    private readonly SerialDisposable m_load = new();
    private TabButton? activeTab;

    /// <summary>The one whose guilds are listed.</summary>
    private TabButton? m_shownTab;

    /// <summary>Those that the tabs are for.</summary>
    private int[] m_tabGuildIds = [];

    private static List<Guild> OwnGuilds => ObservableUserData.User!.guildList;
    private static IEnumerable<int> OwnGuildIds => OwnGuilds.Select(static guild => guild.guildId);

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataSeason>(),
            Load<KyMasterDataExItemGuildIcon>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableUserData.GetGuildList())
        .ThenShow(_ => PrepareTabs());

    /// <summary>The way leads on to the guilds' pages, where the player can join and leave them.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        if (!OwnGuildIds.SequenceEqual(m_tabGuildIds)) PrepareTabs();
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        m_load.Disposable = null;
        m_shownTab = null;
        rankingList.DataSource.Refill([]);
        return base.OnBackButton(preview);
    }

    /// <summary>
    /// Without an answer the list keeps what it shows, and its tab is the chosen one again. While it shows nothing, the tab asks once more.
    /// </summary>
    /// <param name="guildListIndex">in the player's guilds; -1 for the top</param>
    public void ShowRankingList(int guildListIndex, TabButton tab)
    {
        ChangeActiveTab(tab);
        int guildId = guildListIndex == Overall ? 0 : OwnGuilds[guildListIndex].guildId;
        var request = new ReqGetGuildRankingList { offset = 0, limit = LIMIT_RANKING_LIST, guildId = guildId };
        m_load.Disposable = ObservableSocket.Request(request).Subscribe(answer =>
        {
            m_shownTab = tab;
            SetRankingData(answer.guildRankingInfos, guildId == 0 ? [.. OwnGuildIds] : [guildId]);
            ScrollTo(guildListIndex);
        }, _ =>
        {
            ChangeActiveTab(m_shownTab is { CanClick: true } shown ? shown : tab);
            activeTab!.button.Interactable = activeTab != m_shownTab;
        });
    }

    public void ChangeActiveTab(TabButton tab)
    {
        activeTab?.SetActive(false);
        activeTab = tab;
        tab.SetActive(true);
    }

    public void SetRankingData(List<GuildRankingInfo> list, List<int> highlightGuildIds) =>
        rankingList.SetRankingData(list, highlightGuildIds);

    public void ScrollTo(int guildListIndex) => rankingList.ScrollTo(guildListIndex == Overall
        ? 0
        : rankingList.DataSource.FindIndex(row => row.RankingInfo?.guildId == OwnGuilds[guildListIndex].guildId));

    protected override void StartStep()
    {
        base.StartStep();
        rankingTab.RegisterOnClick(() => ShowRankingList(Overall, rankingTab));
        foreach ((int slot, TabButton tab) in myGuildTab.Index()) tab.RegisterOnClick(() => ShowRankingList(slot, tab));
    }

    protected override void DestructionStep() => m_load.Dispose();

    private void PrepareTabs()
    {
        m_tabGuildIds = [.. OwnGuildIds];
        rankingTab.InitializeAsInteractable(Overall);
        foreach ((int slot, Guild? guild) in GuildUtility.FilledGuildList.Index())
        {
            if (guild is null) myGuildTab[slot].InitializeAsLock(slot);
            else myGuildTab[slot].InitializeAsInteractable(guild.shortName.ApplyNgword(), slot);
        }
        if (activeTab is not { CanClick: true }) activeTab = rankingTab;
        activeTab.OnClickAction!();
    }

    /// <summary>The tab of the top, or that of one of the player's places for a guild.</summary>
    [TemplateRecord]
    public sealed class TabButton : Ranking.TabButton
    {
        public TextLabel text = null!;
        public SceneObject lockObject = null!;
        private int guildListIndex = Overall;

        public Action? OnClickAction { get; private set; }
        public bool CanClick => guildListIndex < OwnGuilds.Count;

        public void RegisterOnClick(Action action)
        {
            OnClickAction = action;
            button.Click.Add(action);
        }

        public void SetActive(bool isActive)
        {
            button.Interactable = !isActive;
            selected.SetActive(isActive);
        }

        public void InitializeAsInteractable(string tabName, int guildListIndex)
        {
            text.Text = tabName;
            InitializeAsInteractable(guildListIndex);
        }

        public void InitializeAsInteractable(int guildListIndex)
        {
            button.Interactable = true;
            lockObject.SetActive(false);
            this.guildListIndex = guildListIndex;
        }

        public void InitializeAsLock(int guildListIndex)
        {
            text.Text = "";
            button.Interactable = false;
            lockObject.SetActive(true);
            selected.SetActive(false);
            this.guildListIndex = guildListIndex;
        }
    }
}
