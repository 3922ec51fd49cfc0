using battle;
using static Vandrix.MASTER_CARD_ID;
using Mode = Vandrix.KyBattleHeroPdControl.Mode;

namespace Game.Tests;

/// <summary>Guns, the beam, the shower, the rush in stages and the pod: their rules, and what copies make of records.</summary>
public sealed class StreamAndPodTests : SkillFixture
{
    private KyBattlePlayerSkillGauge Gauge => Own.BattlePlayer.m_battlePlayerSkillGauge;

    private static float PlaceOf(KyBattleHeroControl hero) => Vector3.Dot(hero.Transform.Position - Origin, Ahead);

    private static SceneObject Wall(float ahead)
    {
        var wall = new SceneObject("Wall");
        wall.Transform.Position = Origin + Ahead * ahead;
        wall.AddComponent<BoxCollider>().Size = new Vector3(0.5f, 8, 6);
        return wall;
    }

    private void MakeCopy() => Own.BattlePlayer.m_userType = EUserType.Other;

    private int LossIn(float seconds)
    {
        Enemy.Hero.SetHp(Enemy.Hero.MaxHp);
        Battle.Wait(seconds);
        return LossOf(Enemy);
    }

    [Test]
    public void TheHeldStreamWeakensWithDistanceStopsAtWallsAndGivesTheModelBack()
    {
        Begin("gg00");
        Put(Enemy, 3);
        Put(Friend, 1.5f);
        Hold(0.2f);
        int near = LossIn(1.5f);
        Assert.That((Own.Hero.GetSkinnedMeshRenderer()!.Enabled, LossOf(Friend)), Is.EqualTo((false, 0)));

        Put(Enemy, 10);
        Battle.Wait(0.2f);
        Assert.That(LossIn(1.5f), Is.EqualTo(near * 0.575f).Within(15).Percent, "half way from full to 0.15");

        SceneObject wall = Wall(6);
        Battle.Wait(0.2f);
        Assert.That(LossIn(0.6f), Is.Zero);

        EngineObject.Destroy(wall);
        Battle.KnockOut(Own, by: Enemy);
        Battle.Wait(0.3f);
        Assert.That((Own.Hero.GetSkinnedMeshRenderer()!.Enabled, LossIn(0.6f)), Is.EqualTo((false, 0)), "nothing of the fallen is seen");
        Battle.Until(() => !Own.IsDead && Own.Hero.GetSkinnedMeshRenderer()!.Enabled, "the hero is back");
    }

    [Test]
    public void TheSpoutsInHerHandsShakeWheneverSheFires()
    {
        Begin("gg00");
        for (int hold = 0; hold < 2; hold++)
        {
            Hold(0.3f);
            Transform spout = Own.GetComponentInChildren<KyBattleFxVibration>()!.Transform;
            Vector3 before = spout.LocalPosition;
            Battle.Step(2);
            Assert.That(spout.LocalPosition, Is.Not.EqualTo(before));
            Release();
            Battle.Until(() => Own.Hero.IsIdle(), "she has put them away");
        }
    }

    [Test]
    public void AThirdGunReplacesTheOldestAndEachEndsWithItsLife()
    {
        Begin("gg00");
        var guns = Own.GetComponent<KyBattleSkillGatlingGunHero>()!;
        Wall(4);
        Put(Enemy, 6);
        Assert.That(KyBattleController.CheckPlaySpecialAttackCutin(Own));
        for (int i = 0; i < 3; i++) UseSpecial();
        var record = new structure.SyncHeroInfo();
        guns.PrepareSync(record);
        Assert.That(record.gatlingGunSkillStatus!.gatlingGunInfoList.Select(static gun => gun.id), Is.EqualTo((int[])[1, 2]));
        Assert.That((KyBattleController.CheckPlaySpecialAttackCutin(Own), LossOf(Enemy)), Is.EqualTo((false, 0)));

        BattleStage.Find<KyBattleSkillGatlingGunObject>()!.Life = 0.2f;
        Battle.Wait(0.4f);
        Assert.That(guns.GatlingGunObjectCount, Is.EqualTo(1));
    }

