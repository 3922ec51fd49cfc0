using Servers.Storage;
using Vandrix;
using static Vandrix.vdx_Param_All_ID;

namespace Servers.Game.Competitions;

/// <summary>The numbers by which competitions go.</summary>
internal sealed class CompetitionTerms(Call call)
{
    /// <summary>Screens keep as many.</summary>
    public int Listed => (int)Row(COMPE_LIST_LIMIT).param1;

    /// <summary>Open ones that a player may take part in.</summary>
    public int JoinedAtOnce => (int)Row(COMPE_JOIN_LIMIT).param1;

    /// <summary>In each team, for a player's competition to take place.</summary>
    public int FewestMembers => (int)Row(COMPE_PARAM1).param2;

    public int NameLength => (int)Row(COMPE_TEXT_LIMIT).param1;
    public int CommentLength => (int)Row(COMPE_TEXT_LIMIT).param2;
    public int MessageLength => (int)Row(COMPE_CHAT_CHARACTER_LIMIT).param1;

    /// <summary>Between the end of the battles and the results, in seconds.</summary>
    public int CountingSeconds => (int)(60 * Row(COMPE_AGGREGATE_TIME).param1);

    /// <summary>Competitions of players that may begin at one time or later.</summary>
    public int OpenFromOneTime => (int)Row(COMPE_PARAM2).param5;

    /// <summary>Around a maintenance, in seconds.</summary>
    public int MaintenanceMargin => (int)(60 * Row(COMPE_PARAM2).param6);

    public int LowestRank => (int)Row(COMPE_PARAM2).param3;
    public int HighestRank => (int)Row(BATTLE_RANK_LIMIT).param1;
    public int Watchers => (int)Row(COMPE_WATCH_PARAM).param5;
    public List<int> Lengths => [.. Row(COMPE_SELECT_COMPE_TIME).GetChoices()];
    public List<int> OperatorsLengths => [.. Lengths, .. Row(COMPE_SELECT_COMPE_TIME_ADMIN).GetChoices()];
    public List<int> Delays => [.. Row(COMPE_SELECT_ENTRY_TIME).GetChoices()];
    public List<int> Capacities => [.. Row(COMPE_SELECT_CAPACITY).GetChoices()];

    /// <summary>Battles that a member has to play for a prize.</summary>
    public int BattlesForPrizes(CompetitionEntry entry)
    {
        KyMasterDataAllRecord row = Row(COMPE_REQUIRED_MIN_BATTLE);
        return (int)(entry.Terms.competitionTermMinutes < (int)row.param1 ? row.param2 : row.param3);
    }

    private KyMasterDataAllRecord Row(string name) => call.Tables.Parameter(name);
}
