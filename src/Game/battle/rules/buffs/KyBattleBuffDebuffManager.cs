using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Turns whole skills into lasting effects: on the hero itself, on a team, or on whoever is in an area.</summary>
public sealed class KyBattleBuffDebuffManager : Singleton<KyBattleBuffDebuffManager>
{
    /// <summary>Skills of these shapes give their buffs here, when they begin; all others by their strike.</summary>
    public static bool Serves(KyMasterDataCardSkillRecord record) =>
        (MASTER_HERO_ID)record.area_shape is AREA_FRIEND or AREA_FRIEND_TOUCH or AREA_ENEMY or AREA_ENEMY_TOUCH;

    /// <summary>Every client runs this on its own copies of the heroes.</summary>
    /// <returns>whether anything was given</returns>
    public static bool ExecSkill(KyBattleHeroControl? hero, KyMasterDataCardSkillRecord? record, KySkillParamGrowth? growth,
        ESkillSourceType source)
    {
        if (!IsValid || hero == null || record is null || growth is null || !growth.IsValid() || !Serves(record)) return false;
        var shape = (MASTER_HERO_ID)record.area_shape;
        if (record.target == (int)TARGET_ME || shape == AREA_FRIEND) return Give(hero, hero, growth, source);

        int group = KyBattleUtility.GetTargetGroupId(record, hero.Hero.m_GroupId);
        if (shape != AREA_ENEMY) return Surround(hero, growth, group, source);
        bool isAnyGiven = false;
        foreach (KyBattlePlayer player in KyBattlePlayerManager.GetTeamMemberList((EGroupId)group, true))
            if (player.IsHeroControllerLinked()) isAnyGiven |= Give(hero, player.m_heroControlLink, growth, source);
        return isAnyGiven;
    }

    /// <summary>Binds a skill's lasting effects to an area, but for those that put down an object, and so an area, of their own.</summary>
    /// <param name="attack">tells the kind of skill; damage over time is dealt with it</param>
    public static bool ExecSkill(KyBattleHeroControl hero, KySkillParamGrowth growth, int targetGroupId, KyBattleBuffDebuffArea area,
        ref AttackParam attack, bool ignoreSelf)
    {
        IEnumerable<KySkillParamGrowth.Parameter> effects = EffectsOf(growth)
            .Where(effect => effect.skillType == area.EffectId || !EffectRules.IsPlaced((MASTER_CARD_ID)effect.skillType));
        if (IsValid) area.Bind(growth, effects, targetGroupId, attack, ignoreSelf);
        return IsValid;
    }

    /// <summary>Binds one effect to an area.</summary>
    public static bool ExecSkill(KyBattleHeroControl hero, KySkillParamGrowth growth, KySkillParamGrowth.Parameter parameter, int targetGroupId,
        KyBattleBuffDebuffArea area, ref AttackParam attack, bool ignoreSelf)
    {
        if (IsValid) area.Bind(growth, [parameter], targetGroupId, attack, ignoreSelf);
        return IsValid;
    }

    /// <summary>The card that another client's hero has begun.</summary>
    public static bool ExecCardSkill(KyBattleHeroControl hero, MltAction action) =>
        hero.BattlePlayer?.GetCardReal(action.subId) is { } card
        && ExecSkill(hero, card.MdCardSkillRecordLink, card.m_skillParamGrowth, ESkillSourceType.Card);

    private static IEnumerable<KySkillParamGrowth.Parameter> EffectsOf(KySkillParamGrowth skill) =>
        Enumerable.Range(0, KyGameDefine.SKILL_TYPE_MAX).Select(skill.EffectAt);

    private static bool Give(KyBattleHeroControl giver, KyBattleHeroControl receiver, KySkillParamGrowth skill, ESkillSourceType source)
    {
        var aid = new AttackParam { owner = giver.Hero, sender = giver.Hero, hit_pos = receiver.Hero.GetHitPosition() };
        bool isAnyGiven = false;
        foreach (KySkillParamGrowth.Parameter effect in EffectsOf(skill))
        {
            if (EffectRules.IsInstantAid((MASTER_CARD_ID)effect.skillType)) aid.AddParam(effect);
            else isAnyGiven |= KyBattleUtility.GiveBuffDebuff(receiver, skill, effect, giver.UserId, source);
        }
        if (!aid.HasParam()) return isAnyGiven;

        aid.AddSkillSourceType(source);
        aid.card_id = source == ESkillSourceType.Card ? skill.DataId : 0;
        aid.SetSkillRecordId(skill.SkillParamLink!.id);
        receiver.Hero.SendAttack(ref aid);
        return true;
    }

    /// <summary>An area that the hero carries for as long as the skill's longest effect lasts.</summary>
    private static bool Surround(KyBattleHeroControl hero, KySkillParamGrowth skill, int group, ESkillSourceType source)
    {
        KySkillParamGrowth.Parameter[] lasting =
            [.. EffectsOf(skill).Where(static effect => EffectRules.IsLasting((MASTER_CARD_ID)effect.skillType))];
        if (lasting.Length == 0) return false;
        var area = new SceneObject("BuffDebuffArea").AddComponent<KyBattleBuffDebuffArea>();
        var origin = new AttackParam();
        origin.AddSkillSourceType(source);
        area.Transform.SetParent(hero.Transform, keepWorldPlacement: false);
        area.Setup(hero, skill, lasting[0]);
        area.Bind(skill, lasting, group, origin, ignoresOwner: false);
        area.LiveFor(lasting.Any(static effect => effect.param1 <= 0)
            ? KyBattleObjectBuffDebuff.Endless : lasting.Max(static effect => effect.param1));

        // A hero's colliders do not meet each other, so the carrier never enters its own area.
        if (group == hero.Hero.m_GroupId) Give(hero, hero, skill, source);
        return true;
    }
}
