using common;
using message;
using packet;
using Servers.Game.Competitions;
using Servers.Game.Requests;
using Servers.Game.Rewards;
using Servers.Game.Seasons;
using Servers.Relay;
using Servers.Storage;
using structure;
using Vandrix;
using static common.BattleResult;
using static Vandrix.MASTER_MISSION_ID;

namespace Servers.Game.Battles;

/// <summary>
/// Closes one player's seat in a battle, with all that follows from it. The result is the one that the relay has heard from the host
/// and shown to all, whatever a report says.
/// </summary>
internal sealed class Settlement(Call call, BattleSeat seat)
{
    private const int WinExperience = 40, OtherExperience = 20, MostLands = 7;
    private const string EnergyDay = "day of battle energy", EnergyCount = "battle energy of the day";

    private readonly Account _player = call.Player;
    private readonly BattleRecords _records = call.Store.Battles;

    /// <summary>Custom rooms and competitions bring neither boxes, energy nor experience.</summary>
    private bool IsArena => seat.Type is BattleType.BATTLE_TYPE_RANKING or BattleType.BATTLE_TYPE_ENJOY;

    /// <summary>Refuses the request while nobody knows of an end, and that of a player who was not there at the end.</summary>
    public ResFinishBattle Finish(ReqFinishBattle report)
    {
        BattleRecord battle = _records.Find(seat.BattleId)!;
        BattleEnd? end = call.Server.Battles.EndOf(seat.BattleId);
        if (battle.Winner is null) battle = Close(call, battle, Refuse.UnlessThere(end, Result.ERROR_GAME_ROOM_LOST));
        else if (end is not null)
        {
            // Back since the first report.
            battle.Info.players.Find(player => player.userId == seat.Account)!.isCpu = end.Absent.Contains(seat.Account);
        }
        Refuse.Unless(battle.HasStayed(seat.Account), Result.ERROR_OUT_OF_TERM);
        BattleSeat finished = seat with
        {
            State = SeatState.Finished,
            Result = seat.ResultOf(battle.Winner!.Value),
            TeamRank = RankInTeam(battle, end, report.teamRank),
            Score = ReportedScores.Limited(
                report.score, seat.HeroId, end?.Played ?? ReportedScores.LongestBattle, end is null ? seat.Score : ScoreIn(end, seat.Account)),
        };
        battle.Info.totalBattleScore += finished.Score.battleScore;
        _records.Put(battle);
        _records.Put(finished);

        var answer = new ResFinishBattle();
        answer.isAiPlayers.AddRange(battle.Info.players.Select(static player => player.isCpu));
        Count(finished);
        if (seat.Type == BattleType.BATTLE_TYPE_COMPETITION) CompetitionResults.CountPlayer(call, battle, finished);
        if (IsArena && call.Server.Allowances.PaidMatches.TryTake(_player.Id)) Pay(battle, finished, answer);
        AdvanceMissions(finished, answer);
        answer.user = _player.OwnUser();
        return answer;
    }

    /// <summary>
    /// Writes an end down as soon as it is known: the reports may come after the servers were started anew, or never. A competition counts
    /// the battle with that.
    /// </summary>
    public static void NoteEnd(Call call, string battleId)
    {
        if (call.Store.Battles.Find(battleId) is not { Winner: null } battle) return;
        if (call.Server.Battles.EndOf(battleId) is { } end) call.Store.Battles.Put(Close(call, battle, end));
    }

    /// <summary>The battle counts as lost, however the others end it.</summary>
    public void Leave(bool costsPoints)
    {
        BattleSeat left = seat with { State = SeatState.Left, Result = BATTLE_RESULT_LOSE };
        _records.Put(left);
        Count(left);
        if (costsPoints && seat.Type == BattleType.BATTLE_TYPE_RANKING) new RankPoints(call, _player).TakePenalty();
    }

    private static BattleRecord Close(Call call, BattleRecord battle, BattleEnd end)
    {
        BattleReplayInfo info = battle.Info;
        info.isComplete = true;
        info.blueTeamLandCount = Math.Min(end.BlueLands, MostLands);
        info.redTeamLandCount = Math.Min(end.RedLands, MostLands - info.blueTeamLandCount);
        foreach (BattleReplayPlayer player in info.players) player.isCpu |= end.Absent.Contains(player.userId);
        ExcuseWhoNeverCame(call, info);
        KeepScores(call, info, end);
        BattleRecord closed = battle with { Winner = end.Winner };
        if (info.battleType == BattleType.BATTLE_TYPE_COMPETITION) CompetitionResults.CountBattle(call, closed);
        return closed;
    }

    /// <summary>The relay soon forgets why they were not there.</summary>
    private static void ExcuseWhoNeverCame(Call call, BattleReplayInfo battle)
    {
        foreach (BattleReplayPlayer player in battle.players)
        {
            if (!player.isCpu || call.Server.Battles.HasLoaded(battle.battleId, player.userId) is not false) continue;
            if (call.Store.Battles.Seat(battle.battleId, player.userId) is { State: SeatState.Playing } empty)
                call.Store.Battles.Put(empty with { State = SeatState.Excused });
        }
    }

    /// <summary>The relay soon forgets them, and a report may come late.</summary>
    private static void KeepScores(Call call, BattleReplayInfo battle, BattleEnd end)
    {
        foreach (BattleReplayPlayer player in battle.players)
            if (call.Store.Battles.Seat(battle.battleId, player.userId) is { State: SeatState.Playing } open)
                call.Store.Battles.Put(open with { Score = ScoreIn(end, player.userId) });
    }

