/*
 * Moves heroes by their own actions and checks where they end, what stops them and which targets
 * they refuse. Tests start with Begin, or with BeginAlone when the enemy would be in the way, and
 * Act plays a whole action from hold to rest. Hold and Release are used apart when something must
 * happen in between, such as a stun, a blow or a knock-out. HearOfRelease turns the hero into
 * another client's copy, to test how it follows messages. Results are mostly read through Gone,
 * which counts from the fixed origin, so a hero is put back to 0 before it is measured again.
 */
using static Vandrix.MASTER_CARD_ID;
using ATK_ATTR = battle.ATK_ATTR;

namespace Game.Tests;

/// <summary>How far the actions that move their hero take it, where they stop, and what they refuse.</summary>
public sealed class WarpAndLeapTests : SkillFixture
{
    /// <summary>The button takes the hero a step ahead before its action begins.</summary>
    private const float Step = 0.5f;

    /// <summary>
    /// Signed distance from the origin, not from where the last action began. It includes the step
    /// that the button causes, which expected values add as Step or cover by their tolerance.
    /// </summary>
    private float Gone => Vector3.Dot(Own.Transform.Position - Origin, Ahead);
    /// <summary>
    /// A hero vanishes by having its hip bone scaled to zero, so the scale of that bone tells
    /// whether it can be seen.
    /// </summary>
    private bool IsSeen => Own.Hero.HeroAnimation.FindTransform("Character1_Hips")!.LocalScale != Vector3.Zero;

    [TestCase("rr00")]
    [TestCase("tt00")]
    [TestCase("dk00")]
    [TestCase("fn00")]
    [TestCase("oa00")]
    public void The_hero_ends_at_the_circle_that_its_hold_has_moved_out(string hero)
    {
        BeginAlone(hero);
        KySkillParamGrowth row = Own.HeroReal.HeroActionParamGrowth;
        Act(0.05f);
        Assert.That(Gone, Is.LessThan(Step), "let go too early");
        Put(Own, 0);

        // The middle of the two distances belongs to the middle of the two hold times, as the
        // circle moves out evenly. If the times were 0.4 and 1.2 s and the distances 3 and 9, a
        // hold of 0.8 s would lead to 6, plus the step.
        float halfWay = (row.SkillParamLink!.area_param2 + row.SkillParamLink.area_param3) / 2;
        Act((row.Skill01Param01 + row.Skill01Param02) / 2);
        Assert.That(Gone, Is.EqualTo(halfWay + Step).Within(1));
        // A warp or leap may hide the hero and take over gravity and discharge while it lasts, so
        // these must be back to normal at its end.
        Assert.That((IsSeen, Own.IgnoreDischarge, Own.Hero.IsOverrideGravity), Is.EqualTo((true, false, false)));
    }

    [TestCase("fn00", true)]
    [TestCase("dk00", false)]
    public void A_full_hold_goes_off_by_itself_for_some(string hero, bool goesOff)
    {
        BeginAlone(hero);
        // Held 0.2 s past the full charge and not released, so a hero that is in the after phase
        // has gone off without the button.
        Hold(Own.HeroReal.HeroActionParamGrowth.Skill01Param02 + 0.2f);
        Assert.That(Own.Hero.IsHeroActionAfter(), Is.EqualTo(goesOff));
    }

    [Test]
    public void A_leap_that_is_over_leaves_the_switches_of_others_alone()
    {
        BeginAlone("rr00");
        Act(0.4f);
        // Set after the leap has ended, as another skill might do. If the finished leap went on
        // tidying up, it would clear them within the three steps.
        Own.Hero.IsOverrideGravity = Own.IgnoreDischarge = true;
        Battle.Step(3);
        Assert.That((Own.Hero.IsOverrideGravity, Own.IgnoreDischarge), Is.EqualTo((true, true)));
    }

    [Test]
    public void Whirra_bounds_as_far_as_each_level_shows()
    {
        BeginAlone("sk00");
        foreach ((float held, float shown) in new[] { (0.4f, 5.5f), (1f, 9f), (1.6f, 13f) })
        {
            Put(Own, 0);
            Act(held);
            // The shown distance counts the reach of the landing, so for 9 the hero itself has to
            // stand at about 6.8.
            Assert.That(Gone + 2.2f, Is.EqualTo(shown).Within(1), $"after {held} s, with the reach of the landing");
        }
    }

