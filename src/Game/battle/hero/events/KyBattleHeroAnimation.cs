using System.Collections;

namespace Vandrix;

/// <summary>On every hero's model: fires the events of the clips that its animator plays, and knows its bones.</summary>
public sealed partial class KyBattleHeroAnimation : YbTimelineEvent
{
    private const float GroupingSecondsPerFrame = 0.1f;

    public KyBattleHeroAnimationParameter? m_parameter;
    public string ShortName = "";

    // The events of a model without that asset.
    public List<HeroPosEvent> m_posEvents = [];
    public List<HeroTrgEvent> m_trgEvents = [];
    public List<HeroParamEvent> m_paramEvents = [];
    public List<HeroFacialEvent> m_facialEvents = [];
    public List<HeroAttackEvent> m_attackEvents = [];

    private readonly Dictionary<string, List<TimelineEvent>> m_dicEvents = [];

    /// <summary>The effects' names for this model's costume. The records themselves are shared with other costumes.</summary>
    private readonly Dictionary<HeroPosEvent, string> m_costumeNames = [];
    private KvBattleHeroAnimationEventReceiver? m_eventReciever;
    private KvBattleHeroFacialEventReceiver? m_facialReceiver;
    private KvBattleHeroCustomEventReceiver? m_customReceiver;
    private Animator m_animator = null!;
    private KyGameBehaviour? m_parentBehaviour;
    private Transform? m_footTrans;
    private int heroVariation = -1;
    private bool m_isStopUpdate;

    /// <summary>A layer, by its index, has reached another state.</summary>
    public event Action<int, StateInfo>? OnChangeState;

    public List<HeroPosEvent> PosEvents => m_parameter != null ? m_parameter.m_posEvents : m_posEvents;
    public List<HeroTrgEvent> TrgEvents => m_parameter != null ? m_parameter.m_trgEvents : m_trgEvents;
    public List<HeroParamEvent> ParamEvents => m_parameter != null ? m_parameter.m_paramEvents : m_paramEvents;
    public List<HeroFacialEvent> FacialEvents => m_parameter != null ? m_parameter.m_facialEvents : m_facialEvents;
    public List<HeroAttackEvent> AttackEvents => m_parameter != null ? m_parameter.m_attackEvents : m_attackEvents;
    public Animator AnimatorLink => m_animator;
    public int HeroVariation => heroVariation;

    /// <summary>The events of each clip are in the order of their frames.</summary>
    public bool IsSorted { get; private set; }

    public void SetEventReciver(KvBattleHeroAnimationEventReceiver? aReceiver) => m_eventReciever = aReceiver;
    public void SetFacialReciver(KvBattleHeroFacialEventReceiver? aReceiver) => m_facialReceiver = aReceiver;
    public void SetCustomReceiver(KvBattleHeroCustomEventReceiver? aReceiver) => m_customReceiver = aReceiver;

    /// <summary>Whose time the model goes by.</summary>
    public void SetParentBehaviour(KyGameBehaviour? aParent) => m_parentBehaviour = aParent;

    /// <summary>Where steps are heard.</summary>
    public void SetFootstepParam(Transform? aFoot) => m_footTrans = aFoot;

    /// <summary>Puts the costume's number into the names of this model's effects.</summary>
    public void SetHeroVariation(int variation)
    {
        if (variation == heroVariation) return;
        foreach (HeroPosEvent ev in PosEvents)
        {
            if ((HeroEventType)ev.type is not (HeroEventType.Effect or HeroEventType.SkillEffect)) continue;
            string template = ev.originalName.Length > 0 ? ev.originalName : ev.Name;
            m_costumeNames[ev] = template.Replace("{variation}", $"{variation:00}", StringComparison.Ordinal);
        }
        heroVariation = variation;
    }

    /// <summary>Only notes the number.</summary>
    public void SetHeroVariationEditor(int variation) => heroVariation = variation;

    /// <summary>The event's name for this model's costume.</summary>
    public string NameOf(HeroPosEvent ev) => m_costumeNames.GetValueOrDefault(ev, ev.Name);

    /// <summary>None for a clip in which nothing happens.</summary>
    public List<TimelineEvent>? GetAnimationEventList(AnimationClip clip) => m_dicEvents.GetValueOrDefault(clip.Name);

    /// <summary>Holds the animator and all that this component does.</summary>
    public void StopUpdate()
    {
        m_isStopUpdate = true;
        m_animator.Speed = 0;
    }

    public void StartUpdate()
    {
        m_isStopUpdate = false;
        m_animator.Speed = 1;
    }

    /// <summary>Of equal weights the first; none of an empty list.</summary>
    public static AnimationClip? GetMostWeightAnimationClip(List<ClipInfo>? clips)
    {
        if (clips is not { Count: > 0 }) return null;
        ClipInfo most = clips[0];
        foreach (ClipInfo clip in clips)
            if (clip.Weight > most.Weight) most = clip;
        return most.Clip;
    }

    public static int TimelineEventCompare(TimelineEvent x, TimelineEvent y) => x.time.CompareTo(y.time);

    protected override void CreationStep()
    {
        m_animator = GetComponent<Animator>()!;
        OnChangeAnimatorController();
        StartRoutine(GroupingTimelineEventRoutine(Name.Contains("st_00", StringComparison.Ordinal) ? -1 : GroupingSecondsPerFrame));
        SetUpBones();
        isNewDecision = KyMasterDataAll.IsValid && KyMasterDataAll.Instance.IsReady()
            && KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_TIMELINEEVENT_DECISION_SWITCH)?.param1 > 0;
    }

    protected override void FrameStep()
    {
        if (m_isStopUpdate) return;
        for (int layer = 0; layer < m_layers.Length; layer++) NoteBeforeAdvance(layer);
    }

    protected override void RootMotionStep()
    {
        if (m_parentBehaviour is WalkingBody body) body.FollowRootMotion();
    }

    protected override void AfterFrameStep()
    {
        if (m_isStopUpdate) return;
        float dt = m_parentBehaviour != null ? m_parentBehaviour.deltaTime : KyGameTimer.Game.deltaTime;
        UpdateLookIK(dt);
        UpdateEvent(dt);
        foreach (SetBoneWork work in m_setBoneWorkList) work.Apply(work.scale);
    }

    /// <param name="frameTimeLimitSeconds">of real time; negative for no limit</param>
    private IEnumerator GroupingTimelineEventRoutine(float frameTimeLimitSeconds)
    {
        float begin = Time.SinceStart;
        TimelineEvent[] all = [.. PosEvents, .. TrgEvents, .. ParamEvents, .. FacialEvents, .. AttackEvents];
        foreach (IGrouping<string, TimelineEvent> ofClip in all.GroupBy(static ev => ev.anim)) m_dicEvents[ofClip.Key] = [.. ofClip];

        var byTime = Comparer<TimelineEvent>.Create(TimelineEventCompare);
        foreach (string clip in m_dicEvents.Keys.ToArray())
        {
            // Events of one frame keep their order.
            m_dicEvents[clip] = [.. m_dicEvents[clip].Order(byTime)];
            if (frameTimeLimitSeconds < 0 || Time.SinceStart - begin < frameTimeLimitSeconds) continue;
            yield return null;
            begin = Time.SinceStart;
        }
        IsSorted = true;
    }
}
