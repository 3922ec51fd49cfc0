namespace Vandrix;

/// <summary>Those who go along with the hero. They are told what it does, and each does its own.</summary>
public sealed class HeroCompanions(KyBattleHeroControl control) : HeroTopic(control)
{
    private readonly List<IHeroCompanion> m_companions = [];

    public KyHeroActionEagle? Eagle => Control.FindHeroAction<KyHeroActionEagleControl>()?.Eagle;

    public void Join(IHeroCompanion companion) => m_companions.Add(companion);
    public void Leave(IHeroCompanion companion) => m_companions.Remove(companion);

    public void Tell(Action<IHeroCompanion> moment)
    {
        foreach (IHeroCompanion companion in m_companions) moment(companion);
    }

    /// <summary>PERF: said at each change of state, so without a delegate.</summary>
    public void SetAnimationUpdateAlways(bool isAlways)
    {
        foreach (IHeroCompanion companion in m_companions) companion.SetAnimationUpdateAlways(isAlways);
    }
}