    [Test]
    public void Tollo_slides_as_far_as_he_has_charged_until_he_is_pushed()
    {
        BeginAlone("bm00");
        var action = (KyHeroActionChargeLengthChange)Own.HeroActions![0];
        // The three values fit a length that starts at 3, grows by 6 a second and stops at 12:
        // 0.75 s gives 3 + 4.5 = 7.5, and 9 s is cut to 12.
        Assert.That(new[] { 0, 0.75f, 9 }.Select(action.CalculationLength), Is.EqualTo(new[] { 3, 7.5f, 12 }));
        Act(1.6f);
        Assert.That(Gone, Is.EqualTo(12).Within(1.5f));

        Put(Own, 0);
        Hold(1.6f);
        Release(0.2f);
        // Struck 0.2 s into a full slide, he must stop short of 5 where 12 was due.
        Strike(Enemy, Own, 1, EffectList.Of(SKILL_MID_DAMAGE, PlainRow, 1, 1));
        Battle.Wait(1.5f);
        Assert.That(Gone, Is.LessThan(5));
        // The slide's collider and push callback must go even when it is broken off, or a later
        // push would still reach them.
        Assert.That(Own.Transform.Find("BM00_HA_collider") == null && Own.OnPushFromDamageCallback is null);
    }

    [TestCase(3, false, 3)]
    [TestCase(3, true, 0)]
    [TestCase(9, false, 0)]
    public void Coddla_comes_out_on_a_wall_unless_it_is_too_high_or_she_stands_under_a_roof(float wall, bool hasRoof, float height)
    {
        BeginAlone("oa00");
        // The block is centred at half its height so that it stands on the ground. It spans 5 to
        // 15 ahead, which is why a refused climb ends between 4 and 5, just before its face.
        Block(new Vector3(10, wall / 2, 0), new Vector3(10, wall, 4));
        // A thin slab over 3 to 5 ahead, with its underside at 4.4, higher than the top of the 3
        // high wall.
        if (hasRoof) Block(new Vector3(4, 4.5f, 0), new Vector3(2, 0.2f, 4));
        Act(1.2f);
        Assert.That(Own.Transform.Position.Y - Origin.Y, Is.EqualTo(height).Within(0.1f));
        Assert.That(Gone, height > 0 ? Is.GreaterThan(8) : Is.InRange(4, 5));
    }

    [TestCase("oa00", 0.1f)]
    [TestCase("dk00", 0.2f)]
    [TestCase("fn00", 0.6f)]
    public void Who_is_stunned_between_two_places_is_seen_again(string hero, float unseenAfter)
    {
        BeginAlone(hero);
        Hold(0.45f);
        Release(0);
        Battle.Until(() => !IsSeen, "the hero has vanished", unseenAfter + 0.3f);
        var stun = new KySkillParamGrowth.Parameter { skillType = (int)SKILL_STAN, param1 = 2 };
        // The stun must still be on half a second later, so that being visible is due to the
        // broken-off warp and not to the hero's recovery.
        KyBattleUtility.GiveBuffDebuff(Own, Skill(Row(SKILL_STAN)), stun, Enemy.UserId, ESkillSourceType.Card);
        Battle.Wait(0.5f);
        Assert.That((Own.Hero.IsStan(), IsSeen), Is.EqualTo((true, true)));
    }

    [Test]
    public void Coddla_goes_in_by_one_hatch_and_out_by_another_also_after_she_fell_between_them()
    {
        BeginAlone("oa00");
        Hold(0.45f);
        Release(0);
        Battle.Until(() => !IsSeen, "she has vanished", 0.4f);
        // She falls while hidden, after going in and before coming out, so the warp never reaches
        // its normal end.
        Battle.KnockOut(Own, Enemy);
        Battle.Until(() => !Own.IsDead && Own.Hero.IsIdle(), "she is back", 15);
        foreach (float held in new[] { 1.2f, 0.45f })
        {
            Put(Own, 0);
            Hold(held);
            Release(0);
            HashSet<Vector3> hatches = [];
            Battle.Until(() =>
            {
                // The condition also gathers positions at each check, so hatches that show only
                // briefly are counted. A set keeps equal positions once; a hatch left over from
                // the interrupted warp would make a third.
                hatches.UnionWith(SceneObject.FindAll<Transform>()
                    .Where(static one => one.SceneObject.ActiveInHierarchy && one.Name.StartsWith("fx_oa00_telepo_gate", StringComparison.Ordinal))
                    .Select(static one => one.Position));
                return Own.Hero.IsIdle();
            }, "she has come out");
            Assert.That(hatches, Has.Count.EqualTo(2), $"after {held} s");
        }
    }

