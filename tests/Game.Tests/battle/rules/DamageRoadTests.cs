using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>The road of an attack, from its power to the hit points that it takes.</summary>
public sealed class DamageRoadTests
{
    private const int Power = 400;

    private Duel _duel = null!;

    private KyBattleHeroControl Own => _duel.Own;
    private KyBattleHeroControl Foe => _duel.Foe;

    [SetUp]
    public void Begin() => _duel = new Duel();

    [TearDown]
    public void End() => _duel.Dispose();

    [Test]
    public void Defence_element_and_guard_scale_a_blow_and_a_piercing_one_meets_only_the_element()
    {
        float attack = Own.HeroReal.TotalAttack, defence = Foe.HeroReal.TotalDefense;
        float plain = Power * attack / (attack + defence);
        Assert.That(Foe.BattlePlayer.GetCurrentEquipAttribute(), Is.EqualTo(EAttributeType.Fire));
        ATK_ATTR water = KyBattleUtility.ElementOf(EAttributeType.Water), nature = KyBattleUtility.ElementOf(EAttributeType.Tree);

        Assert.That(Strike(nature), Is.EqualTo(plain).Within(1));
        Assert.That(Strike(water), Is.EqualTo(plain * 1.5).Within(1));
        Duel.Give(Foe, SKILL_UP_DEFENCE, 20, 3);
        Duel.Give(Foe, SKILL_GUARD, 20, 0.5f);
        Duel.Give(Foe, SKILL_GUARD, 20, 0.25f);
        Assert.That(Strike(nature), Is.EqualTo(Power * attack / (attack + 3 * defence) / 4).Within(1), "the better guard counts");
        Assert.That(Strike(water | ATK_ATTR.PENETRATION), Is.EqualTo(Power * 1.5));
        Assert.That(_duel.Strike(Foe, Duel.Blow(Own, 1, ATK_ATTR.NORMAL)), Is.EqualTo(1));
    }

    [Test]
    public void An_invincible_hero_takes_nothing_from_enemies_but_help_from_friends()
    {
        Strike(ATK_ATTR.PENETRATION);
        Foe.Hero.m_MutekiTimer = 5;
        AttackParam curse = Duel.Blow(Own, 0), gift = Duel.Blow(_duel.Foes[1], 0);
        curse.AddParam(SKILL_DOWN_SPEED, 5, 0.5f, 0, 0);
        gift.AddParam(SKILL_UP_SPEED, 5, 2, 0, 0);
        gift.SetSkillRecordId(0);
        Assert.That(Strike(ATK_ATTR.PENETRATION) + _duel.Strike(Foe, curse) + _duel.Strike(Foe, gift), Is.Zero);
        Assert.That((Foe.Hero.HasBuffDebuffByEffectId(SKILL_DOWN_SPEED), Foe.Hero.HasBuffDebuffByEffectId(SKILL_UP_SPEED)),
            Is.EqualTo((false, true)));
        Assert.That(_duel.Strike(Foe, Duel.Blow(_duel.Foes[1], 5 * Power, ATK_ATTR.HEAL)), Is.EqualTo(-Power));
        Assert.That(Duel.Score(_duel.Foes[1]).Heal, Is.EqualTo(Power), "only what was missing counts");
    }

    [Test]
    public void A_barrier_takes_blows_until_it_is_used_up_and_a_protector_its_share()
    {
        Duel.Give(Foe, SKILL_BARRIER, 20, 1.5f * Strike(ATK_ATTR.NORMAL) / Foe.Hero.MaxHp);
        int plain = Duel.Lost(Foe);
        Assert.That(Strike(ATK_ATTR.NORMAL), Is.Zero);
        Assert.That(Strike(ATK_ATTR.NORMAL), Is.EqualTo(plain / 2).Within(2));
        Assert.That(Foe.Hero.HasBuffDebuffByEffectId(SKILL_BARRIER), Is.False);

        _duel.Place(_duel.Foes[1], 4, 0);
        Duel.Give(Foe, SKILL_PROTECTED, 20, 0.75f, _duel.Foes[1]);
        Assert.That(Strike(ATK_ATTR.NORMAL), Is.EqualTo(plain / 4).Within(2));
        _duel.Battle.Step(2);
        Assert.That(Duel.Lost(_duel.Foes[1]), Is.Positive);
    }

