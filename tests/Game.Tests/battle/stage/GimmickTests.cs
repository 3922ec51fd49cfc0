using System.Numerics;
using battle;

namespace Game.Tests;

/// <summary>What stages do to their heroes: ice that breaks, kilns that lead to each other, walls that rise, giants that stamp.</summary>
public sealed class GimmickTests
{
    [Test]
    public void Ice_counts_down_breaks_piece_by_piece_and_comes_back()
    {
        using var duel = new StageDuel(arena: "st05");
        KyStageLandFallingFloor floor = Floors()[0];
        duel.Put(duel.Own, floor.fallingFloorBluePosList[0] + Vector3.UnitY * 0.1f);
        duel.Battle.Until(() => floor.SyncFloorIndex == 4, "all pieces have fallen", 40);
        Assert.That(floor.blueFloorCollider!.SceneObject.ActiveSelf, Is.False);
        Assert.That(NavMesh.SamplePosition(floor.fallingFloorRedPosList[1], out _, 1), Is.False, "paths lead round the hole");
        duel.Battle.Until(() => duel.Own.IsDead, "who stood on it has drowned", 5);
        duel.Battle.Until(() => floor.SyncFloorIndex == 0, "it is whole again", 20);
        Assert.That(floor.blueFloorCollider.SceneObject.ActiveSelf && NavMesh.SamplePosition(floor.fallingFloorRedPosList[1], out _, 1));
    }

    [TestCase("OpenLoop", 1.8f, 0)]
    [TestCase("OpenLoop", 2.5f, 4)]
    [TestCase("CloseLoop", 20, 0)]
    public void A_floor_follows_the_host_unless_it_will_do_so_by_itself(string hostState, float hostTimer, int fallen)
    {
        using var duel = new StageDuel(arena: "st05");
        KyStageLandFallingFloor floor = Floors()[0];
        floor.animator!.Play("Close");
        duel.Battle.Step();
        floor.SyncFallingFloor(Animator.StringToHash(hostState), 0.1f, fallen, hostTimer);
        duel.Battle.Step();
        Assert.That(floor.SyncFloorIndex, Is.EqualTo(fallen));
        Assert.That(floor.bool_fallingFloor_open, Is.EqualTo(fallen > 0));
    }

    [Test]
    public void Its_signal_goes_on_from_the_seconds_that_the_host_tells()
    {
        using var duel = new StageDuel(arena: "st05");
        KyStageLandFallingFloor floor = Floors()[0];
        floor.animator!.Play("CloseLoop");
        duel.Battle.Step();
        foreach (float left in new[] { 4.9f, 2 })
        {
            floor.SyncFallingFloor(Animator.StringToHash("CloseLoop"), 0, 0, left);
            duel.Battle.Wait(0.5f);
            foreach (KyStageLandFallingFloorSignal signal in floor.fallingFloorSignals.OfType<KyStageLandFallingFloorSignal>())
                Assert.That(signal.CurrentResetTime, Is.EqualTo(left - 0.5f).Within(0.3f));
        }
    }

    [Test]
    public void A_kiln_leads_to_its_brother_once()
    {
        using var duel = new StageDuel(arena: "st06");
        KyStageWarpArea from = KyBattleController.GetWarpArea(1)!, to = KyBattleController.GetWarpArea(from.DestinationId)!;
        duel.Put(duel.Own, from.Transform.Position);
        duel.Battle.Wait(1);
        Assert.That(Vector3.Distance(duel.Own.Transform.Position, to.Transform.Position), Is.LessThan(0.5f), "and it stays there");
    }

    [Test]
    public void Who_is_pulled_into_a_kiln_is_not_dragged_back_from_its_brother()
    {
        using var duel = new StageDuel(arena: "st06");
        KyStageWarpArea from = KyBattleController.GetWarpArea(1)!, to = KyBattleController.GetWarpArea(from.DestinationId)!;
        Vector3 mouth = from.Transform.Position + from.Transform.Forward / 2, aside = from.Transform.Right * 3;
        duel.Put(duel.Own, mouth + aside);
        duel.Own.Pull(mouth - aside, PULL_PRIORITY.SKILL);
        duel.Battle.Wait(1.5f);
        Assert.That(Vector3.Distance(duel.Own.Transform.Position, to.Transform.Position), Is.LessThan(3));
    }

    [Test]
    public void Lanterns_burn_in_the_colour_of_their_lands_owner()
    {
        using var duel = new StageDuel(arena: "st06");
        KyStageSpotlightMaterialChange lamps = SceneObject.FindAll<KyStageSpotlightMaterialChange>().Single();
        int middle = Array.FindIndex(lamps.stageSpotlightArray, lamp => lamp.stageLand == duel.Middle);
        Material? Shown(int land) => lamps.stageSpotlightArray[land].spotlightMeshArray.Single()!.SharedMaterial;
        duel.Battle.Capture(EGroupId.Red, duel.Middle);
        duel.Battle.Until(() => duel.Middle.CompleteGroupId == (int)EGroupId.Red, "the key has turned", 5);
        duel.Battle.Step();
        Assert.That((Shown(middle), Shown(0)), Is.EqualTo((lamps.changeMaterialRed, lamps.changeMaterialOran)));
    }

