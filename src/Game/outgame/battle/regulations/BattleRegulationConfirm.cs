using common;

namespace Main.Windows;

/// <summary>Shows the rules of a room, and which of them the player breaks.</summary>
public static class BattleRegulationConfirm
{
    public static void Show(BattleRegulationList rules, List<BattleRegulation.RegulationType> broken, bool isCompe) =>
        throw new NotSupportedException();
}
