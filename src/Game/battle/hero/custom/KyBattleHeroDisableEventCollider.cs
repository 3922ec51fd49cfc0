namespace Vandrix;

/// <summary>Switches its object off for good as soon as its hero is no longer in the event that it was made for.</summary>
public sealed class KyBattleHeroDisableEventCollider : Component
{
    public EventType m_eventType;

    private KyBattleHeroControl? m_ownerCtrl;

    public enum EventType { GameStartEvent = 0, HeroSkill = 1 }

    public bool isEnable() => m_ownerCtrl != null && m_eventType switch
    {
        EventType.GameStartEvent => m_ownerCtrl.Hero.IsGameStartEvent(),
        EventType.HeroSkill => m_ownerCtrl.Hero.IsSpecialAttaking() || m_ownerCtrl.Hero.IsSpecialAttackEnding(),
        _ => false,
    };

    protected override void FrameStep()
    {
        if (m_ownerCtrl == null) m_ownerCtrl = GetComponentInParent<KyBattleHeroControl>();
        if (!isEnable()) SceneObject.SetActive(false);
    }
}
