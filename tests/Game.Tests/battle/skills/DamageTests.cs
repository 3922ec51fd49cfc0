using static Vandrix.MASTER_CARD_ID;
using ATK_ATTR = battle.ATK_ATTR;

namespace Game.Tests;

/// <summary>What blows, buffs and passives do to a hero.</summary>
public sealed class DamageTests : SkillFixture
{
    [SetUp]
    public void BeginBattle()
    {
        Begin("an00");
        Put(Enemy, 8);
    }

    [Test]
    public void The_invincible_and_the_fallen_take_nothing()
    {
        Enemy.Hero.SetMuteki(true);
        Assert.That(Strike(Own, Enemy), Is.Zero);
        Enemy.Hero.ResetMuteki();
        Strike(Own, Enemy, 99999);
        var heal = new AttackParam { sender = FarEnemy.Hero, attr = ATK_ATTR.HEAL, power = 500 };
        Enemy.Hero.SendAttack(ref heal);
        Battle.Step(2);
        Assert.That(Enemy.Hero.Hp, Is.Zero);
    }

    [Test]
    public void What_an_invincible_hero_does_to_itself_does_not_look_like_a_blow_that_was_kept_off()
    {
        Enemy.Hero.SetMuteki(true);
        Strike(Enemy, Enemy);
        Assert.That(Shows("fx_hit_0002"), Is.False);
        Strike(Own, Enemy);
        Assert.That(Shows("fx_hit_0002"));
    }

    [Test]
    public void A_blow_that_was_meant_for_an_earlier_life_does_no_harm()
    {
        var late = new AttackParam { owner = Own.Hero, sender = Own.Hero, power = 300, targetGenerateCount = Enemy.Hero.GenerateCount++ };
        Enemy.Hero.m_receiveAttackList!.Add(late);
        Battle.Step(2);
        Assert.That(LossOf(Enemy), Is.Zero);
    }

    [Test]
    public void A_drain_turns_its_share_of_a_blow_into_life()
    {
        int plain = Strike(Own, Enemy, 1000);
        Give(Enemy, Enemy, SKILL_DAMEGE_TO_LIFE, 10, 0.25f);
        Assert.That(Strike(Own, Enemy, 1000), Is.EqualTo(plain / 2).Within(3));
    }

    [Test]
    public void A_thief_gets_its_share_of_the_life_and_of_the_gauge()
    {
        Halve(Own);
        int before = Own.Hero.Hp;
        int taken = Strike(Own, Enemy, 600, EffectList.Of(SKILL_MID_DAMAGE_STEAL_LIFE, PlainRow, 1, 0, 0.5f));
        Battle.Step(2);
        Assert.That(Own.Hero.Hp - before, Is.EqualTo(taken / 2).Within(1).And.Positive);

        KyBattlePlayerSkillGauge thief = Own.BattlePlayer.m_battlePlayerSkillGauge,
            victim = FarEnemy.BattlePlayer.m_battlePlayerSkillGauge;
        thief.SetCurrentValue(0);
        victim.SetCurrentValue(400);
        Strike(Own, FarEnemy, 0, EffectList.Of(SKILL_STEAL_SKILLPOW, PlainRow, 0.5f));
        Assert.That(thief.CurrentValue, Is.GreaterThan(100));
        Assert.That(thief.CurrentValue + victim.CurrentValue, Is.EqualTo(400).Within(10));
    }

    [TestCase(true, 900)]
    [TestCase(false, 300)]
    public void A_breaking_blow_has_one_power_for_success_and_one_for_failure(bool isSuccess, int power)
    {
        List<float> effects = EffectList.Of(SKILL_DESTROY_BUFF_LARGE_DAMAGE, PlainRow);
        var attack = new AttackParam { power = 1, powerSuccess = 900, powerFailure = 300, param = effects };
        BuffBreaking.ReplaceDestroyBuffSkill(Enemy, ref attack, isSuccess);
        Assert.That(attack.power, Is.EqualTo(power));
    }

    [Test]
    public void A_breaking_blow_that_finds_nothing_becomes_a_plain_one_for_this_target_alone()
    {
        List<float> shared = EffectList.Of(SKILL_DESTROY_BUFF_UPPER_DAMAGE, PlainRow, 5, 9);
        var attack = new AttackParam { sender = Own.Hero, power = 99999, param = shared };
        BuffBreaking.ReplaceDestroyBuffSkill(Enemy, ref attack, isSuccess: false);
        Assert.That((attack.GetSkillId(0), shared[0]), Is.EqualTo(((int)SKILL_DAMAGE, (float)SKILL_DESTROY_BUFF_UPPER_DAMAGE)));
        Assert.That(attack.power, Is.InRange(1, 2 * Own.HeroReal.TotalAttack));
    }

