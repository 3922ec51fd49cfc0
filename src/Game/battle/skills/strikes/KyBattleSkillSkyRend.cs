/*
 * Places a hole and leaves its course to a worker on the spawned effect. Setup stores the skill
 * and the sides, then Place or PlaceAsOwnerDid sets m_SkillTargetPos, and Exec comes last because
 * it spawns at that point.
 */
namespace Vandrix;

/// <summary>Opens a hole far from its hero that swallows the enemies there.</summary>
public sealed class KyBattleSkillSkyRend : Component, IPlacedSpecial
{
    [NotInTemplate] public Vector3 m_SkillTargetPos;

    private KySkillParamGrowth m_SkillParamGrowth = null!;
    private int m_GroupId, m_ownerUserId;

    public void Setup(KySkillParamGrowth skillParamGrowth, int groupId, int ownerUserId)
    {
        m_SkillParamGrowth = skillParamGrowth;
        m_GroupId = groupId;
        m_ownerUserId = ownerUserId;
    }

    /// <summary>
    /// The point is on the ground below the target, and isAtTarget is always reported as false.
    /// </summary>
    public Vector3 Place(KyBattleObject? target, out bool isAtTarget)
    {
        isAtTarget = false;
        return m_SkillTargetPos = GetComponent<KyBattleHeroControl>()!.SpecialSkill.GroundBelow(target);
    }

    public void PlaceAsOwnerDid(Vector3 point, bool isAtTarget) => m_SkillTargetPos = point;

    public void Exec()
    {
        var worker = SkillFx.At(m_SkillTargetPos, Quaternion.Identity, "fx_fa00_special_00").Part<KyBattleSkillSkyRendWorker>();
        if (worker == null) return;
        worker.Setup(m_SkillParamGrowth, m_GroupId, m_ownerUserId);
        worker.Exec();
    }
}
