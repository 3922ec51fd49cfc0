using Boot;
using Vandrix;

namespace Game.Tests;

/// <summary>The player builds a new stage, in the real scene and without a window.</summary>
internal static class WorkshopStage
{
    private const int LongestLoad = 60;

    public static KyStageMakerBuildManager Builder => KyStageMakerBuildManager.Instance;
    public static KyStageMakerHeroControl Hero => (KyStageMakerHeroControl)KyBattleController.GetManualPlayer()!;

    public static BattleStage Enter()
    {
        var stage = new BattleStage();
        try
        {
            DirectWorkshop.Start();
            stage.Until(static () => KyBattleManagerSwitcher.battleManager is KyBattleManagerStageMaker { IsGameStarted: true }, "the builder stands on the stage", LongestLoad);
            stage.Wait(1);
            return stage;
        }
        catch
        {
            stage.Dispose();
            throw;
        }
    }
}
