using System.Numerics;
using structure;

namespace Game.Tests;

/// <summary>A hero that another client owns: here the friend stands for the copy of the player's hero.</summary>
public sealed class HeroCopyTests : HeroFixture
{
    /// <summary>The owner tells of itself three times a second, and at once when it starts or stops.</summary>
    private const int SyncFrames = 9;

    private int m_lastStick;

    private KyBattleHeroControl Copy => Battle.Friends[0];
    private float Gap => Vector3.Distance(Place, Copy.Transform.Position);

    [SetUp]
    public void MakeCopy()
    {
        StartMatch();
        Copy.BattlePlayer.m_userType = EUserType.Other;
        Copy.IgnoreDischarge = Own.IgnoreDischarge = true;
        Copy.Warp(Place, Own.Transform.Rotation, true);
    }

    [Test]
    public void ACopyRunsWithItsOwnerAndComesToRestWhereThatStands()
    {
        foreach (Key key in (Key[])[Key.W, Key.A, Key.S])
        {
            Down(key);
            for (int frame = 0; frame < 30; frame++)
            {
                StepAndSync(frame);
                Assert.That(Gap, Is.LessThan(1.5f));
            }
            Assert.That(Copy.Hero.IsMoving());
            Up(key);
        }
        for (int frame = 0; frame < 90; frame++) StepAndSync(frame);
        Assert.That(Copy.Hero.IsIdle());
        Assert.That(Gap, Is.LessThan(0.1f));
        Assert.That(Maths.Angle(Own.Transform.Rotation, Copy.Transform.Rotation), Is.LessThan(3));
    }

    [TestCase(11.9f, false)]
    [TestCase(12.1f, true)]
    public void OnlyAFarCopyIsPutThereAtOnce(float distance, bool jumps)
    {
        Vector3 told = Place + Vector3.UnitX * distance;
        Copy.SetRemotePos(told, Vector3.Zero, -1);
        Battle.Step();
        Assert.That(Vector3.Distance(Copy.Transform.Position, told) < 0.1f, Is.EqualTo(jumps));
        Battle.Wait(6);
        Assert.That(Vector3.Distance(Copy.Transform.Position, told), Is.LessThan(0.1f));
    }

    /// <summary>A warp or a gate has taken its owner out of a pull, which each client works out by itself.</summary>
    [Test]
    public void ACopyThatIsPutFarAwayIsNotDraggedBackByAPull()
    {
        Copy.Pull(Place + Vector3.UnitX * 4, PULL_PRIORITY.SKILL);
        Battle.Step(3);
        Vector3 told = Place + Vector3.UnitX * 16;
        Copy.SetRemotePos(told, Vector3.Zero, -1);
        Battle.Step(5);
        Assert.That(Vector3.Distance(Copy.Transform.Position, told), Is.LessThan(0.1f));
    }

    [Test]
    public void ACopyBehindAFenceIsPutBesideItsStandingOwner()
    {
        Vector3 told = Place;
        var fence = new SceneObject("Fence") { Layer = LayerMask.NameToLayer("StageCollider") };
        fence.Transform.Position = told + new Vector3(0.6f, 1, 0);
        fence.AddComponent<BoxCollider>().Size = new Vector3(0.2f, 2, 8);
        Copy.Warp(told + Vector3.UnitX * 1.2f, Own.Transform.Rotation, true);
        Copy.SetRemotePos(told, Vector3.Zero, Stage.Frame);
        Battle.Wait(0.8f);
        Assert.That(Gap, Is.GreaterThan(0.9f));
        Battle.Wait(0.6f);
        Assert.That(Gap, Is.LessThan(0.1f));
    }

    [Test]
    public void NumbersThatAreNoneMoveNobody()
    {
        var nowhere = new Vector3(float.NaN, float.PositiveInfinity, 0);
        Copy.SetRemotePos(nowhere, Vector3.Zero, 0);
        Copy.SetRemotePos(Place, nowhere, 0);
        Copy.SetRemoteRot(float.NaN);
        Copy.SetTarget(nowhere, null, false, false);
        Copy.MergeInput([new Stick { id = 1, x = float.NaN, timer = 1 }]);
        Copy.DashSkillJump(true, Place, Place, nowhere);
        Battle.Step(10);
        Assert.That(Gap, Is.LessThan(0.1f));
        Assert.That(Copy.Hero.RotY, Is.EqualTo(90).Within(1));
    }

    [Test]
    public void InputIsPlayedForAsLongAsItLastedAndTheLastOneStays()
    {
        Copy.MergeInput(
        [
            new Stick { id = 1, x = 1, timer = 0.5f },
            new Stick { id = 2, z = 1, timer = 0.01f },
            new Stick { id = 3, x = -1, timer = 0.1f },
        ]);
        Battle.Step(13);
        Assert.That(Copy.MoveDir, Is.EqualTo(Vector3.UnitX));
        Battle.Step(30);
        Assert.That(Copy.MoveDir, Is.EqualTo(-Vector3.UnitX));
    }

    [Test]
    public void ACopyDiesAndLivesAsItIsTold()
    {
        Copy.Hero.SetHp(0);
        Battle.Step(5);
        Assert.That(Copy.IsDead, Is.False, "only the owner decides that");
        Copy.SyncDeadState(true);
        Battle.Wait(7);
        Assert.That(Copy.Hero.IsDeading(), "and when it comes back");
        Copy.Hero.ResetDamage();
        Copy.SyncDeadState(false);
        Battle.Until(Copy.Hero.IsIdle, "it stands again");
    }

    [Test]
    public void AFreezeCountsAsSoonAsACopyIsNoLongerInvincible()
    {
        Duel.Give(Copy, MASTER_CARD_ID.SKILL_FREEZE, seconds: 5, value: 0);
        Copy.Hero.m_MutekiTimer = 0.5f;
        Battle.Wait(0.3f);
        Assert.That(Copy.Hero.IsFreezeDebuff(false), Is.False);
        Battle.Wait(0.4f);
        Assert.That(Copy.Hero.IsFreezeDebuff(false));
    }

    [Test]
    public void OnlyAnOwnerGivesTheBuffsOfItsCardAsItBegins()
    {
        KyCardReal card = Copy.BattlePlayer.GetCardReal(2)!;
        card.MdCardSkillRecordLink!.area_shape = (int)MASTER_HERO_ID.AREA_FRIEND;
        KyBattleController.NotifyExecCardSkill(Copy, 2);
        Assert.That(Copy.Hero.GetBuffDebuffListBySkillId(card.MdCardSkillRecordLink.id), Is.Empty);
        Assert.That(KyBattleBuffDebuffManager.ExecCardSkill(Copy, new battle.MltAction { subId = 2 }));
    }

    /// <summary>Hands the copy what a sync record tells of its owner's movement, in the order in which one is applied.</summary>
    private void StepAndSync(int frame)
    {
        Battle.Step();
        if (frame % SyncFrames != 0 && !Own.IsNeedSyncNow) return;
        Own.ResetNeedSyncNowFlag();
        Copy.SetTarget(Own.TargetPos, Own.TargetObj, Own.IsInputDash, Own.IsSyncDash);
        Copy.SetRemotePos(Place, Body.Speed, Stage.Frame);
        Copy.SetRemoteRot(Own.Transform.EulerAngles.Y);
        Copy.MergeInput([new Stick { id = ++m_lastStick, x = Own.MoveDir.X, z = Own.MoveDir.Z, timer = Stage.Frame }]);
        Copy.SetSyncCatchWall(Own.IsCatchWall);
    }
}
