namespace Vandrix;

/// <summary>Lets receivers below it carry out a model's clips, in place of the home's own handler.</summary>
public sealed class KyHomeHeroTimeLineInitializer : Component
{
    public KyBattleHeroAnimation? m_battleHeroAnimation;

    protected override void StartStep()
    {
        if (m_battleHeroAnimation == null) return;
        if (Find<KvBattleHeroFacialEventReceiver>() is { } facial) m_battleHeroAnimation.SetFacialReciver(facial);
        if (Find<KvBattleHeroAnimationEventReceiver>() is { } events) m_battleHeroAnimation.SetEventReciver(events);
        if (Find<KvBattleHeroCustomEventReceiver>() is { } custom) m_battleHeroAnimation.SetCustomReceiver(custom);
    }

    private T? Find<T>() where T : class => GetComponentsInChildren<Component>().OfType<T>().FirstOrDefault();
}
