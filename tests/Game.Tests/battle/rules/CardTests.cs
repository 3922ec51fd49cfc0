using battle;

namespace Game.Tests;

/// <summary>The common kinds of cards do what their texts say, and enough of it to matter.</summary>
public sealed class CardTests
{
    private Duel _duel = null!;

    private BattleStage Battle => _duel.Battle;
    private KyBattleHeroControl Own => _duel.Own;
    private KyBattleHeroControl Foe => _duel.Foe;

    [TearDown]
    public void End() => _duel.Dispose();

    [Test]
    public void A_thrust_knocks_down_one_enemy_in_front([Values(100001, 210001, 120001)] int card)
    {
        Begin(card);
        _duel.Place(_duel.Foes[1], 3, 0.6f);
        Play();
        Battle.Until(() => Foe.Hero.IsLargeDamage(), "it is knocked down", 3);
        Assert.That(Share(Foe), Is.InRange(0.2, 0.5));
        Assert.That(Duel.Lost(_duel.Foes[1]), Is.Zero);
    }

    [Test]
    public void A_sweep_strikes_all_enemies_in_its_arc_and_no_friend([Values(200001, 110001, 320001)] int card)
    {
        Begin(card);
        _duel.Place(_duel.Foes[1], 2, 2);
        _duel.Place(_duel.Foes[2], -2, 0);
        _duel.Place(_duel.Friends[0], 2, -1.5f);
        Play(2);
        Assert.That(new[] { Foe, _duel.Foes[1] }.Select(Share), Has.All.InRange(0.14, 0.4));
        Assert.That((Duel.Lost(_duel.Foes[2]), Duel.Lost(_duel.Friends[0])), Is.EqualTo((0, 0)));
    }

    [Test]
    public void A_quake_throws_all_enemies_around_into_the_air([Values(300001, 210002, 420001)] int card)
    {
        Begin(card);
        _duel.Place(_duel.Foes[1], -2.5f, 0);
        _duel.Place(_duel.Foes[2], 7, 0);
        Play();
        Battle.Until(() => Foe.Transform.Position.Y > 1 && _duel.Foes[1].Transform.Position.Y > 1, "both fly", 4);
        Assert.That(new[] { Foe, _duel.Foes[1] }.Select(Share), Has.All.InRange(0.14, 0.4));
        Assert.That(Duel.Lost(_duel.Foes[2]), Is.Zero);
    }

    [Test]
    public void A_volley_strikes_all_enemies_on_its_line([Values(100002, 410001, 220001)] int card)
    {
        Begin(card);
        _duel.Place(_duel.Foes[1], 8, 0);
        _duel.Place(_duel.Foes[2], 5, 3);
        Play(3);
        Assert.That(new[] { Foe, _duel.Foes[1] }.Select(Share), Has.All.InRange(0.14, 0.45));
        Assert.That(Duel.Lost(_duel.Foes[2]), Is.Zero);
    }

    [Test]
    public void A_rest_gives_life_back_in_five_ticks([Values(200002, 110002, 320002)] int card)
    {
        Begin(card);
        _duel.Strike(Own, Duel.Blow(Foe, Own.Hero.MaxHp * 6 / 10));
        Battle.Wait(2);
        float tick = Own.BattlePlayer.GetSkillParamGrowth(0)!.EffectAt(0).param2;
        Play(3);
        Assert.That(Share(Own), Is.InRange(0.6 - 4 * tick, 0.6 - tick));
        Battle.Wait(6);
        Assert.That(Share(Own), Is.EqualTo(0.6 - 5 * tick).Within(0.01).And.LessThan(0.3));
    }

    [Test]
    public void A_guard_lets_a_small_part_through_while_it_lasts([Values(100003, 210003, 120002)] int card)
    {
        Begin(card);
        int whole = _duel.Strike(Own, Duel.Blow(Foe, 200, ATK_ATTR.NORMAL));
        Play(1);
        Assert.That(_duel.Strike(Own, Duel.Blow(Foe, 200, ATK_ATTR.NORMAL)), Is.InRange(whole * 0.15, whole * 0.31));
        Battle.Wait(5);
        Assert.That(_duel.Strike(Own, Duel.Blow(Foe, 200, ATK_ATTR.NORMAL)), Is.EqualTo(whole));
    }

    [Test]
    public void A_cheer_raises_the_attack_of_the_friends_near_for_a_while([Values(300002, 110003, 220002)] int card)
    {
        Begin(card);
        _duel.Place(_duel.Friends[0], 0, 4);
        _duel.Place(_duel.Friends[1], 10, 0);
        KyBattleHeroControl[] all = [Own, .. _duel.Friends, Foe];
        float[] before = [.. all.Select(AttackFactor)];
        float factor = Own.BattlePlayer.GetSkillParamGrowth(0)!.EffectAt(0).param2;
        Play(2);
        Assert.That(all.Select((hero, i) => AttackFactor(hero) / before[i]), Is.EqualTo(new[] { factor, factor, 1, 1 }).Within(0.001));
        Assert.That(factor, Is.GreaterThan(1.25));
        Battle.Wait(12);
        Assert.That(all.Select(AttackFactor), Is.EqualTo(before));
    }

    [Test]
    public void A_trap_waits_for_an_enemy_and_goes_off_once([Values(400001, 110004, 220003)] int card)
    {
        Begin(card);
        _duel.Place(Foe, 9, 0);
        Play(2);
        _duel.Place(_duel.Friends[0], 1, 1);
        Battle.Wait(4);
        Assert.That(Battle.Heroes.Select(Duel.Lost), Has.All.Zero);
        _duel.Place(Foe, 1, -0.5f);
        Battle.Wait(5);
        Assert.That(Share(Foe), Is.InRange(0.2, 0.5));
        Assert.That((Duel.Lost(Own), Duel.Lost(_duel.Friends[0]), Duel.Score(Own).SentDamage), Is.EqualTo((0, 0, Duel.Lost(Foe))));
    }

    private static float Share(KyBattleHeroControl hero) => 1 - hero.Hero.GetRatioHp();

    private static float AttackFactor(KyBattleHeroControl hero) =>
        KyBattleUtility.CalcBuffDebuffParam(1, hero.Hero.GetBuffDebuffList(), EBuffDebuffPotencyType.Attack);

    private void Begin(int card) => _duel = new Duel(cards: [card, .. new[] { 110001, 120001, 200001, 100001 }.Except([card]).Take(3)]);

    private void Play(float seconds = 0)
    {
        Assert.That(Own.SkillAttack(0), Is.True);
        Assert.That(Own.BattlePlayer.GetCooldownTime(0), Is.InRange(10, 25));
        Battle.Wait(seconds);
    }
}
