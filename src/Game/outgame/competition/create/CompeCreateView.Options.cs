/*
 * Fills the selectors of the form from master data and fixed choices, keeping beside each selector
 * the list that turns its position back into a value. _setDropdownAll runs once, when the form is
 * first filled, and the rest of the class reads or sets the selectors through these lists. A list
 * and its selector must therefore be replaced together.
 */
using common;
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;
using static Vandrix.vdx_Param_All_ID;

namespace Main.Competition;

// What can be chosen, except for the start.
public sealed partial class CompeCreateView
{
    /// <summary>Whether the organiser plays.</summary>
    public DropDown m_dropJoinOwner = null!;

    /// <summary>How long the battles last, in minutes.</summary>
    public DropDown m_dropCompeTime = null!;
    public DropDown m_dropTeamDivision = null!, m_dropRankMin = null!, m_dropRankMax = null!, m_dropCapacity = null!;

    private List<DropdownInfo<bool>> m_dropInfoJoinOwner = [];
    private List<DropdownInfo<int>> m_dropInfoCompeTime = [], m_dropInfoCapacity = [], m_dropInfoRankMin = [], m_dropInfoRankMax = [];
    private List<DropdownInfo<TeamDistributeType>> m_dropInfoTeamDivision = [];

    private static IEnumerable<int> ValuesOf(string id) => KyMasterDataAll.GetRequired(id).GetChoices();

    private static IEnumerable<(string, int)> Labelled(IEnumerable<int> values, TEXT_ID_MAIN label) =>
        values.Select(value => (string.Format(GetText(label), value), value));

    private void _setDropdownAll()
    {
        _setDropdownJoinOwner();
        // Comes before the entry times, because judging those against the maintenance needs the
        // chosen battle length.
        _setDropdownCompeTime();
        _setDropdownEntryTime();
        _setDropdownOpenTime();
        _setDropdownTeamDivision();
        _setDropdownCapacity();
    }

    private void _setDropdownJoinOwner()
    {
        m_dropInfoJoinOwner = [new(0, GetText(TX_COMPE_ITEM_JOIN), true), new(1, GetText(TX_COMPE_ITEM_NOT_JOIN), false)];
        m_dropJoinOwner.Offer(m_dropInfoJoinOwner);
    }

    private void _setDropdownCompeTime()
    {
        IEnumerable<int> minutes = ValuesOf(COMPE_SELECT_COMPE_TIME);
        // Union drops repeats and keeps first-seen order: 10, 20 with 20, 30 gives 10, 20, 30.
        if (ObservableUserData.IsOperationAccount()) minutes = minutes.Union(ValuesOf(COMPE_SELECT_COMPE_TIME_ADMIN));
        m_dropInfoCompeTime = Labelled(minutes, TX_COMPE_ITEM_COMPE_TIME_MINUTE).Number();
        m_dropCompeTime.Offer(m_dropInfoCompeTime);
    }

    private void _setDropdownTeamDivision()
    {
        m_dropInfoTeamDivision =
        [
            new(0, GetText(TX_COMPE_ITEM_DIVISION_RANDOM), TeamDistributeType.DIST_RANDOM),
            new(1, GetText(TX_COMPE_ITEM_DIVISION_POSSIBLE_GUILD), TeamDistributeType.DIST_POSSIBLE_GUILD),
        ];
        m_dropTeamDivision.Offer(m_dropInfoTeamDivision);

        int lowest = (int)KyMasterDataAll.GetRequired(COMPE_PARAM2).param3;
        // Both ends are included: 3 to 7 gives 7 - 3 + 1 = 5 ranks. Range throws on a negative
        // count, so the highest may not lie more than one below the lowest.
        int highest = Math.Min((int)BattleRank.BATTLE_RANK_S9, (int)KyMasterDataAll.GetRequired(BATTLE_RANK_LIMIT).param1);
        m_dropInfoRankMin = m_dropInfoRankMax = Enumerable.Range(lowest, highest - lowest + 1)
            .Select(static rank => (KyBattleRankUtility.GetBattleRankAlphabet(rank), rank))
            .Number();
        // Both selectors share one list, so equal positions mean equal ranks; the upper one starts
        // at the last entry.
        m_dropRankMin.Offer(m_dropInfoRankMin);
        m_dropRankMax.Offer(m_dropInfoRankMax, m_dropInfoRankMax.Count - 1);
    }

    private void _setDropdownCapacity()
    {
        m_dropInfoCapacity = Labelled(ValuesOf(COMPE_SELECT_CAPACITY), TX_COMPE_ITEM_CAPACITY_NUM).Number();
        m_dropCapacity.Offer(m_dropInfoCapacity);
    }
}
