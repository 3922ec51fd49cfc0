using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>The heroes' actions, specials and passives do what their texts say, show it, and leave nothing behind.</summary>
public sealed class HeroKitTests : SkillFixture
{
    [TestCase("an00")]
    [TestCase("kz00")]
    public void A_wound_up_swing_strikes_ahead_only_when_it_is_charged(string hero)
    {
        Begin(hero);
        Put(FarEnemy, -3.5f);
        Hold(0.2f);
        Assert.That(Shows($"fx_{hero}_action_loop"));
        Release(1);
        Assert.That(LossOf(Enemy), Is.Zero, "let go too early");

        Hold(1.2f);
        Release();
        Assert.That(LossOf(Enemy), Is.Positive);
        Assert.That(Enemy.Hero.IsMidDamage());
        Assert.That((LossOf(FarEnemy), LossOf(Friend)), Is.EqualTo((0, 0)));
        Battle.Wait(2);
        Assert.That(Shows($"fx_{hero}_action"), Is.False);
    }

    [Test]
    public void Nobody_stands_before_a_hero_in_the_close_up_of_its_skill()
    {
        Begin("an00");
        Camera camera = KyBattleController.GetPlayerCamera()!;
        Renderer[] enemy = Enemy.GetComponentsInChildren<Renderer>(), friend = Friend.GetComponentsInChildren<Renderer>();
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Own.SpecialAttackLocal();
        Battle.Until(() => enemy.All(camera.LeftOut!.Contains), "the enemy ahead is left out");
        Assert.That(friend.Any(camera.LeftOut!.Contains), Is.False, "who stands behind is not");
        Battle.Until(() => camera.LeftOut!.Count == 0, "all are seen again");
    }

    [Test]
    public void A_watcher_who_turns_from_one_heros_skill_to_anothers_sees_him()
    {
        Begin("an00");
        Camera camera = KyBattleController.GetPlayerCamera()!;
        Renderer[] enemy = Enemy.GetComponentsInChildren<Renderer>();
        foreach (KyBattleHeroControl hero in new[] { Own, Enemy })
        {
            hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
            Assert.That(hero.SpecialAttackLocal(), Is.True);
        }
        Battle.Until(() => enemy.All(camera.LeftOut!.Contains), "the enemy ahead is left out");
        KyBattleController.SetPlayerCamera(Enemy);
        Battle.Step(3);
        Assert.That(Enemy.Hero.IsSpecialAttaking(), Is.True);
        Assert.That(enemy.Any(camera.LeftOut!.Contains), Is.False);
    }

    [Test]
    public void A_blow_that_knocks_down_breaks_the_hold()
    {
        Begin("an00");
        Hold(1.2f);
        Strike(Enemy, Own, 100, EffectList.Of(SKILL_LARGE_DAMAGE, PlainRow, 1, 3));
        Release(3);
        Assert.That(LossOf(Enemy), Is.Zero);
        Assert.That(Own.HeroActions![0].IsStarted, Is.False);
    }

    [Test]
    public void Dunna_shelters_herself_and_her_friends_while_she_holds_the_door()
    {
        Begin("du00");
        (int own, int friend, int enemy) = (Strike(Enemy, Own), Strike(Enemy, Friend), Strike(Own, Enemy));
        Hold(1);
        float share = Own.HeroReal.HeroActionParamGrowth.Skill01Param01;
        Assert.That(Strike(Enemy, Own), Is.EqualTo(own * share).Within(2));
        Assert.That(Strike(Enemy, Friend, effects: EffectList.Of(SKILL_LARGE_DAMAGE, PlainRow, 1, 3)),
            Is.EqualTo(friend * share).Within(2));
        Assert.That(Friend.Hero.IsLargeDamage(), Is.False, "the sheltered keep their feet");
        Assert.That(Strike(Own, Enemy), Is.EqualTo(enemy));
        Assert.That(Shows("fx_jt00_barrier_02"));
        Release(1);
        Assert.That(Strike(Enemy, Friend), Is.EqualTo(friend));
        Assert.That(Shows("fx_jt00_barrier_02"), Is.False);
    }

