/*
 * Does the one-time work when an entry reaches the hero: shows effects, swaps the hero's record
 * and action, and switches attacks, input or camera. InitializeBuffDebuffSubscriptions must run
 * first, since OnBuffAdded is reached through the hero's added subject. From there control passes
 * through StartMode, for changes of form, and then a switch over the entry's effect. Lasting
 * consequences are left in m_hero, Attacks, Hold and SpecialSkill, while ApplyBuffDebuff handles
 * what has to be renewed on each pass.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What happens, on every client, in the moment in which the hero gets a buff or a debuff.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// These are ids for tracking, kept apart from the effect names passed beside them, so the
    /// wings have one id whichever of their two effects is shown.
    /// </summary>
    private const string WingsEffect = "13CardEffect", LiftEffect = "flyDead1", HaloEffect = "flyDead2";
    private const string RideEffect = "rupoRunChainSaw", RideTrailEffect = "rupoRunChainSaw02", RideSound = "se_game_skill_chainsaw_loop";

    /// <summary>
    /// Reached both when an entry is added and when one is enabled. An entry that arrives disabled
    /// therefore shows nothing at first and gets its effect with the enabled event.
    /// </summary>
    public void TryShowHitDebuffEffect(KyBattleObjectBuffDebuff work)
    {
        if (!work.IsEnable || work.BuffOrDebuff != EBuffOrDebuff.Debuff || !KyBattleFactory.IsValid) return;
        bool weakens = work.PotencyType is EBuffDebuffPotencyType.Attack or EBuffDebuffPotencyType.Defence
            or EBuffDebuffPotencyType.Speed or EBuffDebuffPotencyType.Clock;
        // The named skills are decided before the general rule. HR_PASSIVE25 ignores the potency
        // type and goes by its effect alone, and the three skills above it show nothing even when
        // they weaken the hero.
        string? name = (MASTER_CARD_ID)work.SkillId switch
        {
            SP_SKILL17 or HR_ACTION37 or HR_ACTION48 => null,
            HR_PASSIVE25 => work.Effect == SKILL_TIMER_DOWN_SPEED ? "fx_gm00_hallucination" : null,
            _ => weakens ? "fx_debuff" : null,
        };
        if (name is not null) ShowAtMiddle(name);
    }

    private void InitializeBuffDebuffSubscriptions()
    {
        m_hero.onBuffDebuffAddedSubject.Subscribe(OnBuffAdded).BindTo(this);
        m_hero.onBuffDebuffEnabledSubject.Subscribe(TryShowHitDebuffEffect).BindTo(this);
        m_hero.onBuffDebuffRemovedSubject.Subscribe(OnBuffRemoved).BindTo(this);
        m_hero.onBuffDebuffDestroyedSubject.Subscribe(OnBuffsBroken).BindTo(this);
        // The reset stands before the subscription, so that a freeze state delivered on
        // subscribing is not overwritten by it.
        Hold.SetFrozen(false);
        m_hero.isFreezeReactiveProperty.Subscribe(OnFreezeChanged).BindTo(this);
    }

    /// <summary>
    /// The offset is half the hero's height: a hero 1.6 high gets the effect 0.8 above its origin.
    /// </summary>
    private void ShowAtMiddle(string effect) => SkillFx.Under(Transform, effect, selfManage: false, Vector3.UnitY * (m_hero.Height / 2));

    /// <summary>
    /// The switch does not ask for IsEnable, so a disabled entry still has its start work done
    /// here; TryShowHitDebuffEffect makes that check for itself.
    /// </summary>
    private void OnBuffAdded(KyBattleObjectBuffDebuff entry)
    {
        if (IsNeedGuardEffect(entry) && guardEffectSetting != null) ShowGuard(guardEffectSetting, entry);
        StartMode(entry);
        switch (entry.Effect)
        {
            case SKILL_FALLEN_ANGEL_WING_EFFECT when guardEffectSetting != null:
                // Param2 is weighed against the entry's current param: 0.1 against 0.2 gives the
                // first feather effect, while equal values give the second.
                string wings = entry.Param2 < entry.param ? "fx_skill_heal_feather00_01" : "fx_skill_heal_feather00_02";
                Vector3 turn = Is(MASTER_HERO_ID.MC00) ? new Vector3(195, 0, 90) : guardEffectSetting.RotationOffset;
                TrackOnBone(WingsEffect, wings, "Character1_Spine1", turn);
                break;
            case SKILL_ATTACK_PAR_ATTACK_UP:
                m_combo.Allow(entry.Param4);
                break;
            case SKILL_CAMERA_OVERRIDE:
                OverrideCamera(KyMasterDataHeroCamera.GetById((int)entry.Param2));
                break;
            case SKILL_NORMAL_ATTACK_TYPE when Is(MASTER_HERO_ID.OR00):
                m_hero.int_attack_type_or = (int)entry.Param2;
                break;
            case SKILL_BALLOON_FLY_DEAD:
                StartFloating();
                break;
            case SKILL_RUN_CHAIN_SAW:
                // The heading at the start of the ride is stored in the entry itself, in the same
                // field that healing entries use for their strength.
                entry.param = Transform.Rotation.ToEuler().Y;
                StartRide();
                break;
            case SKILL_DISABLE_ATTACK:
                Hold.SetInvalid(true);
                Attacks.IsEnabled = false;
                SetHideTargetUIFlag(HideTargetUIFlag.DisableAttack);
                break;
            case SKILL_CHANGE_ATTACK_RANGE:
                ChangeAttackShape(entry);
                break;
            case SKILL_INVERSE_INPUT:
                InverseInput = true;
                break;
            // Only the part that needs doing once is here. ApplyHindrance releases the stick and
            // makes the agent unavailable on each pass for as long as the entry lasts.
            case SKILL_INCAPACITATED_DEBUF:
                Attacks.IsEnabled = false;
                SpecialSkill.StopTimer();
                break;
        }
        if (entry.SkillId == (int)HR_PASSIVE49 && SceneObject.TryGetComponentInChildren(out KyHeroEmissionCange? glow))
            glow.UseEmission();
        TryShowHitDebuffEffect(entry);
    }

    private void ShowGuard(KyBattleFxGuard guard, KyBattleObjectBuffDebuff entry) =>
        m_effect.SendSkillEffect(
            guard.BaseBone, guard.EffectName, guard.PositionOffset, guard.RotationOffset, guard.GetScaleOffset(), guard.ParticleScale,
            guard.IsAttach, guard.AttachType, CardColors.AttributeOf(entry.ParamLink), entry.ParamLink, NoSlot, isSpecial: false);

    private void StartMode(KyBattleObjectBuffDebuff entry)
    {
        // Weapon buffs exclude one another, and the newest wins. The comparison with entry spares
        // the new one, and removing the others before the switch keeps anything done on removal
        // from overwriting the new mode's values.
        if (KyBattleManagerBase.IsVezodidaWeaponBuff(entry.EffectId))
            m_hero.RemoveBuffDebuff(other => other != entry && KyBattleManagerBase.IsVezodidaWeaponBuff(other.EffectId));
        switch (entry.Effect)
        {
            case SKILL_MODE_CHANGE_NH_SG or SKILL_MODE_CHANGE_NH_AS:
                m_baseVezodidaType = entry.Effect == SKILL_MODE_CHANGE_NH_SG ? VezodidaType.SG : VezodidaType.AS;
                // The hero receives the number of the enum value, so renumbering VezodidaType
                // would change what param_mode_change holds.
                m_hero.param_mode_change = (int)m_baseVezodidaType;
                SpecialSkill.StopTimer();
                BecomeHero((int)entry.Param2);
                break;
            case SKILL_HERO_MODE_CHANGE_NH_BK:
                m_hero.param_mode_change = 2;
                StartSpecialSkillTimer(entry);
                BecomeHero((int)entry.Param2);
                break;
            case SKILL_HERO_MODE_CHANGE_13:
                m_hero.param_mode_change = 1;
                BecomeHero((int)entry.Param2);
                break;
            // These modes keep the hero's record and action, so BecomeHero is not called. For
            // SKILL_HERO_MODE_CHANGE_ONI the berserk state begun here is kept up by ApplyMode.
            case SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_LIRA or SKILL_HERO_MODE_CHANGE_FM or SKILL_HERO_MODE_CHANGE_ONI_RA:
                m_hero.param_mode_change = 1;
                if (entry.Effect == SKILL_HERO_MODE_CHANGE_ONI) Computer.BeginBerserk();
                StartSpecialSkillTimer(entry);
                break;
        }
    }

    /// <summary>
    /// A timer already running is left alone. Otherwise the special gets what remains of the mode:
    /// Param1 of 10 with a LastTime of 2 gives 8, and a mode already past its time gives 0 instead
    /// of a negative span.
    /// </summary>
    private void StartSpecialSkillTimer(KyBattleObjectBuffDebuff mode)
    {
        if (SpecialSkill.IsTimed) return;
        SpecialSkill.SetSpecialAttackEndTime(MathF.Max(mode.Param1 - mode.LastTime, 0), restoreMeshTime: 0);
    }

    /// <summary>Takes on the figures and the action of a second form.</summary>
    private void BecomeHero(int heroId)
    {
        // The old action is cancelled while the old record is still in place, and the new one is
        // created after the swap so that it starts from the new form. With an unknown id the
        // record stays, but the action is still replaced.
        CancelHeroAction();
        if (KyMasterDataHero.GetById(heroId) is { } form) UseHeroRecord(form);
        SetHeroAction(KyHeroAction.Create(this));
    }

    /// <summary>
    /// Only the hero record and the action skill change; the special and passive records are handed
    /// back as they were. The action is null when action_id has no record.
    /// </summary>
    private void UseHeroRecord(KyMasterDataHeroRecord record)
    {
        KyHeroReal hero = HeroReal.HeroRealLink;
        KyMasterDataCardSkillRecord? action = KyMasterDataCardSkill.Instance.GetRecordById(record.action_id);
        hero.OverwriteMasterData(record, hero.HeroSpecialRecordLink, hero.HeroPassiveRecordLink, action);
        RecalcHeroStatus();
    }

    /// <summary>
    /// TotalLife has to be read after RecalcStatus, or the hero would keep the maximum life of the
    /// former record.
    /// </summary>
    private void RecalcHeroStatus()
    {
        HeroReal.RecalcStatus();
        m_hero.SetMaxHp(HeroReal.TotalLife);
    }

    private void ChangeAttackShape(KyBattleObjectBuffDebuff entry)
    {
        entry.Category = (int)CATEGORY_UP_ATTACK_RANGE;
        // The shape is written to a copy that this hero keeps and reuses, so the other figures
        // carry over from the current record and a master record is not edited for everyone who
        // reads it.
        m_heroRecordCache ??= new KyMasterDataHeroRecord();
        HeroReal.HeroRecordLink.CopyTo(m_heroRecordCache);
        m_heroRecordCache.at_area_shape = (int)entry.Param3;
        UseHeroRecord(m_heroRecordCache);
    }

    /// <summary>A camera that plays a clip cannot be taken on in mid-flight.</summary>
    private void OverrideCamera(KyMasterDataHeroCameraRecord? camera)
    {
        if (camera is null || !KyBattleController.IsValid || KyBattleController.IsGameEnded) return;
        if ((MASTER_HERO_ID)camera.reset is MASTER_HERO_ID.CAM_INIT_ANIM_HIDE_CP or MASTER_HERO_ID.CAM_INIT_ANIM1_HIDE_CP
            or MASTER_HERO_ID.CAM_INIT_ANIM2_HIDE_CP) return;
        // The two ownerships are tested separately because a hero may hold both, one or neither.
        // On a client whose cameras belong to other heroes nothing changes.
        if (KyBattleController.IsPlayerCameraOwner(this)) KyBattleController.SetPlayerCameraParam(this, camera);
        if (KyBattleController.IsCutinCameraOwner(this)) KyBattleController.SetCutinCameraParam(this, camera);
    }

    /// <summary>
    /// Cancels gravity and adds the two effects. The death that ends the flight comes from
    /// ApplyHindrance, once the hero is higher than the entry's Param2.
    /// </summary>
    private void StartFloating()
    {
        m_hero.IsOverrideGravity = true;
        m_hero.OverrodeGravity = Vector3.Zero;
        TrackInWorld(LiftEffect, "fx_skill_heaven_cylinder", Quaternion.Identity, FollowFlag.XZ);
        TrackOnBone(HaloEffect, "fx_skill_heaven_ring", "Character1_Head", new Vector3(0, 0, Is(MASTER_HERO_ID.MC00) ? 90 : 0));
    }

    private void StartRide()
    {
        var ride = TrackInWorld(RideEffect, "fx_skill_chainsaw", Transform.Rotation, FollowFlag.All).Part<KyBattleFxRideObject>();
        TrackInWorld(RideTrailEffect, "fx_skill_chainsaw02", Transform.Rotation, FollowFlag.All);
        KyAudioManager.PlaySe3D(RideSound, Transform.Position, 0, 0, true, true, Transform);
        // Trail and sound have already started by now, so a missing ride object costs only the
        // mounting, not the rest of the show.
        if (ride == null) return;
        // Only the client whose player camera follows this hero hands its camera to the ride;
        // elsewhere null is passed.
        Transform? camera = KyBattleController.IsPlayerCameraOwner(this) ? KyBattleController.GetBattleCameraBaseTransform() : null;
        ride.Ride(m_hero.m_heroAnim.Transform, camera, true);
    }

    private void TrackOnBone(string id, string effect, string bone, Vector3 turn) =>
        m_effect.CreateTrackableEffect(id, effect, Vector3.Zero, Maths.Euler(turn), Vector3.One, parentBoneName: bone);

    /// <summary>An effect that follows the hero without hanging on it.</summary>
    private SceneObject? TrackInWorld(string id, string name, Quaternion rotation, FollowFlag follows)
    {
        SceneObject? effect = m_effect.CreateTrackableEffect(
            id, name, Transform.Position, rotation, Vector3.One, isLocal: false, isWorldParent: true);
        if (effect == null) return null;
        // The effect hangs under the world, so this component carries it along with the hero. The
        // flag picks the axes: with XZ the lift cylinder follows sideways but does not rise with
        // the floating hero.
        var attachment = effect.GetOrAddComponent<KyAttachPosition>();
        attachment.AttachTransform = KyBattle3dRoot.TransformLink;
        attachment.FollowParam.followTransform = Transform;
        attachment.FollowParam.flag = follows;
        return effect;
    }
}
