namespace Vandrix;

/// <summary>Turns a turret to its target and fires.</summary>
public sealed class KyBattleSkillTurretControl : Component
{
    public readonly List<SceneObject> m_MagazineList = [];
    public int GroupId { get; set; }
    public int PrepareFrame { get; set; }
    public float AttackInterval { get; set; }
    public KyBattleSkillRange? SkillRangeLink { get; set; }
    public KyBattleObject? TargetObject { get; set; }
    public void SetAttackParam(ref AttackParam attack) => throw new NotSupportedException();
    public void AddMagazineBurret(List<SceneObject> bullets) => throw new NotSupportedException();
    public void ClearMagazineBurretList() => throw new NotSupportedException();
}
