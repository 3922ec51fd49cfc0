namespace Vandrix;

/// <summary>The hero that is near. Two heroes that are near each other look at each other.</summary>
public sealed class HeroNeighbour(KyBattleHeroControl control) : HeroTopic(control)
{
    private const int Interval = 10;

    private int m_nearObjUpdateCounter;

    public void Count()
    {
        if (Control.IsManual && ++m_nearObjUpdateCounter >= Interval) Set(null);
    }

    /// <summary>To be called where the hero has time to look about.</summary>
    public void Search()
    {
        if (!Control.IsManual || m_nearObjUpdateCounter < Interval) return;
        m_nearObjUpdateCounter = 0;
        Set(Control.GetNearTargetObject());
    }

    private void Set(KyBattleObject? near)
    {
        if (Hero.NearObj is KyBattleHero before && before.NearObj == Hero) before.NearObj = null;
        Hero.NearObj = near;
        if (near is KyBattleHero other) other.NearObj = Hero;
    }
}
