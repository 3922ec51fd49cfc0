using Boot;
using System.Numerics;
using Vandrix;

namespace Game.Tests;

/// <summary>The player builds a new stage, in the real scene and without a window.</summary>
public static class WorkshopStage
{
    private const int LongestLoad = 60;

    public static KyStageMakerBuildManager Builder => KyStageMakerBuildManager.Instance;
    public static KyStageMakerHeroControl Hero => (KyStageMakerHeroControl)KyBattleController.GetManualPlayer()!;

    public static KyStageMakerActiveStageItem InHand => KyStageMakerActiveStageItem.Instance;

    /// <param name="makeStage">none for a new stage</param>
    public static BattleStage Enter(Func<KyStageMakerStageSaveData>? makeStage = null, bool isSignedIn = false)
    {
        var stage = new BattleStage();
        try
        {
            DirectWorkshop.Start(makeStage, isSignedIn);
            Await(stage);
            return stage;
        }
        catch
        {
            stage.Dispose();
            throw;
        }
    }

    /// <summary>A block in the air above the builder.</summary>
    public static void PutBlock(int height = 6)
    {
        KyStageMakerStageItemBase cursor = Builder.CreateSelectedStageItem(1)!;
        cursor.Transform.Position = Hero.Transform.Position + new Vector3(0, height, 0);
        Builder.PutStageItem(cursor);
        Builder.RemoveSelectedStageItem(cursor);
        KyStageMakerDataHolder.Instance.IsEditStageItem = true;
    }

    /// <summary>The editor has opened.</summary>
    public static void Await(BattleStage stage)
    {
        stage.Until(
            static () => KyBattleManagerSwitcher.battleManager is KyBattleManagerStageMaker { IsGameStarted: true },
            "the builder stands on the stage",
            LongestLoad);
        stage.Wait(1);
    }

    /// <summary>The builder goes to the middle of a cell, and looks where its piece is to go.</summary>
    /// <param name="yaw">in degrees</param>
    public static void Stand(BattleStage stage, Vector3 place, float yaw)
    {
        Hero.Warp(place, Maths.Euler(0, yaw, 0), updateTargetPosition: false);
        InHand.OnHeroMove();
        stage.Step(3);
    }
}
