using System.Collections;
using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>The special skill: its start, its hits and its end.</summary>
public sealed class HeroSpecial(KyBattleHeroControl control) : HeroTopic(control)
{
    private const string m_specialSkillMeshChangeCustomEventName = "ChangeMesh";
    private const float FloorReach = 100;
    private static readonly string[] m_specialSkillRestoreMeshName = ["normal"];

    private bool m_trgSpecialAttack, m_trgSpecialAttackEnd, m_isEnableSpecialSkillTimer, m_isSpecialSkillRangeUpdate;
    private float m_specialSkillEndTimer, m_specialSkillRestoreMeshTime;
    private Routine? m_specialSkillEndSubscription;
    private float m_specialSkillRangeRateMax = 1, m_specialSkillRangeRate = 1, m_specialSkillRangeTime, m_specialSkillRangeTimer;

    /// <summary>The special has been asked for and not begun.</summary>
    public bool IsComing => m_trgSpecialAttack;
    public bool IsEndComing => m_trgSpecialAttackEnd;

    /// <summary>How often the hero has used it in this match.</summary>
    public int SpecialSkillCount { get; private set; }

    /// <summary>The special lasts for a time, and that is over.</summary>
    public bool IsTimeOver => m_isEnableSpecialSkillTimer && !IsRemainSpecialSkillEndTime();
    public bool IsTimed => m_isEnableSpecialSkillTimer;

    private KySkillParamGrowth Skill => Control.HeroReal.HeroSpecialParamGrowth;

    /// <summary>The copies begin the special at the owner's place, facing its way.</summary>
    private bool StartsSpecialInPlace =>
        Rule.SpecialCarries || Skill.SkillParamLink is { reset_rotate_flg: true };

    public void CountDown() => m_specialSkillEndTimer = MathF.Max(0, m_specialSkillEndTimer - KyGameTimer.Game.deltaTime);

    /// <summary>Something has forestalled the special.</summary>
    public void Drop()
    {
        if (!m_trgSpecialAttack) return;
        m_trgSpecialAttack = false;
        Hero.Resettrg_sp_skill();
        Hero.ResetMuteki();
    }

    /// <summary>The end is played as soon as the hero is free for it.</summary>
    public void EndAtOnce()
    {
        m_specialSkillEndTimer = 0;
        m_isEnableSpecialSkillTimer = true;
    }

    /// <summary>No end is played when the time is over.</summary>
    public void StopTimer() => m_isEnableSpecialSkillTimer = false;

    public bool CanSpecialSkillAttack()
    {
        if (!IsFreeToAct() || Hero.IsSkillDisabledDebuff || m_trgSpecialAttack || m_trgSpecialAttackEnd) return false;
        if (Control.HeroRecord.hero_type != (int)HERO_SPRINTER && Control.IsHeroActionReleased) return false;
        return !Control.VezodidaAirDropGetting && !Control.IsSuperHuge;
    }

    public bool CanVezodidaAirDrop() =>
        IsFreeToAct() && !Control.IsHeroActionReleased && Hero.IsGround()
        && !Hero.IsMidDamage() && !Hero.IsUpperDamage() && !Hero.IsUpperDamageTrigger();

    public bool SpecialAttackLocal() => SpecialAttack(0, 0, Vector3.Zero, Vector3.Zero);

    /// <summary>The arguments are the owner's, for a copy: its aim, its luck, its place and the point it aimed at.</summary>
    public bool SpecialAttack(float remoteParam1, float remoteParam2, Vector3 remoteFrom, Vector3 remoteTo)
    {
        if (KyBattleController.IsGameResultCutting) return false;
        if (Control.IsLocalPlayer ? !CanSpecialSkillAttack() : !IsFinite(remoteFrom + remoteTo)) return false;
        Control.Cards.DrawLuck(remoteParam2);
        if (!Control.IsLocalPlayer) AimAsOwnerDid(remoteParam1, remoteFrom, remoteTo);
        Control.Aim.AbortSkillAll();
        SpecialSkillCount++;
        Control.StopRoutine(m_specialSkillEndSubscription);
        if (Rule.SpecialEndsPain) Hero.StopDamageMotion();
        if (Control.MineBombDeploy != null) Control.MineBombDeploy.ForceExplode();

        Hero.Special();
        m_trgSpecialAttack = true;
        Hero.SetMuteki(true);
        Control.Companions.Tell(static companion => companion.SpecialAttack());
        m_specialSkillRangeRate = 1;
        m_isSpecialSkillRangeUpdate = false;
        Rule.CallForSpecial();
        if (Rule.CallsSpirit) Control.UpdateFaceUI();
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
        m_specialSkillEndTimer = 0;
        if (!all) return;
        m_specialSkillRestoreMeshTime = 0;
        m_isEnableSpecialSkillTimer = false;
    }

