using System.Security.Cryptography;
using Servers.Content;
using Servers.Relay;
using Vandrix;

namespace Servers.Game.Battles;

/// <summary>The battles that have a room on the relay and wait for their players. Like those rooms, they end with the server.</summary>
internal sealed class OpenBattles(Tables tables, IBattleRooms rooms, TimeProvider time)
{
    private const int IdLength = 16;

    /// <summary>What no battle reaches, with its loading: at half speed five minutes are ten.</summary>
    public static readonly TimeSpan Longest = TimeSpan.FromMinutes(15);

    private readonly Dictionary<string, BattlePlan> _plans = [];
    private readonly Queue<(string Id, long Since)> _byAge = [];

    /// <summary>Those whose end has not been taken.</summary>
    private readonly HashSet<string> _running = [];

    /// <returns>the battle's id</returns>
    public string Open(BattlePlan plan)
    {
        ForgetOld();
        string id = RandomNumberGenerator.GetHexString(IdLength, lowercase: true);
        if (plan.Type == common.BattleType.BATTLE_TYPE_COMPETITION) id = NewNumber();
        _plans[id] = plan;
        _running.Add(id);
        _byAge.Enqueue((id, time.GetTimestamp()));
        rooms.Open(id, plan.Humans, TermsOf(plan));
        rooms.Admit(id, plan.Audience);
        return id;
    }

    /// <summary>
    /// For the push that calls this user to a battle. The game looks for the relay where it has found the game server, and says the number to it.
    /// </summary>
    public common.ServerInfo RelayFor(int userId, string battleId) =>
        new() { type = common.ServerInfo.Type.BATTLE_SERVER, serverId = rooms.KeyOf(battleId, userId), port = rooms.Port };

    /// <returns>none for a battle that is unknown or long past</returns>
    public BattlePlan? Find(string battleId)
    {
        ForgetOld();
        return _plans.GetValueOrDefault(battleId);
    }

    /// <returns>the battles that have ended since the last call</returns>
    public List<string> TakeEnded()
    {
        List<string> ended = [.. _running.Where(id => rooms.EndOf(id) is not null)];
        _running.ExceptWith(ended);
        return ended;
    }

    /// <inheritdoc cref="IBattleRooms.EndOf"/>
    public BattleEnd? EndOf(string battleId) => rooms.EndOf(battleId);

    /// <inheritdoc cref="IBattleRooms.HasLoaded"/>
    public bool? HasLoaded(string battleId, int player) => rooms.HasLoaded(battleId, player);

    /// <inheritdoc cref="IBattleRooms.IsAwaited"/>
    public bool IsAwaited(string battleId, int player) => rooms.IsAwaited(battleId, player);

    /// <summary>The players reckon by the same rows and rules.</summary>
    private BattleTerms TermsOf(BattlePlan plan)
    {
        KyGameStatus.CustomRule? rule = plan.RuleValues.Count > 0 ? new([.. plan.RuleValues]) : null;
        float seconds = rule is { battleTime: > 0 } ? rule.battleTime : tables.Parameter(vdx_Param_All_ID.BT_TIME_PARAM).param2;
        // The clock runs faster while one team holds every land, also when the others take one back.
        float fastest = Math.Max(rule?.gameSpeed ?? 1, 1) * Math.Max(rule?.timeAfterConquered ?? 1, 1);
        KyMasterDataAllRecord waits = tables.Parameter(vdx_Param_All_ID.BATTLE_TIMEOUT_PARAM);
        return new BattleTerms(TimeSpan.FromSeconds(seconds / fastest), TimeSpan.FromSeconds(waits.param1 + waits.param2))
        {
            CanBeForfeited = plan.Type == common.BattleType.BATTLE_TYPE_COMPETITION,
            Teams = plan.Players.ToDictionary(static player => player.user!.userId, static player => player.groupId),
        };
    }

    /// <summary>Some messages carry the id as a number.</summary>
    private static string NewNumber() => $"1{RandomNumberGenerator.GetString("0123456789", IdLength - 1)}";

    private void ForgetOld()
    {
        while (_byAge.TryPeek(out (string Id, long Since) oldest) && time.GetElapsedTime(oldest.Since) > Longest)
        {
            _byAge.Dequeue();
            _plans.Remove(oldest.Id);
            _running.Remove(oldest.Id);
        }
    }
}
