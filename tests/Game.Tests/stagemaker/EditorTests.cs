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
}
