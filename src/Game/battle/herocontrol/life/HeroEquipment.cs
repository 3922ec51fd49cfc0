/*
 * Puts the components that a hero's special and cards call for onto its scene object and feeds
 * them with skill parameters. InitializeSpecialSkill walks the effects of the special,
 * InitializeComponentsUsedInCardSkills the card slots, and both pick the component by id. Some of
 * these also join the list of synchronizable parts, which others can join or leave through
 * Synchronize and Unsynchronize. InitializeActionPacketHandlers comes last, since it collects the
 * handlers present at that moment; Handle then passes incoming packets to them by action id.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The components on the hero itself that its special and its cards need.</summary>
public sealed class HeroEquipment(KyBattleHeroControl control) : HeroTopic(control)
{
    private readonly List<ISynchronizableHeroComponent> synchronizableHeroComponents = [];
    /// <summary>
    /// Keyed by action id; a handler that supports several actions is listed under each of them.
    /// </summary>
    private readonly Dictionary<int, List<IActionPacketHandler>> actionPacketHandlers = [];
    private KyBattleFxGuard? guardEffectSetting;

    /// <summary>The parts that tell their copies how they are, along with the hero.</summary>
    public IReadOnlyList<ISynchronizableHeroComponent> Synchronizable => synchronizableHeroComponents;
    public KyBattleFxGuard? Guard => guardEffectSetting;

    private SceneObject SceneObject => Control.SceneObject;
    private KySkillParamGrowth Special => Control.Special;

    /// <summary>
    /// Does not look for duplicates: a part added twice is listed twice, and Unsynchronize takes
    /// out one entry per call.
    /// </summary>
    public void Synchronize(ISynchronizableHeroComponent part) => synchronizableHeroComponents.Add(part);
    public void Unsynchronize(ISynchronizableHeroComponent part) => synchronizableHeroComponents.Remove(part);

    public void Handle(battle.MltAction packet)
    {
        // An action that no component has claimed is passed over silently.
        if (!actionPacketHandlers.TryGetValue(packet.actionId, out List<IActionPacketHandler>? handlers)) return;
        foreach (IActionPacketHandler handler in handlers) handler.Handle(packet);
    }

    /// <summary>To be called when all other components are there.</summary>
    public void InitializeActionPacketHandlers()
    {
        // Makes a second call possible, for instance after new components were added; otherwise
        // known handlers would be listed twice and run twice per packet.
        actionPacketHandlers.Clear();
        foreach (IActionPacketHandler handler in Control.GetComponents<IActionPacketHandler>())
        {
            foreach (int action in handler.SupportedActionIds)
            {
                // Creates the list for the first handler of an action and does nothing for later
                // ones. If two components both support action 12, both end up in the list for 12
                // and both get its packets.
                actionPacketHandlers.TryAdd(action, []);
                actionPacketHandlers[action].Add(handler);
            }
        }
    }

    public void InitializeGuardEffectComponent()
    {
        // Searched among the children as well. A hero without this component has no guard effect,
        // and IsNeedGuardEffect answers false for it.
        guardEffectSetting = Control.GetComponentInChildren<KyBattleFxGuard>();
        if (guardEffectSetting != null) guardEffectSetting.Initialize(Control.CostumeNo);
    }

    /// <param name="affectType">-1 for the skill's first effect</param>
    public bool IsNeedGuardEffect(KySkillParamGrowth? skillParamGrowth, int affectType)
    {
        if (guardEffectSetting == null || skillParamGrowth?.SkillParamLink is not { } record) return false;
        // With -1 the first effect of the record counts. A skill whose second effect is the
        // barrier is therefore recognised by its effect only when the caller passes that effect.
        var effect = (MASTER_CARD_ID)(affectType == -1 ? record.skill_type1 : affectType);
        // Either the skill as a whole is filed as a guard, whatever the effect, or the effect
        // itself is one of the two that need it.
        return record.skill_filter_type == (int)SKILL_TYPE_GUARD || effect is SKILL_COUNTER_ATTACK or SKILL_JUSTICE_BARRIER;
    }

    public void InitializeSpecialSkill()
    {
        // A hero whose special has no record gets no components from here. AddSpecialComponentOnce
        // relies on this check.
        if (Special.SkillParamLink is not { } record) return;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++) InitializeSpecialSkillBySkillId(record.id, Special.GetSkillId(i), i);
    }

    private void InitializeSpecialSkillBySkillId(int skillRecordId, int skillId, int skillIndex)
    {
        // The id and the parameters must come from the same index, or a component would be fed
        // with the values of another effect.
        AddSpecialComponentOnce(skillRecordId, (MASTER_CARD_ID)skillId, KyBattleHeroControl.EffectAt(Special, skillIndex));
        SetUpSpecialComponent((MASTER_CARD_ID)skillId);
    }

    public void InitializeComponentsUsedInCardSkills()
    {
        for (int slot = 0; slot < HeroCards.Slots; slot++)
        {
            // Empty slots and cards without a skill record are passed over.
            if (Player.GetCardReal(slot) is not { MdCardSkillRecordLink: { } record } card) continue;
            KySkillParamGrowth skill = card.m_skillParamGrowth;
            switch ((MASTER_CARD_ID)record.id)
            {
                // The guard of this case does the adding: it runs once the id has matched, and
                // gives null when the hero has the component already. A second card of this kind
                // then matches no case, so the gun is neither initialized nor listed twice. The
                // null check is needed because a var pattern accepts null too.
                case CS_MINI_GATLING when AddIfAbsent<KyBattleSkillMiniGatlingGunHero>() is var gun && gun != null:
                    gun.Initialize(Control, skill, skill.Skill01Param02, skill.Skill01Param01);
                    synchronizableHeroComponents.Add(gun);
                    break;
                case CS_SURPRISE_BOX:
                    // Unlike the gun, this one is initialized again for each such card, on the
                    // same component.
                    SceneObject.GetOrAddComponent<KyBattleSkillSurpriseBox>().Initialize(Control);
                    break;
                case CS_FALLEN_ANGEL_BACKGROUND:
                    SceneObject.GetOrAddComponent<KyBattleSkillFallenAngelBackground>().Intialize(Control, skill);
                    break;
            }
        }
    }

    private void AddSpecialComponentOnce(int skillRecordId, MASTER_CARD_ID kind, KySkillParamGrowth.Parameter effect)
    {
        // Cannot be null here: the only way in is through InitializeSpecialSkill, which turns back
        // without a record.
        KyMasterDataCardSkillRecord record = Special.SkillParamLink!;
        float range = Special.AreaRange;
        switch (kind)
        {
            // Cases with AddIfAbsent add and set up their component the first time only. When it
            // exists, the guard fails and the switch ends without doing anything, so running the
            // initialization again keeps the existing parameters.
            case SKILL_HERO_TESLA_COIL when AddIfAbsent<KyBattleSkillTeslaCoilHero>() is var coil && coil != null:
                coil.SetParameters(effect.param1, effect.param3, effect.param4, range, record.area_param2, record.area_param3, Special);
                synchronizableHeroComponents.Add(coil);
                break;
            case SKILL_HERO_HEAL_AURA when AddIfAbsent<KyBattleSkillHealAuraHero>() is var aura && aura != null:
                aura.Initialize(Control, skillRecordId, effect.param1, effect.param2, effect.param3, range);
                break;
            case SKILL_HERO_WITHERING_AURA when AddIfAbsent<KyBattleSkillWitheringAuraHero>() is var aura && aura != null:
                aura.Initialize(Control, range, effect.param1, effect.param2, effect.param3, effect.param4);
                break;
            case SKILL_HERO_GATLINGGUN when AddIfAbsent<KyBattleSkillGatlingGunHero>() is var gun && gun != null:
                gun.Initialize(Control, Special, effect.param2, record.area_param3, effect.param3, effect.param4);
                synchronizableHeroComponents.Add(gun);
                break;
            case SKILL_HERO_AURA when AddIfAbsent<KyBattleSkillAuraHero>() is var aura && aura != null:
                aura.Initialize(Control, effect.param1, effect.param2, Special);
                break;
            case SKILL_HERO_EXPLOSION:
                var explosion = SceneObject.GetOrAddComponent<KyBattleSkillVidaverExplosionHero>();
                // GetOrAddComponent may return a component that is already listed, so the list is
                // checked before adding.
                if (!synchronizableHeroComponents.Contains(explosion)) synchronizableHeroComponents.Add(explosion);
                break;
            case SKILL_HERO_LANDSIZE_CHANGE when AddIfAbsent<KyBattleSkillLandSizeMaxChange>() is var change && change != null:
                change.SetUp(Control);
                break;
        }
    }

    private void SetUpSpecialComponent(MASTER_CARD_ID kind)
    {
        // These components are fetched or added and then set up at every call, so a repeated
        // initialization does refresh them, in contrast to those of AddSpecialComponentOnce.
        switch (kind)
        {
            case SKILL_HERO_FALL_DEATH:
                SceneObject.GetOrAddComponent<KyBattleSkillSkyRend>().Setup(Special, Hero.GroupId, Control.UserId);
                break;
            case SKILL_HERO_MAP_POINTING_ATTACK_LOCKON:
                SceneObject.GetOrAddComponent<KyBattleSkillMapPointingAttack>().Setup(Control, Special);
                break;
            case SKILL_HERO_FORWARD_FRIEND_TELEPORT:
                SceneObject.GetOrAddComponent<KyBattleSkillTeleportDoor>().Setup(Control);
                break;
            case SKILL_HERO_SUMMON_SPIRIT_ZEREVI:
                // Needs no component, just a mark in the death topic that goes along with the
                // later respawn request.
                Control.Death.KeepSpecialTimer();
                break;
            case SKILL_HERO_SMOKE_FIRE:
                SceneObject.GetOrAddComponent<KyBattleSkillSmokeTracking>().Setup(Control, Special);
                break;
            case SKILL_HERO_AREA_DEAD:
                SceneObject.GetOrAddComponent<KyBattleSkillAreaDead>().Setup(Special, Control);
                break;
            case SKILL_HERO_FRONT_EXTEND_DAMAGE_AREA_CONSTANT_MOVE:
                SceneObject.GetOrAddComponent<KyBattleSkillFrontExtendArea>().Setup(Special, Control);
                break;
            case SKILL_HERO_FRONT_LONG_MULTIPLE_BEAM:
                SceneObject.GetOrAddComponent<KyBattleSkillDisplayMultipleBeamArea>().Setup(Special, Control);
                break;
            case SKILL_HERO_WARP_JUMP_ATTACK:
                SceneObject.GetOrAddComponent<KyBattleSkillWarpJumpAttack>().Setup(Special, Control);
                break;
            case SKILL_HERO_POD_SPEAR:
                SceneObject.GetOrAddComponent<KyBattleSkillPodSpearArea>().Setup(Special, Control);
                break;
        }
    }

    /// <summary>The new component; none when the hero has one already.</summary>
    private T? AddIfAbsent<T>() where T : Component => Control.GetComponent<T>() == null ? SceneObject.AddComponent<T>() : null;
}
