using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What happens, on every client, when a buff or debuff has run out or is broken. Only one that has run out can kill.
public partial class KyBattleHeroControl
{
    private const string FreezeEffect = "freeze";
    private const float FallDeathPower = 99999, WreckSeconds = 999, WreckShare = 99999;

    private void OnBuffRemoved(KyBattleObjectBuffDebuff entry)
    {
        if (IsNeedGuardEffect(entry)) m_effect.PlayDefaultGuardOutEffect(entry.SkillId);
        UndoBuff(entry);
        switch (entry.Effect)
        {
            case SKILL_VUVUDIRU_STUN:
                AttackParam blow = NewAttackBy(entry, m_hero.Hp);
                blow.hit_pos = Transform.TransformPoint(Vector3.UnitY * (m_hero.Height / 2));
                m_hero.SendAttack(ref blow);
                break;
            case SKILL_BALLOON_FLY_DEAD:
                SendStoredAttack(entry, m_hero.MaxHp);
                if (m_hero.HasBuffDebuffByEffectId(SKILL_HERO_REBIRTH)) MoveRebirthHome();
                break;
            case SKILL_RUN_CHAIN_SAW when m_hero.Hp > 0 && !KyBattleController.IsGameEnded:
                WreckRide(entry);
                break;
            case SKILL_FALL_DEATH_DEBUFF when m_hero.Hp > 0 && !m_hero.IsDead():
                AttackParam fall = NewAttackBy(entry, (int)FallDeathPower);
                fall.attr2 = ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_MUTEKI;
                fall.param = EffectList.Of(SKILL_LARGE_DAMAGE_NODEFENCE, entry.SkillId, FallDeathPower, 1);
                m_hero.SendAttack(ref fall);
                break;
        }
    }

    private void OnBuffsBroken(List<KyBattleObjectBuffDebuff> entries)
    {
        bool showsReset = false;
        foreach (KyBattleObjectBuffDebuff entry in entries)
        {
            if (entry.ParamLink?.SkillParamLink is { } record)
            {
                if (record.skill_filter_type == (int)SKILL_TYPE_GUARD)
                    m_effect.PlayBreakGuardOutEffect(record.id, "se_game_skill_guardbreak00");
                else if (IsNeedGuardEffect(entry) || entry.Effect == SKILL_COUNTER_ATTACK)
                    m_effect.PlayBreakGuardOutEffect(record.id, null);
                else showsReset = true;
            }
            UndoBuff(entry);
            if (entry.Effect == SKILL_HERO_MODE_CHANGE_ONI_RA && m_hero.Hp > 0) m_hero.SetHp(1);
            if (entry.Effect == SKILL_HERO_MODE_CHANGE_13) showsReset = false;
        }
        if (showsReset) SkillFx.Under(SkillFx.BodyOf(m_hero), "fx_reset_02", selfManage: false);
    }

    /// <summary>Gives back what the entry has changed, unless another one that is still there changes it too.</summary>
    private void UndoBuff(KyBattleObjectBuffDebuff entry)
    {
        UndoMode(entry);
        UndoHindrance(entry);
        switch (entry.Effect)
        {
            case SKILL_FALLEN_ANGEL_WING_EFFECT when KyBattleController.IsGameRunning:
                m_effect.RemoveTrackableEffect(WingsEffect);
                break;
            case SKILL_CAMERA_OVERRIDE:
                OverrideCamera(GetCurrentCameraParam());
                break;
            case SKILL_RUN_CHAIN_SAW:
                EndRide();
                break;
            case SKILL_SHOW_TEDDY_RABBIT when SceneObject.TryGetComponent(out KyBattleSkillNegaTeddyRabbit? rabbit):
                rabbit.Inactivate();
                break;
            case SKILL_SHOW_WANTED_LADY when SceneObject.TryGetComponent(out KyBattleSkillWantedLady? notices):
                notices.Inactivate();
                break;
        }
        if (entry.SkillId == (int)HR_PASSIVE49 && !m_hero.HasBuffDebuffBySkillId(HR_PASSIVE49)) EndGlow();
    }

