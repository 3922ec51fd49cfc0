using structure;

namespace Servers.Game.Battles;

/// <summary>A battle as a queue or a room has put it together.</summary>
/// <param name="SourceId">the arena or the competition room; 0 for ranked matches and custom rooms</param>
/// <param name="Players">of both teams, seated, with the computer's</param>
internal sealed record BattlePlan(common.BattleType Type, int SourceId, int StageId, int BgmId, IReadOnlyList<Player> Players)
{
    /// <summary>One of the humans; the first of them unless it is set.</summary>
    public int HostId { get; init; } = Players.First(static player => !player.isBot).user!.userId;

    /// <summary>The user ids of those who may watch.</summary>
    public IReadOnlyList<int> Audience { get; init; } = [];

    /// <summary>The rules that the battle itself keeps to, by their types, for its replay; empty for the usual ones.</summary>
    public IReadOnlyList<float> RuleValues { get; init; } = [];
    public bool IsStageMaker { get; init; }

    /// <summary>Their user ids, the host in front.</summary>
    public int[] Humans =>
        [.. Players.Where(static player => !player.isBot).Select(static player => player.user!.userId).OrderBy(id => id != HostId)];
}