    [Test]
    public void Hessa_heals_herself_and_her_friends_while_she_holds_the_dipper()
    {
        Begin("he00");
        Battle.Heroes.ForEach(Halve);
        int half = LossOf(Friend), own = LossOf(Own), enemy = LossOf(Enemy);
        Hold(2.4f);
        Release(2);
        float share = Own.HeroReal.HeroActionParamGrowth.Skill01Param03;
        Assert.That(half - LossOf(Friend), Is.EqualTo(2 * share * Friend.Hero.MaxHp).Within(2));
        Assert.That(LossOf(Own), Is.LessThan(own));
        Assert.That(LossOf(Enemy), Is.EqualTo(enemy));
        Assert.That(Shows("fx_he00_action_loop"), Is.False);
    }

    [Test]
    public void Gudis_note_lands_further_off_the_longer_he_holds_it_and_goes_by_itself_at_the_end()
    {
        Begin("gu00");
        Put(Enemy, 9);
        Put(Friend, 7.5f);
        Hold(0.6f);
        Release(1.5f);
        Assert.That(LossOf(Enemy), Is.Zero);

        Hold(0);
        Battle.Until(() => Shows("fx_ig00_action_01"), "the note falls");
        Assert.That(LossOf(Enemy), Is.Zero, "its mark comes first");
        Battle.Until(() => Enemy.Hero.IsUpperDamage(), "the enemy is thrown up", 1);
        Assert.That((LossOf(Enemy) > 0, LossOf(Friend)), Is.EqualTo((true, 0)));
    }

    [Test]
    public void Spurrys_dash_attack_blows_a_guard_away()
    {
        Begin("sp00");
        Put(Own, -5);
        Put(Friend, -8);
        Put(Enemy, 6);
        Strike(Enemy, Enemy, 0, EffectList.Of(SKILL_GUARD, (int)CS_GUARD00, 20, 0.2f));
        Assert.That(Enemy.Hero.IsGuardBuff);
        Own.Attacks.Allow(true);
        PressButton();
        Battle.Until(() => Vector3.Distance(Own.Transform.Position, Enemy.Transform.Position) < 3.5f, "she has come near", 3);
        Release(1);
        Assert.That(LossOf(Enemy), Is.Positive);
        Assert.That(Enemy.Hero.IsGuardBuff, Is.False);
    }

    [Test]
    public void Anlans_gale_goes_along_strikes_at_its_beat_and_ends()
    {
        Begin("an00");
        Put(FarEnemy, 9);
        UseSpecial();
        Assert.That((LossOf(Enemy) > 0, LossOf(FarEnemy), LossOf(Friend)), Is.EqualTo((true, 0, 0)));
        Assert.That(Shows("fx_kz00_special_loop"));
        Put(Own, 7.5f);
        Battle.Until(() => LossOf(FarEnemy) > 0, "the gale has come along", 1);

        Battle.Until(() => Own.GetComponent<KyBattleSkillDamageField>() == null, "it is over", 6);
        Battle.Wait(0.2f);
        int loss = LossOf(FarEnemy);
        Battle.Wait(1.5f);
        Assert.That(LossOf(FarEnemy), Is.EqualTo(loss));
        Assert.That(Shows("fx_kz00_special_loop"), Is.False);
    }

    [Test]
    public void Nothing_hurts_Dunna_while_she_is_closed()
    {
        Begin("du00");
        UseSpecial();
        Assert.That(Strike(Enemy, Own), Is.Zero);
        Assert.That(Strike(Enemy, Friend), Is.Positive);
        EndsWithItsEffect(Own, "fx_du00_special_loop");
        Assert.That(Strike(Enemy, Own), Is.Positive);
    }

    [Test]
    public void Kozzy_gets_up_once_where_he_fell()
    {
        Begin("kz00");
        Put(Enemy, 9);
        UseSpecial();
        Assert.That(Shows("fx_kz00_special_seam"));
        Strike(Enemy, Own, 99999);
        Assert.That(Own.Hero.Hp, Is.Zero);
        Battle.Until(() => Own.Hero.Hp > 0, "he is up again", 4);
        Assert.That(Vector3.Distance(Own.Transform.Position, Origin), Is.LessThan(5));
        Battle.Wait(1.5f);
        Assert.That((Own.Hero.IsEnableRebirthBuff, Shows("fx_kz00_special_seam")), Is.EqualTo((false, false)));
    }

    [Test]
    public void Gudi_reaches_further_in_full_fog()
    {
        Begin("gu00");
        Put(Enemy, 11);
        float reach = Own.GetAttackRangeInfo().Item1;
        UseSpecial();
        Assert.That(Own.GetAttackRangeInfo().Item1, Is.GreaterThan(reach * 1.2f));
        EndsWithItsEffect(Own, "fx_gu00_special_loop");
        Assert.That(Own.GetAttackRangeInfo().Item1, Is.EqualTo(reach).Within(0.01));
    }