    private void UndoMode(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_STAN when Is(MASTER_HERO_ID.FM00) && delaysModeChangeInit && m_hero.param_mode_change == 1:
                m_hero.param_mode_change = 0;
                delaysModeChangeInit = false;
                break;
            case SKILL_HERO_MODE_CHANGE_FM when m_hero.IsStanDebuff:
                delaysModeChangeInit = true;
                break;
            case SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_LIRA or SKILL_HERO_MODE_CHANGE_FM or SKILL_HERO_MODE_CHANGE_ONI_RA:
                m_hero.param_mode_change = 0;
                break;
            case SKILL_HERO_MODE_CHANGE_13:
                ResetModeChange13();
                break;
            case SKILL_NORMAL_ATTACK_TYPE when Is(MASTER_HERO_ID.OR00) && !m_hero.HasBuffDebuffBySkillId(entry.SkillId):
                m_hero.int_attack_type_or = 0;
                break;
            case SKILL_CHANGE_ATTACK_RANGE:
                HeroReal.HeroRealLink.ResetMasterData();
                RecalcHeroStatus();
                break;
        }
    }

    private void UndoHindrance(KyBattleObjectBuffDebuff entry)
    {
        if (m_hero.HasBuffDebuffByEffectId(entry.EffectId)) return;
        switch (entry.Effect)
        {
            case SKILL_BALLOON_FLY_DEAD:
                m_hero.IsOverrideGravity = false;
                m_effect.RemoveTrackableEffect(LiftEffect);
                m_effect.RemoveTrackableEffect(HaloEffect);
                break;
            case SKILL_FALL_DEATH_DEBUFF:
                SetFallsThroughFloor(false);
                Hold.SetInvalid(m_hero.HasBuffDebuffByEffectId(SKILL_DISABLE_ATTACK));
                m_hero.m_MutekiTimer = 0;
                break;
            case SKILL_DISABLE_ATTACK:
                if (KyBattleController.IsManualPlayer(this)) KyBattleController.EnableDashInput();
                Attacks.IsEnabled = !m_hero.HasBuffDebuffByEffectId(SKILL_INCAPACITATED_DEBUF);
                ResetHideTargetUIFlag(HideTargetUIFlag.DisableAttack);
                Hold.SetInvalid(m_hero.HasBuffDebuffByEffectId(SKILL_FALL_DEATH_DEBUFF));
                break;
            case SKILL_INVERSE_INPUT:
                InverseInput = false;
                break;
            case SKILL_INCAPACITATED_DEBUF:
                Attacks.IsEnabled = !m_hero.HasBuffDebuffByEffectId(SKILL_DISABLE_ATTACK);
                break;
        }
    }

    /// <summary>A blow of the special of whoever has laid the entry.</summary>
    private static AttackParam NewAttackBy(KyBattleObjectBuffDebuff entry, int power)
    {
        KyBattleHero? maker = KyBattlePlayerManager.GetBattlePlayerByUserId(entry.UserId)?.m_heroLink;
        return new AttackParam { owner = maker, sender = maker, power = power, attr = ATK_ATTR.SPECIAL };
    }

    /// <summary>A hero that gets up again does so at home, not in the air.</summary>
    private void MoveRebirthHome()
    {
        Transform? home = KyBattleController.GetRespawnPoint(m_hero.GroupId, RespawnPointId);
        if (home != null) m_hero.SetOverrideRebirthPosition(home.Position, home.Rotation);
    }

    private void WreckRide(KyBattleObjectBuffDebuff ride)
    {
        AttackParam crash = ride.additionalAttackParam;
        crash.SetAndClampPower(m_hero.Hp - (float)m_hero.MaxHp * (int)ride.Param4);
        m_hero.SendAttack(ref crash);

        var effect = new KySkillParamGrowth.Parameter
        {
            skillType = (int)SKILL_DAMAGE_OVER_TIME_SUICIDE,
            param1 = WreckSeconds,
            param2 = WreckShare
        };
        KyMasterDataCardSkillRecord? record = ride.ParamLink?.SkillParamLink;
        KyBattleObjectBuffDebuff? wreck = KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(
            m_hero.GetBuffDebuffIndex(), ride.ParamLink, ref effect, UserId, EBuffDebuffArea.Personal, record?.area_shape ?? 0, null,
            record?.category ?? 0, ESkillSourceType.Card, this);
        wreck?.additionalAttackParam = crash;
        m_hero.AddBuffDebuff(wreck);
    }

    private void EndRide()
    {
        m_effect.RemoveTrackableEffect(RideEffect);
        m_effect.RemoveTrackableEffect(RideTrailEffect);
        SkillFx.At(Transform.Position, Transform.Rotation, "fx_skill_chainsaw04");
        KyAudioManager.PlaySe3D("se_game_skill_chainsaw_explode", Transform.Position);
        KyAudioManager.StopSe(RideSound);
    }

    private void EndGlow()
    {
        var glow = GetComponentInChildren<KyHeroEmissionCange>();
        if (glow == null) return;
        if (KyBattleController.IsGameRunning)
        {
            glow.UnUseEmssion();
            SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
        }
        else glow.SetGrayScaleContrast(KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_VARERI_GRAYSCALE_CONTRAST)?.param1 ?? 1);
    }

    private void OnFreezeChanged(bool isFrozen)
    {
        if (m_custom.HeroColorChange != null) m_custom.HeroColorChange.SetFreezeEnabled(isFrozen, m_hero.IsFreezeTimeBuff);
        if (isFrozen) Freeze();
        else if (m_effect.RemoveTrackableEffect(FreezeEffect)) ShowThaw();
        Hold.SetFrozen(isFrozen);
    }

    private void Freeze()
    {
        m_isTarvoFreeze = m_hero.HasBuffDebuffBySkillId(SP_SKILL21);
        string shell = m_isTarvoFreeze ? "fx_ig00_ice_coffin01" : "fx_ib00_ice_coffin01";
        m_effect.CreateTrackableEffect(FreezeEffect, shell, Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (!m_isTarvoFreeze) KyAudioManager.PlaySe3D("se_ib00_skill_original00_freeze", Transform.Position);
        CancelHeroAction();
    }

    private void ShowThaw()
    {
        bool isAlive = m_hero.Hp > 0 && !m_hero.IsDeadReserve();
        string pieces = m_isTarvoFreeze
            ? isAlive ? "fx_ig00_ice_break02" : "fx_ig00_ice_break01"
            : isAlive ? "fx_ib00_ice_break02" : "fx_ib00_ice_break01";
        SkillFx.At(Transform.Position, Transform.Rotation, pieces);
    }
}
