/*
 * Builds the list of a competition's prizes with their winners and shows the organiser beside it.
 * Ready hands over the result and the state, and BeforeDisplay loads the tables and then fills the
 * screen. For the rows, each reward of the room is joined with its winner in the result, sorted
 * into the prize groups and turned into a row by RowOfTeam or RowOfPlayer.
 */
using common;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Community;
using static Main.CacheData.ObservableMasterData;
using static Main.Competition.CompePrizeItem;
using static Vandrix.KyMasterDataText;
using static Vandrix.MASTER_COMPE_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>Who has won which prize of a competition, and who has held it.</summary>
public sealed class CompePrizeWinnersView : MainContentView
{
    public CompePrizeWinnerList m_prizeWinnerList = null!;
    public ScrollView m_scroll = null!;
    public TextLabel m_txtExplain = null!;

    /// <summary>Not for a competition of the operators.</summary>
    public SceneObject m_rectOwnerInfo = null!;
    public ProfileComponent m_ownerProfile = null!;

    [NotInTemplate] public message.ResGetCompetitionResult? m_resCompeResult;
    [NotInTemplate] public CompeTopState m_compeState = null!;

    /// <summary>
    /// Has to be called before BeforeDisplay, which reads the state and its room info without a
    /// check. The result may be null; the list is then empty.
    /// </summary>
    public void Ready(message.ResGetCompetitionResult? aResCompeResult, CompeTopState aState) =>
        (m_resCompeResult, m_compeState) = (aResCompeResult, aState);

    /// <summary>
    /// The tables and texts must be there first, because the rows look up prize records and names
    /// while they are built.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataCompeReward>(),
            Load<KyMasterDataReward>(),
            Load<KyMasterDataChip>(),
            Load<KyMasterDataCard>(),
            LoadText(TEXT_GROUP_INDEX.MAIN))
        .ThenShow(_ =>
        {
            MainViewArgs.Instance.CompeNeedReconnect = true;
            m_prizeWinnerList.SetData(_createPrizeWinnerItemList());
            m_txtExplain.Text = GetText(TX_COMPE_PRIZE_WINNER_TOP_EXPLAIN);
            bool isOfficial = m_compeState.RoomInfo!.isOfficial;
            m_rectOwnerInfo.SetActive(!isOfficial);
            if (!isOfficial) CompeOrganiser.ShowOn(m_ownerProfile, m_compeState);
            // 1 is the top of the list; set after the rows are in.
            m_scroll.VerticalNormalizedPosition = 1;
        });

    /// <summary>
    /// Also used for a prize that nobody has won: the picture path is then empty, and the item's
    /// constructor makes a row without a winner of it.
    /// </summary>
    private static CompePrizeWinnerItem RowOfPlayer(CompePrizeWinnerInfo prize) =>
        new(prize.CompeReward!, prize.SelectedRewardId, prize.WinnerProfile.Name(), prize.WinnerProfile.HeroMenuPath() ?? "", prize.Team)
        {
            Profile = prize.WinnerProfile,
            Follow = ObservableUserData.IsFollow(prize.WinnerProfile?.userId ?? 0),
        };

    /// <summary>Personal prizes have no winner that all could be told of.</summary>
    private List<CompePrizeWinnerItem> _createPrizeWinnerItemList()
    {
        var rows = new List<CompePrizeWinnerItem>();
        if (m_resCompeResult is null) return rows;
        // One entry for each reward of the room, whether it has been won or not.
        List<CompePrizeWinnerInfo> prizes = m_compeState.RoomInfo!.rewardList.ConvertAll(InfoOf);
        foreach (CompePrizeGroup group in CompePrizeGroup.All.Where(static group => group.Type != TYPE_PERSONAL))
        {
            // Prizes without a record are left out here, so the code below can rely on
            // CompeReward. The order within a group comes from the table.
            List<CompePrizeWinnerInfo> own =
            [
                .. prizes.Where(prize => prize.CompeReward is { } row && group.Holds(row))
                    .OrderBy(static prize => prize.CompeReward!.order),
            ];
            // A group without prizes gets no heading.
            if (own.Count == 0) continue;
            rows.Add(new CompePrizeWinnerItem(ECompePrizeItemType.Title, group.Title));
            // Basic prizes go to teams, the others to single players. OfType drops the nulls that
            // RowOfTeam returns.
            rows.AddRange(group.Type == TYPE_BASIC ? own.Select(RowOfTeam).OfType<CompePrizeWinnerItem>() : own.Select(RowOfPlayer));
        }
        return rows;
    }

    /// <summary>
    /// Id and index must both match: two rewards with the same id but indexes 0 and 1 are different
    /// prizes. Without a match the member is null, which stands for no winner.
    /// </summary>
    private CompePrizeWinnerInfo InfoOf(CompetitionReward reward) => new(
        reward.id,
        reward.rewardIndex,
        m_resCompeResult!.prizeWinnerList
            .Find(winner => winner.reward is { } won && won.id == reward.id && won.rewardIndex == reward.rewardIndex)?.member);

    /// <summary>None for a prize that is neither the winning team's nor everybody's.</summary>
    private CompePrizeWinnerItem? RowOfTeam(CompePrizeWinnerInfo prize)
    {
        // Any result other than blue is named as red.
        bool isBlue = m_resCompeResult!.winTeam == CompetitionTeam.TEAM_BLUE;
        // The prize for everybody has no picture, yet it counts as won, as the item's constructor
        // lets such a prize pass without one. Both kinds of row carry TEAM_NONE and no profile, so
        // no card can be opened.
        return (MASTER_COMPE_ID)prize.CompeReward!.condition switch
        {
            CONDITION_WIN => Row(
                isBlue ? TX_COMPE_PRIZE_WINNER_BLUE_TEAM : TX_COMPE_PRIZE_WINNER_RED_TEAM,
                GetText(isBlue ? TX_COMPE_IMAGE_KEY_BLUE : TX_COMPE_IMAGE_KEY_RED)),
            CONDITION_JOIN => Row(TX_COMPE_PRIZE_WINNER_ALL, ""),
            _ => null,
        };

        CompePrizeWinnerItem Row(TEXT_ID_MAIN winner, string picture) =>
            new(prize.CompeReward!, prize.SelectedRewardId, GetText(winner), picture, CompetitionTeam.TEAM_NONE);
    }

    /// <summary>A prize of the competition, and who has won it.</summary>
    public sealed class CompePrizeWinnerInfo(int aCompeRewardId, int aCompeRewardIndex, CompeMemberProfile? aWinner)
    {
        public readonly int CompeRewardId = aCompeRewardId, CompeRewardIndex = aCompeRewardIndex;
        public readonly structure.Profile? WinnerProfile = aWinner?.ToProfile();
        /// <summary>
        /// TEAM_NONE when nobody has won the prize.
        /// </summary>
        public readonly CompetitionTeam Team = aWinner?.team ?? CompetitionTeam.TEAM_NONE;

        /// <summary>None when the table does not know the prize any more.</summary>
        public readonly KyMasterDataCompeRewardRecord? CompeReward = KyMasterDataCompeReward.GetRecordById(aCompeRewardId);
        /// <summary>
        /// The record may offer several rewards, and the index picks one; 0 when there is no
        /// record.
        /// </summary>
        public int SelectedRewardId => CompeReward?.GetRewardIdByIndex(CompeRewardIndex) ?? 0;
    }
}
