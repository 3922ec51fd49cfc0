/*
 * Places a skill's objects on the stage, teleports the caster, and brings effects to lands and
 * allies. MoveCaster, ActOnLands and ActOnTeam test the effect code themselves and return false
 * for one that isn't theirs, so a caller can try them in turn. All work on the cast's m_attack,
 * m_receivers and m_selected, so the receivers must be chosen beforehand. Place may set
 * m_hasPlacedOnReceivers and AppearBeside moves m_attack's from_pos, and both hold for the rest of
 * the cast.
 */
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Effects that put something on the stage, move the caster, or reach lands and whole teams.
internal sealed partial class SkillCast
{
    /// <summary>Seconds until an area that works again and again begins.</summary>
    private const float ContinuousAreaDelay = 3;

    /// <summary>The gap that a hero leaves when it appears beside something, and how far from a land's middle it does.</summary>
    private const float TeleportGap = 0.5f, LandTeleportDistance = 2;

    /// <summary>Then the objects act on them, and the skill itself does not.</summary>
    private bool m_hasPlacedOnReceivers;

    /// <summary>
    /// Picks the target by the first case that fits: an air drop asks its helper, a freeland effect
    /// or a selected layer stand takes m_selected, a shape that covers many gets one object per
    /// receiver, and the rest get one object without a target.
    /// </summary>
    private void Place(KySkillParamGrowth.Parameter effect)
    {
        var code = (MASTER_CARD_ID)effect.skillType;
        bool isContinuous = code is SKILL_SET_DAMAGE_CONTINUOUS or SKILL_SET_CONTINUOUS_BUFF;
        bool beginsAtOnce = (MASTER_CARD_ID)m_record.id is SP_SKILL45 or SP_SKILL49;

        // The others get these from the owner's synchronisation.
        if (isContinuous && !m_caster.IsLocalPlayer) return;
        // A continuous area waits 3 seconds, but 0 for the two skills named above; an effect that
        // isn't continuous has no wait either.
        float prepareTime = isContinuous && !beginsAtOnce ? ContinuousAreaDelay : 0;

        if (code == SKILL_HERO_AIRDROP) DropFromAir(effect);
        else if (code == SKILL_FREELAND_DAMAGE_OVER_TIME || m_selected is KyBattleSkillLayerStand)
            PlaceObject("SkillRange", effect, prepareTime, m_selected);
        else if (IsPlacedOnEachTarget())
        {
            foreach (KyBattleObject receiver in m_receivers) PlaceObject("SkillRange", effect, prepareTime, receiver);
            m_hasPlacedOnReceivers = true;
        }
        else PlaceObject("SkillRange", effect, prepareTime, null);
    }

    /// <summary>
    /// The area shapes are constants of MASTER_HERO_ID, hence the cast of a value that names no
    /// hero here.
    /// </summary>
    private bool IsPlacedOnEachTarget() => (MASTER_HERO_ID)m_record.area_shape
        is AREA_ENEMY_TEAM or AREA_FRIEND_LAND or AREA_ENEMY_LAND or AREA_ALL_LAND or AREA_ALL or AREA_ENEMY_ONE_SET_CIRCLE;

    private KyBattleSkillRange PlaceObject(string name, KySkillParamGrowth.Parameter effect, float prepareTime, KyBattleObject? target)
    {
        var range = new SceneObject(name).AddComponent<KyBattleSkillRange>();
        range.Setup(m_caster, ref m_attack, m_skill, effect, m_caster.GetSkillRangeObjectId(), prepareTime, target);
        Limit(range.SceneObject, range, m_caster, m_attack);
        return range;
    }

    /// <summary>
    /// Without the helper nothing is dropped. With it, the helper supplies the target and is handed
    /// the object placed, so it can find the drop again.
    /// </summary>
    private void DropFromAir(KySkillParamGrowth.Parameter effect)
    {
        if (m_caster.SceneObject.TryGetComponent(out KyBattleSkillAirDropHelper? helper))
            helper.SetAirDrop(PlaceObject("HeroSkill", effect, 0, helper.LastTarget));
    }

