/*
 * Lays a lasting zone on the ground at the distance reached by the hold. Initialize gathers the
 * zone's effects once, RunAttack notes the aimed point, and SendSkillInternal looks for ground
 * there and calls SetArea, on the local player's client only. RunAttack must therefore come before
 * SendSkillInternal.
 */
using battle;

namespace Vandrix;

/// <summary>
/// Throws a zone with the effects of the slots after its own. There is one at a time; the others learn of it as of a trap.
/// </summary>
public sealed class KyHeroActionEndThrowBuffDebuff(KySkillParamGrowth m_SkillParamGrowth)
    : GrowingThrow(m_SkillParamGrowth.Skill01Param01, m_SkillParamGrowth.Skill01Param02)
{
    private readonly List<float> m_paramBuffer = [];
    private Vector3 m_areaPositionTo;
    private KyBattleSkillRange? m_skillRange;

    public override void Initialize()
    {
        base.Initialize();
        // Begins at the first slot after the action's own; the own slot's effect goes to Setup
        // separately in SetArea.
        for (int index = ActionTypeNumber; index < KyGameDefine.SKILL_TYPE_MAX; index++)
            m_paramBuffer.AddEffect(m_SkillParamGrowth.EffectAt(index));
        m_paramBuffer.Add(Record.id);
    }

    public void SetArea(Vector3 position)
    {
        // Ends the former zone before its only reference here is overwritten, which keeps the
        // zones at one.
        if (m_skillRange != null) m_skillRange.SkillEnd();
        AttackParam attack = NewAttack(ATK_ATTR.NONE, m_paramBuffer);
        var place = new SceneObject("HeroAction");
        place.Transform.Position = position;
        var spot = place.AddComponent<KyBattleObject>();
        m_skillRange = place.AddComponent<KyBattleSkillRange>();
        m_skillRange.Setup(heroControl, ref attack, m_SkillParamGrowth, m_SkillParamGrowth.EffectAt(ActionTypeNumber),
            heroControl.GetSkillRangeObjectId(), 0, spot);
    }

    protected override void RunAttack(Vector3 fromPosition, Vector3 targetPosition)
    {
        base.RunAttack(fromPosition, targetPosition);
        m_areaPositionTo = Ahead(currentDistanceToTarget);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        // Without ground under the point nothing is laid, and an earlier zone stays.
        if (heroControl.IsLocalPlayer && TryGetApplyPosition(m_areaPositionTo, out Vector3 ground)) SetArea(ground);
    }
}
