/*
 * Runs heroes who leave things on the stage or change their own size through whole uses of their
 * skills, and checks reach, duration and clean-up. Begin sets the scene, Put places heroes along
 * the Ahead line, and AheadOf reads positions back on that same line. Count finds components in
 * the whole scene and CountOf finds effects on one hero, so a test can tell that an object and its
 * effect have both ended. Many durations are pinned from two sides, with one assertion shortly
 * before the end and one after it, so changing a wait can move it past the limit it checks.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>The rules of the heroes who fence, spread, stalk and grow.</summary>
public sealed class FieldAndGiantTests : SkillFixture
{
    private const int Yeast = 600325;

    private static int Count<T>() where T : Component => SceneObject.FindAll<T>().Count;

    /// <summary>
    /// Signed distance along Ahead: a hero 4 behind Origin gives -4, and a step sideways changes
    /// nothing.
    /// </summary>
    private static float AheadOf(Component hero) => Vector3.Dot(hero.Transform.Position - Origin, Ahead);
    private static int CountOf(KyBattleHeroControl hero, MASTER_CARD_ID effect) =>
        hero.Hero.GetBuffDebuffList().Count(entry => entry.Effect == effect);

    /// <summary>Lets the own hero run straight ahead with the button down.</summary>
    private static void Dash()
    {
        // Neither the key nor the button is released here, so the run goes on while the caller
        // waits.
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.W));
        PressButton();
    }

    private void FallAndReturn()
    {
        Battle.KnockOut(Own, Enemy);
        // Waiting for the return first keeps the idle check from being answered by the hero's
        // state before it.
        Battle.Until(() => Own.Hero.IsRespawning(), "the hero is back", 20);
        Battle.Until(() => Own.Hero.IsIdle(), "it stands");
    }

    [Test]
    public void The_wig_grows_twice_and_its_strength_outlasts_a_fall()
    {
        Begin("nt00");
        KyBattlePlayerSkillGauge gauge = Own.BattlePlayer.m_battlePlayerSkillGauge;
        float charged = gauge.CurrentValue;
        Battle.Wait(2);
        Assert.That(gauge.CurrentValue, Is.GreaterThan(charged), "the gauge fills outside the lands");

        // Three uses for two levels: the third must leave the level at 2.
        for (int use = 0; use < 3; use++) UseSpecial();
        Assert.That(Own.GetComponent<KyBattleSkillSuperNeet>()!.GetNeetLevel(), Is.EqualTo(2));
        string[] bones = ["hair1", "hair2", "hair3"];
        float[] wigs = [.. bones.Select(bone => Own.Hero.HeroAnimation.FindTransform(bone)!.LocalScale.X)];
        // Of the three hair bones just the last keeps its size; the other two are scaled to
        // nothing.
        Assert.That(wigs, Is.EqualTo(new float[] { 0, 0, 1 }));

        FallAndReturn();
        // With a base of 1 the result is the attack factor itself, taken after the fall to show
        // that both buffs are still there.
        float factor = KyBattleUtility.CalcBuffDebuffParam(1, Own.Hero.GetBuffDebuffList(), EBuffDebuffPotencyType.Attack);
        Assert.That((CountOf(Own, SKILL_HERO_ADD_BUFF), factor > 1.2f), Is.EqualTo((2, true)));
        Assert.That(Shows("fx_nt00_level_02"));
    }

    [Test]
    public void A_hedge_grows_from_the_second_post_on_stops_only_enemies_and_shortens_from_its_oldest_end()
    {
        Begin("gb00");
        var fence = Own.GetComponent<KyBattleSkillTeslaCoilHero>()!;
        // Moved well away first, so that the enemy is not in the way while the posts are planted.
        Put(Enemy, 9);
        Plant(-2);
        // Each hedge joins two posts, so one post gives none, two give one and three give two.
        Assert.That((fence.CoilCount, Count<KyBattleSkillTeslaCoilField>()), Is.EqualTo((1, 0)));
        Plant(2);
        Assert.That((fence.CoilCount, Count<KyBattleSkillTeslaCoilField>()), Is.EqualTo((2, 1)));

        Put(Friend, 1.1f);
        Put(Enemy, 1.5f);
        Battle.Wait(0.6f);
        Assert.That((LossOf(Friend), LossOf(Enemy) > 0), Is.EqualTo((0, true)));
        // The enemy was put at 1.5 and must now stand beyond 2.1, so it was pushed forward and not
        // through to the hero's side.
        Assert.That(AheadOf(Enemy), Is.GreaterThan(2.1f), "pushed out on its own side");

        Plant(4);
        Assert.That((fence.CoilCount, Count<KyBattleSkillTeslaCoilField>()), Is.EqualTo((3, 2)));
        Battle.Until(() => Count<KyBattleSkillTeslaCoilField>() == 0, "both hedges are over", 20);
        Battle.Wait(1);
        // When both hedges are over one post remains, and the hero's own count must agree with
        // what stands in the scene.
        Assert.That((fence.CoilCount, Count<KyBattleSkillTeslaCoil>()), Is.EqualTo((1, 1)));

        void Plant(float aside)
        {
            Own.Warp(Origin + Vector3.UnitZ * aside, Maths.LookRotation(Ahead), true);
            UseSpecial();
        }
    }

    [Test]
    public void Posts_are_built_from_a_record_once_and_not_from_nonsense()
    {
        Begin("gb00");
        var fence = Own.GetComponent<KyBattleSkillTeslaCoilHero>()!;
        var status = new structure.TeslaCoilSkillStatus();
        // Post 1 has no usable position, so it must be refused, and with it field 1, which starts
        // there. Posts 2 and 3 are sound and carry field 2, which leaves two posts and one field.
        status.coilInfoList.Add(new structure.TeslaCoilInfo { id = 1, position = new Vector3(float.NaN).ToPosition() });
        status.fieldInfoList.Add(new structure.TeslaCoilFieldInfo { id = 1, startCoilId = 1, endCoilId = 2, life = 5 });
        status.fieldInfoList.Add(new structure.TeslaCoilFieldInfo { id = 2, startCoilId = 2, endCoilId = 3, life = 1e30f });
        for (int id = 2; id <= 3; id++)
            status.coilInfoList.Add(new structure.TeslaCoilInfo { id = id, position = (Origin + Ahead * (4 * id)).ToPosition() });

        // The same record is applied twice, and the second time must not double anything.
        for (int time = 0; time < 2; time++) fence.ApplySync(new structure.SyncHeroInfo { teslaCoilSkillStatus = status });
        Battle.Wait(1);
        Assert.That((fence.CoilCount, Count<KyBattleSkillTeslaCoilField>()), Is.EqualTo((2, 1)));
        // The record asks for a life of 1e30; the field must cut it to less than 15.
        Assert.That(BattleStage.Find<KyBattleSkillTeslaCoilField>()!.LifeTime, Is.LessThan(15));
    }

    [Test]
    public void Straw_spreads_while_held_stays_at_that_size_and_goes_when_its_hero_stays_away()
    {
        Begin("dn00");
        Put(Enemy, 4.8f);
        Hold(1);
        Release(2);
        // One second of holding doesn't reach the enemy at 4.8, and the two seconds after letting
        // go show that the straw has stopped growing. The longer hold below does reach it.
        Assert.That(CountOf(Enemy, SKILL_SET_DOWN_ATTACK_DEFENCE_SPEED), Is.Zero, "it has stopped short of the enemy");

        Hold(2.6f);
        Release(1);
        Assert.That((Count<KyBattleSkillRange>(), CountOf(Enemy, SKILL_SET_DOWN_ATTACK_DEFENCE_SPEED)), Is.EqualTo((1, 1)));
        Put(Own, -9);
        Battle.Wait(3.5f);
        // The hero is 9 behind by now. The straw still lies after 3.5 seconds and is gone after 6,
        // and the enemy's debuff must go with it.
        Assert.That(Count<KyBattleSkillRange>(), Is.EqualTo(1));
        Battle.Wait(2.5f);
        Assert.That((Count<KyBattleSkillRange>(), CountOf(Enemy, SKILL_SET_DOWN_ATTACK_DEFENCE_SPEED)), Is.EqualTo((0, 0)));
    }

    [Test]
    public void The_crate_takes_the_nearest_enemy_ahead_each_time_and_lets_go_when_it_ends_early()
    {
        Begin("dn00");
        Put(Enemy, -4);
        UseSpecial();
        Assert.That(LossOf(Enemy), Is.Zero, "nobody stands ahead");

        Put(Enemy, 3);
        Put(FarEnemy, 5);
        UseSpecial();
        // Both stand ahead, yet the nearer one alone is taken and loses all its health.
        Assert.That((Enemy.Hero.Hp, LossOf(FarEnemy)), Is.EqualTo((0, 0)));

        Battle.Wait(1);
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        // Started directly, so that the test can step in while the crate is still in flight.
        Own.SpecialAttackLocal();
        Battle.Until(() => FarEnemy.Transform.Position.Y > Origin.Y + 2, "the second one is on its way up");
        var skin = FarEnemy.GetComponentInChildren<SkinnedMeshRenderer>()!;
        Assert.That((skin.Enabled, FarEnemy.Hero.IgnoreGravity), Is.EqualTo((false, true)));
        // Switching the rocket off in mid-flight must give back skin and gravity at once, as no
        // frame is stepped before the check.
        BattleStage.Find<KyBattleSkillVuvudiruRocket>()!.SceneObject.SetActive(false);
        Assert.That((skin.Enabled, FarEnemy.Hero.IgnoreGravity), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_parcel_runs_from_the_fallen_hero_to_the_nearest_enemy_and_bursts()
    {
        Begin("dn00");
        Put(Enemy, 11);
        Battle.KnockOut(Own, Enemy);
        Battle.Wait(3);
        // Three seconds after the fall it has come to about 10, close to the enemy at 11.
        Assert.That(AheadOf(BattleStage.Find<KyBattleSkillTracking>()!), Is.EqualTo(10).Within(1));
        Battle.Until(() => LossOf(Enemy) > 0, "it has burst", 3);
        Assert.That((LossOf(Friend), Count<KyBattleSkillTracking>()), Is.EqualTo((0, 0)));
    }

    [Test]
    public void Toffee_holds_enemies_for_as_long_as_it_lies_and_never_friends()
    {
        Begin("ib00");
        Put(Enemy, 6);
        UseSpecial();
        // The heroes change places after the special, so the freeze comes from what it left lying.
        // It must hold at 1.5 seconds and be over at 4.
        Put(Own, -5);
        Put(Enemy, 0);
        Put(Friend, -4.5f);
        Battle.Wait(1.5f);
        Assert.That((Enemy.Hero.IsFreezeDebuff(false), Friend.Hero.IsFreezeDebuff(false)), Is.EqualTo((true, false)));
        Battle.Wait(2.5f);
        Assert.That(Enemy.Hero.IsFreezeDebuff(false), Is.False);
    }

    /// <summary>
    /// No frame has the number -1, so this case runs at an even pace; the other stretches frame 17
    /// to 0.45 seconds, which must not make the crack skip its end.
    /// </summary>
    [TestCase(-1)]
    [TestCase(17, Description = "a slow frame in the second half of its way")]
    public void The_crack_runs_to_its_end_and_freezes_enemies_there(int slowFrame)
    {
        Begin("dk00");
        Put(Enemy, 15);
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Assert.That(Own.SpecialAttackLocal());
        Battle.Until(() => BattleStage.Find<KyBattleSkillFreezingWave>() != null, "the crack begins");
        for (int frame = 0; frame < 40 && !Enemy.Hero.IsFreezeDebuff(false); frame++)
        {
            Battle.Stage.FrameSeconds = frame == slowFrame ? 0.45f : Stage.Frame;
            Battle.Step();
        }
        Assert.That(Enemy.Hero.IsFreezeDebuff(false));
    }

    [Test]
    public void The_pot_stalks_a_far_enemy_coughs_there_and_leaves_its_heros_records()
    {
        Begin("la00");
        // Taken before the special, because the pot joins the hero's synchronised components while
        // it is out and has to leave them again.
        int parts = Own.SynchronizableHeroComponents.Count;
        Put(Enemy, 13);
        UseSpecial();
        Assert.That(Own.SynchronizableHeroComponents, Has.Count.EqualTo(parts + 1));
        Battle.Until(() => LossOf(Enemy) > 0, "the cloud hurts", 5);
        Battle.Wait(1.5f);
        Assert.That(AheadOf(BattleStage.Find<KyBattleSkillRange>()!), Is.EqualTo(12).Within(1.5));
        // The cloud lies near 12 while the hero is still at 0, so the pot has gone there without
        // her.
        Assert.That(AheadOf(Own), Is.EqualTo(0).Within(0.2));
        Assert.That(Own.SynchronizableHeroComponents, Has.Count.EqualTo(parts));

        FallAndReturn();
        Battle.Wait(1);
        Assert.That(Count<KyBattleSkillLayerStand>(), Is.Zero, "the one that greets her goes too");
    }

    [TestCase("la00", 1.5f, true)]
    [TestCase("db00", 0.9f, false)]
    public void A_long_dash_strikes_whom_it_touches(string hero, float seconds, bool isSpent)
    {
        Begin(hero);
        Put(Own, -12);
        Put(Enemy, -18);
        Put(Friend, -16);
        // Inactive objects are included because the area is still switched off here; Single fails
        // if there is not exactly one match.
        SceneObject area = Own.GetComponentsInChildren<SphereCollider>(includeInactive: true)
            .Single(collider => collider.Name.Contains("_action_", StringComparison.Ordinal)).SceneObject;
        Dash();
        Battle.Until(() => Own.Hero.IsDashing(), "she dashes");
        // Checks 0.2 seconds on either side of the limit: for 1.5 the area must be off at 1.3 and
        // on at 1.7.
        Battle.Wait(seconds - 0.2f);
        Assert.That(area.ActiveSelf, Is.False);
        Battle.Wait(0.4f);
        Assert.That(area.ActiveSelf);

        Enemy.Warp(Own.Transform.Position + Vector3.UnitZ * 0.9f, Quaternion.Identity, true);
        Battle.Step(4);
        // The last value depends on the hero: for la00 the blow uses the area up, for db00 it
        // stays on.
        Assert.That((LossOf(Enemy) > 0, LossOf(Own), area.ActiveSelf), Is.EqualTo((true, 0, !isSpent)));
    }

    [Test]
    public void The_giant_reaches_farther_and_is_small_again_after_her_time_or_a_fall()
    {
        Begin("db00");
        UseSpecial();
        Assert.That((Own.Transform.LocalScale.X, Own.CustomLevel), Is.EqualTo((2f, 1)));
        // The attack area grows less than the body, to 1.6 where the body doubles.
        Assert.That(Own.Transform.Find("AttackArea")!.WorldScale.X, Is.EqualTo(1.6f).Within(0.01));
        Battle.Wait(12);
        Assert.That((Own.Transform.LocalScale.X, Own.CustomLevel), Is.EqualTo((1f, 0)));

        UseSpecial();
        // The fall comes while she is still big, so it has to undo size and level without waiting
        // for her time to run out.
        FallAndReturn();
        Assert.That((Own.Transform.LocalScale.X, Own.CustomLevel), Is.EqualTo((1f, 0)));
    }

    [Test]
    public void Yeast_swells_her_for_one_line_in_which_she_can_do_nothing()
    {
        Begin("db00", Yeast);
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.D1));
        Battle.Step(2);
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.D1));
        // Compared exactly, so the growth has to end on 3.5 itself and not merely near it.
        Battle.Until(() => Own.Transform.LocalScale.X == 3.5f, "she is huge");
        Assert.That((Own.IsSuperHuge, Own.CanSpecialSkillAttack()), Is.EqualTo((true, false)));
        Assert.That(Own.GetComponent<KyBattleSkillSuperHuge>()!.ScaleDownSE, Is.Not.Null);
        var mark = new SceneObject("Mark").AddComponent<KyBattleFxNegateScale>();
        // Without keeping its world placement the mark takes on her scale, so at 3.5 it must
        // shrink to about 0.286 of its own to appear as 1.
        mark.Transform.SetParent(Own.Transform, keepWorldPlacement: false);
        mark.SetHero(Own);
        mark.SetSuperHugeOnly();
        Battle.Step();
        Assert.That(mark.Transform.WorldScale.X, Is.EqualTo(1).Within(0.01), "what marks her does not grow with her");

        // Long frames carry the swelling to its end in coarse steps; the usual length is restored
        // before the shrinking is timed.
        Battle.Stage.FrameSeconds = 0.4f;
        Battle.Until(() => !Own.IsSuperHuge, "it is over");
        Battle.Stage.FrameSeconds = Stage.Frame;
        Battle.Wait(0.3f);
        Assert.That((Own.Transform.LocalScale.X, Own.CanSpecialSkillAttack()), Is.EqualTo((1f, true)));
        Assert.That(mark.Transform.WorldScale.X, Is.EqualTo(1).Within(0.01), "nor does it shrink with her");
    }

    [Test]
    public void Yeast_does_not_cost_her_the_rest_of_her_time_as_a_giant()
    {
        Begin("db00", Yeast);
        UseSpecial();
        Assert.That(Own.SkillAttack(0));
        Battle.Until(() => Own.IsSuperHuge, "she swells");
        Battle.Until(() => !Own.IsSuperHuge, "it is over");
        // Her special must still be running when the swelling ends. She therefore goes back to 2
        // and level 1, and comes down to 1 and level 0 after that time is over as well.
        Assert.That(Own.IsRemainSpecialSkillEndTime());
        Battle.Wait(1.6f);
        Assert.That((Own.Transform.LocalScale.X, Own.CustomLevel), Is.EqualTo((2f, 1)));
        Battle.Until(() => !Own.IsRemainSpecialSkillEndTime(), "her time is over");
        Battle.Wait(2.5f);
        Assert.That((Own.Transform.LocalScale.X, Own.CustomLevel), Is.EqualTo((1f, 0)));
    }

    [Test]
    public void Skittles_shove_an_enemy_out_and_weaken_only_what_passes_through_them()
    {
        Begin("aa00");
        int whole = Strike(Enemy, Own, 100);
        Hold(2);
        Assert.That(AheadOf(Enemy), Is.GreaterThan(3.5f));
        // If a full blow costs 100, one through the skittles must cost between 35 and 55.
        Assert.That(Strike(Enemy, Own, 100), Is.EqualTo(whole * 0.45f).Within(whole * 0.1f));
        Put(FarEnemy, -4);
        // The far enemy strikes from behind, where no skittles stand, so its blow arrives whole.
        Assert.That(Strike(FarEnemy, Own, 100), Is.EqualTo(whole).Within(3));
        Release(0.6f);
        Assert.That(Strike(Enemy, Own, 100), Is.EqualTo(whole).Within(3));
    }

    [Test]
    public void The_hatch_comes_up_before_a_far_friend()
    {
        Begin("aa00");
        Put(Friend, 14);
        Own.Attacks.Allow(true);
        Put(Enemy, -8);
        Own.PrepareSpecial();
        // Aiming needs some frames to choose its target. The friend at 14 must be taken although
        // an enemy stands nearer, at -8.
        Battle.Wait(0.3f);
        Assert.That(Own.SpecialSkillTargetObj, Is.SameAs(Friend.Hero));
        UseSpecial();
        // She comes up at 12, which is 2 short of the friend.
        Assert.That(AheadOf(Own), Is.EqualTo(12).Within(0.3));
    }
}
