/*
 * Takes a special skill from its request to its end. SpecialAttack checks the request, tells the
 * body and raises m_trgSpecialAttack; ActionSpecialAttack lowers it on entering the state, begins
 * the skill, and from then on grows the range and strikes with the events waiting in
 * m_trigSpecialSkills. EndSpecialSkill and ActionSpecialSkillEnd form the same pair for the end,
 * with m_trgSpecialAttackEnd between them. While either flag is up, CanSpecialSkillAttack refuses
 * another start. A copy runs the same path with the values its owner sent.
 */
using System.Collections;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// The special skill: its start, its hits and its end.
public partial class KyBattleHeroControl
{
    private const int WeaponChangeDelayFrames = 10, BareHeadedCostume = 26;

    public bool CanSpecialSkillAttack()
    {
        if (!IsFreeToAct() || m_hero.IsSkillDisabledDebuff || m_trgSpecialAttack || m_trgSpecialAttackEnd) return false;
        // A released hero action blocks the special, except for a sprinter.
        if (HeroRecord.hero_type != (int)HERO_SPRINTER && IsHeroActionReleased) return false;
        return !VezodidaAirDropGetting && !IsSuperHuge;
    }

    public bool CanVezodidaAirDrop() =>
        IsFreeToAct() && !IsHeroActionReleased && m_hero.IsGround()
        && !m_hero.IsMidDamage() && !m_hero.IsUpperDamage() && !m_hero.IsUpperDamageTrigger();

    public bool SpecialAttackLocal() => SpecialAttack(0, 0, Vector3.Zero, Vector3.Zero);

    /// <summary>The arguments are the owner's, for a copy: its aim, its luck, its place and the point it aimed at.</summary>
    public bool SpecialAttack(float remoteParam1, float remoteParam2, Vector3 remoteFrom, Vector3 remoteTo)
    {
        if (KyBattleController.IsGameResultCutting) return false;
        // The owner is held to the rules; a copy follows what its owner has already begun,
        // provided the places are finite numbers.
        if (IsLocalPlayer ? !CanSpecialSkillAttack() : !IsFinite(remoteFrom + remoteTo)) return false;
        // One roll serves all: the owner draws it and a copy takes it over, so what depends on it
        // can come out alike.
        syncedRandomValue = IsLocalPlayer ? Randoms.Range(0f, 1f) : remoteParam2;
        if (!IsLocalPlayer) AimAsOwnerDid(remoteParam1, remoteFrom, remoteTo);
        Aim.AbortSkillAll();
        SpecialSkillCount++;
        // A mesh change still waiting from the last special's end would otherwise fall into this
        // one.
        StopRoutine(m_specialSkillEndSubscription);
        if (Is(DQ00)) m_hero.StopDamageMotion();
        if (Is(YK00) && MineBombDeploy != null) MineBombDeploy.ForceExplode();
        if (Is(RA00)) m_doSelfHarmWhenEndSpecialSkill = true;

        m_hero.Special();
        m_trgSpecialAttack = true;
        m_hero.SetMuteki(true);
        if (VarideControl != null) VarideControl.SpecialAttack();
        if (GbControl != null) GbControl.SpecialAttack();
        if (ZereviControl != null) ZereviControl.SpecialAttack();
        m_specialSkillRangeRate = 1;
        m_isSpecialSkillRangeUpdate = false;
        bool losesHat = Is(SL00) && CostumeNo == BareHeadedCostume;
        if (losesHat) m_hero.HeroAnimation.SetBoneScale("hat", Vector3.Zero);
        if (losesHat || Is(PJ00)) UpdateFaceUI();
        return true;
    }

    /// <summary>For specials that last: after so many seconds the hero plays their end.</summary>
    public void SetSpecialAttackEndTime(float endTime, float restoreMeshTime)
    {
        m_specialSkillEndTimer = endTime;
        m_specialSkillRestoreMeshTime = restoreMeshTime;
        m_isEnableSpecialSkillTimer = true;
    }

    /// <param name="all">no end is played</param>
    public void ResetSpecialAttackEndTimer(bool all)
    {
        // Without all, the timer stays enabled at 0 and the restore time is kept for
        // EndSpecialSkill to read.
        m_specialSkillEndTimer = 0;
        if (!all) return;
        m_specialSkillRestoreMeshTime = 0;
        m_isEnableSpecialSkillTimer = false;
    }

