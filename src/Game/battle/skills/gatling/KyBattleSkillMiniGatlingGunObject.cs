namespace Vandrix;

/// <summary>The small gun of a card. It brings its own sound, and can look different in one hero's hands.</summary>
public sealed class KyBattleSkillMiniGatlingGunObject : KyBattleSkillGatlingGunObject
{
    public KyBattleFxObjectSwitcher? m_gg00SpecialObjects;
    public AudioClip? m_seFireBullet;

    private int m_heroId;

    public void SetHeroId(int heroId)
    {
        m_heroId = heroId;
        if (m_gg00SpecialObjects != null) m_gg00SpecialObjects.Init(heroId);
    }

    public override void PlaySe()
    {
        if (m_seFireBullet != null) seId = KyAudioManager.PlaySe3D(m_seFireBullet, Transform.Position, isLoop: true);
    }

    public override void Destroy()
    {
        var parts = Vanish().Part<KyBattleFxObjectSwitcher>();
        if (parts != null) parts.Init(m_heroId);
    }
}
