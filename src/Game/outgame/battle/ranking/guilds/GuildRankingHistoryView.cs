using System.Reactive.Linq;
using Main.Common;
using Main.Community.UserGuild;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.GuildRankingHistory;

/// <summary>One guild's results, season by season.</summary>
public sealed class GuildRankingHistoryView : MainContentView
{
    public GuildRankingHistoryList guildRankingHistoryList = null!;
    public GuildIconComponent guildIcon = null!;
    public TextLabel guildName = null!;
    public Button toGuildTopButton = null!;
    [NotInTemplate] public int guildId = -1;

    public void Ready(int guildId) => this.guildId = guildId;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataSeason>(),
            Load<KyMasterDataExItemGuildIcon>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            LoadText(TEXT_GROUP_INDEX.REWARD),
            LoadText(TEXT_GROUP_INDEX.SEASON))
        .SelectMany(_ => ObservableSocket.Request(new ReqGetGuildRankingHistoryList { guildId = guildId }))
        .ThenShow(SetData);

    public void SetData(ResGetGuildRankingHistoryList response)
    {
        guildIcon.SetData(new GuildIconItem(response.guildIconId, false, response.guildRankGrade, null));
        guildName.Text = response.guildName.ApplyNgword();
        toGuildTopButton.Interactable = GuildMenuManager.IsValid;
        guildRankingHistoryList.SetRankingData(guildId, response.historyInfos);
        guildRankingHistoryList.ScrollTo(0);
    }

    /// <summary>Going to and fro between the two screens does not pile them up.</summary>
    public void ToGuildTop()
    {
        bool hasComeFromThere = Manager.GetPreviousContentView() == GuildMenuManager.Instance.m_viewTop;
        if (hasComeFromThere) Manager.ViewStack.Pop();
        GuildMenuManager.Instance.ShowTop(!hasComeFromThere, guildId, null);
    }

    protected override void StartStep()
    {
        base.StartStep();
        toGuildTopButton.OnClickUniqueAsObservable().Subscribe(_ => ToGuildTop()).BindTo(this);
    }
}
