namespace Vandrix;

/// <summary>Opens a hole far off that swallows whoever is near.</summary>
public sealed class KyBattleSkillSkyRend : Component
{
    [NotInTemplate] public Vector3 m_SkillTargetPos;
    public void Setup(KySkillParamGrowth skill, int groupId, int ownerUserId) => throw new NotSupportedException();
    public void Exec() => throw new NotSupportedException();
}