    [Test]
    public void Poison_takes_its_share_in_every_second_until_it_is_cured()
    {
        Duel.Give(Foe, SKILL_DAMAGE_OVER_TIME, 3, 0.1f, Own);
        _duel.Battle.Wait(5);
        Assert.That(Foe.Hero.GetRatioHp(), Is.EqualTo(0.7).Within(0.01));
        Assert.That(Duel.Score(Own).SentDamage, Is.EqualTo(Duel.Lost(Foe)));

        Duel.Give(Foe, SKILL_DAMAGE_OVER_TIME, 3, 0.1f, Own);
        Duel.Give(Foe, SKILL_UP_SPEED, 10, 2);
        AttackParam cure = Duel.Blow(Foe, 0);
        cure.AddParam(SKILL_REPAIR, 0);
        _duel.Strike(Foe, cure);
        _duel.Battle.Wait(4);
        Assert.That(Foe.Hero.GetRatioHp(), Is.EqualTo(0.7).Within(0.01));
        Assert.That(Foe.Hero.HasBuffDebuffByEffectId(SKILL_UP_SPEED), Is.True);
    }

    [Test]
    public void A_repeated_attack_hits_as_often_as_it_says()
    {
        _duel.Strike(Foe, Duel.Blow(Own, 100) with { repeatedHitCnt = 3, repeatedHitRate = 0.2f });
        _duel.Battle.Wait(2);
        Assert.That(Duel.Lost(Foe), Is.EqualTo(300));
    }

    [Test]
    public void A_kill_gives_a_level_and_points_and_the_fallen_comes_back_whole_and_without_buffs()
    {
        (KyBattleHeroControl striker, KyBattleHeroControl helper) = (_duel.Friends[0], _duel.Friends[1]);
        (int life, int foesLife) = (Own.Hero.MaxHp, Foe.Hero.MaxHp);
        Duel.Give(Foe, SKILL_UP_SPEED, 60, 2);
        Duel.Give(Own, SKILL_UP_SPEED, 60, 2, helper);
        _duel.Strike(Foe, Duel.Blow(striker, Power));
        _duel.Battle.KnockOut(Foe, Own);
        _duel.Battle.Until(() => Duel.Score(Own).KillCount == 1, "the kill is counted");

        Assert.That((Own.BattlePlayer.GetHeroLevel(), striker.BattlePlayer.GetHeroLevel()), Is.EqualTo((2, 1)));
        Assert.That(Own.Hero.Hp, Is.EqualTo(Own.Hero.MaxHp).And.GreaterThan(life));
        Assert.That(Duel.Score(Own).SentDamage, Is.EqualTo(foesLife - Power), "what goes beyond the life does not count");
        Assert.That(new[] { Own, striker, helper }.Select(static hero => Duel.Score(hero).BattleScore()),
            Is.EqualTo(new[] { 50, 20, 20 }));
        Assert.That((Foe.BattlePlayer.GetDeathCount(), Foe.BattlePlayer.GetLastKilledUserId()), Is.EqualTo((1, Own.UserId)));

        _duel.Battle.Until(() => Foe.Hero.Hp == foesLife && !Foe.IsDead, "it is back", 15);
        Assert.That(Foe.Hero.GetBuffDebuffList().Select(static entry => entry.Effect), Is.EqualTo(new[] { SKILL_UP_ATTACK }),
            "its passive");
    }

    [TestCase(ATK_ATTR.FALL, ATK_ATTR_2.NONE, true, DEATH_REASON.FALL_HELL, 1)]
    [TestCase(ATK_ATTR.SKILL, ATK_ATTR_2.NONE, true, DEATH_REASON.SKILL_ATTACK, 1)]
    [TestCase(ATK_ATTR.SKILL, ATK_ATTR_2.NONE, false, DEATH_REASON.SUICIDE_ATTACK, 0)]
    [TestCase(ATK_ATTR.NONE, ATK_ATTR_2.TITANSTAMP, false, DEATH_REASON.TITAN_STAMP, 0)]
    public void A_death_has_its_reason(ATK_ATTR attr, ATK_ATTR_2 attr2, bool isByEnemy, DEATH_REASON reason, int kills)
    {
        AttackParam blow = Duel.Blow(isByEnemy ? Own : Foe, 1, attr) with { attr2 = attr2 };
        Assert.That(KyBattlePlayerManager.NotifyDeath(Foe.BattlePlayer, blow, false), Is.EqualTo(reason));
        Assert.That(_duel.Battle.Heroes.Sum(static hero => Duel.Score(hero).KillCount), Is.EqualTo(kills));
    }

    private int Strike(ATK_ATTR attr) => _duel.Strike(Foe, Duel.Blow(Own, Power, attr) with { attr_ratio = 1.5f });
}
