using System.Collections;

namespace Vandrix;

/// <summary>A part of a skill's effect that plays another effect somewhere else, as if the skill had played it there.</summary>
/// <remarks>It destroys its own object, so it stands on the root of its effect: none of them is used twice.</remarks>
public abstract class SubEffectEmitter : KyBattleFxSubObject
{
    public SceneObject m_pfbFx = null!;

    /// <summary>Seconds; below 0 for none.</summary>
    public float m_delay = -1;

    protected override void _onStart()
    {
        base._onStart();
        StartRoutine(_crtnUpdate());
    }

    protected abstract IEnumerator _crtnUpdate();

    protected SceneObject Emit(Vector3 position, Quaternion rotation, Transform? parent)
    {
        SceneObject copy = Copy(m_pfbFx, position, rotation, parent);
        KyBattleUtility.AdaptTeamColor(copy, m_groupId);
        KyBattleUtility.AdaptAttributeColor(copy, m_attributeType);
        KyBattleUtility.AdaptSkillTypeColor(copy, m_attributeType, m_skillParamGrowth);
        KyBattleUtility.AdaptSkillFxCollider(copy, m_battleHeroControl, m_skillParamGrowth, m_cardSlotNo, m_isSpecial);
        KyBattleUtility.AdaptFxSubObject(copy, m_battleHeroControl, m_skillParamGrowth, m_cardSlotNo, m_isSpecial, m_groupId, m_attributeType);
        int ownerId = m_battleHeroControl != null ? m_battleHeroControl.UserId : 0;
        KyBattleUtility.AdaptColorFilterOwner(copy, ownerId, (int)m_groupId, aDisableInReplay: false);
        return copy;
    }
}
