using common;
using structure;
using Vandrix;

namespace Servers.Game.Matching;

/// <summary>What queues and rooms do alike when a battle begins.</summary>
internal static class Teams
{
    public const int Blue = 1, Red = 2;

    public static int UserId(this Player player) => player.user!.userId;

    /// <summary>Gives everybody a number in the team and one in the battle, blue and red in turns. All count from 1.</summary>
    public static void Seat(List<Player> blue, List<Player> red)
    {
        foreach ((List<Player> team, int group) in new[] { (blue, Blue), (red, Red) })
        {
            foreach ((int index, Player player) in team.Index())
            {
                player.groupId = group;
                player.groupIndex = player.teamIndex = index + 1;
                player.playerIndex = 2 * index + group;
            }
        }
    }

    /// <summary>The rules that the battle itself keeps to, by their types; 0 for those that are off.</summary>
    public static float[] RuleValues(BattleRegulationList rules) =>
    [
        .. Enumerable.Range(0, (int)BattleRegulation.RegulationType.KY_GAME_RULE_LENGTH)
            .Select(type => rules.Enabled((BattleRegulation.RegulationType)type)?.ToFloatValue() ?? 0),
    ];
}