    [Test]
    public void Stooka_is_not_caught_between_two_places()
    {
        Begin("fn00");
        var hunt = Enemy.SceneObject.AddComponent<KyBattleSkillVuvudiruRocketHelper>();
        hunt.SetUp(Enemy, Skill(Row(SKILL_ACADEMY_PUNISHMENT, range: 20)), 1, 1);
        // The friend is moved beyond the hunt's range of 20. With it gone, a missing target can
        // only mean that the vanished hero was passed over.
        Put(Friend, -30);
        Hold(0.45f);
        Release(0);
        Battle.Until(() => !IsSeen, "she has vanished", 1);
        hunt.Target();
        Assert.That(hunt.CaptureTarget, Is.Null);
        Battle.Until(() => IsSeen, "she is back", 2);
        hunt.Target();
        Assert.That(hunt.CaptureTarget, Is.SameAs(Own.Hero));
    }

    [Test]
    public void Stooka_strikes_the_harder_the_farther_but_stays_home_when_she_is_sent_there()
    {
        Begin("fn00");
        // Measures one strike from a fresh start: the enemy must be idle and its damage reset, or
        // the loss of the earlier strike would be counted again.
        int LossAt(float distance, float held)
        {
            Battle.Until(() => Enemy.Hero.IsIdle(), "the enemy stands");
            Enemy.Hero.ResetDamage();
            Put(Own, 0);
            Put(Enemy, distance);
            Act(held);
            Assert.That(Gone, Is.EqualTo(distance - 1.2f).Within(0.7f), "she stands beside it");
            return LossOf(Enemy);
        }
        int near = LossAt(4.5f, 0.3f);
        Assert.That(LossAt(12, 1.25f), Is.GreaterThan(near * 1.3f));

        Put(Own, 0);
        Hold(0.8f);
        Release(0.2f);
        Strike(Enemy, Own, 1, EffectList.Of(SKILL_RETURN_NO_HEAL, PlainRow));
        Battle.Wait(0.2f);
        // Taken just after the return has put her home. The warp that was under way must not carry
        // her off in the 1.5 s that follow.
        Vector3 home = Own.Transform.Position;
        Battle.Wait(1.5f);
        Assert.That(Vector3.Distance(Own.Transform.Position, home), Is.LessThan(1));
    }

