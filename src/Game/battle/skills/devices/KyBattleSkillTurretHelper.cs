namespace Vandrix;

/// <summary>Keeps the bullets of a hero's carried turret until that stands.</summary>
public sealed class KyBattleSkillTurretHelper : Component
{
    private readonly List<SceneObject> m_heroSkillMagazineBurretList = [];
    private KyBattleSkillRange? m_heroSkillRange;
    private KyBattleHero? m_ownerHero;

    public void SetOwnerHero(KyBattleHero hero) => m_ownerHero = hero;

    /// <param name="range">the turret; none when it has ended</param>
    public void SetHeroSkillRange(KyBattleSkillRange? range) => m_heroSkillRange = range;

    public KyBattleSkillRange? GetHeroSkillRange() => m_heroSkillRange;
    public List<SceneObject> GetMagazineBurretList() => m_heroSkillMagazineBurretList;

    /// <summary>The turret has taken them over.</summary>
    public void ClearMagazineList() => m_heroSkillMagazineBurretList.Clear();

    public void AddMagazineBurret(SceneObject magazineBurret)
    {
        if (m_heroSkillRange != null) m_heroSkillRange.AddMagazineBurret(magazineBurret);
        else m_heroSkillMagazineBurretList.Add(magazineBurret);
    }

    /// <summary>A special that is broken off brings no turret for its bullets.</summary>
    protected override void FrameStep()
    {
        if (m_heroSkillMagazineBurretList.Count == 0 || (m_ownerHero != null && m_ownerHero.IsSpecialAttaking())) return;
        foreach (SceneObject bullet in m_heroSkillMagazineBurretList) Destroy(bullet);
        ClearMagazineList();
    }
}
