/*
 * Takes a player through an online battle by way of his seat in the stored battle records. Prepare
 * checks him against the plan that the server holds, stores the battle with a seat for each human
 * if nobody has yet, and moves his own seat from Called to Playing. Finish accepts only a seat
 * that is Playing and hands it to Settlement, while one already Finished gets a plain answer. Vote
 * works on a Finished seat and marks it, so the three calls have to come in this order. Watchers
 * pass through Prepare and Finish without touching any seat.
 */
using common;
using message;
using packet;
using Servers.Game.Battles;
using Servers.Game.Social;
using Servers.Storage;
using structure;

namespace Servers.Game.Requests;

/// <summary>The start and the finish of an online battle.</summary>
internal static class BattleRequests
{
    /// <summary>
    /// Keys into the counters of the account that is voted for, not of the voter. A changed text
    /// would count on under a different key.
    /// </summary>
    private const string GoodVotes = "good votes", BadVotes = "bad votes";

    /// <summary>The first player who comes makes the battle a record.</summary>
    public static ResPrepareBattle Prepare(Call call, ReqPrepareBattle request)
    {
        BattlePlan plan = Refuse.UnlessThere(call.Server.Battles.Find(request.battleId), Result.ERROR_GAME_ROOM_LOST);
        // The flag only picks the list to look in. A player who claims to watch but is only among
        // the humans is refused, and so is a watcher who claims to play.
        IReadOnlyList<int> admitted = request.isAudience ? plan.Audience : plan.Humans;
        Refuse.Unless(admitted.Contains(call.Player.Id), Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        // Watchers leave before the store is used, so a battle that only they have prepared has no
        // record yet.
        if (request.isAudience) return new ResPrepareBattle();

        BattleRecords records = call.Store.Battles;
        if (records.Find(request.battleId) is null) Record(call, request.battleId, plan);
        // Never null as long as the plan's humans are the same players that Record gives seats to,
        // those who are not bots. Whoever changes one of these must change the other.
        BattleSeat seat = records.Seat(request.battleId, call.Player.Id)!;
        // Only a Called seat moves on. Preparing again while Playing changes nothing, and a
        // Finished seat is not opened for a second settlement.
        if (seat.State == SeatState.Called) records.Put(seat with { State = SeatState.Playing });
        return new ResPrepareBattle();
    }

    /// <summary>A second report of the same battle is answered, and brings nothing.</summary>
    public static ResFinishBattle Finish(Call call, ReqFinishBattle request)
    {
        if (request.isAudience) return new ResFinishBattle { user = call.Player.OwnUser() };
        // The request's roomId is the battle id here, the same key under which Prepare has stored
        // the seat.
        BattleSeat seat = Refuse.UnlessThere(call.Store.Battles.Seat(request.roomId, call.Player.Id), Result.ERROR_GAME_ROOM_LOST);
        // Has to come before the check for Playing, which would refuse a repeated report instead
        // of answering it.
        if (seat.State == SeatState.Finished) return new ResFinishBattle { user = call.Player.OwnUser() };
        // What is left to refuse here is a seat still Called: its player has never prepared the
        // battle.
        Refuse.Unless(seat.State == SeatState.Playing, Result.ERROR_GAME_ROOM_LOST);
        return new Settlement(call, seat).Finish(request);
    }

    /// <summary>
    /// Votes count once, for the other humans of the battle that the player has finished last. Follows count always: those who are
    /// met in a replay can be followed too.
    /// </summary>
    public static ResRegistHonor Vote(Call call, ReqRegistHonor request)
    {
        // Stands before the check of the seat, which may return early, so that a follow goes
        // through without a vote.
        Ties.FollowAllowed(call, request.followUserId);
        BattleRecords records = call.Store.Battles;
        // The pattern wants exactly one seat that has not voted. With no finished battle the list
        // is empty, and this ends in the same plain answer as a second vote or a different battle
        // type.
        if (records.SeatsOf(call.Player.Id, SeatState.Finished, 1) is not [{ HasVoted: false } seat] || seat.Type != request.battleType)
            return new ResRegistHonor();
        // Marked even if both lists are empty, so a request without any names uses up the vote
        // too.
        records.Put(seat with { HasVoted = true });
        if (request.isStageMakerGood && records.Find(seat.BattleId)?.Info is { isStageMaker: true } battle)
            call.Store.StageTies.Like(call.Player.Id, battle.stageId);
        // Union drops repeats: good 5, 5, 7 and bad 7, 8 give 5, 7, 8. Each is counted once, and 7
        // as good, because the good list is asked first below.
        foreach (int userId in request.goodUserId.Union(request.badUserId))
        {
            // Bots are never given a seat by Record, so they drop out here together with strangers
            // to the battle.
            if (userId == call.Player.Id || records.Seat(seat.BattleId, userId) is null) continue;
            call.Accounts.Find(userId)!.Counters[request.goodUserId.Contains(userId) ? GoodVotes : BadVotes]++;
        }
        return new ResRegistHonor();
    }

    /// <summary>
    /// Writes the battle and the seats of all its humans in one go, so those who prepare later find
    /// theirs waiting and only change its state.
    /// </summary>
    private static void Record(Call call, string battleId, BattlePlan plan)
    {
        var info = new BattleReplayInfo
        {
            battleId = battleId,
            date = call.Now,
            battleType = plan.Type,
            isCustom = plan.Type == BattleType.BATTLE_TYPE_CUSTOM,
            eventId = plan.SourceId,
            stageId = plan.StageId,
            bgmId = plan.BgmId,
            isStageMaker = plan.IsStageMaker,
        };
        info.ruleValues.AddRange(plan.RuleValues);
        // Player numbers alternate between the teams, blue 1, 3, 5 and red 2, 4, 6, so the stored
        // list does as well.
        info.players.AddRange(plan.Players.OrderBy(static player => player.playerIndex).Select(Summary));
        // There is no winner yet, as the battle is only about to begin.
        call.Store.Battles.Put(new BattleRecord(info, Winner: null));
        foreach (BattleReplayPlayer human in info.players.Where(static player => !player.isCpu))
        {
            call.Store.Battles.Put(new BattleSeat(battleId, human.userId, call.Now, plan.Type, human.groupId, human.heroId));
            // A play of a made stage counts from the start of the battle, for each human, whether
            // or not he ever reports a finish.
            if (plan.IsStageMaker) call.Store.StageTies.Play(human.userId, plan.StageId, call.Now);
        }
    }

    /// <summary>
    /// Keeps name, rank and equipment as they stand when the battle begins. Bots pass through here
    /// too, so they also need a user and a heroInfo.
    /// </summary>
    private static BattleReplayPlayer Summary(Player player) =>
        new BattleReplayPlayer
        {
            userId = player.user!.userId,
            name = player.user.name,
            iconId = player.user.iconNo,
            battleRank = player.user.battleRank,
            battlePoint = player.user.battlePoint,
            isCpu = player.isBot,
            playerIndex = player.playerIndex,
            groupId = player.groupId,
            groupIndex = player.groupIndex,
            heroId = player.heroInfo!.heroId,
            costumeNo = player.heroInfo.costumeNo,
            deckInfo = player.battleDeckInfo,
        }
        .With(static summary => summary.challengeList, player.heroInfo.challengeList)
        .With(static summary => summary.medalList, player.heroInfo.medalList);
}