    [Test]
    public void Tagget_tags_by_the_kind_of_hit_and_stands_behind_the_tagged()
    {
        Begin("dq00");
        Put(Enemy, 8);
        var pursuit = (KyHeroActionTeleportAttackPursue)Own.HeroActions![0];
        // Offers a tag and reads back who is tagged now, so a refused offer shows as the earlier
        // target. The asserts below build on one another, and their order matters.
        KyBattleObject? After(KyBattleHeroControl hurt, ATK_ATTR attr, int cardUse = 0, float distance = 1)
        {
            pursuit.SetTarget(hurt, cardUse > 0 ? PlainRow : 0, distance, attr, false, cardUse, 0);
            return pursuit.GetTarget();
        }
        Act(0.7f);
        Assert.That(Gone, Is.LessThan(Step), "without a tag");
        Assert.That(After(Enemy, ATK_ATTR.DOT), Is.Null);
        Assert.That(After(Enemy, ATK_ATTR.SKILL, cardUse: 2, distance: 5), Is.SameAs(Enemy.Hero));
        // A second hit of card use 2 at distance 6 does not replace the one at 5. The next line
        // shows that card use 1 does not replace card use 2 either.
        Assert.That(After(FarEnemy, ATK_ATTR.SKILL, cardUse: 2, distance: 6), Is.SameAs(Enemy.Hero), "farther by the same card");
        Assert.That(After(FarEnemy, ATK_ATTR.SKILL, cardUse: 1), Is.SameAs(Enemy.Hero), "an earlier card");
        Assert.That(After(FarEnemy, ATK_ATTR.SPECIAL, cardUse: 1), Is.SameAs(FarEnemy.Hero));
        // The first report names a friend and the second has a position that is not a number. Both
        // must leave the tag as it is.
        pursuit.SetTargetFromRemote(Friend, Vector3.One, Vector3.Zero, 0, 0, 0, 0, 0);
        pursuit.SetTargetFromRemote(Enemy, new Vector3(float.NaN), Vector3.Zero, 0, 0, 0, 0, 0);
        Assert.That(pursuit.GetTarget(), Is.SameAs(FarEnemy.Hero), "reports that cannot be true");

        Strike(Own, Enemy, 10);
        Hold(0.7f);
        // An ordinary hit has just tagged the enemy. During the hold the target is settled, so a
        // further hit on another enemy must not change it.
        Assert.That(After(FarEnemy, ATK_ATTR.NORMAL), Is.SameAs(Enemy.Hero), "once he is ready");
        Release(1.3f);
        // The enemy stands at 8, and he comes out about 1.2 beyond it, at 9.2.
        Assert.That(Gone, Is.EqualTo(9.2f).Within(0.4f));
        Assert.That(LossOf(Enemy), Is.GreaterThan(100));
        Battle.Wait(7);
        Assert.That((pursuit.GetTarget(), Shows("fx_dq00_action_ready")), Is.EqualTo(((KyBattleObject?)null, false)));
    }

    [Test]
    public void Taggets_copy_does_not_seem_ready_again_once_he_has_let_go()
    {
        Begin("dq00");
        Put(Enemy, 8);
        ((KyHeroActionTeleportAttackPursue)Own.HeroActions![0]).SetTarget(Enemy, 0, 1, ATK_ATTR.SPECIAL, false, 0, 0);
        Hold(0.8f);
        Assert.That(IsReady());
        HearOfRelease(0.8f);
        Battle.Step(8);
        Assert.That(IsReady(), Is.False);

        // Effects with "ready" in their name are left out on purpose, so this looks only for the
        // other active ones that share the prefix.
        static bool IsReady() => SceneObject.FindAll<Transform>().Exists(static one => one.SceneObject.ActiveInHierarchy
            && one.Name.StartsWith("fx_dq00_action", StringComparison.Ordinal) && !one.Name.Contains("ready", StringComparison.Ordinal));
    }

    [TestCase("fn00")]
    [TestCase("oa00")]
    public void A_copy_that_was_sent_home_warps_again_with_the_next_release(string hero)
    {
        BeginAlone(hero);
        ((CircleWarp)Own.HeroActions![0]).SetForceCancelWarp();
        HearOfRelease(0.5f);
        Battle.Step(8);
        // The earlier cancel must not outlast the release heard above. If it did, this message
        // would not bring the copy to 5.
        Own.SendSkillSyncForHeroAction(1, Origin + Ahead * 5, Ahead, 0, 0, 0, 0);
        Battle.Step();
        Assert.That(Gone, Is.EqualTo(5).Within(0.5f));
    }

    [TestCase("fn00")]
    [TestCase("sk00")]
    [TestCase("oa00")]
    [TestCase("da00")]
    public void A_copy_that_is_still_gathering_follows_a_release(string hero)
    {
        BeginAlone(hero);
        PressButton();
        Battle.Until(() => Own.Hero.IsHeroActionStart(), "it gathers");
        // The release is heard while the copy is still in its start phase, and must be remembered
        // until it can be acted on.
        HearOfRelease(1);
        if (hero == "da00") Own.SendSkillSyncForHeroAction(1, Origin, Vector3.Zero, 0, 0, targetId: 1, 0);
        Release(0);
        // For oa00 vanishing is taken as the sign of letting go, for the others the after phase.
        Battle.Until(() => hero == "oa00" ? !IsSeen : Own.Hero.IsHeroActionAfter(), "it lets go", 0.7f);
    }

