namespace Vandrix;

/// <summary>Draws an effect fainter when a friend of the player's sent it, so that the own blows and the enemy's stand out.</summary>
public sealed class FaintForFriends : Component, IHeroDependEffect
{
    private ParticleRenderer[] m_renderers = [];

    public void Initialize(KyBattleHeroControl heroControl)
    {
        if (!FaintMaterials.IsValid) return;
        KyBattleHeroControl? own = KyBattleController.GetManualPlayer();
        bool isFaint = own != null && own != heroControl && own.Hero.GroupId == heroControl.Hero.GroupId;
        foreach (ParticleRenderer renderer in m_renderers)
            renderer.SharedMaterial = FaintMaterials.Instance.Choose(renderer.SharedMaterial, isFaint);
    }

    protected override void CreationStep() => m_renderers = GetComponentsInChildren<ParticleRenderer>(includeInactive: true);
}
