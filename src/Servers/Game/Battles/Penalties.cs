using common;
using message;
using Servers.Storage;
using static message.ResGetHighlight.PenaltyState;

namespace Servers.Game.Battles;

/// <summary>What becomes of the battles that a player has gone into and not reported, once the player is at home again.</summary>
internal static class Penalties
{
    private const string LastLeft = "last battle left";

    /// <summary>In seconds: the home may still ask while the player is on the way into the battle.</summary>
    private const int WayIn = 10;

    /// <summary>In seconds: who leaves again within this time is no longer only warned.</summary>
    private const int Probation = 7 * 24 * 3600;

    /// <summary>Counts the battles that the player has fought to the end without reporting them.</summary>
    public static void SettleLate(Call call)
    {
        foreach (BattleSeat seat in call.Store.Battles.SeatsOf(call.Player.Id, SeatState.Playing))
            if (call.Now - seat.Date >= WayIn && HasStayed(call, seat)) new Settlement(call, seat).Finish(new ReqFinishBattle());
    }

    /// <param name="wasSentAway">what the client says of itself: it could not load, or the room was lost</param>
    public static void AddTo(ResGetHighlight answer, Call call, bool wasSentAway)
    {
        SettleLate(call);
        foreach (BattleSeat seat in call.Store.Battles.SeatsOf(call.Player.Id, SeatState.Playing))
        {
            if (call.Now - seat.Date < WayIn) continue;
            if (IsExcused(call, seat, wasSentAway)) call.Store.Battles.Put(seat with { State = SeatState.Excused });
            else if (!MayHaveStayed(call, seat)) Punish(answer, call, seat);
        }
    }

    /// <summary>To the end, or nearly: only the report is missing.</summary>
    private static bool HasStayed(Call call, BattleSeat seat) => call.Server.Battles.EndOf(seat.BattleId) is { } end
        ? !end.Absent.Contains(seat.Account)
        : call.Store.Battles.Find(seat.BattleId) is { Winner: not null } battle && battle.HasStayed(seat.Account);

    /// <summary>
    /// Whose program was started anew has not left on purpose, and is judged at the next visit: the battle may end in time.
    /// </summary>
    private static bool MayHaveStayed(Call call, BattleSeat seat) =>
        call.Player.User.lastLogin > seat.Date && call.Server.Battles.IsAwaited(seat.BattleId, seat.Account);

    /// <summary>The relay knows who has come to the fight. The client is believed only where the room has gone before any end.</summary>
    private static bool IsExcused(Call call, BattleSeat seat, bool wasSentAway)
    {
        if (seat.Type == BattleType.BATTLE_TYPE_CUSTOM) return true;
        if (call.Server.Battles.HasLoaded(seat.BattleId, seat.Account) is { } hasLoaded) return !hasLoaded;
        return wasSentAway && call.Store.Battles.Find(seat.BattleId) is { Winner: null };
    }

    private static void Punish(ResGetHighlight answer, Call call, BattleSeat seat)
    {
        Account player = call.Player;
        bool isRepeated = player.Counters[LastLeft] > call.Now - Probation;
        player.Counters[LastLeft] = call.Now;
        new Settlement(call, seat).Leave(costsPoints: isRepeated);
        answer.penaltyState = isRepeated ? Penalty1 : Notice;
        answer.battlePoint = player.User.battlePoint;
        answer.battleRank = player.User.battleRank;
    }
}
