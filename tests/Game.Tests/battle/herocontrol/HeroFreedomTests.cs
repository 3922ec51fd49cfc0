using System.Numerics;
using battle;
using Boot;
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>Whatever has stopped a hero, it runs again afterwards.</summary>
public sealed class HeroFreedomTests
{
    private const int Seats = 6;
    private const float HindranceSeconds = 0.8f, LongestWait = 10, Stride = 1;

    private static readonly (MASTER_CARD_ID Effect, string Name)[] s_hindrances =
    [
        (SKILL_STAN, "stun"), (SKILL_FREEZE, "freeze"), (SKILL_INCAPACITATED_DEBUF, "restraint"), (SKILL_VUVUDIRU_STUN, "hold"),
        (SKILL_LARGE_DAMAGE, "throw"),
    ];

    [Test]
    public void EveryHeroRunsAgainAfterAHindranceInWhichItsSpecialEndsOrACardIsAskedFor()
    {
        using var battle = new BattleStage();
        battle.Start(new DirectBattle(null));
        string[][] teams = [.. KyMasterDataHero.GetRecordList().Select(static hero => hero.file).Chunk(Seats)];
        var held = new List<string>();
        foreach (string[] heroes in teams)
        {
            Begin(battle, heroes);
            foreach ((MASTER_CARD_ID hindrance, string name) in s_hindrances)
            {
                UseSpecials(battle);
                foreach (KyBattleHeroControl hero in battle.Heroes) Hinder(hero, hindrance);
                battle.Wait(HindranceSeconds);
                held.AddRange(WhoCannotRun(battle).Select(hero => $"{hero.HeroReal.HeroRecordLink.file} after a {name}"));
            }
        }
        Assert.That(held, Is.Empty);
    }

    /// <summary>Begins a match of these heroes, whom nobody plays.</summary>
    private static void Begin(BattleStage battle, string[] heroes)
    {
        Bot[] bots = [.. heroes.Skip(1).Select(static hero => new Bot(hero, 1))];
        battle.Start(new DirectBattle(1) { Hero = heroes[0], Seed = 1, Arena = "st01" }, bots[..2], bots[2..], seconds: 3000);
        foreach (KyBattleHeroControl hero in battle.Heroes)
        {
            hero.SetIsBattleHeroAiEnable(false);
            hero.Attacks.Allow(false);
        }
        battle.Until(() => battle.Heroes.TrueForAll(static hero => hero.CanSpecialSkillAttack()), "all stand ready");
    }

    /// <summary>In a row on open ground.</summary>
    private static void UseSpecials(BattleStage battle)
    {
        for (int i = 0; i < battle.Heroes.Count; i++)
        {
            KyBattleHeroControl hero = battle.Heroes[i];
            hero.Warp(new Vector3(-14 + 2.5f * i, 0.05f, -25), Maths.LookRotation(Vector3.UnitX), true);
            hero.Hero.SetHp(hero.Hero.MaxHp);
            hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
            hero.SpecialAttackLocal();
        }
        battle.Step(5);
        battle.Until(() => !battle.Heroes.Exists(static hero => hero.Hero.IsSpecialAttaking()), "the specials have been played");
    }

    private static void Hinder(KyBattleHeroControl hero, MASTER_CARD_ID hindrance)
    {
        if (hero.SpecialSkill.IsTimed) hero.SetSpecialAttackEndTime(HindranceSeconds / 2, 0);
        else hero.SkillAttack(0);
        if (hindrance == SKILL_LARGE_DAMAGE)
        {
            hero.Reactions.LargeDamage();
            return;
        }
        hero.Hero.AddBuffDebuff(new KyBattleObjectBuffDebuff
        {
            SkillParam = new KySkillParamGrowth.Parameter { skillType = (int)hindrance },
            Duration = HindranceSeconds,
            BuffArea = EBuffDebuffArea.Personal,
        });
    }

    /// <summary>Steers everybody first one way, then the other, since a special may have left a wall.</summary>
    private static List<KyBattleHeroControl> WhoCannotRun(BattleStage battle)
    {
        List<KyBattleHeroControl> held = [.. battle.Heroes];
        Dictionary<KyBattleHeroControl, Vector3> places = held.ToDictionary(static hero => hero, static hero => hero.Transform.Position);
        for (float time = 0; held.Count > 0 && time < LongestWait; time += Stage.Frame)
        {
            Vector3 direction = (int)(time / 2) % 2 == 0 ? Vector3.UnitX : -Vector3.UnitX;
            foreach (KyBattleHeroControl hero in battle.Heroes) hero.SetMoveDir(direction, false, 0);
            battle.Step();
            held.RemoveAll(hero => hero.Hero.IsMoving() && Vector3.Distance(hero.Transform.Position, places[hero]) > Stride);
        }
        foreach (KyBattleHeroControl hero in battle.Heroes) hero.Stick.Release();
        return held;
    }
}
