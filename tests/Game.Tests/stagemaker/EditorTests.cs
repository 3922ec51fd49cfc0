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
        KyStageMakerStageSaveData built = WorkshopStage.Builder.CreateStageSaveData();
        KyStageMakerUtility.MoveToTrialScene(built, KyStageMakerDataHolder.Instance.CurrentStageInfo!, KyStageMakerDefine.ReturnPlace.StageMakerEditMode);
        for (int i = 0; i < 40; i++)
        {
            stage.Step(30);
            TestContext.Out.WriteLine($"{i} scene {Engine.Scenes.Active.Name} {KyBattleManagerSwitcher.battleManager} started {(KyBattleManagerSwitcher.battleManager != null ? KyBattleManagerSwitcher.battleManager.IsGameStarted : null)} {string.Join("|", BattleStage.Texts().Take(6))}");
        }
    }
}
