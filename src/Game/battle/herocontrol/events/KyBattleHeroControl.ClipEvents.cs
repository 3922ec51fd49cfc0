/*
 * Clips reach the hero through the Send methods. Blows and skill moments are only queued in
 * Triggers, which is emptied when the frame is forgotten, so they must be read within that frame;
 * switches and effects act at once. Effects first pass the viewer test, which weighs the event's
 * flags against who plays this hero and whom the camera follows, and then go to m_effect. A card's
 * effect also depends on the skill that GetSkillParamGrowth finds playing.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The blows, switches and effects that the hero's clips call for.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// The blow is not dealt here; it waits in Triggers, where DropStrikes can still take it back.
    /// </summary>
    public virtual void SendAttack(float aAtkRate, int aAttr, string? aAnim) =>
        Triggers.Strike(new AttackRate(aAtkRate, aAttr, aAnim));

    public virtual void SendSkill(int aIndex, float aAtkRate, int aAttr) => Triggers.UseSkill(new HeroSkillTrig(aIndex, aAtkRate, aAttr));

    public virtual void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) =>
        Triggers.UseSpecial(new HeroSkillTrig(aIndex, aAtkRate, aAttr));

    public virtual void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) =>
        m_custom.SendCustom(this, aCommand, aStringParams, aIntParams, aFloatParams);

    /// <summary>
    /// The level comes from the clip and is compared with the level of the hero's present form.
    /// </summary>
    public virtual bool CheckCondition(int level, KyBattleHeroCustomLevel.Conditions cond) =>
        KyBattleHeroCustomLevel.CheckCondition(level, cond, Form.Level);

    /// <summary>
    /// A type without a case is ignored. A switch stays as set until another event or other code
    /// turns it back; the end of a clip does not do so here.
    /// </summary>
    public virtual void SendTrg(HeroTrgEvent aTrig)
    {
        switch ((HeroEventType)aTrig.type)
        {
            case HeroEventType.MutekiOn: m_hero.SetMuteki(true); break;
            case HeroEventType.MutekiOff: m_hero.ResetMuteki(); break;
            case HeroEventType.AttackRigid: Attacks.SetRigid(true); break;
            case HeroEventType.ResetAttackRigid: Attacks.SetRigid(false); break;
            case HeroEventType.LODAutoOn: m_hero.ReleaseFixedLODLevel(); break;
            case HeroEventType.IgnoreBeltConveyor: Belts.SetIgnored(true); break;
            case HeroEventType.EnableBeltConveyor: Belts.SetIgnored(false); break;
        }
    }

    public virtual void SendEffect(string aName) => m_effect.PlayAnimationEventEffect(aName);

    public virtual void SetEmitterPos(string aName) => m_effect.SetEmitterPos(aName);

    public virtual void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        if (!IsMeantForThisViewer(aFlag)) return;
        // The turn is a copy, because aOffrot is passed by reference and a change would reach the
        // caller's vector.
        Vector3 turn = aOffrot;
        // Only the X angle is replaced, by the slope of the movement. A hero at rest has no
        // direction to take it from and keeps the clip's angle.
        if (TimelineEvent.IsEventFlag(aFlag, EventFlag.MoveDirRot) && m_hero.Velocity != Vector3.Zero)
            turn.X = Maths.LookRotation(m_hero.Velocity.Normalized()).ToEuler().X;
        m_effect.SendEffect(aBase, aName, aOffset, turn, aOffscale, aParticleScale, aIsAttach, aAttachType, overrideId, registTransform);
    }

    /// <summary>Gives a card's effects their colour.</summary>
    protected virtual EAttributeType SkillEffectAttribute => m_battlePlayer.GetCardAttribute(Cards.PlayingSlot);

    public virtual void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    {
        // Unlike SendEffect, this shows nothing for a hero who is dead or falling.
        if (!IsMeantForThisViewer(aFlag) || m_hero.Hp < 1 || IsFalling) return;
        // With no skill playing there is no card to draw for. Only a forced change of motion still
        // shows something, and that is its fixed effect, not the one the clip names.
        if (GetSkillParamGrowth() is not { } skill)
        {
            if (SceneObject.TryGetComponent(out KyBattleSkillRandomTactics? tactics) && tactics.IsForceMotionChanging)
                m_effect.SendEffect(aBase, "fx_skill_telepo_01", aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType);
            return;
        }
        if (IsNeedGuardEffect(skill, -1) || IsSelfManageEffect(skill)) return;

        // The clip's name is dropped for a far strike, and the hero shows a common effect instead.
        string name = StrikesFarOff(skill) ? "fx_skill_base_oneself00_01" : aName;
        // This comes before the name filters below, so the rocket is handled even when the effect
        // itself is then left out.
        if (skill.SkillParamLink?.id == (int)CS_ROCKET_BAZOOKA_GIRL)
            RunRocketInjection(KyBattleUtility.GetSkillEffectName(name, skill.SkillParamLink, null, Cards.PlayingSlot));
        if (name.StartsWith("fx_skill_guard_", StringComparison.Ordinal)) return;
        // On a copy of the hero, SyncDizizouSetSkill plays this effect with the owner's positions;
        // playing it here too would show it twice.
        if (!IsLocalPlayer && name.Contains("fx_yk00_skill_set", StringComparison.Ordinal)) return;
        m_effect.SendSkillEffect(aBase, name, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType,
            SkillEffectAttribute, skill, Cards.PlayingSlot, m_hero.IsSpecialAttaking(), overrideId);
    }

    /// <summary>The skill that is playing: the special, a card's, or none.</summary>
    public KySkillParamGrowth? GetSkillParamGrowth()
    {
        // The special is asked first, so it wins even while a card's slot is still set.
        if (m_hero.IsSpecialAttaking()) return m_battlePlayer.GetSpecialSkillParamGrowth();
        return Cards.PlayingSlot == NoSlot ? null : m_battlePlayer.GetSkillParamGrowth(Cards.PlayingSlot);
    }

    /// <summary>Notes an effect that must go when the hero falls.</summary>
    public void RegisterHeroRelatedEffect(SceneObject? effect)
    {
        // An effect that is missing or already inactive is not noted.
        if (effect != null && effect.ActiveInHierarchy) Death.AddHeroRelatedEffect(effect);
    }

    /// <summary>Some heroes look different during their special, or after a fall.</summary>
    public void UpdateFaceUI()
    {
        KyBattleGuiAllyHeroManager.UpdateIcon(m_battlePlayer);
        KyBattleController.UpdateIconFace(HeroId, CostumeNo, m_hero);
        if (KyBattleController.IsReplayOrSpectate())
        {
            KyBattleGuiBattleWatch.UpdateFaceIcon(m_hero.GroupId, GroupIdx);
            KyBattleGuiBattleWatchPanel.UpdateFaceIcon(m_hero.GroupId, GroupIdx);
        }
        if (KyBattleController.IsManualPlayer(this)) KyBattleDeckHeroManager.UpdateFaceIcon(m_battlePlayer);
    }

    /// <summary>
    /// On the client of the hero's manual player, OnlyRemote events are dropped; everywhere else,
    /// OnlyManual ones are. OnlyTarget leaves just the client whose manual player is this hero's
    /// effect target, and never the hero's own.
    /// </summary>
    private bool IsMeantForThisPlayer(uint flags)
    {
        bool isManual = KyBattleController.IsManualPlayer(this);
        if (TimelineEvent.IsEventFlag(flags, isManual ? EventFlag.OnlyRemote : EventFlag.OnlyManual)) return false;
        return !TimelineEvent.IsEventFlag(flags, EventFlag.OnlyTarget)
            || (!isManual && KyBattleController.IsManualPlayer(Targets.EffectTarget));
    }

    /// <summary>Asks also whom the camera follows.</summary>
    internal bool IsMeantForThisViewer(uint flags)
    {
        // The player test and the camera test must both pass. If the camera follows a hero whom
        // someone else plays, that hero counts as remote for the first test but as the camera's
        // own for the second.
        EventFlag forOthers = KyBattleController.IsPlayerCameraOwner(this) ? EventFlag.OnlyRemoteCamera : EventFlag.OnlyManualCamera;
        return IsMeantForThisPlayer(flags) && !TimelineEvent.IsEventFlag(flags, forOthers);
    }

    /// <summary>Such a card's own effect shows where it lands, not at the hero.</summary>
    internal static bool StrikesFarOff(KySkillParamGrowth skill) => (MASTER_CARD_ID?)skill.SkillParamLink?.skill_type1
        is SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE or SKILL_REMOTE_HEAL
        or SKILL_REMOTE_HEAL_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME;

    /// <summary>
    /// The name ending in 02 starts the rocket and adds its component if need be. The name ending
    /// in 01 only adds to a rocket already there, so without the component it does nothing.
    /// </summary>
    private void RunRocketInjection(string effectName)
    {
        if (effectName == "fx_skill_long_combo00_02") SceneObject.GetOrAddComponent<KyBattleSkillRocketInjection>().StartSkill(this);
        else if (effectName == "fx_skill_long_combo00_01" && SceneObject.TryGetComponent(out KyBattleSkillRocketInjection? rocket))
            rocket.ShowInjectionEffect();
    }
}