    public bool IsRemainSpecialSkillEndTime() => m_specialSkillEndTimer > float.Epsilon;
    public bool IsIgnoreSyncSpeedWhenSpeckalSkill() => Rule.SpecialFlies;

    public void EndSpecialSkill()
    {
        Hero.EndSpecial();
        m_trgSpecialAttackEnd = true;
        Control.StopRoutine(m_specialSkillEndSubscription);
        m_specialSkillEndSubscription = Control.StartRoutine(RestoreMesh(m_specialSkillRestoreMeshTime));
        Control.Aim.Abort();
        Control.Companions.Tell(static companion => companion.EndSpecialAttack());
        Rule.CallForSpecialEnd();
        if (Rule.CallsSpirit) Control.UpdateFaceUI();
    }

    /// <summary>Whether nothing keeps the hero from a move of its own.</summary>
    private bool IsFreeToAct()
    {
        if (Control.State.Row is not { can_skill: true } || Control.IsDead || Hero.IsHpZero()) return false;
        if (Control.Cards.IsWaiting || Hero.IsSkillAttacking()) return false;
        if (Control.IsPrepareCapturing || Control.DashAttacks.IsAttackComing) return false;
        if (Hero.IsStanDebuff || Control.IsFrozenByDebuff || Hero.IsRestraintDebuff || Hero.IsFallDeathDebuff) return false;
        return !Control.Taunting.IsComing && !Hero.IsTaunting();
    }

    public void ActionSpecialAttack(float dt)
    {
        bool isPickingUp = Hero.IsSpecialAttackVezodidaAirDropGetting();
        if (Hero.TrigChangeStateTag() && !isPickingUp)
        {
            Hero.CancelMediumDamage();
            Hero.CancelLargeDamage();
            Hero.CancelUpperDamage();
            m_trgSpecialAttack = false;
            Control.ResetStateFlag();
            if (Hero.IsHpZero() || Control.IsDead) return;
            BeginSpecial();
        }
        UpdateSpecialSkillRange(dt);
        ActTrigSpecialSkills();
        if (Rule.SpecialFindsTargets && Control.IsLocalPlayer) Control.Targets.Take(null);
    }

    private void BeginSpecial()
    {
        KyBattleController.BeginSpecialAttack(Control);
        if (Control.IsLocalPlayer)
        {
            AimAndAnnounceSpecial();
            KyBattleBuffDebuffManager.ExecSkill(Control, Skill.SkillParamLink, Skill, ESkillSourceType.Special);
        }
        if (Rule.SpecialChangesWin) Control.Ceremony.ChooseWin(isOther: true);
        if (Control.SceneObject.TryGetComponent(out KyBattleSkillHeroScaleing? scaling)) scaling.ResetScale();
        Rule.BeginSpecial();
        Control.FindHeroAction<KyHeroActionFunnelControl>()?.SpecialSkill();
        Player.m_battlePlayerScore.AddSpecialSkillCount(1);
        Player.m_battlePlayerSkillGauge.ResetCurrentValue();
        Control.SetRenderUpdateAlways(true);
    }

    /// <summary>Lets the range of the special grow to so many times its size.</summary>
    public void SetGrowthSpecialSkillRange(float time, float range)
    {
        m_specialSkillRangeTimer = 0;
        m_specialSkillRangeTime = time;
        m_specialSkillRangeRateMax = range;
        m_isSpecialSkillRangeUpdate = true;
    }

    private void UpdateSpecialSkillRange(float dt)
    {
        if (!m_isSpecialSkillRangeUpdate) return;
        m_specialSkillRangeTimer += dt;
        float grown = m_specialSkillRangeTime > 0 ? MathF.Min(1, m_specialSkillRangeTimer / m_specialSkillRangeTime) : 1;
        m_specialSkillRangeRate = Maths.Lerp(1, m_specialSkillRangeRateMax, grown);
        m_isSpecialSkillRangeUpdate = grown < 1;
        if (!Control.IsManual || Skill.SkillParamLink is not { } row) return;
        float range = Skill.AreaRange * m_specialSkillRangeRate;
        KyBattleGuiUtility.OpenSkillRangeOwner(row.id, row.area_shape, range, row.area_param2, row.area_param3);
    }

    /// <summary>Carries out the special's events of this frame. An effect may call on another row for its events.</summary>
    public void ActTrigSpecialSkills()
    {
        if (Control.Triggers.Specials.IsEmpty) return;
        KySkillParamGrowth? skill = Rule.SpecialStrikesBy == 0 ? Skill : Control.GrowSkill(Rule.SpecialStrikesBy);
        if (skill is null || !skill.IsValid()) return;
        float height = -1;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
        {
            KySkillParamGrowth.Parameter effect = EffectAt(skill, i);
            if (effect.skillType == (int)SKILL_HITBOX_EXPANSION) height = effect.param1;
            if (effect.skillType == (int)SKILL_CALL_ANOTHER_RECORD) StrikeWithOtherRow((MASTER_CARD_ID)effect.param1, i + 1, height);
        }
        if (!Control.Triggers.Specials.IsEmpty) StrikeWithSpecial(skill, [.. Control.Triggers.Specials], height);
    }

