using System.Diagnostics.CodeAnalysis;
using battle;

namespace Vandrix;

// Who the hero is, and what it can do just now.
public partial class KyBattleHeroControl
{
    /// <summary>Rays along the ground start so far above the feet.</summary>
    internal static readonly Vector3 KneeHeight = new(0, 0.5f, 0);

    public int UserId => m_battlePlayer.m_id;

    /// <summary>The same in every form.</summary>
    public int HeroId => m_battlePlayer.GetHeroId();
    public int PlayerIndex => m_battlePlayer.m_playerInfoLink!.playerIndex;
    public int RespawnPointId => m_battlePlayer.m_playerInfoLink!.groupIndex;
    public int CostumeNo => m_battlePlayer.m_playerInfoLink!.heroInfo!.costumeNo;
    public KyBattleHeroReal HeroReal => m_battlePlayer.m_battleHeroReal;
    public int PassiveSkillId => HeroReal.HeroPassiveParamGrowth.SkillParamLink?.id ?? 0;

    /// <summary>This client decides for the hero and tells the others; any other hero is a copy.</summary>
    public bool IsLocalPlayer =>
        m_battlePlayer is { m_userType: EUserType.Owner or EUserType.Cpu } && !KyBattleController.IsReplayOrSpectate();

    public bool IsSyncDash => IsLocalPlayer && IsEnableAI;
    public bool CanMove => !Hindrances.IsPinnedDown && !Attacks.IsRigid && State.Row is not { can_move: false };
    public bool IsPosSyncFast => CanMove && (IsInputMove || (IsInputDash && Stick.HasDash));
    public bool IsInUnleash => Cards.IsInUnleash;
    public float ReceivePushRate => m_hero != null && m_hero.IsReady() ? m_hero.ReceivePushRate : 1;
    public bool IsDead => m_hero.IsDead();
    public bool IsDeadReserve => m_hero.IsDeadReserve();
    public bool IsInCapturing => m_hero.IsLandCapturing();
    public int RemoteSkillIndex => Cards.SkillIndex;
    public bool IsVezodidaBaseTypeAS => Rule is not ThreeWeaponsRule { IsVezodidaBaseTypeAS: false };
    public bool IsSuperHuge => SceneObject.TryGetComponent(out KyBattleSkillSuperHuge? show) && show.IsRunning;
    public bool IsRA00AbilitySelfHarm => Rule.IsPayingForCard;

    public bool CanLargeDamage => State.CanLargeDamage && !StandsFirm;
    public bool CanLargeDamageIgnoreState => !StandsFirm && !m_hero.IsSpecialAttaking() && !m_hero.IsMuteki(true);

    protected internal static KyBattleParam BattleParam => KyBattleParam.Instance;

    protected internal Vector3 Position => Transform.Position;
    protected internal bool IsManual => KyBattleController.IsManualPlayer(this);
    protected internal KyMasterDataHeroRecord HeroRecord => HeroReal.HeroRecordLink;

