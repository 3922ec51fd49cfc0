using common;
using message;
using Servers.Game.Requests;
using Servers.Storage;
using structure;

namespace Servers.Game.Competitions;

/// <summary>What battles bring to their competition, and what comes out of it in the end.</summary>
internal static class CompetitionResults
{
    /// <summary>In seconds: how long the last steps of the counting take at most.</summary>
    private const int Soon = 5;

    /// <summary>
    /// The lands count once for a battle, when its end is written down. After the results are due, nothing counts. The log names the whole
    /// team that has won, with those whom the computer has played.
    /// </summary>
    public static void CountBattle(Call call, BattleRecord battle)
    {
        if (Open(call, battle.Info.eventId) is not { } entry) return;
        BattleReplayInfo info = battle.Info;
        CompeBattleLog log = new CompeBattleLog { blueTeamLandCount = info.blueTeamLandCount, redTeamLandCount = info.redTeamLandCount }
            .With(
                static log => log.winMember,
                info.players.Where(player => player.groupId == battle.Winner).Select(static player => new CompeBattleLog.WinMember
                {
                    userId = player.userId,
                    name = player.name,
                    mainHeroId = player.heroId,
                    variationNo = player.costumeNo,
                }));
        call.Store.CompetitionNews.Add(entry.Id, log);
        call.WhenStored.Add(() => call.Server.Halls.Tell(entry.Id, log));
    }

    /// <summary>The player has reported the battle.</summary>
    public static void CountPlayer(Call call, BattleRecord battle, BattleSeat seat)
    {
        if (Open(call, battle.Info.eventId) is { } entry) Count(call, entry, seat);
    }

    /// <summary>Who has played a battle to its end and never reported it has played it all the same, if without points.</summary>
    public static void CountSilentPlayers(Call call, CompetitionEntry entry)
    {
        foreach (CompetitionMember member in call.Store.CompetitionMembers.All(entry.Id))
            foreach (BattleSeat seat in call.Store.Battles.SeatsOf(member.Account, SeatState.Playing))
            {
                if (call.Store.Battles.Find(seat.BattleId) is not { Winner: { } winner } battle) continue;
                bool isOfThis = seat.Type == common.BattleType.BATTLE_TYPE_COMPETITION && battle.Info.eventId == entry.Id;
                if (isOfThis && battle.HasStayed(seat.Account)) Count(call, entry, seat with { Result = seat.ResultOf(winner), Score = new common.BattleScore() });
            }
    }

    /// <summary>Everybody in the room hears of a new best player.</summary>
    private static void Count(Call call, CompetitionEntry entry, BattleSeat seat)
    {
        CompetitionMembers members = call.Store.CompetitionMembers;
        if (members.Find(entry.Id, seat.Account) is not { } member) return;
        common.BattleScore score = seat.Score;
        CompetitionMember counted = member with
        {
            Battles = member.Battles + 1,
            Wins = member.Wins + (seat.Result == common.BattleResult.BATTLE_RESULT_WIN ? 1 : 0),
            Points = member.Points + score.battleScore,
            Kills = member.Kills + score.killCount,
            Deaths = member.Deaths + score.deathCount,
            Captures = member.Captures + score.captureCount,
            Metres = member.Metres + (int)score.movingDistance,
            Healed = member.Healed + score.heal,
        };
        CompetitionMember? best = members.Best(entry.Id);
        members.Put(counted);
        if (call.Tables.Heroes.Find(seat.HeroId) is { } hero)
            members.AddRolePoints(entry.Id, seat.Account, hero.hero_type, score.battleScore);
        if (best is not null && (best.Account == counted.Account || best.Points >= counted.Points)) return;
        var push = new PshTopPlayer { playerScoreInfo = new CompePlayerScoreInfo { userId = counted.Account, score = counted.Points } };
        call.WhenStored.Add(() => call.Server.Halls.Tell(entry.Id, push));
    }

    public static ResGetCompetitionResult Get(Call call, ReqGetCompetitionResult request)
    {
        CompetitionEntry entry = CompetitionLife.Check(call, CompetitionRecords.Find(call, request.roomId));
        Refuse.Unless(entry.Outcome != CompetitionOutcome.Dissolved, packet.Result.ERROR_COMPE_ALREADY_DISSOLVE);
        CompetitionMember own = CompetitionRecords.Member(call, entry);
        var answer = new ResGetCompetitionResult
        {
            competitionState = entry.StateAt(call.Now),
            moneyCharge = call.Player.User.moneyCharge,
            moneyFree = call.Player.User.moneyFree,
        };
        if (entry.Outcome == CompetitionOutcome.Open)
        {
            answer.roughlyAggregateTime = Math.Max(entry.Results, call.Now + Soon);
            return answer;
        }
        if (!own.HasSeenResult) call.Store.CompetitionMembers.Put(own with { HasSeenResult = true });
        if (entry.Outcome != CompetitionOutcome.Finished) return answer;
        answer.blueTeamLandCount = entry.BlueLands;
        answer.redTeamLandCount = entry.RedLands;
        answer.winTeam = entry.Winner;
        answer.getRewardCount = call.Store.CompetitionPrizes.Count(entry.Id, own.Account);
        return answer.With(static answer => answer.prizeWinnerList, SingleWinners(call, entry));
    }

    private static CompetitionEntry? Open(Call call, int id) =>
        call.Store.Competitions.Find(id) is { Outcome: CompetitionOutcome.Open } entry && call.Now < entry.Results ? entry : null;

    /// <summary>Those of the prizes for which a place is enough. The others are named by their teams.</summary>
    private static IEnumerable<CompePrizeWinner> SingleWinners(Call call, CompetitionEntry entry)
    {
        foreach (WonPrize won in call.Store.CompetitionPrizes.All(entry.Id))
        {
            if (call.Tables.CompetitionPrizes.GetRecordById(won.Prize) is not { } row || row.IsBasicPrize() || row.IsPersonalPrize())
                continue;
            yield return new CompePrizeWinner
            {
                reward = new CompetitionReward { id = won.Prize, rewardIndex = won.Choice },
                member = CompetitionRecords.Profile(call, call.Store.CompetitionMembers.Find(entry.Id, won.Account)!),
            };
        }
    }
}