    [Test]
    public void Walls_rise_for_the_owner_of_their_land()
    {
        using var duel = new StageDuel(arena: "st07");
        KyStageLandGimmickWall walls = SceneObject.FindAll<KyStageLandGimmickWall>().Find(found => found.stageLand == duel.Middle)!;
        float Height(SceneObject?[] side) => side[0]!.Transform.Find("Panel")!.LocalPosition.Y;
        Assert.That((Height(walls.gimmickWallBlueList), Height(walls.gimmickWallRedList)), Is.EqualTo((-2.7f, -2.7f)));
        foreach ((EGroupId owner, float blue, float red, int moved) in new[] { (EGroupId.Red, -2.7f, 0f, 2), (EGroupId.Blue, 0f, -2.7f, 4) })
        {
            duel.Battle.Capture(owner, duel.Middle);
            duel.Battle.Until(() => duel.Middle.CompleteGroupId == (int)owner, "the key has turned", 5);
            duel.Battle.Step(3);
            Assert.That(SceneObject.FindAll<AudioSource>().Count(static source => source.IsPlaying && source.Clip!.Name == "se_game_wall_move00"), Is.EqualTo(moved));
            duel.Battle.Wait(1.5f);
            Assert.That(Height(walls.gimmickWallBlueList), Is.EqualTo(blue).Within(0.01f));
            Assert.That(Height(walls.gimmickWallRedList), Is.EqualTo(red).Within(0.01f));
        }
    }

    [Test]
    public void A_titan_follows_the_host_unless_both_will_be_in_one_motion_soon()
    {
        using var duel = new StageDuel(arena: "st08");
        var giant = (KyStageTitan)KyBattleController.GetStageObject((int)TARGET_TYPE.TITAN, 10)!;
        int first = Animator.StringToHash("battle00"), second = Animator.StringToHash("battle01");
        foreach ((float own, bool follows) in new[] { (0.9f, false), (0.5f, true) })
        {
            giant.animator!.Play(first, 0, own);
            duel.Battle.Step();
            giant.SyncInfo(new structure.StageTitanSyncInfo { titanId = 10, animationHash = second, animationTimeNormal = 0.1f, animationTimeRest = 7 });
            duel.Battle.Step();
            Assert.That(giant.CurrentAnimatorStateHash, Is.EqualTo(follows ? second : first));
        }
    }

    [TestCase(1, true)]
    [TestCase(3.2f, false)]
    public void A_titan_stamps_on_those_below_its_foot_and_not_on_those_beside_it(float apart, bool isHit)
    {
        const int Frames = 240, Stamp = 37;     // of its clip, in which the left foot comes down
        using var duel = new StageDuel(arena: "st08");
        duel.SendHome(duel.Enemy);
        var giant = (KyStageTitan)KyBattleController.GetStageObject((int)TARGET_TYPE.TITAN, 10)!;
        giant.animator!.Play(Animator.StringToHash("battle00"), 0, (Stamp - 5f) / Frames);
        duel.Battle.Step(2);
        Vector3 foot = giant.GetBoneTransform(HumanBone.LeftFoot)!.Position with { Y = 0 };
        Vector3 outward = (foot - giant.Transform.Position with { Y = 0 }).Normalized();
        duel.Own.Warp(foot + outward * apart, Quaternion.Identity, true);
        int before = duel.Own.Hero.Hp;
        duel.Battle.Step(10);
        Assert.That(before - duel.Own.Hero.Hp, isHit ? Is.GreaterThan(giant.m_stampHitAtkPower / 2) : Is.Zero);
    }

    [Test]
    public void A_titans_fists_shake_the_camera()
    {
        const float Blow = 194 / 240f;      // the share of its clip at which they come down
        using var duel = new StageDuel(arena: "st08");
        var giant = (KyStageTitan)KyBattleController.GetStageObject((int)TARGET_TYPE.TITAN, 10)!;
        Assert.That(SceneObject.FindAll<KyCameraShake>(), Is.Empty);
        giant.animator!.Play(Animator.StringToHash("battle00"), 0, Blow - 0.02f);
        duel.Battle.Until(static () => SceneObject.FindAll<KyCameraShake>().Count == 1, "it shakes", 1);
        duel.Battle.Until(static () => SceneObject.FindAll<KyCameraShake>().Count == 0, "it stands still again", 2);
    }

    [Test]
    public void A_titan_that_stands_holds_nobody_between_its_legs()
    {
        const float Standing = 0.68f;       // the share of its clip at which both feet are down
        using var duel = new StageDuel(arena: "st08");
        duel.SendHome(duel.Enemy);
        var giant = (KyStageTitan)KyBattleController.GetStageObject((int)TARGET_TYPE.TITAN, 10)!;
        giant.animator!.Play(Animator.StringToHash("battle00"), 0, Standing);
        duel.Battle.Step(2);
        Vector3 middle = giant.Transform.Position with { Y = 0 };
        duel.Own.Warp(middle + new Vector3(0.1f, 0, 0.1f), Quaternion.Identity, true);
        duel.Battle.Wait(1);
        Assert.That(Vector3.Distance(duel.Own.Transform.Position, middle), Is.GreaterThan(1.1f));
    }

    private static List<KyStageLandFallingFloor> Floors() =>
        [.. SceneObject.FindAll<KyStageLandFallingFloor>().OrderBy(static floor => floor.m_Id)];
}
