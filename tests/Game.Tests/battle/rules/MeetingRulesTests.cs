using battle;

namespace Game.Tests;

/// <summary>Two rules that hold at once, each of which a text promises.</summary>
public sealed class MeetingRulesTests
{
    private const int Cheese = 220013, Parcel = 210016, Eggshell = 400012, Yeast = 600325, Rabbit = 300015, Hen = 300016, Oven = 100003;

    private Duel? _duel;

    private KyBattleHeroControl Own => _duel!.Own;
    private KyBattleHeroControl Foe => _duel!.Foe;

    [TearDown]
    public void End()
    {
        _duel?.Dispose();
        _duel = null;
    }

    [Test]
    public void Stronger_poisons_are_so_in_a_zone_too() =>
        Assert.That(LostInReek("ar00") / LostInReek("an00"), Is.EqualTo(1.4).Within(0.05));

    [Test]
    public void Better_healing_cards_are_so_on_a_far_land_too() =>
        Assert.That(GainedFromParcel("he00") / GainedFromParcel("an00"), Is.EqualTo(1.2).Within(0.05));

    [Test]
    public void Who_strikes_somebody_that_drains_blows_has_healed_nobody()
    {
        Begin("an00", Rabbit);
        Play(Own, 1);
        _duel!.Strike(Own, Duel.Blow(Foe, 500, ATK_ATTR.NORMAL));
        _duel.Battle.Wait(0.5f);
        Assert.That(Duel.Score(Own).Heal, Is.Positive);
        Assert.That((Duel.Score(Foe).Heal, Own.BattlePlayer.WasLatelyHelpedBy(Foe.UserId)), Is.EqualTo((0, false)));
    }

    /// <param name="left">the share of its life that the enemy is left with at most</param>
    [TestCase(Rabbit, 0.01)]
    [TestCase(Yeast, 0.01)]
    [TestCase(Oven, 0.01)]
    [TestCase(Hen, 1)]
    public void All_or_nothing_costs_its_player_the_knock_out_only_where_it_works(int defence, double left)
    {
        Begin("an00", Eggshell, defence);
        Play(Foe, 0.8f);
        Play(Own, 2);
        Assert.That(Foe.Hero.GetRatioHp(), Is.InRange(left == 1 ? 1 : 0.0001, left));
        Assert.That(Own.Hero.Hp > 0, Is.EqualTo(left == 1));
    }

    [TestCase(0)]
    [TestCase(5)]
    public void Two_quakes_at_once_throw_no_higher_than_one(int framesBetween)
    {
        Begin("an00", Rabbit);
        float once = HeightOfLaunches(1);
        _duel!.Battle.Wait(4);
        Assert.That(once, Is.GreaterThan(2));
        Assert.That(HeightOfLaunches(2, framesBetween), Is.LessThan(once * 1.5f));
    }

    [Test]
    public void Who_changes_its_form_keeps_no_more_life_than_before()
    {
        const int Unfolded = 311;
        Begin("tt00", Rabbit);
        double Limit() => Math.Round((double)Own.Hero.MaxHp / Own.HeroReal.TotalLife, 2);

        Duel.Give(Own, MASTER_CARD_ID.SKILL_DOWN_MAX_HP, 3, 0.8f);
        _duel!.Battle.Step(2);
        Duel.Give(Own, MASTER_CARD_ID.SKILL_HERO_MODE_CHANGE_13, 1, Unfolded);
        _duel.Battle.Step(2);
        Assert.That((Own.HeroReal.HeroRecordLink.id, Limit()), Is.EqualTo((Unfolded, 0.8)));
        _duel.Battle.Wait(1.5f);
        Assert.That((Own.HeroReal.HeroRecordLink.id == Unfolded, Limit()), Is.EqualTo((false, 0.8)));
        _duel.Battle.Wait(1.5f);
        Assert.That(Limit(), Is.EqualTo(1));
    }

    private static int[] Deck(int card) => [card, .. new[] { 110001, 120001, 200001, 100001 }.Except([card]).Take(3)];

    private float LostInReek(string hero)
    {
        Begin(hero, Cheese);
        Play(Own, 6);
        return 1 - Foe.Hero.GetRatioHp();
    }

    private float GainedFromParcel(string hero)
    {
        Begin(hero, Parcel);
        KyStageLand land = _duel!.Battle.Lands[1];
        _duel.Battle.Capture(EGroupId.Blue, land);
        KyBattleHero friend = _duel.Friends[0].Hero;
        _duel.Friends[0].Warp(land.Transform.Position + new Vector3(2, 0, 2), Quaternion.Identity, true);
        _duel.Battle.Wait(2);
        friend.SetHp(friend.MaxHp / 5);
        float before = friend.GetRatioHp();
        Play(Own, 2.2f);
        return friend.GetRatioHp() - before;
    }

    private float HeightOfLaunches(int count, int framesBetween = 0)
    {
        float ground = Own.Transform.Position.Y, highest = ground;
        for (int frame = 0; frame < 60; frame++)
        {
            for (int quake = 0; quake < count; quake++)
            {
                if (frame != quake * framesBetween) continue;
                AttackParam blow = Duel.Blow(Foe, 10, ATK_ATTR.SKILL);
                blow.AddParam(MASTER_CARD_ID.SKILL_UPPER_DAMAGE, 1, 9.5f, 3.2f, 0);
                blow.SetSkillRecordId(0);
                Own.Hero.SendAttack(ref blow);
            }
            _duel!.Battle.Step();
            highest = MathF.Max(highest, Own.Transform.Position.Y);
        }
        return highest - ground;
    }

    private void Play(KyBattleHeroControl hero, float seconds)
    {
        Assert.That(hero.SkillAttack(0));
        _duel!.Battle.Wait(seconds);
    }

    private void Begin(string hero, int card, int foesCard = Oven)
    {
        End();
        _duel = new Duel(hero, cards: Deck(card), foeCards: Deck(foesCard));
    }
}