    [Test]
    public void Spurrys_wind_reaches_her_team_anywhere()
    {
        Begin("sp00");
        Put(Friend, -14);
        Put(Enemy, 9);
        int plain = Strike(Enemy, Friend);
        UseSpecial();
        Assert.That(Strike(Enemy, Friend), Is.LessThan(plain));
        Assert.That(Battle.Heroes.Where(static hero => hero.Hero.HasBuffDebuffBySkillId(SP_SKILL07)),
            Is.EquivalentTo([Own, Friend]));
        EndsWithItsEffect(Friend, "fx_sp00_special_loop");
    }

    [Test]
    public void Hessas_glow_heals_those_of_her_team_who_stay_in_it()
    {
        Begin("he00");
        Put(Enemy, 5.5f);
        Battle.Heroes.ForEach(Halve);
        int half = LossOf(Friend), enemy = LossOf(Enemy);
        UseSpecial();
        Battle.Wait(1);
        Assert.That(LossOf(Friend), Is.LessThan(half));
        Assert.That(Own.Hero.GetRatioHp(), Is.GreaterThan(0.55));
        Assert.That(LossOf(Enemy), Is.EqualTo(enemy));

        Put(Friend, -9);
        Battle.Wait(0.2f);
        int loss = LossOf(Friend);
        Assert.That(Shows("fx_mk00_special_loop"));
        Battle.Until(() => !Shows("fx_mk00_special_loop"), "the glow has gone");
        Assert.That(LossOf(Friend), Is.EqualTo(loss));
    }

    [TestCase("an00", SKILL_UP_ATTACK)]
    [TestCase("du00", SKILL_UP_CAPTURE)]
    [TestCase("gu00", SKILL_UP_ATTACK_RANGE)]
    [TestCase("sp00", SKILL_UP_SPEED)]
    [TestCase("he00", SKILL_CARD_UP_HEAL)]
    [TestCase("kz00", SKILL_UP_DEFENCE)]
    public void A_passive_is_there_once_and_again_after_a_fall(string hero, MASTER_CARD_ID effect)
    {
        Begin(hero);
        Assert.That(Own.Hero.GetBuffDebuffList().Select(static entry => entry.Effect), Is.EqualTo([effect]));
        Strike(Enemy, Own, 99999);
        Battle.Until(() => Own.Hero.Hp > 0, "the hero is back", 20);
        Battle.Wait(1);
        Assert.That(Own.Hero.GetBuffDebuffList().Select(static entry => entry.Effect), Is.EqualTo([effect]));
    }

    [TestCase("an00", "action_start", "action00", "special00", "special_loop")]
    [TestCase("kz00", "action_start", "action00", "special00")]
    [TestCase("du00", "action00", "special00")]
    [TestCase("gu00", "action_start", "action00", "action_hit", "special00")]
    [TestCase("he00", "action_loop", "special00", "special_loop")]
    [TestCase("sp00", "special00")]
    public void Action_and_special_are_heard_and_fall_silent(string hero, params string[] sounds)
    {
        Begin(hero);
        HashSet<string> heard = [];
        PressButton();
        Listen(1.5f);
        Release(0);
        Listen(2);
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Own.SpecialAttackLocal();
        Listen(12);
        Assert.That(heard, Is.SupersetOf(sounds.Select(sound => $"se_{hero}_{sound}")));
        Assert.That(Playing(), Has.None.StartsWith($"se_{hero}_"));

        void Listen(float seconds)
        {
            for (float time = 0; time < seconds; time += Stage.Frame)
            {
                Battle.Step();
                heard.UnionWith(Playing());
            }
        }

        static IEnumerable<string> Playing() => KyAudioManager.Instance.GetComponentsInChildren<AudioSource>()
            .Where(static source => source.IsPlaying).Select(static source => source.Clip!.Name);
    }

    private void EndsWithItsEffect(KyBattleHeroControl holder, string effect)
    {
        int special = Own.HeroReal.HeroSpecialParamGrowth.SkillParamLink!.id;
        Assert.That((holder.Hero.HasBuffDebuffBySkillId(special), Shows(effect)), Is.EqualTo((true, true)));
        Battle.Until(() => !holder.Hero.HasBuffDebuffBySkillId(special), "its time is over", 16);
        Battle.Until(() => !Shows(effect), "its effect has gone", 2);
    }
}