    private void StrikeWithOtherRow(MASTER_CARD_ID row, int index, float height)
    {
        List<HeroSkillTrig> triggers = Control.Triggers.TakeSpecials(index);
        if (triggers.Count == 0) return;
        if (Control.GrowSkill(row) is { } skill) StrikeWithSpecial(skill, triggers, height);
        if (Control.IsLocalPlayer || !Rule.SpecialFlies || MathF.Abs(Position.Y - Control.Copy.ToldPlace.Y) <= 0.5f) return;
        Control.PlaceBodyAndAgent(Position with { Y = Control.Copy.ToldPlace.Y });
    }

    private void StrikeWithSpecial(KySkillParamGrowth skill, List<HeroSkillTrig> triggers, float height)
    {
        List<KyBattleObject> targets = Control.Search.GetSkillAttackRangeObject(
            skill, Transform.Forward, skill.SkillParamLink!.target, customHeight: height, rangeScale: m_specialSkillRangeRate);
        if (Control.TargetObj == null)
            Control.Targets.Take(Control.GetNearestSkillRangeObject(skill, targets, BattleParam.SKILL_TARGET_ANGLE_LIMIT));
        KyBattleController.NotifySpecialAttack(Control, skill, Control.IncreaseAttackCount(), targets, Control.TargetObj, triggers);
    }

    private IEnumerator RestoreMesh(float seconds)
    {
        if (seconds > 0) yield return new WaitSeconds(seconds);
        Control.SendCustom(m_specialSkillMeshChangeCustomEventName, m_specialSkillRestoreMeshName, [], []);
    }

    public void ActionSpecialSkillEnd(float dt)
    {
        if (!Hero.TrigChangeStateTag()) return;
        Control.ResetStateFlag();
        m_trgSpecialAttackEnd = false;
        KyBattleController.BeginSpecialAttackEnd(Control);
        Control.Marks.ResetHideTargetUIFlag(HideTargetUIFlag.Dead);
        Control.Hits.TellHitsOfFrozenTime();
        Control.SetRenderUpdateAlways(true);
        Rule.EndSpecial();
    }

    private void AimAndAnnounceSpecial()
    {
        // A computer player holds no button: it has not aimed yet.
        if (Rule.AimsSpecialAtOnce && !Control.Aim.IsAimingSpecial)
        {
            Control.Aim.AimSpecial(true);
            Control.Aim.UpdateSpecialSkillTarget();
        }
        KyBattleObject? target = Control.Aim.TakeSpecialTarget();
        TurnForSpecial(target);
        if (Control.Companions.Eagle != null) Control.Companions.Eagle.SpecialSkill();
        foreach (IAimedSpecial part in Control.GetComponents<IAimedSpecial>()) part.Aim(target);
        bool isAtTarget = false;
        Vector3? point = Control.GetComponent<IPlacedSpecial>()?.Place(target, out isAtTarget);
        Control.Aim.AimSpecial(false);
        KyBattleObject? next = Control.TargetObj;
        Vector3 to = StartsSpecialInPlace ? Position + Transform.Forward : point ?? Control.PositionOf(next);
        KyNetworkController.SendActionSpecialAttack(
            TypeOf(next), IdOf(next), Position, to, Control.UserId, isAtTarget ? 1 : 0, Control.SyncedRandomValue);
    }

    private void TurnForSpecial(KyBattleObject? target)
    {
        if (Rule.SpecialFaces == SpecialFacing.Middle) Control.Face(-Position);
        else if (Rule.SpecialFaces == SpecialFacing.Target && target != null) Control.Face(target.Transform.Position - Position);
        else return;
        if (Rule.SpecialTurnsCamera && KyBattleController.IsPlayerCameraOwner(Control))
            KyBattleController.OverwritePlayerCameraPreTargetRotation(Transform);
    }

    private void AimAsOwnerDid(float aim, Vector3 from, Vector3 to)
    {
        if (StartsSpecialInPlace)
        {
            Control.Warp(from, updateTargetPosition: false, isResetMove: true);
            Control.Face(to - from);
        }
        Control.Copy.BeginSpecial();
        if (!IsIgnoreSyncSpeedWhenSpeckalSkill()) Control.GetComponent<IPlacedSpecial>()?.PlaceAsOwnerDid(to, isAtTarget: aim == 1);
    }

    /// <summary>Where a special that drops on its target comes down.</summary>
    public Vector3 GroundBelow(KyBattleObject? target) =>
        target != null ? FloorBelow(target.Transform.Position + Vector3.UnitY) : Position;

    public Vector3 FloorBelow(Vector3 point) =>
        Control.HitsStage(point, -Vector3.UnitY, out RayHit floor, FloorReach) ? floor.Point : point;
}