    [TestCase(SKILL_LIFE, 0.8f)]
    [TestCase(SKILL_DAMAGE_OVER_TIME, 0.2f)]
    public void Life_comes_and_goes_once_a_second_and_stops(MASTER_CARD_ID effect, float share)
    {
        Halve(Enemy);
        Give(effect == SKILL_LIFE ? FarEnemy : Own, Enemy, effect, 3, 0.1f);
        Battle.Wait(5);
        Assert.That(Enemy.Hero.GetRatioHp(), Is.EqualTo(share).Within(0.01));
    }

    [Test]
    public void A_ban_on_attacks_holds_until_the_last_one_ends()
    {
        Own.Attacks.Allow(true);
        Strike(Enemy, Own, 0, EffectList.Of(SKILL_DISABLE_ATTACK, PlainRow, 1));
        Strike(FarEnemy, Own, 0, EffectList.Of(SKILL_DISABLE_ATTACK, PlainRow + 10, 2.5f));
        Battle.Wait(1.5f);
        Assert.That((Own.InvalidHeroAction, Own.Attacks.IsEnabled), Is.EqualTo((true, false)));
        Battle.Wait(1.5f);
        Assert.That((Own.InvalidHeroAction, Own.Attacks.IsEnabled), Is.EqualTo((false, true)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Sinking_kills_when_it_runs_out_but_not_when_it_is_broken(bool isBroken)
    {
        Give(Own, Enemy, SKILL_FALL_DEATH_DEBUFF, 0.5f);
        Assert.That(Enemy.InvalidHeroAction);
        if (isBroken) Enemy.Hero.DestroyBuffDebuff(static entry => entry.Effect == SKILL_FALL_DEATH_DEBUFF);
        Battle.Wait(0.8f);
        Assert.That((Enemy.Hero.Hp > 0, Enemy.InvalidHeroAction), Is.EqualTo((isBroken, false)));
    }

    [Test]
    public void A_passive_for_low_life_comes_and_goes_with_it()
    {
        KyMasterDataCardSkillRecord row = Row(SKILL_UP_DEFENCE, 0, 2, 30, target: TARGET_ME);
        row.id = (int)HR_PASSIVE09;
        Fill(Own.HeroReal.HeroPassiveParamGrowth, row);
        Assert.That(new[] { 0.5f, 0.29f, 0.31f }.Select(IsOnAt), Is.EqualTo([false, true, false]));

        bool IsOnAt(float share)
        {
            Own.Hero.SetHp((int)(Own.Hero.MaxHp * share));
            Battle.Step(4);
            return Own.Hero.HasBuffDebuffBySkillId(row.id);
        }
    }

    [Test]
    public void A_passive_that_heals_around_reaches_friends_while_its_hero_lives()
    {
        KyMasterDataCardSkillRecord row = Row(SKILL_AROUND_PARMANENT_HEAL, 0, 0.02f, 1, 1, TARGET_FRIEND);
        row.id = (int)HR_PASSIVE02;
        Fill(Own.HeroReal.HeroPassiveParamGrowth, row);
        Halve(Friend);
        Battle.Until(() => Friend.Hero.GetRatioHp() > 0.51f, "the friend is healed", 3);
        Strike(Enemy, Own, 99999);
        Battle.Wait(0.5f);
        int loss = LossOf(Friend);
        Battle.Wait(2);
        Assert.That(LossOf(Friend), Is.EqualTo(loss));
    }

    [Test]
    public void Only_the_newest_objects_are_remembered_and_numbers_never_go_back()
    {
        int first = Own.GetSkillRangeObjectId();
        Own.SyncSkillRangeObjectId(first + 5);
        Own.SyncSkillRangeObjectId(first);
        Assert.That(Own.GetSkillRangeObjectId(), Is.EqualTo(first + 6));
        for (int id = 1; id <= 1000; id++) Own.AddSkillRangeObjectId(id);
        Assert.That((Own.ContainSkillRangeObjectIdInCache(1), Own.ContainSkillRangeObjectIdInCache(999)), Is.EqualTo((false, true)));
    }
}