    /// <summary>Lets the range of the special grow to so many times its size.</summary>
    public void SetGrowthSpecialSkillRange(float time, float range)
    {
        m_specialSkillRangeTimer = 0;
        m_specialSkillRangeTime = time;
        m_specialSkillRangeRateMax = range;
        m_isSpecialSkillRangeUpdate = true;
    }

    public bool IsRemainSpecialSkillEndTime() => m_specialSkillEndTimer > float.Epsilon;
    public bool IsIgnoreSyncSpeedWhenSpeckalSkill() => Is(LV00);

    public void EndSpecialSkill()
    {
        m_hero.EndSpecial();
        m_trgSpecialAttackEnd = true;
        StopRoutine(m_specialSkillEndSubscription);
        m_specialSkillEndSubscription = StartRoutine(RestoreMesh(m_specialSkillRestoreMeshTime));
        Aim.Abort();
        if (ZereviControl != null) ZereviControl.EndSpecialAttack();
        if (HasThreeWeapons) StartRoutine(TakeLightWeapon());
        if (Is(PJ00)) UpdateFaceUI();
    }

    private bool IsFreeToAct()
    {
        if (m_curState is not { can_skill: true } || IsDead || m_hero.IsHpZero()) return false;
        if (IsInputSkillAttack() || m_hero.IsSkillAttacking() || IsPrepareCapturing || m_trgDashAttaking) return false;
        if (m_hero.IsStanDebuff || IsFrozenByDebuff || m_hero.IsRestraintDebuff || m_hero.IsFallDeathDebuff) return false;
        return !m_trgTaunt && !m_hero.IsTaunting();
    }

    private void ActionSpecialAttack(float dt)
    {
        // While NH00 picks up its air drop, a change of state does not begin the special again.
        bool isPickingUp = Is(NH00) && m_hero.IsSpecialAttackVezodidaAirDropGetting();
        if (m_hero.TrigChangeStateTag() && !isPickingUp)
        {
            m_hero.CancelMediumDamage();
            m_hero.CancelLargeDamage();
            m_hero.CancelUpperDamage();
            // Lowered before the test for death, so that a hero who died on the way is not left
            // with a pending special.
            m_trgSpecialAttack = false;
            ResetStateFlag();
            if (m_hero.IsHpZero() || IsDead) return;
            BeginSpecial();
        }
        UpdateSpecialSkillRange(dt);
        ActTrigSpecialSkills();
        // The owner of such a hero gives up its target in each of these frames, after the strikes
        // above may have taken one.
        bool findsOwnTargets = HasThreeWeapons || (MASTER_HERO_ID)HeroId is KM00 or DN00 or KA00 or IB00 or DK00 or MC00;
        if (findsOwnTargets && IsLocalPlayer) Targets.Take(null);
    }

    private void BeginSpecial()
    {
        KyBattleController.BeginSpecialAttack(this);
        if (IsLocalPlayer)
        {
            AimAndAnnounceSpecial();
            KyBattleBuffDebuffManager.ExecSkill(this, Special.SkillParamLink, Special, ESkillSourceType.Special);
        }
        if (Is(KM00)) otherWinAnimation = true;
        if (Is(DB00) && SceneObject.TryGetComponent(out KyBattleSkillHeroScaleing? scaling)) scaling.ResetScale();
        FindHeroAction<KyHeroActionFunnelControl>()?.SpecialSkill();
        m_battlePlayer.m_battlePlayerScore.AddSpecialSkillCount(1);
        // Emptied on entering the state rather than at the request, so a hero who dies in between
        // does not get this far.
        m_battlePlayer.m_battlePlayerSkillGauge.ResetCurrentValue();
        SetRenderUpdateAlways(true);
    }

    private void UpdateSpecialSkillRange(float dt)
    {
        if (!m_isSpecialSkillRangeUpdate) return;
        m_specialSkillRangeTimer += dt;
        // With a time of 2 and a maximum of 3, one second gives grown 0.5 and a rate of 2. A time
        // of 0 goes to the maximum at once, and the last step is applied before the growing stops.
        float grown = m_specialSkillRangeTime > 0 ? MathF.Min(1, m_specialSkillRangeTimer / m_specialSkillRangeTime) : 1;
        m_specialSkillRangeRate = Maths.Lerp(1, m_specialSkillRangeRateMax, grown);
        m_isSpecialSkillRangeUpdate = grown < 1;
        if (!IsManual || Special.SkillParamLink is not { } row) return;
        float range = Special.AreaRange * m_specialSkillRangeRate;
        KyBattleGuiUtility.OpenSkillRangeOwner(row.id, row.area_shape, range, row.area_param2, row.area_param3);
    }

