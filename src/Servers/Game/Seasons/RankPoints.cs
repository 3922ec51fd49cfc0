using common;
using Servers.Game.Social;
using Servers.Storage;
using structure;
using Vandrix;
using static message.ResFinishBattle;
using static structure.BattleRank;
using BattleRank = structure.BattleRank;

namespace Servers.Game.Seasons;

/// <summary>What a rank match has made of a player's points and rank.</summary>
/// <param name="Points">negative for a loss</param>
internal sealed record RankChange(int Points, RankResult Result, bool IsBestEver, bool IsBestOfSeason);

/// <summary>The rule by which one player's battle points rise and fall: with each rank match, and when a season begins.</summary>
internal sealed class RankPoints(Call call, Account owner)
{
    private const int BestOfTeamBonus = 10, PerRankOfDifference = 4, MostForDifference = 20, Penalty = 50;
    private const float Boost = 1.5f;
    private const string LastSeason = "last season", ResetSeason = "season of the last reset";
    private const string PointsBeforeReset = "points before the reset", BestOfSeason = "best rank of the season";

    private User User => owner.User;

    /// <summary>Counts a finished rank match.</summary>
    /// <param name="team">the ranks with which the player's side has gone into it, the player's own among them</param>
    public RankChange Count(BattleResult result, bool isBestOfTeam, IEnumerable<BattleRank> team, IEnumerable<BattleRank> rivals)
    {
        EnterSeason();
        KyMasterDataSeason.SeasonInfo? season = SeasonCalendar.Open(call);
        (int pointsBefore, BattleRank rankBefore) = (User.battlePoint, User.battleRank);
        int earned = Earned(result, Mean(rivals) - Mean(team));
        if (result == BattleResult.BATTLE_RESULT_WIN && isBestOfTeam) earned += BestOfTeamBonus;
        if (earned > 0 && season is { state: KyMasterDataSeason.State.OPEN_BOOST }) earned = (int)(earned * Boost);
        SetPoints(Math.Max(pointsBefore + earned, Floor()));

        BattleRank rank = User.battleRank;
        bool isBestEver = rank > User.mostBattleRank;
        bool isBestOfSeason = rank > rankBefore && (int)rank > owner.Counters[BestOfSeason];
        if (isBestEver)
        {
            User.mostBattleRank = rank;
            Achievements.NoteRank(call, owner.Id, rankBefore, rank);
        }
        if (isBestOfSeason) owner.Counters[BestOfSeason] = (int)rank;
        if (season is not null) NoteResult(season.season, result);
        RankResult step = rank > rankBefore ? RankResult.Up : rank < rankBefore ? RankResult.Down : RankResult.None;
        return new RankChange(User.battlePoint - pointsBefore, step, isBestEver, isBestOfSeason);
    }

    /// <summary>For leaving a rank match, which counts as lost.</summary>
    public void TakePenalty()
    {
        EnterSeason();
        SetPoints(Math.Max(User.battlePoint - Penalty, Floor()));
        if (SeasonCalendar.Open(call) is { } open) NoteResult(open.season, BattleResult.BATTLE_RESULT_LOSE);
    }

    /// <summary>Sets the rank back, once, when the player is first seen in another season than before.</summary>
    public void EnterSeason()
    {
        Counters counters = owner.Counters;
        if (SeasonCalendar.At(call.Tables, call.Now)?.season.id is not { } season || counters[LastSeason] == season) return;
        if (counters[LastSeason] != 0)
        {
            counters[ResetSeason] = season;
            counters[PointsBeforeReset] = User.battlePoint;
            if (User.battleRank >= BATTLE_RANK_S1) SetPoints(PointsAfterReset());
        }
        counters[LastSeason] = season;
        counters[BestOfSeason] = (int)User.battleRank;
    }

    /// <returns>none for a player who has begun to play in the present season</returns>
    public (int Points, bool HaveChanged)? BeforeReset()
    {
        EnterSeason();
        if (owner.Counters[ResetSeason] == 0) return null;
        int points = (int)owner.Counters[PointsBeforeReset];
        return (points, points > LowerEnd(BATTLE_RANK_S1));
    }

    /// <param name="difference">by how many ranks the rivals are higher</param>
    private int Earned(BattleResult result, double difference)
    {
        (int win, int draw, int loss) = RankStakes.Of(User.battleRank);
        int odds = Math.Clamp((int)Math.Round(difference * PerRankOfDifference), -MostForDifference, MostForDifference);
        return result switch
        {
            BattleResult.BATTLE_RESULT_WIN => win + odds,
            BattleResult.BATTLE_RESULT_DRAW => draw,
            _ => loss < 0 ? Math.Min(loss + odds, 0) : loss,
        };
    }

    private double Mean(IEnumerable<BattleRank> ranks) => ranks.DefaultIfEmpty(User.battleRank).Average(static rank => (int)rank);

    /// <summary>A loss stops at the rank's lower end; only the next one takes the rank, if it is not the safe one.</summary>
    private int Floor()
    {
        int lowerEnd = LowerEnd(User.battleRank);
        return User.battlePoint > lowerEnd || User.battleRank == RankStakes.SafeRank ? lowerEnd : 0;
    }

    private int PointsAfterReset()
    {
        var rank = (BattleRank)call.Tables.Ranks.ResetRankOf(User.battlePoint);
        bool keepsHalf = rank == BATTLE_RANK_S1 && User.battleRank >= BATTLE_RANK_S3;
        return keepsHalf ? (LowerEnd(rank) + LowerEnd(rank + 1)) / 2 : LowerEnd(rank);
    }

    private int LowerEnd(BattleRank rank) => call.Tables.Ranks.GetById((int)rank - 1)?.rank_up ?? 0;

    private void SetPoints(int points)
    {
        User.battlePoint = points;
        User.battleRank = (BattleRank?)call.Tables.Ranks.BandOf(points)?.id ?? BATTLE_RANK_S9;
    }

    private void NoteResult(KyMasterDataSeasonRecord season, BattleResult result)
    {
        SeasonResult? before = call.Store.SeasonResults.Find(season.id, owner.Id);
        int wins = (before?.Wins ?? 0) + (result == BattleResult.BATTLE_RESULT_WIN ? 1 : 0);
        var best = (BattleRank)Math.Max(owner.Counters[BestOfSeason], (int)User.battleRank);
        var after = new SeasonResult(season.id, owner.Id, User.battlePoint, (before?.Battles ?? 0) + 1, wins, best);
        call.Store.SeasonResults.Put(after);
        if (before is null) SeasonJobs.PlanEnd(call, season);
        PlayerRankings.Note(call, after);
        GuildRankings.RecountGuildsOf(call, owner.Id);
    }
}