    [Test]
    public void ACopysGunFiresAtWhomItIsToldUntilItsOwnerFallsSilent()
    {
        Begin("gg00");
        MakeCopy();
        var guns = Own.GetComponent<KyBattleSkillGatlingGunHero>()!;
        Tell(Gun(7, x: float.NaN), Gun(4), Gun(5));
        Assert.That((guns.GatlingGunObjectCount, LossIn(0.5f)), Is.EqualTo((1, 0)), "an absurd record and a third one are dropped");

        Announce(gun: 9);
        Assert.That(LossIn(0.1f), Is.Zero, "no such gun");
        Announce(gun: 4);
        int one = LossIn(0.1f);
        Assert.That(one, Is.Positive);
        Tell(Gun(4, targets: [Enemy.UserId, Friend.UserId, -5]));
        Assert.That((LossIn(0.8f), LossOf(Friend)), Is.EqualTo((4 * one, 0)), "the record is no second entry");
        Battle.Wait(0.3f);
        Assert.That(LossIn(1), Is.Zero);

        Tell();
        Assert.That(guns.GatlingGunObjectCount, Is.Zero);

        void Announce(int gun) => Own.HandleActionPacket(new MltAction
        {
            actionId = (int)ACTION_ID.OBJECT_ACTIVATE,
            subId = (int)SP_SKILL30,
            id = new structure.Target { id = gun, type = Enemy.UserId },
        });

        void Tell(params structure.GatlingGunInfo[] records)
        {
            var status = new structure.GatlingGunSkillStatus();
            status.gatlingGunInfoList.AddRange(records);
            guns.ApplySync(new structure.SyncHeroInfo { gatlingGunSkillStatus = status });
        }

        static structure.GatlingGunInfo Gun(int id, float x = 0, int[]? targets = null)
        {
            Vector3 place = Origin with { X = x };
            var gun = new structure.GatlingGunInfo { id = id, position = place.ToPosition(), rotationY = 90, damage = 40 };
            gun.targetIds.AddRange(targets ?? []);
            return gun;
        }
    }

    [Test]
    public void AGunBeforeASlopeRaisesItsBarrels()
    {
        Begin("gg00");
        var slope = new SceneObject("Slope");
        slope.Transform.Position = Origin + Ahead * 6;
        slope.Transform.Rotation = Maths.Euler(-25, 90, 0);
        slope.AddComponent<BoxCollider>().Size = new Vector3(8, 0.2f, 10);
        Put(Enemy, -6);
        UseSpecial();
        Assert.That(BattleStage.Find<KyBattleSkillGatlingGunObject>()!.TargetAngle, Is.InRange(-25, -3));
    }

    [Test]
    public void TheBeamHitsAtItsIntervalDrainsTheGaugeAndStaysDryUntilTheNextHold()
    {
        Begin("mc00");
        var beam = (KyHeroActionContinueGeroBeam)Own.HeroActions![0];
        Put(Enemy, 9);
        Gauge.SetCurrentValue(500);
        Hold(0.4f);
        Assert.That((beam.IsShooting, LossOf(Enemy)), Is.EqualTo((true, 0)));
        Battle.Until(() => LossOf(Enemy) > 0, "the first hit", 0.4f);
        int one = LossOf(Enemy);
        Assert.That(LossIn(1.2f), Is.EqualTo(4 * one));
        Assert.That(Gauge.CurrentValue, Is.InRange(380, 450));

        SceneObject wall = Wall(5);
        Battle.Step(2);
        Assert.That(LossIn(0.8f), Is.Zero);
        EngineObject.Destroy(wall);

        Gauge.SetCurrentValue(beam.CostPerSecond + 5);
        Battle.Until(() => Shows("fx_mc00_HA_empty"), "it runs dry", 0.5f);
        Gauge.SetCurrentValue(500);
        Battle.Step(2);
        Assert.That(LossIn(0.8f), Is.Zero);
        Release(1);
        Hold(1);
        Assert.That(LossOf(Enemy), Is.Positive);
        Release();
    }

    [Test]
    public void BucketsFallWhereThePlayerTapsOnlyAfterTheTimeAndTheRestOnTheLastPlace()
    {
        Begin("mc00");
        bool hadFog = SceneLook.Fog;
        Put(Enemy, 11);
        Gauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Own.SpecialAttackLocal();
        Battle.Until(() => Shows("fx_mc00_special_01_display_loop"), "the map is shown");
        Battle.Wait(0.5f);
        Assert.That(SceneLook.Fog, Is.False);
        Tap(Origin - Ahead * 9);
        Tap(Enemy.Transform.Position);
        Battle.Wait(2);
        Assert.That(Shows("fx_mc00_special_04_alert"), Is.False);

        Battle.Until(() => LossOf(Enemy) > 0, "the second bucket");
        int one = LossOf(Enemy);
        Battle.Wait(2.5f);
        Assert.That((LossOf(Enemy), SceneLook.Fog), Is.EqualTo((4 * one, hadFog)));

        Own.GetComponent<KyBattleSkillMapPointingAttack>()!.SyncAttack(new Vector3(float.NaN));
        Assert.That(Shows("fx_mc00_special_04_alert") || Shows("fx_mc00_special_01_display"), Is.False);

        void Tap(Vector3 place)
        {
            Vector3 point = KyBattleController.GetPlayerCamera()!.WorldToScreenPoint(place);
            Battle.Stage.Tap(new Vector2(point.X, point.Y));
        }
    }

