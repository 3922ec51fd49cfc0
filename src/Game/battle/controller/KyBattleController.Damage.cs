using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The road of an attack from its maker to the changed hit points.
public partial class KyBattleController
{
    private readonly List<RepeatedHit> m_repeatedHits = [];

    /// <summary>Queues an attack on its target. The client that owns the target resolves it.</summary>
    public static void NotifyAttack(KyBattleHeroControl? aFrom, KyBattleObject? aTo, ref AttackParam param,
        KyMasterDataCardSkillRecord? record)
    {
        if (aTo != null) aTo.SendAttack(ref param);
    }

    /// <summary>
    /// On the target's own client, before the attack is told to the others: writes into it what only this client can decide.
    /// </summary>
    public static void BeforeNotifyDamageObject(
        KyBattleObject aDamager, ref AttackParam attack, bool isWeak, bool isBeforeMuteki, bool isCounterMuteki)
    {
        KyBattleHeroControl? hero = KyBattleUtility.ControlOf(aDamager);
        if (hero != null) HitVerdict.Decide(hero, ref attack, isWeak, isBeforeMuteki, isCounterMuteki);
    }

    /// <summary>Applies a resolved attack. It runs once for each hit on every client, and does the same on all.</summary>
    /// <param name="aDamager">the object that is hit</param>
    public static void NotifyDamageObject(KyBattleObject? aDamager, ref AttackParam attack, bool aIsWeak, bool aIsMuteki)
    {
        if (aDamager == null) return;
        var hit = new Hit(aDamager, attack, aIsWeak, aIsMuteki);
        if (!hit.Apply()) return;
        if (attack.repeatedHitCnt > 1 && IsValid) Instance.m_repeatedHits.Add(new RepeatedHit(aDamager, attack, aIsWeak));
        if (BattleManager == null || !IsManualPlayer(attack.owner) || attack.owner == aDamager) return;
        if (attack.HasAttr(ATK_ATTR.NORMAL)) BattleManager.AddAttackCount();
        if (attack.HasAttr(ATK_ATTR.DASH)) BattleManager.AddDashAttackCount();
        if (aIsWeak) BattleManager.AddAdvantageAttackCount();
    }

    /// <summary>Takes from the hero what the attack's effects break or cure.</summary>
    /// <returns>whether anything went</returns>
    public static bool ProcessDestroyBuffOrDebuff(KyBattleHeroControl hero, ref AttackParam attack)
    {
        bool isAnyGone = false;
        for (int i = 0; i < attack.GetParamNum(); i++) isAnyGone |= BuffRemoval.Apply(hero, attack.GetSkillParameter(i));
        return isAnyGone;
    }

    /// <summary>Fields hurt over time, yet guards and drains work against them.</summary>
    public static bool IsGuardableDotSkillEffect(int effectId) => (MASTER_CARD_ID)effectId is SKILL_HERO_DAMAGE_FIELD
        or SKILL_TRUNK_DAMAGE_FIELD;

    /// <summary>How such a hit looks depends on whether it broke something, which only the target's client knows.</summary>
    public static bool IsNeedSyncHitEffectSkill(ref AttackParam attack)
    {
        for (int i = 0; i < attack.GetParamNum(); i++)
            if (EffectRules.IsBuffBreakingBlow((MASTER_CARD_ID)attack.GetSkillId(i))) return true;
        return false;
    }

    /// <summary>Marks a weak point on the target's name plate.</summary>
    public static void CreatePJ00WeakEffect(KyBattleHeroControl target, bool isFixScale)
    {
        Transform? plate = KyBattleGuiPlayerNameManager.GetContaintsRootTransform(target.UserId);
        if (plate == null || !plate.SceneObject.ActiveInHierarchy) return;
        SceneObject? effect = SkillFx.Under(plate, "fx_pj00_dash_attack_02_weak");
        if (effect == null) return;

        var follower = new SceneObject("WeakEffectFollower", typeof(KyDestroyAllChildDead)).AddComponent<KyFixedTargetTransform>();
        follower.Target = plate;
        follower.IsFixedPosition = true;
        follower.IsFixedScale = !isFixScale;
        follower.Transform.SetParent(plate.Parent, keepWorldPlacement: false);
        follower.FixTargetPosition();
        effect.Transform.SetParent(follower.Transform, keepWorldPlacement: false);
        if (effect.TryGetComponent(out KyDestroyTimer? timer)) timer.TrigerTarget = plate;
    }

    private void UpdateRepeatedHits()
    {
        for (int i = m_repeatedHits.Count - 1; i >= 0; i--)
            if (!IsGameRunning || !m_repeatedHits[i].Advance(KyGameTimer.Game.deltaTime)) m_repeatedHits.RemoveAt(i);
    }
}
