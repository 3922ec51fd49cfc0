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
        stage.Until(static () => KyBattleManagerSwitcher.battleManager is KyBattleManagerTrial { IsGameStarted: true }, "the trial begins", 60);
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

    /// <summary>Both cover the picture.</summary>
    [TestCase(0, 1)]
    [TestCase(1, 0)]
    public void A_ground_that_is_chosen_during_a_fall_comes_all_the_same(int fallAt, int changeAt)
    {
        using BattleStage stage = WorkshopStage.Enter();
        var editor = (KyBattleManagerStageMaker)stage.Manager;
        KyMasterDataStageMakerStageRecord other = KyMasterDataStageMakerStage.Instance.GetRecordList()[1];
        for (int frame = 0; frame < 2; frame++)
        {
            if (frame == fallAt) WorkshopStage.Hero.Warp(new Vector3(0, -60, 0), Quaternion.Identity, updateTargetPosition: false);
            if (frame == changeAt) editor.changeBackground(other.id);
            stage.Step(3);
        }
        stage.Until(static () => KySceneManager.Instance.IsClosed(), "the picture is covered");
        bool isSeen = false;
        stage.Until(() =>
        {
            isSeen |= editor.IsChangingGround && !KySceneManager.Instance.IsClosed();
            return !editor.IsChangingGround;
        }, "the ground is there", 30);
        Assert.That(isSeen, Is.False, "nobody sees how it comes");
        stage.Wait(2);
        Assert.That((KyStageMakerDataHolder.Instance.CurrentStageInfo!.stageInfo!.baseStageId, KySceneManager.Instance.IsOpened()),
            Is.EqualTo((other.id, true)));
        Assert.That(WorkshopStage.Hero.Transform.Position.Y, Is.GreaterThan(-20));
    }
}
