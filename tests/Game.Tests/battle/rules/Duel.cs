using battle;

namespace Game.Tests;

/// <summary>A match in which nobody does anything by itself, on open ground that belongs to no land.</summary>
internal sealed class Duel : IDisposable
{
    private static readonly Vector3 s_middle = new(0, 0, -30);
    private static readonly int[] s_deck = [100001, 110001, 120001, 200001];

    public Duel(string hero = "an00", string foe = "an00", int[]? cards = null, int[]? foeCards = null)
    {
        Bot bot = new(foe, 1, foeCards ?? s_deck);
        Battle = BattleStage.Match(hero, cards ?? s_deck, friends: [bot, bot], enemies: [bot, bot, bot], seconds: 600);
        (Own, Friends, Foes) = (Battle.Own, Battle.Friends, Battle.Enemies);
        foreach (KyBattleHeroControl one in Battle.Heroes)
        {
            one.SetIsBattleHeroAiEnable(false);
            AllowNormalAttack(one, false);
        }
        Battle.Until(() => Own.CanSkillAttack(), "the heroes have landed");
        Own.Warp(s_middle, Maths.LookRotation(Vector3.UnitZ), true);
        Place(Foe, 2, 0);
    }

    public BattleStage Battle { get; }
    public KyBattleHeroControl Own { get; }
    public List<KyBattleHeroControl> Friends { get; }
    public List<KyBattleHeroControl> Foes { get; }

    /// <summary>It starts two metres before the own hero.</summary>
    public KyBattleHeroControl Foe => Foes[0];

    public static int Lost(KyBattleHeroControl hero) => hero.Hero.MaxHp - hero.Hero.Hp;
    public static KyBattlePlayerScore Score(KyBattleHeroControl hero) => hero.BattlePlayer.m_battlePlayerScore;

    /// <summary>A hero that stands near an enemy strikes it unasked.</summary>
    public static void AllowNormalAttack(KyBattleHeroControl hero, bool isAllowed) => hero.Attacks.Allow(isAllowed);

    /// <summary>An attack without an element.</summary>
    public static AttackParam Blow(KyBattleHeroControl from, int power, ATK_ATTR attr = ATK_ATTR.PENETRATION) =>
        new() { owner = from.Hero, sender = from.Hero, power = power, attr = attr, attr_ratio = 1 };

    public static void Give(KyBattleHeroControl to, MASTER_CARD_ID effect, float seconds, float value, KyBattleHeroControl? from = null) =>
        KyBattleUtility.GiveBuffDebuff(
            to, null, new() { skillType = (int)effect, param1 = seconds, param2 = value }, (from != null ? from : to).UserId,
                ESkillSourceType.Card);

    /// <summary>So many metres from where the own hero began, and open to attacks.</summary>
    public void Place(KyBattleHeroControl hero, float ahead, float aside)
    {
        hero.Warp(s_middle + new Vector3(aside, 0, ahead), Maths.LookRotation(-Vector3.UnitZ), true);
        Battle.Step(3);
        Battle.Until(() => !hero.Hero.IsMuteki(true) && !Own.Hero.IsMuteki(true), "nobody is invincible");
    }

    /// <returns>the hit points that it takes</returns>
    public int Strike(KyBattleHeroControl target, AttackParam attack)
    {
        int before = target.Hero.Hp;
        target.Hero.SendAttack(ref attack);
        Battle.Step(2);
        return before - target.Hero.Hp;
    }

    public void Dispose() => Battle.Dispose();
}