    /// <summary>Carries out the special's events of this frame. An effect may call on another row for its events.</summary>
    private void ActTrigSpecialSkills()
    {
        if (m_trigSpecialSkills.Count == 0) return;
        KySkillParamGrowth? skill = Is(SA00) ? GrowSkill(SP_SKILL66_1) : Special;
        if (skill is null || !skill.IsValid()) return;
        // The height starts at -1 and holds from the slot that sets it onward, so a call to
        // another row in an earlier slot strikes without it.
        float height = -1;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
        {
            KySkillParamGrowth.Parameter effect = EffectAt(skill, i);
            if (effect.skillType == (int)SKILL_HITBOX_EXPANSION) height = effect.param1;
            // Slots count from 0 and events from 1: the effect in slot 0 takes the events with
            // index 1.
            if (effect.skillType == (int)SKILL_CALL_ANOTHER_RECORD) StrikeWithOtherRow((MASTER_CARD_ID)effect.param1, i + 1, height);
        }
        if (m_trigSpecialSkills.Count > 0) StrikeWithSpecial(skill, m_trigSpecialSkills, height);
    }

    private void StrikeWithOtherRow(MASTER_CARD_ID row, int index, float height)
    {
        List<HeroSkillTrig> triggers = m_trigSpecialSkills.FindAll(trigger => trigger.index == index);
        if (triggers.Count == 0) return;
        // Taken out so that the caller does not strike with them again through the special's own
        // row. They are gone even if GrowSkill gives nothing for the other row.
        m_trigSpecialSkills.RemoveAll(triggers.Contains);
        if (GrowSkill(row) is { } skill) StrikeWithSpecial(skill, triggers, height);
        // A copy of LV00 is moved to the height its owner told when it is off by more than 0.5; X
        // and Z stay.
        if (IsLocalPlayer || !Is(LV00) || MathF.Abs(Position.Y - Copy.ToldPlace.Y) <= 0.5f) return;
        PlaceBodyAndAgent(Position with { Y = Copy.ToldPlace.Y });
    }

    private void StrikeWithSpecial(KySkillParamGrowth skill, List<HeroSkillTrig> triggers, float height)
    {
        List<KyBattleObject> targets = Search.GetSkillAttackRangeObject(
            skill, Transform.Forward, skill.SkillParamLink!.target, customHeight: height, rangeScale: m_specialSkillRangeRate);
        // A target already held is kept; one from the range is taken just when there is none.
        if (TargetObj == null) Targets.Take(GetNearestSkillRangeObject(skill, targets, BattleParam.SKILL_TARGET_ANGLE_LIMIT));
        KyBattleController.NotifySpecialAttack(this, skill, IncreaseAttackCount(), targets, TargetObj, triggers);
    }

    private IEnumerator RestoreMesh(float seconds)
    {
        if (seconds > 0) yield return new WaitSeconds(seconds);
        SendCustom(m_specialSkillMeshChangeCustomEventName, m_specialSkillRestoreMeshName, [], []);
    }

    private IEnumerator TakeLightWeapon()
    {
        for (int frame = 0; frame < WeaponChangeDelayFrames; frame++) yield return null;
        // The parameter is read after the wait, so its value ten frames later decides between 2
        // and 1.
        ExecPassiveSkill([m_hero.int_sp_skill_param == 0 ? 2 : 1, 3]);
    }

    private void ActionSpecialSkillEnd(float dt)
    {
        if (m_hero.TrigChangeStateTag())
        {
            ResetStateFlag();
            m_trgSpecialAttackEnd = false;
            KyBattleController.BeginSpecialAttackEnd(this);
            ResetHideTargetUIFlag(HideTargetUIFlag.Dead);
            // The hits gathered in the list go out as the end begins, and the list is cleared so
            // that the next end does not send them again.
            foreach (ForceAttackInfo hit in m_ForceAttackInfos) SendForceAttack(hit);
            m_ForceAttackInfos.Clear();
            SetRenderUpdateAlways(true);
        }
        if (!m_doSelfHarmWhenEndSpecialSkill) return;
        // Raised by SpecialAttack for RA00 and lowered here, so the harm is done once. Hp 350
        // becomes 1, while 0 stays 0 and nobody is revived.
        m_doSelfHarmWhenEndSpecialSkill = false;
        m_hero.SetHp(Math.Min(m_hero.Hp, 1));
    }
}
