namespace Vandrix;

// How the hero's model is shown.
public partial class KyBattleHeroControl
{
    protected internal virtual Vector3 LookPoint() => Gaze.LookPoint();

    public void FixLODHighModel() => m_hero.FixLODLevel(0);
    public void ReleaseFixedLODLevel() => m_hero.ReleaseFixedLODLevel();

    /// <summary>Keeps the hero and its companions moving while nobody sees them.</summary>
    public void SetRenderUpdateAlways(bool isAlways)
    {
        m_hero.SetRenderUpdateAlways(isAlways);
        m_hero.SetAnimationUpdateAlways(isAlways);
        Companions.SetAnimationUpdateAlways(isAlways);
    }
}
