/*
 * Runs an effect through its in part and one of its out parts, with one clock, currentTime, shared
 * by both directions. PlayIn and PlayOut choose the part and the starting time, AfterFrameStep
 * moves the clock on, checks for the end and calls Apply to show the moment. Reaching an end stops
 * the playing and signals the observers; the end of an out part can also hide or destroy the
 * object. An optional timer starts the first out part by itself. CreationStep has to come first,
 * because Apply does nothing until the transform is cached.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>An effect that grows in, stays, and goes by one of several out parts.</summary>
public sealed partial class KyBattleFxInOutEffect
    : Component, IInOutEffectHandler, ITeamColorEffectHandler, IRecyclable, ILobbyTeamColorChange
{
    private static readonly int ColorPropID = Shader.PropertyId("_Color");

    public FxEffect InEffect = new();
    public FxEffect[] OutEffects = [];
    public FxOutTimer OutTimer = new();

    /// <summary>Emission stops with the out part, which then lasts until the last particle is gone.</summary>
    public bool IsStopEmissionWhenHide = true;
    public bool IsOverwriteParticleScaleSetting = true;
    public bool PlayInWhenEnabled;

    /// <summary>Outside battles the effects of events come from the home hero's templates.</summary>
    public bool UseTemplateHolder;
    public bool DestroyWhenOut = true;
    public bool InactivateInsteadDestroyWhenOut;
    /// <summary>
    /// Factor for the animated scale and for relative events; CreationStep takes it from the
    /// object's local scale.
    /// </summary>
    [NotInTemplate] public Vector3 InitialScale = Vector3.One;

    private readonly Signal<Unit> inEffectEndSubject = new(), outEffectEndSubject = new();
    private readonly List<Material?[]> materialArrayList = [];
    private ParticleSystem[] particleSystems = [];
    private bool isPlaying;
    private bool isForward = true;
    /// <summary>
    /// Time within the part that isForward and outEffectIndex select, not since the effect began.
    /// </summary>
    private float currentTime;
    private Transform? transformCache;
    /// <summary>
    /// Makes a finished out part hide the object instead of destroying it, provided DestroyWhenOut
    /// is set.
    /// </summary>
    private bool isCacheEnabled;
    private EGroupId groupId;
    private int outEffectIndex;
    private float timeScale = 1;
    private bool isIgnoreTimeScale;
    private int ownerUserId;
    private KyBattleFxTemplateHolder? m_templateHolder;

    // An effect that is being switched on has neither its place nor its colours yet, so its events wait.
    private bool m_isSwitchingOn;

    public IObservable<Unit> OnInEffectEnd => inEffectEndSubject;
    public IObservable<Unit> OnOutEffectEnd => outEffectEndSubject;
    public Transform TransformCache => transformCache == null ? Transform : transformCache;
    public bool IsInPlayIn => isForward;
    public bool IsActive => SceneObject.ActiveSelf;
    public bool IsCacheEnabled { set => isCacheEnabled = value; }
    public int OwnerUserId { get => ownerUserId; set => ownerUserId = value; }

    /// <summary>-1 when a system loops.</summary>
    public float LongestParticleSystemLifeTime
    {
        // Compares the constant start lifetimes and gives 0 when there are no systems.
        get
        {
            float longest = 0;
            foreach (ParticleSystem particle in particleSystems)
            {
                if (particle.Loop) return -1;
                longest = MathF.Max(longest, particle.StartLifetime.Constant);
            }
            return longest;
        }
    }

    /// <summary>
    /// None for an index of -1 or an empty array; the callers then treat the out part as having no
    /// length.
    /// </summary>
    private FxEffect? CurrentOutEffect => outEffectIndex >= 0 && outEffectIndex < OutEffects.Length ? OutEffects[outEffectIndex] : null;

    public void SetTeamColor(EGroupId groupId) => this.groupId = groupId;
    public void SetTimeScale(float value) => timeScale = value;

    public void PlayIn(bool reset)
    {
        // Asked before the object is switched on, so it tells whether the effect was already
        // showing when the call came.
        if (SceneObject.ActiveInHierarchy && IsStopEmissionWhenHide)
            foreach (ParticleSystem particle in particleSystems)
                if (particle != null) particle.Play(withChildren: false);
        SceneObject.SetActive(true);
        // Must run while isForward still tells the old direction. An out part of 2 left at 0.5 is
        // 25 % done, so an in part of 1 begins at 0.75. If the effect was already coming in, the
        // time is kept.
        if (!isForward && CurrentOutEffect is { } part) currentTime = TimeAcross(part, InEffect);
        if (reset) currentTime = 0;
        // Skips the events that lie before the starting time, so a turn halfway does not spawn
        // them.
        InEffect.SeekEvent(currentTime);
        isPlaying = true;
        isForward = true;
        Apply(InEffect);
    }

    /// <param name="outEffectIndex">beyond the last part: the last one; below 0: none, the effect just ends</param>
    public void PlayOut(bool reset, int outEffectIndex, bool isIgnoreTimeScale)
    {
        if (IsStopEmissionWhenHide)
            foreach (ParticleSystem particle in particleSystems)
                if (particle != null) particle.Stop(withChildren: false);
        // With no out parts this gives -1, hence no current part.
        this.outEffectIndex = Math.Min(outEffectIndex, OutEffects.Length - 1);
        FxEffect? part = CurrentOutEffect;
        // Converts the time when the direction turns; a second call while going out keeps the time
        // as it stands, unless it resets.
        if (isForward) currentTime = part is null ? 0 : TimeAcross(InEffect, part);
        if (reset) currentTime = 0;
        part?.SeekEvent(currentTime);
        isPlaying = true;
        isForward = false;
        this.isIgnoreTimeScale = isIgnoreTimeScale;
        Apply(part);
    }

    /// <summary>Shows a moment of the in part or of the present out part, whether it plays or not.</summary>
    public void SetCurrentTime(float normalizedCurrentTime, bool isForward)
    {
        // Leaves isPlaying alone, so a playing effect goes on from the new time. A value of 0.5 on
        // a part of 3 sets the time to 1.5, and Apply spawns the events due by then.
        this.isForward = isForward;
        FxEffect? part = isForward ? InEffect : CurrentOutEffect;
        currentTime = (part?.Duration ?? 0) * normalizedCurrentTime;
        Apply(part);
    }

    /// <summary>The cache hands the object out again.</summary>
    public void Reset()
    {
        SceneObject.SetActive(true);
        timeScale = 1;
        currentTime = 0;
        isForward = true;
        // With PlayInWhenEnabled the flag stays, so that a playing begun by enabling is not cut
        // off.
        if (!PlayInWhenEnabled) isPlaying = false;
        if (OutTimer.IsEnabled) OutTimer.Reset();
        InEffect.Reset();
        foreach (FxEffect part in OutEffects) part.Reset();
    }

    protected override void CreationStep()
    {
        KyLobbyTeamColorChanger.Regist(this);
        transformCache = Transform;
        // Read before an animation can change the scale; a later reading would multiply the
        // animated scale into itself.
        InitialScale = Transform.LocalScale;
        particleSystems = GetComponentsInChildren<ParticleSystem>();
        foreach (ParticleSystem particle in particleSystems)
        {
            if (IsOverwriteParticleScaleSetting) particle.HierarchyScaling = true;
            particle.SubEmitters = true;
        }
        if (UseTemplateHolder) m_templateHolder = KyBattleFxTemplateHolder.OfHomeHero();
    }

    protected override void EnablingStep()
    {
        if (!PlayInWhenEnabled) return;
        // PlayIn shows the first moment at once, but its events are held back. Their index does
        // not move, so those due at 0 spawn with the next AfterFrameStep.
        m_isSwitchingOn = true;
        PlayIn(true);
        m_isSwitchingOn = false;
    }

    protected override void StartStep()
    {
        // Materials are gathered just for parts that animate alpha; for others the list stays
        // empty.
        if (!InEffect.Alpha.IsEnabled && !Array.Exists(OutEffects, static part => part.Alpha.IsEnabled)) return;
        foreach (Renderer renderer in GetComponentsInChildren<Renderer>()) materialArrayList.Add(renderer.GetMaterialsSafe());
        SceneObject.GetOrAddComponent<AutoDestroyMaterials>();
    }

    protected override void AfterFrameStep()
    {
        // timeScale applies to both clocks, also to the unscaled one.
        float dt = (isIgnoreTimeScale ? Time.UnscaledDelta : KyGameTimer.Obj.deltaTime) * timeScale;
        if (isPlaying)
        {
            currentTime += dt;
            // The end check comes before Apply because it cuts the time back to the duration, so
            // the last moment shown is exactly the end. The direction is read again afterwards,
            // since an observer may have turned it.
            if (isForward) CheckEndOfIn();
            else CheckEndOfOut();
            Apply(isForward ? InEffect : CurrentOutEffect);
        }
        // The out timer also counts while the in part plays and while nothing plays.
        if (!OutTimer.IsEnabled || OutTimer.IsComplete) return;
        OutTimer.CurrentTime += dt;
        if (OutTimer.CurrentTime < OutTimer.Time) return;
        // Marked before playing out, so the timer fires once until Reset clears it.
        OutTimer.IsComplete = true;
        PlayOut(OutTimer.IsOutFromStart, 0, false);
    }

    protected override void DestructionStep() => KyLobbyTeamColorChanger.Unregist(this);

    /// <summary>A part that is left at 30 % lets the opposite one begin at 70 %.</summary>
    private float TimeAcross(FxEffect from, FxEffect to) =>
        from.Duration > 0 ? to.Duration * (1 - Math.Clamp(currentTime / from.Duration, 0, 1)) : 0;

    private void CheckEndOfIn()
    {
        if (currentTime < InEffect.Duration) return;
        currentTime = InEffect.Duration;
        // Cleared before the signal, so that an observer who calls PlayOut does not have its
        // playing stopped here.
        isPlaying = false;
        inEffectEndSubject.OnNext(Unit.Default);
    }

    private void CheckEndOfOut()
    {
        float duration = CurrentOutEffect?.Duration ?? 0;
        if (currentTime < duration) return;
        currentTime = duration;
        // While a system is still running the effect keeps playing with its time held at the end,
        // and asks again next frame.
        if (IsStopEmissionWhenHide && Array.Exists(particleSystems, static particle => particle != null && !particle.IsStopped)) return;
        if (DestroyWhenOut)
        {
            if (InactivateInsteadDestroyWhenOut || isCacheEnabled) SceneObject.SetActive(false);
            else Destroy(SceneObject);
        }
        isPlaying = false;
        // Sent after the object was hidden or given up for destruction, so observers should not
        // count on it being active.
        outEffectEndSubject.OnNext(Unit.Default);
    }
}