    /// <returns>whether the effect is one of these</returns>
    private bool MoveCaster(MASTER_CARD_ID code)
    {
        // The first receiver goes before the selected object; with neither, the teleports to a
        // goal do nothing but still count as handled.
        KyBattleObject? goal = m_receivers.Count > 0 ? m_receivers[0] : m_selected;
        switch (code)
        {
            case SKILL_TELEPORT:
                KyBattleController.SendHome(m_caster);
                return true;
            case SKILL_TELEPORT_DEFENSE or SKILL_TELEPORT_OFFENCE:
                // The direction runs from the goal to the caster, so the hero arrives on the side
                // from which it came.
                if (goal != null) AppearBeside(goal, m_caster.Transform.Position - goal.Transform.Position, LandTeleportDistance);
                return true;
            case SKILL_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_REVENGE or SKILL_COUNTER_TELEPORT_ATTACK:
            // The condition belongs to this label alone. As a hero action the effect falls to the
            // default and returns false, while the three codes above always teleport.
            case SKILL_TELEPORT_ATTACK_IN_RANGE when m_skill.SkillType != KySkillParamGrowth.Type.HeroAction:
                if (goal != null && goal != m_caster.Hero)
                    AppearBeside(goal, -goal.Transform.Forward, goal.Radius + m_caster.Hero.Radius + TeleportGap);
                return true;
            default:
                return false;
        }
    }

    private void AppearBeside(KyBattleObject goal, Vector3 side, float distance)
    {
        KyBattleHero body = m_caster.Hero;
        Vector3 middle = goal.Transform.Position, outward = (side with { Y = 0 }).Normalized();
        // A caster right above or on the goal's middle gives no direction once the height is
        // dropped; its own back then serves as the side.
        if (outward == Vector3.Zero) outward = -body.Transform.Forward;
        Vector3 place = KyBattleUtility.GetRaycastedPositionByTwoStepCheck(
            middle, middle + outward * distance, body.Height, body.Radius, LayerFlag.DefaultAndStageCollider);
        // Turns the hero towards the goal, since outward points away from it.
        KyBattleController.Teleport(m_caster, place, Maths.LookRotation(-outward));
        // What the skill does next must start from the new place and not from where the caster
        // stood.
        m_attack.from_pos = place;
    }

    /// <inheritdoc cref="MoveCaster"/>
    private bool ActOnLands(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect)
    {
        if (code is not (SKILL_FREELAND_PURPLE or SKILL_HERO_LANDSIZE_CHANGE or SKILL_HERO_LAND_SIZE_MAX_CHANGE
            or SKILL_HERO_LANDSIZE_LOCK)) return false;

        // The calf's card aims at enemies; the land is the calf's own choice.
        if (code == SKILL_FREELAND_PURPLE && m_selected is KyStageLand muddied && !m_receivers.Contains(muddied))
            AddLandBuff(muddied, effect);
        foreach (KyStageLand land in m_receivers.OfType<KyStageLand>())
        {
            if (code == SKILL_HERO_LANDSIZE_LOCK) LockSize(land, effect.param1);
            else AddLandBuff(land, effect);
        }
        return true;
    }

    private void LockSize(KyStageLand land, float seconds)
    {
        SceneObject? during = ShowOnLand(land, 1), end = ShowOnLand(land, 2);
        // The closing effect is made in advance and hidden, then handed to the land together with
        // the one that shows during the lock.
        if (end != null) end.SetActive(false);
        land.AreaSizeSpreadLock(seconds, during != null ? [during] : [], end);
    }

    private SceneObject? ShowOnLand(KyStageLand land, int number)
    {
        // The number gets two digits: file "abc" and number 1 make "fx_skill_abc_01".
        SceneObject? shown = SkillFx.Under(land.Transform,
            KyBattleUtility.GetSkillEffectName($"fx_skill_{m_record.file}_{number:D2}", m_record, m_caster, -1));
        KyBattleUtility.AdaptTeamColor(shown, m_caster.Hero.GroupColorId);
        return shown;
    }