    [Test]
    public void A_step_that_a_blow_has_forestalled_is_not_made_up_for_in_the_next_hold()
    {
        BeginAlone("da00");
        // Calls the follow-up directly, with no action running. If that left a step pending, the
        // next hold would use it up and be cut short, and the hero would no longer be in its
        // action.
        Own.Hero.HeroActionAfterSub();
        Battle.Wait(0.5f);
        Hold(0.2f);
        Assert.That(Own.Hero.IsHeroAction());
    }

    [Test]
    public void Tagget_wears_every_find_until_his_special_ends_or_he_falls()
    {
        Begin("dq00");
        SkinnedMeshRenderer skin = Own.Hero.GetSkinnedMeshRenderer()!;
        // Kept as a reference, since the costume is a swap of the shared mesh and SameAs can then
        // tell whether the very same one is back.
        Mesh? usual = skin.SharedMesh;
        UseSpecial();
        Assert.That(skin.SharedMesh, Is.Not.SameAs(usual));
        Battle.Until(() => skin.SharedMesh == usual, "he has put all back", 12);

        Battle.Wait(1);
        Battle.Until(() => Own.Hero.IsIdle(), "he is free again");
        UseSpecial();
        Assert.That(skin.SharedMesh, Is.Not.SameAs(usual), "a second time");
        // Falls while the second costume is on, so the special does not get to run out by itself.
        Battle.KnockOut(Own, Enemy);
        Battle.Until(() => !Own.IsDead, "he is back", 15);
        Battle.Wait(0.3f);
        Assert.That(skin.SharedMesh, Is.SameAs(usual));
    }

    [Test]
    public void Brimma_glides_past_an_enemy_behind_a_wall_and_drops_on_one_in_the_open()
    {
        Begin("lv00");
        Put(Enemy, 11);
        Act(0.6f);
        // The tolerance applies to the number in the pair; the truth value has to match exactly.
        Assert.That((LossOf(Enemy) > 0, Gone), Is.EqualTo((true, 10.2f)).Within(1.5f));

        Battle.Until(() => Enemy.Hero.IsIdle(), "the enemy stands");
        Enemy.Hero.ResetDamage();
        Put(Own, 0);
        Put(Enemy, 11);
        // A wall 12 high and half a unit thick stands at 9, between the hero and the enemy at 11.
        // The strike must be withheld, yet the glide has to end on the ground with discharge
        // restored.
        Block(new Vector3(9, 6, 0), new Vector3(0.5f, 12, 6));
        Act(0.6f);
        Assert.That((LossOf(Enemy), Own.Hero.IsGround(), Own.IgnoreDischarge), Is.EqualTo((0, true, false)));
    }

