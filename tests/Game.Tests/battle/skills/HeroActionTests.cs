using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>The actions that a row can name, lent to a hero whose clips hold and let go.</summary>
public sealed class HeroActionTests : SkillFixture
{
    private const float Charge = 0.2f;

    [SetUp]
    public void BeginBattle() => Begin("an00");

    private KyHeroAction Learn(KyMasterDataCardSkillRecord row)
    {
        Fill(Own.HeroReal.HeroActionParamGrowth, row);
        Own.SetHeroAction(KyHeroAction.Create(Own));
        return Own.HeroActions![0];
    }

    private void Use(KyMasterDataCardSkillRecord row, float thenWait = 0.3f)
    {
        Learn(row);
        Hold(0.4f);
        Release(thenWait);
    }

    [Test]
    public void Each_slot_that_names_an_action_gets_one_with_the_slots_number()
    {
        KyMasterDataCardSkillRecord row = WithSecond(Row(AS_END_BLITZ_ATTACK_PULL, 1, Charge), SKILL_UP_ATTACK, 1);
        row.skill_type3 = (int)AS_END_BLITZ_ATTACK_FINISH;
        Learn(row);
        Assert.That(Own.HeroActions!.Select(static action => (action.GetType(), action.ActionTypeNumber)),
            Is.EqualTo([(typeof(KyHeroActionEndBlitzAttackPull), 1), (typeof(KyHeroActionEndBlitzAttackFinish), 3)]));
    }

    [TestCase(AS_END_ATTACK_LARGE, false)]
    [TestCase(AS_END_BLITZ_ATTACK, false)]
    [TestCase(AS_END_BLITZ_ATTACK_PULL, false)]
    [TestCase(AS_END_BLITZ_ATTACK_TRANSPORT, false)]
    [TestCase(AS_END_ATTACK_UPPER_DAMAGE, true)]
    public void A_charged_blow_knocks_enemies_down_or_up(MASTER_CARD_ID action, bool throwsUp)
    {
        Use(Row(action, 1, Charge, 6, 3));
        Assert.That((LossOf(Enemy) > 0, LossOf(Friend), LossOf(FarEnemy)), Is.EqualTo((true, 0, 0)));
        Assert.That((Enemy.Hero.IsUpperDamage(), Enemy.Hero.IsLargeDamage()), Is.EqualTo((throwsUp, !throwsUp)));
    }

    [Test]
    public void A_swing_brings_the_effects_of_the_slots_after_it()
    {
        Use(WithSecond(Row(AS_END_ATTACK, 1, Charge, 3, 3), SKILL_SILENT, 5));
        Assert.That(Enemy.Hero.IsSilentDebuff);
    }

    [TestCase(AS_END_SKILL_COMMON, SKILL_DAMAGE, 1, 0)]
    [TestCase(AS_END_SET_COMMON, SKILL_SET_TIMER_DAMAGE, 0.2f, 1)]
    public void A_common_action_uses_the_slot_after_its_own(MASTER_CARD_ID action, MASTER_CARD_ID effect, float p1, float p2)
    {
        Use(WithSecond(Row(action, Charge, -1, -1, -1), effect, p1, p2), thenWait: 1);
        Assert.That((LossOf(Enemy) > 0, LossOf(Friend)), Is.EqualTo((true, 0)));
    }

    [Test]
    public void The_warp_follows_whom_it_has_pushed_off()
    {
        Use(Row(AS_END_ATTACK_WARP, 1, Charge, 12, 0.7f), thenWait: 0.6f);
        Assert.That(Vector3.Distance(Own.Transform.Position, Origin), Is.LessThan(0.6));
        Battle.Wait(0.3f);
        Assert.That(Vector3.Distance(Own.Transform.Position, Origin), Is.GreaterThan(1.5));
        Assert.That(Vector3.Distance(Own.Transform.Position, Enemy.Transform.Position), Is.LessThan(1.8));
        ExcuseMissingLooks();
    }

    [Test]
    public void A_bomb_waits_for_its_fuse_spares_friends_and_goes()
    {
        Use(Row(AS_END_SET_TIMER_UPPER_DAMAGE, 1, Charge, 3, 8), thenWait: 1.4f);
        Assert.That(LossOf(Enemy), Is.Zero);
        Battle.Until(() => Enemy.Hero.IsUpperDamage(), "it has gone off", 1);
        Assert.That((LossOf(Own), LossOf(Friend)), Is.EqualTo((0, 0)));
        Battle.Until(() => BattleStage.Find<KyHeroActionBombObject>() == null, "it is gone", 4);
        ExcuseMissingLooks();
    }

    [Test]
    public void The_way_home_heals_and_speeds_up()
    {
        Halve(Own);
        Use(Row(AS_END_RESPAWN, Charge, 8, 1.5f, target: TARGET_ME), thenWait: 1);
        Assert.That(Vector3.Distance(Own.Transform.Position, Origin), Is.GreaterThan(10));
        Assert.That((LossOf(Own), Own.Hero.HasBuffDebuffByEffectId(SKILL_UP_SPEED)), Is.EqualTo((0, true)));
    }

    [Test]
    public void A_released_heal_gives_each_friend_its_share()
    {
        Battle.Heroes.ForEach(Halve);
        Use(Row(AS_END_HEAL, 0.25f, Charge, target: TARGET_FRIEND));
        Assert.That(new[] { Friend, Enemy }.Select(static hero => hero.Hero.GetRatioHp()), Is.EqualTo([0.75f, 0.5f]).Within(0.01));
    }

