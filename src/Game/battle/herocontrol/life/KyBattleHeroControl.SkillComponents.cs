/*
 * Puts on the hero the components that its special skill and its cards work through. Each effect
 * of the special passes through two switches: one configures a component mostly when it is newly
 * added, the other finds or adds a component and sets it up on every call. Cards get the same
 * treatment slot by slot, which needs the battle player to be linked first. Some components also
 * go into synchronizableHeroComponents, and the code takes care that a repeated call neither
 * stacks components nor lists one twice.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The components that a hero's special and cards need on the hero itself.
public partial class KyBattleHeroControl
{
    internal KySkillParamGrowth Special => HeroReal.HeroSpecialParamGrowth;

    protected void InitializeSpecialSkill()
    {
        // A hero whose special has no record gets no components from it.
        if (Special.SkillParamLink is not { } record) return;
        // The index i ties a skill id to its own numbers: the id at i is set up with the effect at
        // i.
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++) InitializeSpecialSkillBySkillId(record.id, Special.GetSkillId(i), i);
    }

    /// <summary>
    /// An id that neither switch knows changes nothing. The special must have a record, because
    /// AddSpecialComponentOnce reads it without a check.
    /// </summary>
    protected void InitializeSpecialSkillBySkillId(int skillRecordId, int skillId, int skillIndex)
    {
        AddSpecialComponentOnce(skillRecordId, (MASTER_CARD_ID)skillId, EffectAt(Special, skillIndex));
        SetUpSpecialComponent((MASTER_CARD_ID)skillId);
    }

    protected void InitializeComponentsUsedInCardSkills()
    {
        for (int slot = 0; slot < HeroCards.Slots; slot++)
        {
            // Passes over empty slots and cards without a master record.
            if (m_battlePlayer.GetCardReal(slot) is not { MdCardSkillRecordLink: { } record } card) continue;
            KySkillParamGrowth skill = card.m_skillParamGrowth;
            switch ((MASTER_CARD_ID)record.id)
            {
                // The guard does work: it adds the component while the case is being tested. If
                // the hero has one already, AddIfAbsent gives null, the case fails and the
                // existing gun keeps its settings. With two such cards, the one in the lower slot
                // therefore sets the numbers.
                case CS_MINI_GATLING when AddIfAbsent<KyBattleSkillMiniGatlingGunHero>() is var gun && gun != null:
                    gun.Initialize(this, skill, skill.Skill01Param02, skill.Skill01Param01);
                    synchronizableHeroComponents.Add(gun);
                    break;
                case CS_SURPRISE_BOX:
                    // Unlike the gun above, this one is initialized again on each call, whether it
                    // was found or added.
                    SceneObject.GetOrAddComponent<KyBattleSkillSurpriseBox>().Initialize(this);
                    break;
                case CS_FALLEN_ANGEL_BACKGROUND:
                    SceneObject.GetOrAddComponent<KyBattleSkillFallenAngelBackground>().Intialize(this, skill);
                    break;
            }
        }
    }

    /// <summary>
    /// The guards add the component as they are tested, so a case body runs only for a new one. A
    /// second effect of the same kind falls through the switch and the first one's numbers stand.
    /// Being present is judged by component type, so different auras can be on one hero together.
    /// </summary>
    private void AddSpecialComponentOnce(int skillRecordId, MASTER_CARD_ID kind, KySkillParamGrowth.Parameter effect)
    {
        KyMasterDataCardSkillRecord record = Special.SkillParamLink!;
        float range = Special.AreaRange;
        switch (kind)
        {
            case SKILL_HERO_TESLA_COIL when AddIfAbsent<KyBattleSkillTeslaCoilHero>() is var coil && coil != null:
                coil.SetParameters(effect.param1, effect.param3, effect.param4, range, record.area_param2, record.area_param3, Special);
                synchronizableHeroComponents.Add(coil);
                break;
            case SKILL_HERO_HEAL_AURA when AddIfAbsent<KyBattleSkillHealAuraHero>() is var aura && aura != null:
                aura.Initialize(this, skillRecordId, effect.param1, effect.param2, effect.param3, range);
                break;
            case SKILL_HERO_WITHERING_AURA when AddIfAbsent<KyBattleSkillWitheringAuraHero>() is var aura && aura != null:
                // The range comes before the effect's numbers here, but after them for the heal
                // aura above.
                aura.Initialize(this, range, effect.param1, effect.param2, effect.param3, effect.param4);
                break;
            case SKILL_HERO_GATLINGGUN when AddIfAbsent<KyBattleSkillGatlingGunHero>() is var gun && gun != null:
                gun.Initialize(this, Special, effect.param2, record.area_param3, effect.param3, effect.param4);
                synchronizableHeroComponents.Add(gun);
                break;
            case SKILL_HERO_AURA when AddIfAbsent<KyBattleSkillAuraHero>() is var aura && aura != null:
                aura.Initialize(this, effect.param1, effect.param2, Special);
                break;
            case SKILL_HERO_EXPLOSION:
                var explosion = SceneObject.GetOrAddComponent<KyBattleSkillVidaverExplosionHero>();
                // GetOrAddComponent may return one that is listed already, so the list is asked
                // first; the guarded cases need no such test.
                if (!synchronizableHeroComponents.Contains(explosion)) synchronizableHeroComponents.Add(explosion);
                break;
            case SKILL_HERO_LANDSIZE_CHANGE when AddIfAbsent<KyBattleSkillLandSizeMaxChange>() is var change && change != null:
                change.SetUp(this);
                break;
        }
    }

    /// <summary>
    /// Each Setup runs again when the method is called again, so these components take the latest
    /// values of the special.
    /// </summary>
    private void SetUpSpecialComponent(MASTER_CARD_ID kind)
    {
        switch (kind)
        {
            case SKILL_HERO_FALL_DEATH:
                // The order of arguments differs from one Setup to the next: some take the special
                // first, others the control.
                SceneObject.GetOrAddComponent<KyBattleSkillSkyRend>().Setup(Special, m_hero.GroupId, UserId);
                break;
            case SKILL_HERO_MAP_POINTING_ATTACK_LOCKON:
                SceneObject.GetOrAddComponent<KyBattleSkillMapPointingAttack>().Setup(this, Special);
                break;
            case SKILL_HERO_FORWARD_FRIEND_TELEPORT:
                SceneObject.GetOrAddComponent<KyBattleSkillTeleportDoor>().Setup(this);
                break;
            case SKILL_HERO_SUMMON_SPIRIT_ZEREVI:
                // This kind needs no component, only the flag, and nothing in this method takes
                // the flag back.
                m_ignoreResetSpecialAttackEndTimer = true;
                break;
            case SKILL_HERO_SMOKE_FIRE:
                SceneObject.GetOrAddComponent<KyBattleSkillSmokeTracking>().Setup(this, Special);
                break;
            case SKILL_HERO_AREA_DEAD:
                SceneObject.GetOrAddComponent<KyBattleSkillAreaDead>().Setup(Special, this);
                break;
            case SKILL_HERO_FRONT_EXTEND_DAMAGE_AREA_CONSTANT_MOVE:
                SceneObject.GetOrAddComponent<KyBattleSkillFrontExtendArea>().Setup(Special, this);
                break;
            case SKILL_HERO_FRONT_LONG_MULTIPLE_BEAM:
                SceneObject.GetOrAddComponent<KyBattleSkillDisplayMultipleBeamArea>().Setup(Special, this);
                break;
            case SKILL_HERO_WARP_JUMP_ATTACK:
                SceneObject.GetOrAddComponent<KyBattleSkillWarpJumpAttack>().Setup(Special, this);
                break;
            case SKILL_HERO_POD_SPEAR:
                SceneObject.GetOrAddComponent<KyBattleSkillPodSpearArea>().Setup(Special, this);
                break;
        }
    }

    /// <summary>The new component; none when the hero has one already.</summary>
    private T? AddIfAbsent<T>() where T : Component => GetComponent<T>() == null ? SceneObject.AddComponent<T>() : null;
}