    [Test]
    public void Foldra_sweeps_with_the_long_rule_and_slides_again_after_it()
    {
        Begin("tt00");
        UseSpecial();
        Assert.That(Own.Hero.HeroAnimation.FindTransform("rule_long")!.LocalScale, Is.EqualTo(Vector3.One));
        Act(0.7f);
        Assert.That(Vector3.Dot(Enemy.Transform.Position - Origin, Ahead), Is.GreaterThan(6));
        // Folding the rule puts the usual action back in the first slot, so its type tells when
        // the special is over. The bone is checked two steps later.
        Battle.Until(() => Own.HeroActions![0] is KyHeroActionEndMoveAttack, "the rule is folded", 15);
        Battle.Step(2);
        Assert.That(Own.Hero.HeroAnimation.FindTransform("rule_long")!.LocalScale, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void The_crack_climbs_a_step_and_ends_at_its_range()
    {
        Begin("dk00");
        // The block covers 6 to 10 ahead with its top at 2.5, where the enemy stands, so only a
        // crack that follows the ground upwards can freeze it.
        Block(new Vector3(8, 1.25f, 0), new Vector3(4, 2.5f, 6));
        Enemy.Warp(Origin + new Vector3(8, 2.5f, 0), Quaternion.Identity, true);
        Put(FarEnemy, 22);
        Put(Friend, 3);
        UseSpecial();
        Battle.Wait(0.5f);
        // The friend at 3 is in the crack's path and is spared; the enemy at 22 is beyond its
        // range.
        Assert.That(new[] { Enemy, FarEnemy, Friend }.Select(static one => one.Hero.IsFreezeDebuff(false)),
            Is.EqualTo(new[] { true, false, false }));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void The_sand_ends_those_near_Coddla_if_she_outlasts_it(bool falls)
    {
        Begin("oa00");
        Put(FarEnemy, 8);
        UseSpecial();
        Assert.That(Own.Hero.IsSkillDisabledDebuff);
        Battle.Wait(3.5f);
        Assert.That(LossOf(Enemy), Is.Zero, "the sand still runs");
        // Comes after 3.5 s, before the sand runs out. By 5 s the enemy must be dead only if
        // Coddla was not knocked out.
        if (falls) Battle.KnockOut(Own, Enemy);
        Battle.Wait(1.5f);
        Assert.That((Enemy.IsDead, LossOf(FarEnemy), LossOf(Friend)), Is.EqualTo((!falls, 0, 0)));
        Assert.That(Own.IsAppearBackClock, Is.False);
    }

    [Test]
    public void A_wait_for_rest_ends_by_its_time_and_is_counted_for_the_copies()
    {
        Begin("an00");
        var wait = Own.SceneObject.AddComponent<KyBattleSkillMoveStopAction>();
        int stops = 0;
        // The callback returns true at its first call, as the count is then 1. The hero rests
        // throughout, so the checks at 4.8 and 5.2 s show that the time limit of 5 s ends the
        // wait.
        wait.StartTimer(Own, 5, stopSpeed: 0, () => ++stops > 0);
        Battle.Wait(4.8f);
        Assert.That(stops, Is.Zero);
        Battle.Wait(0.4f);
        var told = new structure.SyncHeroInfo();
        wait.PrepareSync(told);
        Assert.That((stops, told.moveStopCounter), Is.EqualTo((1, 1)));
    }

    [Test]
    public void The_forwarder_passes_on_who_is_in_its_trigger()
    {
        Begin("an00");
        BoxCollider box = Block(new Vector3(2, 1, 0), Vector3.One);
        box.IsTrigger = true;
        var forwarder = box.SceneObject.AddComponent<KyHeroActionChargeLengthChangeCheckCollide>();
        List<string> calls = [];
        // Other colliders are noted as empty strings, which the assert filters out, so the ground
        // or another hero cannot disturb the order.
        forwarder.OnTriggerEnterCallback = other => calls.Add(other.SceneObject == Enemy.SceneObject ? "enter" : "");
        forwarder.OnTriggerStayCallback = other => calls.Add(other.SceneObject == Enemy.SceneObject ? "stay" : "");
        Battle.Step(2);
        // Two steps give one enter and two stays, so the first step reports both.
        Assert.That(calls.Where(static call => call.Length > 0), Is.EqualTo(new[] { "enter", "stay", "stay" }));
    }

    private void BeginAlone(string hero)
    {
        Begin(hero);
        // Only this enemy is moved, to 6 behind the origin; the others stay where Begin has put
        // them.
        Put(Enemy, -6);
    }

    private void Act(float held)
    {
        Hold(held);
        Release();
        // Waits for the hero to be idle and not for a fixed time, since actions differ in length.
        // The hero must therefore be able to come to rest by itself.
        Battle.Until(() => Own.Hero.IsIdle(), "the action is over");
        Battle.Step(2);
    }

    /// <summary>As if another client ran the hero, and had let go.</summary>
    private void HearOfRelease(float held)
    {
        // The type has to change before the release is reported, so that it is handled as another
        // client's. It stays changed for the rest of the test.
        Own.BattlePlayer.m_userType = EUserType.Other;
        Own.EndHeroAction(Own.Transform.Position, Own.Transform.Position + Ahead, held);
    }

    /// <summary>
    /// The first argument is the centre, so a block that stands on the ground needs half its height
    /// there.
    /// </summary>
    private static BoxCollider Block(Vector3 fromOrigin, Vector3 size)
    {
        var box = new SceneObject("Block").AddComponent<BoxCollider>();
        box.Transform.Position = Origin + fromOrigin;
        box.Size = size;
        return box;
    }
}
