namespace Vandrix;

/// <summary>Keeps the bullets of a hero's carried turret until it stands.</summary>
public sealed class KyBattleSkillTurretHelper : Component
{
    public readonly List<SceneObject> m_heroSkillMagazineBurretList = [];
    public KyBattleSkillRange? m_heroSkillRange { get; set; }
    public void ClearMagazineList() => throw new NotSupportedException();
    [NotInTemplate] public KyBattleHero? m_ownerHero;
    public void AddMagazineBurret(SceneObject bullet) => throw new NotSupportedException();
    public KyBattleSkillRange? HeroSkillRange => throw new NotSupportedException();
}
