/*
 * Arms itself through RegistEmitter only if the skill's record says that its blows come from the
 * effect and counts at least one. FrameStep then waits out the delay and calls Strike at even
 * intervals until the time is up, when it disables itself. Strike gathers the objects in range,
 * filters them by the skill's target kind and reports the attack to the battle controller.
 */
namespace Vandrix;

/// <summary>Lets an effect strike all in its skill's range, again and again, for skills whose blows come from their effect.</summary>
public sealed class KyBattleSkillFxCollider : YbComponent
{
    private KyBattleHeroControl? m_batleHeroControlLink;
    private KySkillParamGrowth? m_skillParamGrowthLink;
    private int m_cardSlotNo = -1;
    private bool m_isSpecial, m_hasStruck;
    private float m_elapsedTime, m_elapsedTimeInterval, m_delay, m_endTime, m_interval;

    public void RegistEmitter(
        KyBattleHeroControl? aBattleHeroControl, KySkillParamGrowth? aSkillParamGrowth, int aCardSlotNo, bool aIsSpecial)
    {
        if (aBattleHeroControl == null
            || aSkillParamGrowth?.SkillParamLink is not { effect_type: (int)MASTER_CARD_ID.FROM_EFFECT, effect_count: > 0 } record)
        {
            /// <summary>
            /// Without an owner _onAwake keeps the component off, even if it wakes after this call.
            /// </summary>
            m_batleHeroControlLink = null;
            Enabled = false;
            return;
        }
        m_batleHeroControlLink = aBattleHeroControl;
        m_skillParamGrowthLink = aSkillParamGrowth;
        m_cardSlotNo = aCardSlotNo;
        m_isSpecial = aIsSpecial;
        m_elapsedTime = 0;
        m_delay = record.effect_delay;
        m_endTime = record.effect_delay + record.effect_time;
        // The interval starts out full, so the first blow falls in the first frame past the delay.
        // An effect_time of 6 and an effect_count of 3 give blows at about 0, 2 and 4 seconds
        // after it; at 6 the end is reached.
        m_elapsedTimeInterval = m_interval = record.effect_time / record.effect_count;
        m_hasStruck = false;
        Enabled = true;
    }

    /// <summary>Keeps those whom the skill is meant for.</summary>
    internal static void _removeNonTarget(List<KyBattleObject> objects, KyBattleObject owner, MASTER_CARD_ID target)
    {
        objects.RemoveAll(other => target switch
        {
            MASTER_CARD_ID.TARGET_ENEMY or MASTER_CARD_ID.TARGET_ENEMYONE => other.GroupId == owner.GroupId,
            MASTER_CARD_ID.TARGET_FRIEND or MASTER_CARD_ID.TARGET_FRIENDONE => other.GroupId != owner.GroupId,
            MASTER_CARD_ID.TARGET_ME => other.Id != owner.Id,
            _ => false,
        });
        bool isForOne = target is MASTER_CARD_ID.TARGET_ENEMYONE or MASTER_CARD_ID.TARGET_FRIENDONE;
        // The first in the list's order stays, so whoever fills the list decides who is hit.
        if (isForOne && objects.Count > 1) objects.RemoveRange(1, objects.Count - 1);
    }

    // A part that is shown late has been armed before it was created.
    protected override void _onAwake() => Enabled = m_batleHeroControlLink != null;

    protected override void FrameStep()
    {
        float dt = KyGameTimer.Game.deltaTime;
        m_elapsedTime += dt;
        if (m_elapsedTime <= m_delay) return;

        // The first blow comes also when the whole time for it lies within one frame.
        if (m_batleHeroControlLink == null || (m_hasStruck && m_elapsedTime >= m_endTime))
        {
            Enabled = false;
            return;
        }
        m_elapsedTimeInterval += dt;
        if (m_elapsedTimeInterval < m_interval) return;
        // Subtracting keeps the surplus of a long frame, so the blows do not drift later. A frame
        // gives one blow at most.
        m_elapsedTimeInterval -= m_interval;
        m_hasStruck = true;
        Strike(m_batleHeroControlLink, m_skillParamGrowthLink!);
    }

    protected override void _onDestroy()
    {
        m_batleHeroControlLink = null;
        m_skillParamGrowthLink = null;
    }

    private void Strike(KyBattleHeroControl owner, KySkillParamGrowth skill)
    {
        List<KyBattleObject> objects = KyBattleUtility.GetSkillAttackRangeObject(Transform, null, skill, owner.Hero.Height);
        _removeNonTarget(objects, owner.Hero, (MASTER_CARD_ID)skill.SkillParamLink!.target);
        // A blow that meets nobody is spent, but does not raise the owner's attack count.
        if (objects.Count == 0) return;
        // A special needs no card; otherwise a slot without a card gives no attack.
        if (m_isSpecial) KyBattleController.NotifySpecialAttack(owner, skill, owner.IncreaseAttackCount(), objects, null, null);
        else if (owner.BattlePlayer.GetCardReal(m_cardSlotNo) is { } card)
            KyBattleController.NotifySkillAttack(owner, card, owner.IncreaseAttackCount(), objects, null, null, isCatchDizizouSkill: true);
    }
}
