/*
 * Runs the sound and voice rules of one hero model. Initialize joins both kinds in m_events, finds
 * the hero and an animator holder, and prepares the rules. Each frame UpdateState builds a
 * HeroMoment, lets Activate switch the rules if it has changed, and then updates those that are
 * on. Buff events force the same path, because a HeroMoment does not contain buffs.
 */
namespace Vandrix;

/// <summary>The sounds and voices that belong to a hero's states and buffs, in battle and at home.</summary>
public sealed partial class KyBattleFxUniqueHeroState : Component, IHeroComponent
{
    public SeStateEvent[] SeEvents = [];
    public VoiceStateEvent[] VoiceEvents = [];

    private readonly List<IDisposable> workSubscriptions = [];
    private StateEvent[] m_events = [];
    private IAnimatorHolder? heroAnimatorHolder;
    private KyBattleHero? heroWorkHolder;
    private HeroMoment m_lastMoment;

    public void Initialize(int heroId, int heroVariation) => Initialize(heroVariation);

    public void Initialize(int heroVariation)
    {
        m_events = [.. SeEvents, .. VoiceEvents];
        heroWorkHolder = GetComponent<KyBattleHero>();
        // In battle the hero is its own animator holder; elsewhere the link model's object
        // provides one, if it has been made.
        heroAnimatorHolder = heroWorkHolder != null ? heroWorkHolder : HolderOfLinkModel();
        // Initialize can run more than once, and old subscriptions would otherwise call
        // UpdateState several times for one event.
        StopWatchingBuffs();
        if (heroWorkHolder != null && Array.Exists(m_events, static rule => rule.NeedsWork)) WatchBuffs(heroWorkHolder);

        Transform? root = Transform.FindDeepChild("Character1_Reference");
        Transform parentTransform = root != null ? root : Transform;
        foreach (StateEvent rule in m_events) rule.Initialize(parentTransform, heroVariation, heroWorkHolder);
        // A made-up moment with the animator enabled, so that the rules are judged once even
        // without a holder, in which case UpdateState returns early. The rules must be initialized
        // by now, as this can already play sounds.
        Activate(new HeroMoment { IsAnimatorEnabled = true });
    }

    protected override void FrameStep() => UpdateState(false);

    protected override void DestructionStep()
    {
        // Destruction does not go through Switch, so loops still sounding have to be ended here.
        foreach (SeStateEvent sound in SeEvents) sound.StopLoop();
        StopWatchingBuffs();
    }

    private KyHeroAnimatorHolder? HolderOfLinkModel()
    {
        var model = GetComponent<YbLinkModel>();
        if (model == null || model.InstancedSceneObject == null) return null;
        return model.InstancedSceneObject.GetOrAddComponent<KyHeroAnimatorHolder>();
    }

    private void WatchBuffs(KyBattleHero hero)
    {
        workSubscriptions.Add(hero.onBuffDebuffAddedSubject.Subscribe(_ => UpdateState(true)));
        workSubscriptions.Add(hero.onBuffDebuffRemovedSubject.Subscribe(_ => UpdateState(true)));
        workSubscriptions.Add(hero.onBuffDebuffDestroyedSubject.Subscribe(_ => UpdateState(true)));
    }

    private void StopWatchingBuffs()
    {
        foreach (IDisposable subscription in workSubscriptions) subscription.Dispose();
        workSubscriptions.Clear();
    }

    private void UpdateState(bool isForce)
    {
        if (heroAnimatorHolder is null) return;
        var moment = HeroMoment.Of(heroAnimatorHolder, heroWorkHolder);
        if (isForce || moment != m_lastMoment) Activate(moment);
        // Comes after Activate, so a rule just switched on gets its first update in the same call.
        // The time is unscaled, so intervals between sounds do not stretch when the game is
        // slowed.
        foreach (StateEvent rule in m_events)
            if (rule.IsActivated) rule.OnUpdate(KyGameTimer.Obj.unscaledDeltaTime);
    }

    private void Activate(HeroMoment moment)
    {
        m_lastMoment = moment;
        // Switch ignores a rule that is already in the wanted state, so judging them all again
        // does not restart a sound that is playing.
        foreach (StateEvent rule in m_events) rule.Switch(rule.IsWanted(moment) && rule.Suits(moment, heroWorkHolder));
    }
}
