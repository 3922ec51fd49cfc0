/*
 * Plays short battles and checks where a thrown or placed effect comes down, whom it hurts and
 * when it is gone. Each test calls Begin with a hero code, sets the heroes out by distance with
 * Put or at a point with Warp, and then acts through Hold and Release, UseSpecial or a direct
 * call. Battle time has to pass before losses, positions or live scene objects are read, because
 * effects travel and run out in battle steps. Enemies are placed on both sides of an expected
 * edge, and a friend often stands in the way to show that it is spared.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>What heroes throw, set down or lay on a land works where it comes down, on whom it should, and for as long.</summary>
public sealed class ThrowsAndLandsTests : SkillFixture
{
    /// <summary>
    /// Begin receives this as a card, so that SkillAttack(0) in the trap test has it to play.
    /// </summary>
    private const int Rake = 120012;

    /// <summary>
    /// Looked up at each access, so it needs Begin first and gives the row that the hero holds at
    /// that moment.
    /// </summary>
    private KySkillParamGrowth Special => Own.HeroReal.HeroSpecialParamGrowth;

    /// <summary>
    /// With the enemy at 4 and the far one at 12, a hold of 0.2 s falls short of both, 0.55 s hits
    /// the near one, and 1.7 s flies over it to the far one. The friend at 5.5 stands close to the
    /// middle landing and must lose nothing.
    /// </summary>
    [TestCase(0.2f, false, false)]
    [TestCase(0.55f, true, false)]
    [TestCase(1.7f, false, true)]
    public void A_pod_flies_the_farther_the_longer_it_is_held(float held, bool hitsNear, bool hitsFar)
    {
        Begin("fg00");
        Put(Enemy, 4);
        Put(Friend, 5.5f);
        Put(FarEnemy, 12);
        Hold(held);
        Release(2.5f);
        Assert.That((LossOf(Enemy) > 0, LossOf(FarEnemy) > 0, LossOf(Friend)), Is.EqualTo((hitsNear, hitsFar, 0)));
        Assert.That(SceneObject.FindAll<KyHeroActionMissileObject>(), Is.Empty);
    }

    /// <summary>
    /// 12 is within reach and 40 is beyond it. NaN has its own case because comparisons such as
    /// "greater than the limit" are false for it, so a plain range check could let it through.
    /// </summary>
    [TestCase(12, 1)]
    [TestCase(40, 0)]
    [TestCase(float.NaN, 0)]
    public void A_throw_that_a_peer_tells_of_must_be_within_reach(float distance, int missiles)
    {
        Begin("fg00");
        // Calls the sync entry directly, with no button held, so the distance comes from the
        // message alone. One step afterwards is enough to see whether a missile was made.
        Own.HeroActions![0].SendSkillForSync(Origin + Vector3.UnitY, Origin + Ahead * distance, 1, 0, 0, 0);
        Battle.Step(1);
        Assert.That(SceneObject.FindAll<KyHeroActionMissileObject>(), Has.Count.EqualTo(missiles));
    }

    [TestCase("fg00")]
    [TestCase("re00")]
    public void A_turret_shoots_at_its_pace_at_enemies_in_range_until_its_time_is_up(string hero)
    {
        Begin(hero);
        Put(Enemy, 14);
        UseSpecial();
        Battle.Wait(1);
        Assert.That(LossOf(Enemy), Is.Zero, "out of range");

        Put(Enemy, 5);
        Battle.Until(() => LossOf(Enemy) > 0, "the first shot", 2);
        int shot = LossOf(Enemy);
        // The first shot has fallen, and 4.6 intervals add four more, which makes five. With a
        // shot of 100 the range is 495 to 550: five points below for rounding, half a shot above
        // for the passive, and a sixth shot would break it.
        Battle.Wait(4.6f * Special.Skill01Param03);
        Assert.That(LossOf(Enemy), Is.InRange(5 * shot - 5, 11 * shot / 2), "a passive may add a little to each");
        Assert.That(LossOf(Friend), Is.Zero);

        Put(Enemy, 14);
        // Some of the turret's time has already gone by, so waiting its full length once more is
        // sure to pass the end.
        Battle.Wait(Special.Skill01Param01);
        Assert.That(SceneObject.FindAll<KyBattleSkillTurretControl>(), Is.Empty);
    }

    [Test]
    public void A_new_puddle_takes_the_place_of_the_last()
    {
        Begin("fa00");
        Put(Enemy, 3.5f);
        Put(FarEnemy, 11);
        Hold(0.55f);
        Release(1.5f);
        Assert.That(Slowed(), Is.EqualTo((true, false)));
        Hold(1.6f);
        Release(2);
        // The near enemy must have lost its slowdown as well. If the first puddle still lay there,
        // this would read (true, true).
        Assert.That(Slowed(), Is.EqualTo((false, true)));

        (bool, bool) Slowed() =>
            (Enemy.Hero.HasBuffDebuffByEffectId(SKILL_SET_DOWN_SPEED), FarEnemy.Hero.HasBuffDebuffByEffectId(SKILL_SET_DOWN_SPEED));
    }

    [TestCase("fg00")]
    [TestCase("yk00")]
    public void A_throw_counts_as_charged_once_it_reaches_the_target(string hero)
    {
        Begin(hero);
        Put(Enemy, 9);
        Hold(0.7f);
        Assert.That(IsCharged(), Is.False);
        // The button is still down here: 0.7 s was too short for a target at 9, and holding on for
        // up to another second must close the gap. Release comes only afterwards.
        Battle.Until(IsCharged, "it reaches", 1);
        Release(2.5f);
        Assert.That(LossOf(Enemy), Is.Positive);

        // A computer player aims anew all the time; a person who steers gives the target up.
        bool IsCharged()
        {
            // The target is set just before the reading because the answer depends on it.
            KyBattleController.SetVandrixTarget(Own, Enemy.Hero);
            return Own.IsHeroActionCharged;
        }
    }

    [Test]
    public void The_whirl_draws_an_enemy_towards_its_middle()
    {
        Begin("yk00");
        Put(Enemy, 7.8f);
        Put(Friend, 12);
        Hold(1.7f);
        Release(2.5f);
        // From 7.8 the enemy has to move at least 0.7 ahead. A range is given, not a point, since
        // the pull stops before the exact middle.
        Assert.That(AheadOf(Enemy), Is.InRange(8.5f, 10), "its eye is calm");
        Assert.That(AheadOf(Friend), Is.EqualTo(12).Within(0.1f));
        Assert.That(LossOf(Enemy), Is.Positive);
    }

    [TestCase(-1)]
    [TestCase(2, Description = "a slow frame early in its flight")]
    [TestCase(9, Description = "and one late in it")]
    public void A_trap_is_tossed_ahead_and_works_where_it_lands(int slowFrame)
    {
        Begin("yk00", Rake);
        Put(Enemy, 14);
        Assert.That(Own.SkillAttack(0));
        Battle.Until(() => BattleStage.Find<KyBattleFxMineBombSetSkill>() != null, "the trap flies");
        // With -1 the loop does not run at all. With 2, frames 0 and 1 are normal and the third
        // lasts 0.45 s; with 9, nine normal frames come before the long one.
        for (int frame = 0; frame <= slowFrame; frame++)
        {
            Battle.Stage.FrameSeconds = frame == slowFrame ? 0.45f : Stage.Frame;
            Battle.Step();
        }
        // Without this the rest of the test would go on in steps of 0.45 s.
        Battle.Stage.FrameSeconds = Stage.Frame;
        Battle.Until(() => SceneObject.FindAll<KyBattleSkillRange>().Count > 0, "the trap has landed", 4);
        Assert.That(Vector3.Distance(SceneObject.FindAll<KyBattleSkillRange>()[0].Transform.Position, Origin + Ahead * 6),
            Is.LessThan(1.5f));
        // The enemy has waited at 14 so far, out of the trap's way. It is moved onto the landing
        // place only once the thrower is idle, which also proves that the toss lets her go.
        Battle.Until(() => Own.Hero.IsIdle(), "she is free again", 3);
        Put(Enemy, 6);
        Battle.Until(() => LossOf(Enemy) > 0, "it goes off", 3);
    }

    [Test]
    public void A_mine_pops_for_an_enemy_alone_and_a_new_ring_sets_the_old_one_off()
    {
        Begin("yk00");
        Put(Enemy, 14);
        UseSpecial();
        Battle.Wait(1);
        List<KyBattleFxMineBomb> ring = SceneObject.FindAll<KyBattleFxMineBomb>();
        Assert.That(ring, Has.Count.EqualTo(8));
        // The position is copied with its height set to zero, so that heroes can be warped there
        // even after the mine itself has popped.
        Vector3 place = ring.MaxBy(static mine => mine.Transform.Position.X)!.Transform.Position with { Y = 0 };

        Friend.Warp(place, Quaternion.Identity, true);
        // Neither 99 nor -7 can be a place in a ring of eight, so both reports must be ignored and
        // the count below must stay at eight.
        Own.MineBombDeploy!.ApplySync(99, KyBattleFxMineBombDeploy.Touched);
        Own.MineBombDeploy.ApplySync(-7, KyBattleFxMineBombDeploy.Touched);
        Battle.Wait(2.5f);
        Assert.That(SceneObject.FindAll<KyBattleFxMineBomb>(), Has.Count.EqualTo(8));

        Put(Friend, -1.8f);
        Enemy.Warp(place, Quaternion.Identity, true);
        Battle.Until(() => LossOf(Enemy) > 0, "it pops", 1);
        // Taking the enemy away at once keeps it from touching a second mine, which would spoil
        // the count of seven.
        Put(Enemy, 14);
        Battle.Wait(2);
        Assert.That(SceneObject.FindAll<KyBattleFxMineBomb>(), Has.Count.EqualTo(7));

        UseSpecial();
        Battle.Wait(3);
        // If the old ring were left lying, seven old and eight new mines would make 15. The second
        // condition makes sure that the eight are really new ones.
        Assert.That(SceneObject.FindAll<KyBattleFxMineBomb>(), Has.Count.EqualTo(8).And.None.Matches<KyBattleFxMineBomb>(ring.Contains));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void The_hole_takes_the_enemy_that_stays_in_it(bool flees)
    {
        Begin("fa00");
        Put(Enemy, 8);
        Put(Friend, 6.5f);
        UseSpecial();
        Assert.That(Enemy.Hero.Hp, Is.Positive, "there is a warning first");
        // Fleeing is possible only because the hole does not strike at once, which the line above
        // has checked.
        if (flees) Put(Enemy, -6);
        Battle.Wait(5);
        Assert.That((Enemy.Hero.Hp > 0, LossOf(Friend)), Is.EqualTo((flees, 0)));
    }

    [TestCase(1f, true)]
    [TestCase(0.2f, false)]
    public void The_bubble_grows_with_his_life_and_leaves_him_one_point(float life, bool reaches)
    {
        Begin("km00");
        Vector3 land = KyBattleController.GetAllLandPoint()![2].Transform.Position;
        Own.Warp(land - Vector3.UnitZ * 5, Quaternion.Identity, true);
        Friend.Warp(land + Ahead * 2.5f, Quaternion.Identity, true);
        FarEnemy.Warp(land - Ahead * 2.5f, Quaternion.Identity, true);
        // This enemy stands 9.3 from the land's middle, near the edge of a full-life bubble, so it
        // is hit at full life and missed at a fifth of it. FarEnemy is the closer of the two here,
        // at 2.5.
        Enemy.Warp(land + Vector3.UnitZ * 9.3f, Quaternion.Identity, true);
        Own.Hero.SetHp((int)(Own.Hero.MaxHp * life));
        UseSpecial();
        Battle.Wait(3);
        Assert.That((Own.Hero.Hp, LossOf(Friend), LossOf(Enemy) > 0), Is.EqualTo((1, 0, reaches)));
        // Holds in both cases: when the bubble does not reach Enemy its loss is 0, and FarEnemy
        // must still have lost something.
        Assert.That(LossOf(FarEnemy), Is.GreaterThan(LossOf(Enemy)), "it is strongest in the middle");
    }

    [Test]
    public void A_hemmed_land_shrinks_and_is_kept_small_for_a_while()
    {
        Begin("or00");
        KyStageLand land = KyBattleController.GetAllLandPoint()![2];
        KyBattleController.NotifyCompleteCapture(land, Enemy);
        // The area is set to its maximum so that there is something to shrink, and the old maximum
        // is kept for comparison.
        float largest = land.AreaSize = land.MaxAreaSize;
        UseSpecial();
        Battle.Wait(2);
        Assert.That(land.MaxAreaSize, Is.EqualTo(largest / 2).Within(0.01f));
        Assert.That(land.AreaSize, Is.LessThan(largest / 2));
        // Two seconds of the effect are already over, so its full length from here runs past the
        // end.
        Battle.Wait(Special.Skill03Param01);
        Assert.That(land.MaxAreaSize, Is.EqualTo(largest));
        Assert.That(Shows("fx_or00_special_06_area"), Is.False);
    }

    [TestCase(2, true)]
    [TestCase(12, false, Description = "the last host has seen to it; this client was away when that was told")]
    public void A_new_host_hems_the_land_only_if_the_last_one_cannot_have(float later, bool hems)
    {
        Begin("or00");
        KyStageLand land = KyBattleController.GetAllLandPoint()![2];
        KyBattleController.NotifyCompleteCapture(land, Enemy);
        float largest = land.MaxAreaSize;
        // Makes this client a guest, and the next line makes the hero another client's. The report
        // about the land is therefore merely heard, and must change nothing until this client
        // becomes host.
        Battle.Manager.ChangeHost(newHostId: -1);
        Own.BattlePlayer.m_userType = EUserType.Other;
        Own.GetComponent<KyBattleSkillLandSizeMaxChange>()!.ApplySync(new structure.SyncHeroInfo
        {
            vuzirLandSizeStatus = new() { targetLand = KyNetworkUtility.CreateTargetId(land), skillLinkId = 7 },
        });
        Battle.Wait(later);
        Assert.That(land.MaxAreaSize, Is.EqualTo(largest), "a guest changes no land");
        Battle.Manager.ChangeHost(Battle.Manager.UserId);
        Battle.Wait(1);
        // After 2 s the new host still has to do the work, and after 12 s it must leave the land
        // as it is.
        Assert.That(land.MaxAreaSize < largest, Is.EqualTo(hems));
    }

    [Test]
    public void The_wedding_nozzle_gives_way_to_the_star_and_the_thin_one_by_turns()
    {
        Begin("nh00");
        // The first special passes through 472 to 471 and the second through 472 back to 470.
        // Doing both in one battle shows that the turns alternate.
        foreach (int next in (int[])[471, 470])
        {
            UseSpecial();
            Battle.Until(() => Own.HeroReal.HeroRecordLink.id == 472, "she has unpacked the hamper", 5);
            Battle.Wait(Special.Skill02Param01 + 2);
            Assert.That(Own.HeroReal.HeroRecordLink.id, Is.EqualTo(next));
        }
    }

    [TestCase(470)]
    [TestCase(471)]
    public void The_hamper_falls_beside_the_land_that_she_faces_whichever_nozzle_she_holds(int form)
    {
        Begin("nh00");
        KyStageLand land = KyBattleController.GetAllLandPoint()![2];
        // The passive takes 1 for form 471 and 2 for 470. It is skipped when the hero already
        // holds the wanted form.
        if (Own.HeroReal.HeroRecordLink.id != form) Own.Passive.ExecPassiveSkill([form == 471 ? 1 : 2]);
        Battle.Until(() => Own.HeroReal.HeroRecordLink.id == form, "she has changed the nozzle", 2);
        Own.Warp(land.Transform.Position - Vector3.UnitZ * 14, Quaternion.Identity, true);
        Own.Attacks.Allow(true);
        Own.PrepareSpecial();
        Battle.Wait(0.3f);
        UseSpecial();
        Assert.That(Own.Aim.LastSpecialTarget, Is.SameAs(land));
    }

    [Test]
    public void He_heals_once_a_second_while_he_fishes_for_pickles()
    {
        Begin("ar00");
        Put(Enemy, 6.5f);
        // At full life there would be no room for the healing to show.
        Halve(Own);
        int before = Own.Hero.Hp;
        Hold(3.8f);
        Release(2);
        // A hold of 3.8 s contains three whole seconds, so three heals of 2% are due: with 5000
        // points that is 300. The tolerance of 3 leaves a point of rounding for each.
        Assert.That(Own.Hero.Hp - before, Is.EqualTo(3 * 0.02f * Own.Hero.MaxHp).Within(3));
        Assert.That(LossOf(Enemy), Is.Positive);
        Assert.That(SceneObject.FindAll<KyHeroActionMissileObject>(), Is.Empty);
    }

    [Test]
    public void The_dough_rolls_an_enemy_to_its_end_and_lets_go()
    {
        Begin("ba00");
        Put(Enemy, 3);
        Hold(1.6f);
        Release(3);
        Assert.That(AheadOf(Enemy), Is.InRange(8.5f, 12));
        Assert.That(Enemy.Hero.IsIdle() && Own.Hero.IsIdle());
        Assert.That(LossOf(Enemy), Is.Positive);
    }

    [Test]
    public void The_dough_shows_at_every_throw_for_as_long_as_it_rolls()
    {
        Begin("ba00");
        Put(Enemy, -8);
        List<(float Seconds, bool IsSeen)> rolls = [];
        foreach (float held in (float[])[1.5f, 0.55f, 1.5f])
        {
            Hold(held);
            // No time is left after the release, so that the count of frames begins when the roll
            // does.
            Release(0);
            Battle.Until(() => Own.Hero.IsHeroActionAfter(), "he rolls", 2);
            int frames = 0;
            bool isSeen = false;
            // The limit of 200 frames makes a roll that never ends fail the test and not hang it.
            for (; Own.Hero.IsHeroActionAfter() && frames < 200; frames++)
            {
                Battle.Step();
                isSeen |= SceneObject.FindAll<KyHeroActionSawarabiDamageField>().Exists(static strip =>
                    strip.GetComponentsInChildren<ParticleSystem>().Any(static one => one.ParticleCount > 0));
            }
            // At 30 frames a second, 45 frames are 1.5 s. Rounding to a tenth forgives one frame
            // more, since 46 gives 1.53.
            rolls.Add((MathF.Round(frames / 30f, 1), isSeen));
        }
        Assert.That(rolls, Is.EqualTo(new[] { (1.5f, true), (1f, true), (1.5f, true) }));
    }

    /// <summary>
    /// Signed distance along Ahead, negative behind the origin; height and sideways drift do not
    /// count.
    /// </summary>
    private static float AheadOf(KyBattleHeroControl hero) => Vector3.Dot(hero.Transform.Position - Origin, Ahead);
}
