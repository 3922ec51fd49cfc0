/*
 * Tests companions that act apart from their hero: a kite that hunts, bobbins that fly out in turn
 * and geese that guard a friend. Each test calls Begin with the matching hero before it touches
 * Kite, Loom or Geese, which look the companion up on Own at each access. Companions are sent out
 * by holding and releasing the button or directly through SetEnemy and SetTarget, and the battle
 * is then stepped until they act. The checks cover the way out, the effect and the return, for a
 * companion that is recalled or whose hero falls must leave nothing behind.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>Aloff's kite, Wefta's bobbins and Ansera's geese.</summary>
public sealed class FlyerAndGuardTests : SkillFixture
{
    private KyHeroActionEagle Kite => KyHeroActionEagleControl.EagleOf(Own)!;
    private KyHeroActionFunnelControl Loom => Own.FindHeroAction<KyHeroActionFunnelControl>()!;
    private KyHeroActionTrunkControl Geese => Own.FindHeroAction<KyHeroActionTrunkControl>()!;

    [Test]
    public void The_kite_hunts_until_it_tires_or_is_called_back()
    {
        Begin("eg00");
        Put(Enemy, 8);
        Hold(0.1f);
        Release(0.8f);
        // A hold of 0.1 seconds sends nothing out, while 0.6 seconds is enough.
        Assert.That(Kite.Enemy, Is.Null, "let go too early");

        Hold(0.6f);
        Release();
        Assert.That(Kite.Enemy, Is.SameAs(Enemy));
        Battle.Until(() => Kite.CurrentState == KyHeroActionEagle.State.NearAttack, "it is upon the enemy", 3);
        Battle.Wait(1);
        int afterDive = LossOf(Enemy);
        Battle.Wait(3);
        // Four seconds after the near attack began the kite is still there, and at five it is
        // gone, which encloses the four and a half.
        Assert.That(Kite.Enemy, Is.SameAs(Enemy), "it pecks for four and a half seconds");
        Battle.Wait(1);
        Assert.That(Kite.Enemy, Is.Null);
        Assert.That(afterDive, Is.Positive);
        Assert.That(LossOf(Enemy), Is.GreaterThan(afterDive));

        // The kite is busy with the far enemy, so a hold that marks nobody has to call it back.
        Kite.SetEnemy(FarEnemy, allowRemoteUpdate: false);
        Put(Enemy, 20);
        Hold(0.6f);
        Release();
        Assert.That(Kite.Enemy, Is.Null, "nobody was marked");
    }

    [Test]
    public void The_kite_dives_upon_its_enemy_also_when_one_frame_outlasts_the_dive()
    {
        Begin("eg00");
        Battle.Stage.FrameSeconds = 0.4f;
        UseSpecial();
        // Eight frames of 0.4 seconds make 3.2 seconds, so few frames fall into the dive and the
        // blow must not depend on hitting a certain one.
        Battle.Step(8);
        Assert.That(LossOf(Enemy), Is.Positive);
    }

    [Test]
    public void The_kite_crosses_the_stage_and_never_tires_beside_its_hero()
    {
        Begin("eg00");
        Kite.SetEnemy(FarEnemy, allowRemoteUpdate: false);
        Battle.Until(Kite.IsAttacking, "it has found its way", 10);
        Battle.KnockOut(FarEnemy, Own);
        Battle.Until(() => Vector3.Distance(Kite.Transform.Position, Own.Transform.Position) < 3, "it is back", 10);

        int plain = Strike(Own, Enemy);
        Kite.SetEnemy(Enemy, allowRemoteUpdate: false);
        Own.Attacks.Allow(true);
        // Seven seconds are longer than the kite hunts elsewhere. Healing the enemy and putting it
        // back each second keeps it alive and close to the hero.
        for (int second = 0; second < 7; second++)
        {
            Enemy.Hero.ResetDamage();
            Put(Enemy, 2);
            Battle.Wait(1);
        }
        Assert.That(Kite.Enemy, Is.SameAs(Enemy));
        // If the plain blow costs 100, it must now cost at least 119.
        Assert.That(Strike(Own, Enemy), Is.GreaterThanOrEqualTo((int)(plain * 1.19f)), "his passive");
    }

    [Test]
    public void The_stoop_falls_on_the_enemy_that_was_aimed_at()
    {
        Begin("eg00");
        Put(Enemy, 9);
        Put(FarEnemy, -12);
        Own.Attacks.Allow(true);
        Own.PrepareSpecial();
        Battle.Step(2);
        UseSpecial();
        // The two factors cancel out, so the loss must exceed the hero's whole attack: more than
        // 100 for a TotalAttack of 100.
        Assert.That(LossOf(Enemy), Is.GreaterThan(2 * Own.HeroReal.TotalAttack * 0.5f));
        Assert.That(LossOf(FarEnemy) + LossOf(Friend) + LossOf(Own), Is.Zero);
    }

    [Test]
    public void Bobbins_leave_in_turn_strike_once_and_cost_defence_while_away()
    {
        Begin("bd00");
        Put(Enemy, 10);
        int atHome = Strike(Enemy, Own);
        Battle.Wait(1);
        List<int> order = [];
        Hold(0);
        for (int frame = 0; frame < 90 && order.Count < 4; frame++)
        {
            Battle.Step();
            // Except leaves the wings not yet noted, so each is entered once, in the frame in
            // which it first has an enemy. The spread copies them before AddRange changes the list
            // that Except reads.
            order.AddRange([.. Loom.Funnels.Where(static wing => wing.Enemy != null).Select(static wing => wing.WingId).Except(order)]);
        }
        Release(0.1f);
        Assert.That(order, Is.EqualTo((int[])[5, 0, 4, 1]));
        // Each bobbin away costs 0.05 measured against def_min: with four out and a def_min of 1
        // the ratio is 0.8.
        Assert.That(Loom.heroDefDownRatio, Is.EqualTo(1 - 4 * 0.05f / Own.HeroReal.HeroRecordLink.def_min).Within(0.001f));
        Assert.That(Strike(Enemy, Own), Is.GreaterThan(atHome));

        Battle.Until(() => Loom.Funnels.TrueForAll(static wing => wing.CurrentState == KyHeroActionFunnel.State.Idle), "all are home", 5);
        int four = LossOf(Enemy);
        Loom.Funnels[0].SetEnemy(Enemy, allowRemoteUpdate: false);
        Battle.Wait(3);
        // One bobbin sent alone gives the measure: if it costs 25, the four before must have cost
        // 100, so each struck once.
        Assert.That(four, Is.Positive.And.EqualTo(4 * (LossOf(Enemy) - four)));
        Assert.That(Strike(Enemy, Own), Is.EqualTo(atHome));
    }

    [Test]
    public void Bobbins_come_home_at_once_for_the_special_and_when_their_hero_falls()
    {
        Begin("bd00");
        Loom.Funnels.ForEach(wing => wing.SetEnemy(FarEnemy, allowRemoteUpdate: false));
        Battle.Wait(0.5f);
        // With all of them sent out none is left to give.
        Assert.That(Loom.GetFreeFunnel(), Is.Null);
        UseSpecial();
        Assert.That(Loom.GetUseWingNum(), Is.Zero);

        Loom.Funnels.ForEach(wing => wing.SetEnemy(FarEnemy, allowRemoteUpdate: false));
        Battle.Until(() => LossOf(FarEnemy) > 0, "they have found their way across the stage", 10);
        Battle.KnockOut(Own, Enemy);
        Battle.Step(2);
        Assert.That(Loom.GetUseWingNum(), Is.Zero);
    }

    [Test]
    public void A_lent_goose_shares_blows_until_it_tires_or_its_hero_runs_low()
    {
        Begin("tm00");
        int unguarded = Strike(Enemy, Friend);
        Lend();
        KyHeroActionTrunk hiss = Geese.Trunk1!, honk = Geese.Trunk2!;
        Assert.That(hiss.Target, Is.SameAs(Friend));
        Assert.That(Own.Passive.IsAffectingPassiveSkill());
        // The friend must still lose something, but at most 61 of every 100 it would lose
        // unguarded.
        Assert.That(Strike(Enemy, Friend), Is.InRange(1, unguarded * 0.61f));
        // The hero's own share of the blow is looked for after two more frames.
        Battle.Step(2);
        Assert.That(LossOf(Own), Is.Positive);
        Assert.That(hiss.Hp, Is.LessThan((int)(0.6f * Own.Hero.MaxHp)));

        Lend();
        Assert.That(honk.IsFree, "one friend gets one goose");

        // With 1 left the next blow empties the goose, which must then leave the friend and
        // recharge.
        hiss.SetHp(1);
        Strike(Enemy, Friend);
        Battle.Step(2);
        Assert.That((hiss.Hp, hiss.IsFree, hiss.IsRecharge), Is.EqualTo((0, true, true)));
        Assert.That(Friend.Hero.HasBuffDebuffByEffectId(SKILL_PROTECTED) || Own.Passive.IsAffectingPassiveSkill(), Is.False);

        Lend();
        Assert.That(honk.Target, Is.SameAs(Friend), "the rested one goes");
        // At a quarter of her health the hero can't spare a goose, so it comes back although it is
        // not spent itself.
        Own.Hero.SetHp(Own.Hero.MaxHp / 4);
        Battle.Step(2);
        Assert.That(honk.IsFree && !Friend.Hero.HasBuffDebuffByEffectId(SKILL_PROTECTED));
        Assert.That(Geese.GetRatioHp, Is.Zero);
    }

    [Test]
    public void No_protection_stays_behind_a_goose_that_is_called_back_at_once_or_whose_hero_falls()
    {
        Begin("tm00");
        Geese.SetTarget(Friend, 1);
        // Called back before any frame has passed, so protection that takes effect late would show
        // up on the friend.
        Geese.Trunk1!.SetTarget(Own);
        Battle.Step(3);
        Assert.That(Friend.Hero.GetBuffDebuffListBySkillId(Geese.Trunk1.SkillId), Is.Empty);

        Geese.SetTarget(Friend, 2);
        Battle.Step(3);
        Assert.That(Friend.Hero.GetBuffDebuffListBySkillId(Geese.Trunk1.SkillId), Has.Count.EqualTo(2));
        Battle.KnockOut(Own, Enemy);
        Battle.Until(() => Geese.Trunks.TrueForAll(static goose => goose.IsDeathVoxel), "they have gone with her", 3);
        Assert.That(Friend.Hero.GetBuffDebuffListBySkillId(Geese.Trunk1.SkillId), Is.Empty);
        Battle.Until(() => !Geese.Trunk1.IsDeathVoxel, "they are back with her", 20);
    }

    [Test]
    public void Both_geese_circle_opposite_each_other_and_stop_in_time()
    {
        Begin("tm00");
        Put(Enemy, 1.5f);
        UseSpecial();
        Vector3 one = Geese.Trunk1!.Transform.Position, other = Geese.Trunk2!.Transform.Position;
        // Twice the radius of 1.7 is the full diameter, which two geese have between them just
        // when they are opposite each other.
        Assert.That(Vector3.Distance(one, other), Is.EqualTo(2 * 1.7f).Within(0.01f));
        Battle.Wait(7);
        int loss = LossOf(Enemy);
        Battle.Wait(1.5f);
        // The loss is the same 1.5 seconds later, so the circling had ended by second 7.
        Assert.That(LossOf(Enemy), Is.Positive.And.EqualTo(loss));
        Assert.That(LossOf(Friend), Is.Zero);
        Assert.That(Geese.Trunk1.GetComponent<KyBattleSkillTrunkDamageField>(), Is.Null);
    }

    [TestCase("eg00")]
    [TestCase("bd00")]
    [TestCase("tm00")]
    public void An_absurd_record_moves_no_companion_out_of_the_world(string hero)
    {
        Begin(hero);
        if (hero == "tm00") UseSpecial();
        var nowhere = new structure.Position { x = float.NaN, y = float.PositiveInfinity };
        structure.Target nobody = KyNetworkUtility.CreateTargetId(battle.TARGET_TYPE.PLAYER, -77);
        var record = new structure.SyncHeroInfo
        {
            eagleStatus = new() { id = Own.UserId, position = nowhere, target = nobody, specialSkillPosition = nowhere },
        };
        // The position is a proper number but 50 away, so a check for NaN alone would let it
        // through.
        record.funnels.Add(new() { wing_id = 0, position = new() { x = 50 }, rotationY = float.NaN, round_index = int.MaxValue });
        record.viruzaTrunks.Add(new() { id = Own.UserId, index = KyHeroActionTrunkHelper.HELPER_INDEX, worldRotY = float.NaN });
        record.viruzaTrunks.Add(new() { id = Own.UserId, index = 0, followTarget = nobody, hp = -5, posOwnerId = -1 });

        // Each component gets the whole record, including the entries meant for others.
        foreach (ISynchronizableHeroComponent part in Own.SynchronizableHeroComponents) part.ApplySync(record);
        Battle.Step(3);

        IEnumerable<float> distances = Own.SynchronizableHeroComponents.OfType<Companion>()
            .Select(companion => Vector3.Distance(companion.Transform.Position, Own.Transform.Position));
        // Is.Not.Empty keeps the check from passing without any companion; one that had followed
        // the record to 50 would break the limit of 5.
        Assert.That(distances, Is.Not.Empty.And.All.LessThan(5));
    }

    private void Lend()
    {
        // Half a second is long enough to choose the friend, and the second after release gives
        // the goose time to arrive.
        Hold(0.5f);
        Release(1);
    }
}
