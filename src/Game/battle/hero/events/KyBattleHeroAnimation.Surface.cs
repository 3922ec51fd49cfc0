/*
 * Answers the calls made on a hero's model without doing any work: the event lists are new and
 * empty at each read, the two lookups that return null find nothing, and the setters and event
 * calls have empty bodies. A bone is the exception, since asking for one throws instead of
 * returning false.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

public sealed partial class KyBattleHeroAnimation
{
    /// <summary>
    /// ReportState raises it once for each new state hash of a layer, and during a cross-fade
    /// already for the state being faded in. While nobody listens the hash is not noted, so a late
    /// listener is still told the state that plays.
    /// </summary>
    public event Action<int, StateInfo>? OnChangeState;
    public List<HeroPosEvent> PosEvents => [];
    public List<HeroTrgEvent> TrgEvents => [];
    public List<HeroParamEvent> ParamEvents => [];
    public List<HeroFacialEvent> FacialEvents => [];
    public List<HeroAttackEvent> AttackEvents => [];
    public bool IsSorted { get; }
    public int HeroVariation { get; }
    public float CurrentAnimationTime { get; }
    public float TargetLookIKWeight { get; set; }
    public bool IsDirectSettingLookIKWeight { get; set; }
    public Transform? HeadTransform { get; }
    public Transform? LookAtTransform { get; }
    public BodyIk? BodyIK { get; }
    public GrounderIk? GrounderIK { get; }
    public LookAtIk? LookIK { get; }
    public Animator AnimatorLink => null!;
    public void SetEventReciver(KvBattleHeroAnimationEventReceiver? aReceiver) { }
    public void SetFacialReciver(KvBattleHeroFacialEventReceiver? aReceiver) { }
    public void SetCustomReceiver(KvBattleHeroCustomEventReceiver? aReceiver) { }
    public void SetParentBehaviour(KyGameBehaviour? aParent) { }
    public void SetFootstepParam(Transform? aFoot) { }
    public void SetHeroVariation(int variation) { }
    /// <summary>The event's name for this model's costume; use it in place of <see cref="HeroPosEvent.Name"/>.</summary>
    public string NameOf(HeroPosEvent ev) => ev.Name;
    public void StopUpdate() { }
    public void StartUpdate() { }
    public void DoEvent(TimelineEvent aEvent) { }
    public void DoEventVoice(HeroPosEvent ev) { }
    public Transform? FindTransform(string aName) => null;
    public bool TryGetBoneTransform(string boneName, [NotNullWhen(true)] out Transform? transform) => throw new NotSupportedException();
    public void OverwriteTransform(string key, Transform transform) { }
    public void ExecZeroFrameBoneScaleEvent() { }
    public string? GetCurrentClipName() => null;
}