    [Test]
    public void KeysLeadAPointerOverTheMapAndChoose()
    {
        Begin("mc00");
        Put(Enemy, 6);
        Gauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Own.SpecialAttackLocal();
        Battle.Until(() => Shows("fx_mc00_special_01_display_pointer"), "the pointer is shown");
        Vector3 before = PointerPlace();
        Press(Key.D, true);
        Battle.Wait(0.2f);
        Press(Key.D, false);
        Assert.That(PointerPlace().X, Is.GreaterThan(before.X + 50));

        Press(Key.Space, true);
        Battle.Step(2);
        Press(Key.Space, false);
        Assert.That(Shows("fx_mc00_special_01_display_lock"));

        static void Press(Key key, bool isDown) =>
            Input.Feed(new InputEvent(isDown ? InputKind.KeyDown : InputKind.KeyUp, Code: (int)key));

        static Vector3 PointerPlace()
        {
            List<Transform> all = SceneObject.FindAll<Transform>();
            Transform pointer =
                all.Find(static one => one.Name.StartsWith("fx_mc00_special_01_display_pointer", StringComparison.Ordinal))!;
            return KyBattleController.GetPlayerCamera()!.WorldToScreenPoint(pointer.Position);
        }
    }

    [Test]
    public void TheRushNeedsAnEnemyInSightAndACopyFollowsEachStageOnce()
    {
        Begin("da00");
        Put(Enemy, 8);
        SceneObject wall = Wall(6);
        Hold(0.9f);
        Release(1.2f);
        Assert.That((LossOf(Enemy), Own.Passive.IsAffectingPassiveSkill()), Is.EqualTo((0, false)));
        Assert.That(PlaceOf(Own), Is.InRange(1, 3));

        EngineObject.Destroy(wall);
        Hold(0.9f);
        Release(1.8f);
        Assert.That((LossOf(Enemy) > 0, PlaceOf(Enemy) > 8.5f, Own.Passive.IsAffectingPassiveSkill()), Is.EqualTo((true, true, true)));

        MakeCopy();
        Assert.That((Follows(50), Follows(50), Follows(51), Follows(51), Follows(49)), Is.EqualTo((false, false, true, false, false)));

        bool Follows(int counter)
        {
            Own.Hero.Resettrg_hero_action_after();
            var told = new structure.AreaBlitzStatus { id = Own.UserId, syncCounter = counter, status = 1, position = Origin.ToPosition() };
            ((ISynchronizableHeroComponent)Own.HeroActions![0]).ApplySync(new structure.SyncHeroInfo { areaBlitzStatus = told });
            return Own.Hero.IsHeroActionAfterTrigger();
        }
    }

    [Test]
    public void ThePodShootsWhomItSeesThenPatchesThenCutsAtEachTaunt()
    {
        Begin("tb00");
        Put(Enemy, 5);
        Battle.Until(() => Shows("fx_tb00_pod_Gatling_bullet"), "it shoots", 1.5f);
        Assert.That(LossIn(1), Is.Positive);
        Wall(3);
        Battle.Step(3);
        Assert.That((Own.PdControl!.GetGatlingTarget() == null, LossIn(1)), Is.EqualTo((true, 0)));

        Put(Enemy, 1.6f);
        Halve(Own);
        int loss = LossOf(Own);
        Own.Taunt();
        Battle.Step(3);
        Assert.That(LossIn(2.7f), Is.Zero);
        Assert.That(loss - LossOf(Own), Is.EqualTo(2 * 0.02f * Own.Hero.MaxHp).Within(2));

        Own.Taunt();
        Assert.That((LossIn(1.5f) > 0, LossOf(Friend)), Is.EqualTo((true, 0)));
        Put(Enemy, -3);
        Battle.Step(3);
        Assert.That(LossIn(1.2f), Is.Zero);
        Own.Taunt();
        Assert.That(Own.PdControl.CurrentMode, Is.EqualTo(Mode.Gatling));
    }

    [Test]
    public void ThePodTakesUpItsModeAgainAfterAFallInTheSpecialOrASneeze()
    {
        Begin("tb00");
        KyBattleHeroPdControl pod = Own.PdControl!;
        Put(Enemy, 12);
        pod.ModeChange();
        Gauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Own.SpecialAttackLocal();
        Battle.Until(() => pod.CurrentMode == Mode.Other, "it follows the special");
        pod.ModeChange();
        Own.Hero.SetHp(0);
        ExpectFallAndReturn();

        Own.MenuContentSpecificHeroOption = true;
        Own.Taunt();
        ExpectFallAndReturn();

        MakeCopy();
        Assert.That((Takes(90, 3), Takes(90, -4), Takes(90, 2), Takes(90, 0)),
            Is.EqualTo((Mode.Repair, Mode.Repair, Mode.Blade, Mode.Blade)));

        void ExpectFallAndReturn()
        {
            Battle.Until(() => Own.Hero.IsDeading(), "she falls");
            Battle.Until(() => Own.Hero.IsIdle(), "she is back", 20);
            Battle.Step(2);
            Assert.That(pod.CurrentMode, Is.EqualTo(Mode.Repair));
        }

        Mode Takes(int counter, int status)
        {
            pod.ApplySync(new structure.SyncHeroInfo { podStatus = new() { id = Own.UserId, syncCounter = counter, status = status } });
            return pod.CurrentMode;
        }
    }

    [Test]
    public void WhoeverKnocksTheDumplingSellerOutIsBlownUpByHerSteamer()
    {
        Begin("cg00");
        Battle.KnockOut(Own, by: Enemy);
        Assert.That(LossIn(1.5f), Is.Zero);
        Assert.That(LossIn(1.5f), Is.Positive);
    }
}
