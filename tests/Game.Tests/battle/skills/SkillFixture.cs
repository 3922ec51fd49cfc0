using static Vandrix.MASTER_CARD_ID;
using ATK_ATTR = battle.ATK_ATTR;

namespace Game.Tests;

/// <summary>A match in which nobody acts by itself: the own hero with a friend behind it and an enemy before it, on open ground.</summary>
public abstract class SkillFixture
{
    /// <summary>A row that no code treats in a way of its own.</summary>
    protected const int PlainRow = 7010;

    protected BattleStage Battle { get; private set; } = null!;
    protected KyBattleHeroControl Own => Battle.Own;
    protected KyBattleHeroControl Friend => Battle.Friends[0];
    protected KyBattleHeroControl Enemy => Battle.Enemies[0];
    protected KyBattleHeroControl FarEnemy => Battle.Enemies[1];

    /// <summary>Where the own hero stands at first and the way that it looks: along the quay, where no land lies.</summary>
    protected static Vector3 Origin => new(0, 0, -24.5f);
    protected static Vector3 Ahead => Vector3.UnitX;

    [TearDown]
    public void EndBattle() => Battle.Dispose();

    protected void Begin(string hero, params int[] cards)
    {
        Battle = BattleStage.Match(hero, cards, friends: [new Bot("kz00", 1)], enemies: [new Bot("kz00", 1), new Bot("kz00", 1)]);
        foreach (KyBattleHeroControl one in Battle.Heroes)
        {
            one.SetIsBattleHeroAiEnable(false);
            one.Attacks.Allow(false);
        }
        Battle.Until(() => Battle.Heroes.TrueForAll(static one => one.Hero.IsIdle()), "all stand ready");
        Put(Own, 0);
        Put(Friend, -1.8f);
        Put(Enemy, 2);
        FarEnemy.Warp(-Origin, Quaternion.Identity, true);
        KyBattleController.Instance.m_CameraManager!.LookDir(Ahead, doInterpolation: false);
        Battle.Wait(0.5f);
    }

    /// <summary>Puts a hero so far ahead of the origin; an enemy looks back at it.</summary>
    protected void Put(KyBattleHeroControl hero, float ahead) =>
        hero.Warp(Origin + Ahead * ahead, Maths.LookRotation(hero.Hero.GroupId == Own.Hero.GroupId ? Ahead : -Ahead), true);

    protected static int LossOf(KyBattleHeroControl hero) => hero.Hero.MaxHp - hero.Hero.Hp;
    protected static void Halve(KyBattleHeroControl hero) => hero.Hero.SetHp(hero.Hero.MaxHp / 2);

    /// <summary>Whether an effect of that name shows anywhere.</summary>
    protected static bool Shows(string effect)
    {
        List<ParticleSystem> all = SceneObject.FindAll<ParticleSystem>();
        return all.Exists(system => system.SceneObject.ActiveInHierarchy && !system.IsStopped && LiesIn(system.Transform));

        bool LiesIn(Transform? place) =>
            place != null && (place.Name.StartsWith(effect, StringComparison.Ordinal) || LiesIn(place.Parent));
    }

    /// <summary>For skills whose effects and sounds come with a hero who is not in the match.</summary>
    protected static void ExcuseMissingLooks() => Assert.That(LoggedErrors.Take(), Has.All.Matches<string>(static error =>
        error.Contains("fx_", StringComparison.Ordinal) || error.Contains("se_", StringComparison.Ordinal)));

    protected static void PressButton() => Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Space));

    /// <param name="seconds">from the start of the action on</param>
    protected void Hold(float seconds)
    {
        PressButton();
        Battle.Until(() => Own.HeroActions![0].IsStarted, "the action has started", 3);
        Battle.Wait(seconds);
    }

    protected void Release(float thenWait = 0.3f)
    {
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.Space));
        Battle.Wait(thenWait);
    }

    protected void UseSpecial()
    {
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Assert.That(Own.SpecialAttackLocal(), "the hero is free for its special");
        Battle.Until(() => Own.Hero.IsSpecialAttaking(), "the special has begun");
        Battle.Until(() => Own.Hero.IsIdle(), "its clip is over");
        Battle.Step(2);
    }

    /// <summary>A plain blow.</summary>
    /// <returns>the life that it has taken</returns>
    protected int Strike(KyBattleHeroControl from, KyBattleHeroControl target, int power = 300, List<float>? effects = null)
    {
        int before = target.Hero.Hp;
        var attack = new AttackParam
        {
            owner = from.Hero,
            sender = from.Hero,
            power = power,
            attr_ratio = 1,
            attr = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.SKILL,
            param = effects,
            from_pos = from.Transform.Position,
            to_pos = target.Transform.Position,
        };
        KyBattleController.NotifyAttack(from, target.Hero, ref attack, null);
        Battle.Step(2);
        return before - target.Hero.Hp;
    }

    /// <summary>Lays a buff or debuff on a hero.</summary>
    protected void Give(KyBattleHeroControl from, KyBattleHeroControl target, MASTER_CARD_ID effect, float seconds, float value = 0) =>
        Strike(from, target, 0, EffectList.Of(effect, PlainRow, seconds, value));

    /// <summary>A row with one effect, on a circle.</summary>
    protected static KyMasterDataCardSkillRecord Row(MASTER_CARD_ID effect, float p1 = 0, float p2 = 0, float p3 = 0, float p4 = 0,
        MASTER_CARD_ID target = TARGET_ENEMY, MASTER_HERO_ID shape = MASTER_HERO_ID.AREA_CIRCLE, float range = 3) => new()
        {
            id = PlainRow,
            target = (int)target,
            area_shape = (int)shape,
            area_length_min = range,
            area_length_max = range,
            skill_type1 = (int)effect,
            skill_type1_param1_min = p1,
            skill_type1_param1_max = p1,
            skill_type1_param2_min = p2,
            skill_type1_param2_max = p2,
            skill_type1_param3 = p3,
            skill_type1_param4 = p4,
        };

    protected static KyMasterDataCardSkillRecord WithSecond(KyMasterDataCardSkillRecord row, MASTER_CARD_ID effect, float p1, float p2 = 0)
    {
        row.skill_type2 = (int)effect;
        row.skill_type2_param1_min = row.skill_type2_param1_max = p1;
        row.skill_type2_param2_min = row.skill_type2_param2_max = p2;
        return row;
    }

    /// <summary>Puts another row in the place of a skill's.</summary>
    protected static KySkillParamGrowth Fill(KySkillParamGrowth skill, KyMasterDataCardSkillRecord row)
    {
        skill.SetParamAndCalcGrowth(row, skill.Level, skill.GrowthType, skill.SkillType, skill.DataId);
        return skill;
    }

    protected KySkillParamGrowth Skill(KyMasterDataCardSkillRecord row)
    {
        var skill = new KySkillParamGrowth();
        skill.SetParamAndCalcGrowth(row, 1, Own.HeroReal.HeroActionParamGrowth.GrowthType, KySkillParamGrowth.Type.Card, 0);
        return skill;
    }
}