    private static BattleScore ScoreIn(BattleEnd end, int userId) => end.Scores.GetValueOrDefault(userId) ?? new BattleScore();

    /// <summary>By the scores that all have been told. When the relay has forgotten them, the first to claim a place has it.</summary>
    private int RankInTeam(BattleRecord battle, BattleEnd? end, int claimed)
    {
        List<BattleReplayPlayer> team = battle.Info.players.FindAll(player => player.groupId == seat.GroupId);
        BattleReplayPlayer own = team.Find(player => player.userId == seat.Account)!;
        if (end is { Scores.Count: > 0 }) return 1 + team.Count(other => Standing(other).CompareTo(Standing(own)) > 0);
        if (claimed < 1) return 0;
        bool IsTaken(int place) => team.Exists(other => _records.Seat(seat.BattleId, other.userId)?.TeamRank == place);
        return Enumerable.Range(1, team.Count).FirstOrDefault(place => place >= claimed && !IsTaken(place), team.Count);

        (int Points, int Kills, int Precedence) Standing(BattleReplayPlayer player)
        {
            BattleScore score = ScoreIn(end, player.userId);
            return (Math.Min(score.battleScore, ReportedScores.MostPoints(end.Played)), score.killCount, -player.playerIndex);
        }
    }

    private void Count(BattleSeat closed)
    {
        if (!IsArena) return;
        if (closed.State == SeatState.Finished) BattleTotals.Count(_player, closed);
        User user = _player.User;
        if (closed.Result == BATTLE_RESULT_WIN) user.win++;
        else if (closed.Result == BATTLE_RESULT_LOSE) user.lose++;
        else user.draw++;
    }

    private void CountRankPoints(BattleRecord battle, BattleSeat closed, ResFinishBattle answer)
    {
        if (seat.Type != BattleType.BATTLE_TYPE_RANKING) return;
        ILookup<bool, structure.BattleRank> ranks =
            battle.Info.players.ToLookup(player => player.groupId == seat.GroupId, static player => player.battleRank);
        RankChange change = new RankPoints(call, _player).Count(closed.Result, closed.IsBestPlayer, ranks[true], ranks[false]);
        answer.addBattlePoint = change.Points;
        answer.rankResult = change.Result;
        answer.isMostRankUp = change.IsBestEver;
        answer.isMostSeasonRankUp = change.IsBestOfSeason;
    }

    private void Pay(BattleRecord battle, BattleSeat finished, ResFinishBattle answer)
    {
        CountRankPoints(battle, finished, answer);
        Reward(finished.Result == BATTLE_RESULT_WIN, answer);
        if (seat.Type == BattleType.BATTLE_TYPE_RANKING && finished.Result == BATTLE_RESULT_WIN) Campaigns.RewardVictory(call, _player);
    }

    private void Reward(bool isWon, ResFinishBattle answer)
    {
        Treasury treasury = call.TreasuryOf(_player, "battle");
        foreach (KyMasterDataAccountRecord level in treasury.GiveExperience(isWon ? WinExperience : OtherExperience, call.Tables.Levels))
            if (level.reward_id_normal != 0) call.PresentsOf(_player).Send(level.reward_id_normal);
        if (isWon && call.SlotsOf(_player).RewardWin() is { } box) answer.newTimeReward.Add(box);
        GiveEnergy(treasury, answer);
    }

    /// <summary>For the first battles of each day.</summary>
    private void GiveEnergy(Treasury treasury, ResFinishBattle answer)
    {
        KyMasterDataAllRecord terms = call.Tables.Parameter(vdx_Param_All_ID.REWARD_CARD_ENERGY);
        Counters counters = _player.Counters;
        int today = ServerDay.Of(call.Now);
        answer.rewardCardEnergyCount = counters[EnergyDay] == today ? (int)counters[EnergyCount] : 0;
        if (answer.rewardCardEnergyCount >= terms.param2) return;
        counters[EnergyDay] = today;
        counters[EnergyCount] = ++answer.rewardCardEnergyCount;
        answer.rewardCardEnergy = (int)terms.param1;
        treasury.GiveEnergy(answer.rewardCardEnergy);
    }

    private void AdvanceMissions(BattleSeat finished, ResFinishBattle answer)
    {
        Missions missions = call.MissionsOf(_player);
        Dictionary<long, int> before = missions.Listed.ToDictionary(static mission => mission.missionSeq, static mission => mission.total);
        bool isWon = finished.Result == BATTLE_RESULT_WIN;
        int best = finished.IsBestPlayer ? 1 : 0;
        missions.CountBattle(seat.HeroId, isWon, finished.Score);
        missions.Advance(TYPE_TOPPLAYER, best);
        missions.Advance(TYPE_HERO_TOPPLAYER, best, seat.HeroId);
        if (IsArena)
        {
            missions.Advance(TYPE_ARENA_BATTLE, 1);
            missions.Advance(TYPE_ARENA_TEAMWIN, isWon ? 1 : 0);
            missions.Advance(TYPE_ARENA_TOPPLAYER, best);
        }
        foreach (Mission mission in missions.Listed)
        {
            mission.add = mission.total - before[mission.missionSeq];
            if (mission.add > 0) answer.missionResults.Add(mission);
        }
    }
}
