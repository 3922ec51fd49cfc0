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

    /// <param name="isOwnFault">false when the client has been sent away: it could not load, or the room was lost</param>
    public static void AddTo(ResGetHighlight answer, Call call, bool isOwnFault)
    {
        Account player = call.Player;
        foreach (BattleSeat seat in call.Store.Battles.SeatsOf(player.Id, SeatState.Playing))
        {
            if (call.Now - seat.Date < WayIn) continue;
            if (HasStayed(call, seat)) new Settlement(call, seat).Finish(new ReqFinishBattle());
            else if (isOwnFault && seat.Type != BattleType.BATTLE_TYPE_CUSTOM) Punish(answer, call, seat);
            else call.Store.Battles.Put(seat with { State = SeatState.Excused });
        }
    }

    /// <summary>To the end: only the report is missing.</summary>
    private static bool HasStayed(Call call, BattleSeat seat) =>
        call.Store.Battles.Find(seat.BattleId) is { Winner: not null } battle
            ? battle.HasStayed(seat.Account)
            : call.Server.Battles.EndOf(seat.BattleId) is { } end && !end.Absent.Contains(seat.Account);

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