    [TestCase(AS_END_BUFF_ONCE, true)]
    [TestCase(AS_END_BUFF_NEXT_ONCE, false)]
    public void A_second_use_renews_a_buff_or_leaves_it(MASTER_CARD_ID action, bool renews)
    {
        Use(WithSecond(Row(action, Charge, target: TARGET_ME), SKILL_UP_DEFENCE, 4, 2), thenWait: 1.5f);
        Assert.That(Own.Hero.HasBuffDebuffByEffectId(SKILL_UP_DEFENCE));
        Hold(0.4f);
        Release(2.3f);
        Assert.That(Own.Hero.HasBuffDebuffByEffectId(SKILL_UP_DEFENCE), Is.EqualTo(renews));
    }

    [Test]
    public void A_flurry_takes_the_named_buff_and_no_other()
    {
        Give(Enemy, Enemy, SKILL_UP_ATTACK, 30, 2);
        Give(Enemy, Enemy, SKILL_UP_SPEED, 30, 2);
        Use(Row(AS_END_REMOVE_BUFF_DEBUFF, (int)SKILL_UP_SPEED, 0, 0, Charge));
        Assert.That((Enemy.Hero.HasBuffDebuffByEffectId(SKILL_UP_SPEED), Enemy.Hero.HasBuffDebuffByEffectId(SKILL_UP_ATTACK)),
            Is.EqualTo((false, true)));
    }

    [Test]
    public void A_held_buff_goes_to_friends_but_the_heros_own_slot_does_not()
    {
        KyMasterDataCardSkillRecord row = WithSecond(Row(AS_CONTINUE_BUFF, 0, Charge, 2, target: TARGET_FRIEND), SKILL_UP_DEFENCE, 1, 2);
        (row.skill_type3, row.skill_type3_param1_min, row.skill_type3_param2_min) = ((int)SKILL_UP_SPEED, 1, 2);
        (row.skill_type3_param1_max, row.skill_type3_param2_max) = (1, 2);
        Learn(row);
        Hold(2);
        Assert.That(Friend.Hero.GetBuffDebuffListBySkillId(PlainRow).Select(static entry => entry.Effect).Distinct(),
            Is.EqualTo([SKILL_UP_SPEED]));
        Assert.That(Own.Hero.HasBuffDebuffByEffectId(SKILL_UP_DEFENCE));
        Release(1.5f);
        Assert.That(Friend.Hero.HasBuffDebuffBySkillId(PlainRow), Is.False);
    }

    [Test]
    public void A_soak_stings_and_hushes_enemies_and_mends_the_hero()
    {
        Halve(Own);
        Learn(WithSecond(Row(AS_CONTINUE_DAMAGE_AND_HEAL, 0.5f, 0.05f, 0.5f, 0.1f), AS_CONTINUE_SILENT, 0.5f, 1));
        Hold(1.3f);
        Assert.That(new[] { Own, Enemy, Friend }.Select(static hero => hero.Hero.GetRatioHp()), Is.EqualTo([0.7f, 0.9f, 1]).Within(0.01));
        Assert.That((Enemy.Hero.IsSilentDebuff, Friend.Hero.IsSilentDebuff), Is.EqualTo((true, false)));
        ExcuseMissingLooks();
    }

    [Test]
    public void A_change_of_actions_in_a_hold_takes_back_what_was_lent()
    {
        Learn(Row(AS_CONTINUE_LAND_EXPANSION, 2, target: TARGET_FRIEND));
        Hold(0.4f);
        Assert.That(Friend.Hero.m_heroActionWorks, Has.Count.EqualTo(1));
        Learn(Row(AS_END_HEAL));
        Assert.That(Friend.Hero.m_heroActionWorks, Is.Empty);
        ExcuseMissingLooks();
    }

    [Test]
    public void A_computer_player_strikes_again_after_a_hold_that_a_blow_has_ended()
    {
        Enemy.IsHeroActionEnabled = true;
        Battle.Until(() => Enemy.HeroActions![0].IsStarted, "it gathers");
        Strike(Own, Enemy, 100, EffectList.Of(SKILL_LARGE_DAMAGE, PlainRow, 1));
        Enemy.Hold.BreakOff();
        Battle.Until(() => Enemy.Hero.IsIdle(), "it is up again");
        Put(Enemy, 2);

        Enemy.IsHeroActionEnabled = true;
        Battle.Until(() => Enemy.IsHeroActionCharged, "it has gathered");
        Enemy.SetIsBattleHeroAiEnable(true);
        Enemy.IsHeroActionEnabled = false;
        Battle.Step();
        Enemy.SetIsBattleHeroAiEnable(false);
        Battle.Wait(1);
        Assert.That(LossOf(Own), Is.Positive);
    }

    [Test]
    public void An_invalid_action_does_not_charge()
    {
        KyHeroAction action = Learn(Row(AS_END_ATTACK, 1, Charge));
        action.Start();
        action.InvalidHeroAction = true;
        action.Update(1);
        Assert.That(action.IsChargeComplete, Is.False);
        action.InvalidHeroAction = false;
        action.Update(1);
        Assert.That(action.IsChargeComplete);
    }
}
