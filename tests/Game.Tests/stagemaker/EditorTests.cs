using System.Numerics;
using Vandrix;

namespace Game.Tests;

internal sealed class EditorTests
{
    [Test]
    public void A_new_stage_has_its_first_pieces_and_the_builder_stands_on_them()
    {
        using BattleStage stage = WorkshopStage.Enter();
        Assert.That(WorkshopStage.Builder.getStageItemList(), Is.Not.Empty);
        Assert.That(WorkshopStage.Hero.Hero.IsGround(), Is.True);
        float height = WorkshopStage.Hero.Transform.Position.Y;
        stage.Wait(2);
        Assert.That(WorkshopStage.Hero.Transform.Position.Y, Is.EqualTo(height).Within(0.05f));
        Assert.That(WorkshopStage.Builder.getStageItem(WorkshopStage.Hero.Transform.Position - Vector3.UnitY), Is.Not.Null);
    }

    [Test]
    public void A_battle_is_tried_on_the_stage_and_building_goes_on_where_it_was_left()
    {
        using BattleStage stage = WorkshopStage.Enter();
        WorkshopStage.PutBlock();
        int pieces = WorkshopStage.Builder.getStageItemList().Length;
        stage.Walk("""
            key M
            until @COMMON.TX_CONFIG_STAGEMAKER_TRIAL
            wait 30
            tap @COMMON.TX_CONFIG_STAGEMAKER_TRIAL
            """);
        stage.Until(static () => KyBattleManagerSwitcher.battleManager is KyBattleManagerTrial { IsGameStarted: true }, "the trial begins",
            60);
        Assert.That(stage.Own.Hero.IsGround(), Is.True);
        stage.Walk("""
            key M
            until ConfigMenu/Leave
            wait 30
            tap ConfigMenu/Leave
            """);
        WorkshopStage.Await(stage);
        Assert.That(WorkshopStage.Builder.getStageItemList(), Has.Length.EqualTo(pieces));
    }
}