    /// <summary>The host's entries are the ones that count; the others only show theirs until the host's arrive.</summary>
    private void AddLandBuff(KyStageLand land, KySkillParamGrowth.Parameter effect)
    {
        int linkId = m_attack.object_id;
        if (effect.skillType == (int)SKILL_HERO_LAND_SIZE_MAX_CHANGE)
        {
            // The entry is linked to the hero's component if it has one, and otherwise to this
            // attack's object_id.
            if (m_caster.SceneObject.TryGetComponent(out KyBattleSkillLandSizeMaxChange? special)) linkId = special.SkillLinkId;
            // Must come before the new entry is added, or that one could be removed along with the
            // caster's earlier ones.
            if (KyBattleController.IsHost()) RemoveOwnLandBuffs(effect.skillType);
        }
        // 0 marks an entry that the host hasn't numbered.
        int id = KyBattleController.IsHost() ? m_caster.GetLandSkillObjectId() : 0;
        land.AddLandBuffDebuff(KyBattleUtility.CreateBattleLandBuffDebuffFromSkill(id, linkId, m_skill, effect, m_caster.UserId,
            KyBattleUtility.SourceOf(m_skill), m_caster));
    }

    private void RemoveOwnLandBuffs(int effectId)
    {
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? [])
        {
            // The loop runs over a copy, because removing entries from a list while it is being
            // walked would throw.
            foreach (KyBattleLandBuffDebuff entry in land.GetLandBuffDebuffList().ToArray())
                if (entry.EffectId == effectId && entry.UserId == m_caster.UserId) land.RemoveLandBuffDebuff(entry);
        }
    }

    /// <inheritdoc cref="MoveCaster"/>
    private bool ActOnTeam(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect)
    {
        if (code is not (SKILL_HERO_TEAM_BUFF or SKILL_HERO_SILENT_AURA or SKILL_HEAL_AROUND)) return false;
        foreach (KyBattlePlayer ally in KyBattlePlayerManager.GetTeamMemberList((EGroupId)m_caster.Hero.m_GroupId, false))
        {
            if (!ally.IsHeroControllerLinked()) continue;
            // Comes before the test for death, so a dead ally gets the aura too, while the team
            // buff and the healing pass it over. Healing reaches as far as param2, edge included:
            // with 5, an ally at exactly 5 is healed.
            if (code == SKILL_HERO_SILENT_AURA) LendSilentAura(ally.m_heroControlLink, effect);
            else if (ally.IsDead()) continue;
            else if (code == SKILL_HERO_TEAM_BUFF) Send(ally.m_heroLink, effect with { skillType = (int)SKILL_UP_ATTACK_DEFENCE_SPEED });
            else if (Vector3.Distance(ally.HeroPosition, m_caster.Transform.Position) <= effect.param2)
                Send(ally.m_heroLink, effect with { skillType = (int)SKILL_LIFE_RATIO });
        }
        return true;
    }

    private void LendSilentAura(KyBattleHeroControl ally, KySkillParamGrowth.Parameter effect)
    {
        // Initialised once per ally. A later cast finds the aura and turns it on again with the
        // values of the first, whoever cast that.
        var aura = ally.GetComponent<KyBattleSkillSilentAuraHero>();
        if (aura == null)
        {
            aura = ally.SceneObject.AddComponent<KyBattleSkillSilentAuraHero>();
            aura.Initialize(ally, effect.param1, effect.param2, effect.param3, m_skill.AreaRange, m_record);
        }
        aura.TurnOn();
    }

    /// <summary>One effect without power, in the name of this skill.</summary>
    private void Send(KyBattleObject receiver, KySkillParamGrowth.Parameter effect)
    {
        AttackParam gift = m_attack with { power = 0, hit_pos = receiver.GetHitPosition() };
        // Empties the copy first, so that the skill's other effects don't reach the receiver along
        // with this one.
        gift.ClearParam();
        gift.AddParam(effect);
        gift.SetSkillRecordId(m_record.id);
        KyBattleController.NotifyAttack(m_caster, receiver, ref gift, m_record);
    }
}
