using System.Numerics;
using Engine;
using Vandrix;

namespace Game.Tests;

/// <summary>The real box of pieces, in the editor.</summary>
internal sealed class PieceTests
{
    private BattleStage _stage = null!;

    private static KyStageMakerBuildManager Builder => WorkshopStage.Builder;

    [OneTimeSetUp]
    public void Begin() => _stage = WorkshopStage.Enter();

    [OneTimeTearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void Every_piece_fills_the_cells_of_its_row_and_shows_a_body_within_them()
    {
        foreach (KyMasterDataStageMakerItemRecord row in KyMasterDataStageMakerItem.Instance.GetRecordList())
        {
            KyStageMakerStageItemBase? piece = Builder.CreateSelectedStageItem(row.id);
            Assert.That(piece, Is.Not.Null, row.template_name);
            Assert.That(piece!.BoxColliderForGrid!.Size, Is.EqualTo(new Vector3(row.size_x, row.height, row.size_z)), row.template_name);
            Assert.That(piece.GetComponentsInChildren<MeshRenderer>().Any(static body => body.Mesh != null && body.Mesh.Corners.Length > 0),
                Is.True, row.template_name);
            Builder.RemoveSelectedStageItem(piece);
        }
    }

    [Test]
    public void Walls_of_a_kind_reach_out_to_each_other()
    {
        KyStageMakerStageItemBase[] walls = [.. Enumerable.Range(0, 3).Select(static x => Put("fence", new Vector3(x + 60, 0, 60)))];
        (float width, float depth) = SizeOf(walls[1]);
        Assert.That((width, depth), Is.EqualTo((1f, 0.2f)).Using<(float, float)>(static (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.1f && MathF.Abs(a.Item2 - b.Item2) < 0.1f));
    }

    [Test]
    public void The_builder_looks_over_the_piece_that_is_about_to_be_put()
    {
        WorkshopStage.InHand.SelectStageItem(1);
        _stage.Wait(5);
        KyBattleHero hero = WorkshopStage.Hero.Hero;
        Vector3 over = hero.HeroAnimation.LookAtTransform!.Position - WorkshopStage.InHand.SelectedObject!.Transform.Position;
        float head = hero.HeroAnimation.HeadTransform!.Position.Y - hero.Transform.Position.Y;
        Assert.That(Vector3.Distance(over, new Vector3(0, head + 0.25f, 0)), Is.LessThan(0.1f));
        WorkshopStage.InHand.DeselectStageItem();
    }

    private static (float Width, float Depth) SizeOf(KyStageMakerStageItemBase piece)
    {
        Vector3[] corners = [.. piece.GetComponentsInChildren<MeshRenderer>()
            .SelectMany(static part => part.Mesh!.Corners.ToArray().Select(corner => part.Transform.TransformPoint(corner.Position)))];
        return (corners.Max(static c => c.X) - corners.Min(static c => c.X), corners.Max(static c => c.Z) - corners.Min(static c => c.Z));
    }

    private static KyStageMakerStageItemBase Put(string name, Vector3 place)
    {
        int id = KyMasterDataStageMakerItem.Instance.GetRecordList().Find(row => row.template_name == name)!.id;
        KyStageMakerStageItemBase cursor = Builder.CreateSelectedStageItem(id)!;
        cursor.Transform.Position = place;
        long made = Builder.CreateStageItem(cursor, withPutEffect: true).Single();
        Builder.RemoveSelectedStageItem(cursor);
        return Builder.GetStageItem(made)!;
    }
}
