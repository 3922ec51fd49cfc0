using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The hits of normal and dash attacks: whom they are meant for, what they are worth, and what other clients are told.</summary>
public sealed class HeroHits(KyBattleHeroControl control) : HeroTopic(control)
{
    private const int HitStopSteps = 6;

    private readonly List<ForceAttackInfo> m_ForceAttackInfos = [];
    private KyBattleObject? m_attackTarget;
    private int m_attackCount, m_localForceAttackCount, m_TargetGenerateCount;

    public KyBattleObject? Target => m_attackTarget;

    /// <summary>Which of the target's lives it is: a later one is not hit any more.</summary>
    public int TargetGenerateCount => m_TargetGenerateCount;

    /// <summary>The element of the equipped card, and whether that was changed just now.</summary>
    public ATK_ATTR CardAttributes =>
        (ATK_ATTR)KyGameUtility.ConvertCardAttrToAtkAttr(Player.GetCurrentEquipAttribute()) | (Control.IsInUnleash ? ATK_ATTR.UNLEASH : 0);

    public override void Forget(Moment moment)
    {
        if (moment != Moment.State) return;
        m_attackTarget = null;
        m_TargetGenerateCount = 0;
    }

    public void MeanFor(KyBattleObject? target) => m_attackTarget = target;

    /// <summary>From now on hits count for the life that the target has at present.</summary>
    public void CountLifeOf(KyBattleObject? target) => m_TargetGenerateCount = GenerateCountOf(target);

    /// <summary>A copy hits the life that its owner means.</summary>
    public void SyncTargetLife(int generateCount) => m_TargetGenerateCount = generateCount;

    /// <summary>To be called while time runs.</summary>
    public void ForgetExitedForceAttacks() => m_localForceAttackCount = 0;

    /// <summary>A number for the next hit; no two hits of a hero have the same.</summary>
    public int IncreaseAttackCount() => ++m_attackCount;

    /// <param name="overrideSkillRecordId">the skill that the hit is to count as; 0 for none</param>
    public void NotifyAttack(KyBattleObject? attackTarget, int targetGenerateCount, float power, int attr, int overrideSkillRecordId)
    {
        if (attackTarget == null) return;
        AttackParam attack = CreateHit(attackTarget, targetGenerateCount, (ATK_ATTR)attr);
        if (Control.Special.SkillParamLink is { id: (int)SP_SKILL62 } spirit && Control.IsRemainSpecialSkillEndTime())
            attack.attr_ratio = spirit.skill_type1_param2_min * Control.HeroReal.CustomAttributeRatio;
        attack.SetAndClampPower(power);
        attack.param = [.. Control.Buffs.AttackEffects];
        if (overrideSkillRecordId != 0) attack.SetSkillRecordId(overrideSkillRecordId);
        KyBattleController.NotifyAttack(Control, attackTarget, ref attack, null);
        HitStop(power, ref attack);
    }

    /// <summary>Holds the striking hero for a moment, the longer the harder it has hit.</summary>
    public void HitStop(float aPower, ref AttackParam attackParam)
    {
        if (attackParam.HasAttr_2(ATK_ATTR_2.NO_HIT_STOP)) return;
        KyMasterDataAllRecord ratios = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_HITSTOP_RATIO);
        float ratio = KyBattleUtility.CalcDamageRatio(Control.HeroReal.TotalAttack, aPower);
        int step = 0;
        while (step + 1 < HitStopSteps && ratios.GetParamByIndex(step + 1) <= ratio) step++;
        float time = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_HITSTOP_TIME).GetParamByIndex(step);
        bool isNormal = attackParam.HasAttr(ATK_ATTR.NORMAL);
        if (isNormal) time *= Control.HeroRecord.hitstop_rate;
        if (Control.GiantScaling != null) time *= Control.GiantScaling.HitStopRatio;
        Hero.HitStop(time, isNormal);
    }

    /// <summary>Notes the first hit on each enemy while this hero has stopped time.</summary>
    public void AddForceAttackInfo(KyBattleObject target, float power, int attr)
    {
        if (!Rule.StopsTime || !Control.IsLocalPlayer || !Hero.HasBuffDebuffBySkillId(SP_SKILL08)) return;
        foreach (ForceAttackInfo info in m_ForceAttackInfos)
            if (info.attackTarget == target) return;
        m_ForceAttackInfos.Add(new ForceAttackInfo(target, m_TargetGenerateCount, power, (ATK_ATTR)attr));
    }

    public void ProcessingExitForceAttack() => m_localForceAttackCount++;
    public int GetLocalForceAttackCount() => m_localForceAttackCount;

    /// <summary>Time runs again: the copies land the hits that they have not seen.</summary>
    public void TellHitsOfFrozenTime()
    {
        foreach (ForceAttackInfo hit in m_ForceAttackInfos) SendForceAttack(hit);
        m_ForceAttackInfos.Clear();
    }

    public float AttackPower(float rate, ATK_ATTR attr)
    {
        const EBuffDebuffPotencyType potencies = EBuffDebuffPotencyType.Attack | EBuffDebuffPotencyType.AttrAttack;
        float power = Control.HeroReal.TotalAttack * rate;
        if (Control.IsInUnleash) power *= KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_JUSTHIT).param2;
        return KyBattleUtility.CalcBuffDebuffParam(power, Hero.GetBuffDebuffList(), potencies, attr);
    }

    /// <summary>A normal or dash hit, still without power and effects.</summary>
    public AttackParam CreateHit(KyBattleObject target, int targetGenerateCount, ATK_ATTR attr) => AimAt(target) with
    {
        targetGenerateCount = targetGenerateCount,
        id = Player.GetRoleType(),
        object_id = IncreaseAttackCount(),
        attr = attr,
        attr_ratio = Control.HeroReal.TotalAttributeRatio,
    };

    public AttackParam AimAt(KyBattleObject target) => new()
    {
        owner = Hero,
        sender = Hero,
        from_pos = Position,
        to_pos = target.Transform.Position,
        hit_pos = KyBattleUtility.CalcAttackHitPosition(Hero, target),
    };

    /// <summary>Makes the other clients land a hit that their copy of this hero does not land by itself.</summary>
    public void SendForceAttack(ForceAttackInfo hit) => KyNetworkController.SendActionForceAttack(
        TypeOf(hit.attackTarget), IdOf(hit.attackTarget), hit.targetGenerateCount, Position, Control.PositionOf(hit.attackTarget),
        Control.UserId, KyBattleUtility.FixOverflow(hit.power), (int)hit.attr);
}