    internal static KyMasterDataAllRecord ActionThreshold => KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_ACTION_THRESHOLD);

    internal bool IsFrozenByDebuff => m_hero.IsFreezeDebuff(false);
    internal bool IsInOrAfterHeroAction => m_hero.IsHeroAction() || m_hero.IsHeroActionAfter();
    internal bool IsHeroActionReleased => m_hero.IsHeroActionAfter() || m_hero.IsHeroActionAfterTrigger();
    internal bool IsKnockedAbout => m_hero.IsMidDamage() || m_hero.IsLargeDamage() || m_hero.IsUpperDamage();
    internal bool IsFalling => m_hero.IsDeading() || m_hero.IsDeadReserve();

    /// <summary>Hits neither throw the hero nor knock it down.</summary>
    internal bool StandsFirm => m_hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_IGNORE_DAMAGE_MOVE)
        || KyHeroActionRevengeCounter.GetCurrentRevengeCounter(this) is not null;

    /// <summary>What tells a giant's measures; none while the hero has its usual size.</summary>
    internal KyBattleSkillHeroScaleing? GiantScaling =>
        Rule.BecomesGiant && Form.Level != 0 ? GetComponent<KyBattleSkillHeroScaleing>() : null;

    internal KySkillParamGrowth Special => HeroReal.HeroSpecialParamGrowth;
    internal float GiantAttackRangeRatio => GiantScaling != null ? GiantScaling.AttackRangeScale : 1;

    public bool Is(MASTER_HERO_ID hero) => HeroId == (int)hero;

    internal static Vector3 Flat(Vector3 v) => v with { Y = 0 };
    internal static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * Maths.RadiansToDegrees;
    internal static bool IsFinite(Vector3 v) => float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z);
    internal static bool IsHero([NotNullWhen(true)] KyBattleObject? obj) => obj != null && obj.m_Type == TARGET_TYPE.PLAYER;
    internal static bool IsLivingHero([NotNullWhen(true)] KyBattleObject? obj) => IsHero(obj) && obj.Hp > 0;
    internal static TARGET_TYPE TypeOf(KyBattleObject? obj) => obj != null ? obj.m_Type : TARGET_TYPE.NONE;
    internal static int IdOf(KyBattleObject? obj) => obj != null ? obj.Id : 0;
    internal static int GenerateCountOf(KyBattleObject? obj) => obj != null ? obj.GenerateCount : 0;

    internal static KyMasterDataCardSkillRecord? SkillRecord(MASTER_CARD_ID id) => KyMasterDataCardSkill.Instance.GetRecordById((int)id);

    internal static KySkillParamGrowth.Parameter EffectAt(KySkillParamGrowth skill, int index)
    {
        var effect = new KySkillParamGrowth.Parameter();
        if (skill.IsValid()) skill.GetSkillParam(index, ref effect);
        return effect;
    }

    /// <summary>The skill's first effect of a kind.</summary>
    internal static KySkillParamGrowth.Parameter? FindEffect(KySkillParamGrowth skill, MASTER_CARD_ID kind)
    {
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
            if (EffectAt(skill, i) is var effect && effect.skillType == (int)kind) return effect;
        return null;
    }

    /// <summary>The place of an object, or the hero's own without one.</summary>
    internal Vector3 PositionOf(KyBattleObject? obj) => obj != null ? obj.Transform.Position : Position;

    internal float DistanceTo(KyBattleObject obj) => Vector3.Distance(Position, obj.Transform.Position);

    /// <summary>A speed of the tables as this hero has it now.</summary>
    internal float OwnSpeed(float speed) => WithSpeedBuffs(speed * HeroReal.TotalSpeedRatio);

    internal float WithSpeedBuffs(float value) =>
        KyBattleUtility.CalcBuffDebuffParam(value, m_hero.GetBuffDebuffList(), EBuffDebuffPotencyType.Speed);

    internal bool IsAsFastAs(float tableSpeed) => m_hero.Speed.Length() >= OwnSpeed(tableSpeed) - float.Epsilon;

    /// <summary>A row that another skill calls on, grown to the hero's level; none when there is no such row.</summary>
    internal KySkillParamGrowth? GrowSkill(MASTER_CARD_ID id, KySkillParamGrowth.Type type = KySkillParamGrowth.Type.HeroSkill)
    {
        if (SkillRecord(id) is not { } record) return null;
        var skill = new KySkillParamGrowth();
        skill.SetParamAndCalcGrowth(record, HeroReal.HeroLevel, HeroRecord.at_growth, type, 0);
        return skill;
    }

    public T? FindHeroAction<T>() where T : KyHeroAction => Hold.Find<T>();

    internal void Face(Vector3 direction) => m_hero.SetRotation(ref direction);
    internal void TurnTowards(Vector3 direction) => m_hero.MoveRotation(ref direction);

    internal bool HitsStage(Vector3 origin, Vector3 direction, out RayHit hit, float length) =>
        Physics.RayCast(origin, direction, out hit, length, LAYER_MASK_BG, TriggerHits.Ignore);
}
