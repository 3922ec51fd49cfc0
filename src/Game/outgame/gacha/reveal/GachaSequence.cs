using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main.World;

namespace Vandrix;

/// <summary>
/// The reveal of a draw on a stage of its own, in place of the home's. The idle routine sets the stage and the after routine plays it;
/// meanwhile the home's camera is borrowed.
/// </summary>
public abstract partial class GachaSequence : Component
{
    /// <summary>What the closing flash waits for: the camera's clip, the model's, the shorter or the longer of both.</summary>
    public enum FadeTimingType { Camera, Model, Fast, Slow }

    protected const string BaseLayer = "Base Layer";
    private const string Pack = "Fx/fx_gacha_pack/";

    public Vector3 RootPosition = new(0, 0, 3);
    [NotInTemplate] public Quaternion RootRotation = Maths.Euler(0, 180, 0);
    public float TimeScale = 1;

    /// <summary>Of the flash that hides each change of the stage, in seconds.</summary>
    public float TransitionFlashDuration = 0.6f;

    /// <summary>It ends with the first reveal, and tells nothing of later ones.</summary>
    public readonly Signal<Unit> sequenceComponeteSubject = new();

    protected int baseLayerIndex;
    protected KyHeroHomeTimelineHandler? modelTimelineHandler;
    private SceneObject? rootObject, homeEnvironmentObject;
    private float oldTimeScale = 1;

    /// <summary>The parent of the camera, the model and all effects while the stage stands.</summary>
    protected Transform Root => rootObject!.Transform;

    protected static Hero HomeHero => HeroManager.Instance.currentHomeHero;

    public void StartIdleSequence() => StartRoutine(IdleSequenceRoutine());
    public void StartAfterSequence() => StartRoutine(AfterSequenceRoutine());
    public IObservable<Unit> OnSequenceCompleteAsObservable() => sequenceComponeteSubject;

    /// <summary>Of the state that the home's hero is in, if its animator has the given one; else 0.</summary>
    public virtual float GetModelAnimationLength(int stateHash) =>
        HomeHero.HasAnimatorState(baseLayerIndex, stateHash, 0) ? HomeHero.GetCurrentAnimatorStateInfo(baseLayerIndex, 0).Length : 0;

    public float GetWaitingTimeForFade(FadeTimingType type, string cameraAnimationName, int modelAnimationStateHash) => type switch
    {
        FadeTimingType.Camera => GetCameraAnimationLength(cameraAnimationName),
        FadeTimingType.Model => GetModelAnimationLength(modelAnimationStateHash),
        FadeTimingType.Fast => MathF.Min(GetCameraAnimationLength(cameraAnimationName), GetModelAnimationLength(modelAnimationStateHash)),
        FadeTimingType.Slow => MathF.Max(GetCameraAnimationLength(cameraAnimationName), GetModelAnimationLength(modelAnimationStateHash)),
        _ => 0,
    };

    public virtual void SetAnimatorTrigger(string name) { }
    public virtual void SetAnimatorBoolTrue(string name) { }
    public virtual void SetAnimatorBoolFalse(string name) { }
    public virtual void SetAnimatorIntParameter(string name, int value) { }

    protected static IObservable<SceneObject?> LoadTemplate(string name) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(Pack + name, true);

    /// <summary>Ends when the flash covers everything.</summary>
    protected IEnumerator ShowFlash()
    {
        bool isTransitionEffectCopmlete = false;
        HomeTransitionEffect.Instance.ShowAndWaitEffect(TransitionFlashDuration, null, isForce: true)
            .Subscribe(_ => isTransitionEffectCopmlete = true)
            .BindTo(this);
        while (!isTransitionEffectCopmlete) yield return null;
    }

    protected void HideFlash() => HomeTransitionEffect.Instance.HideEffect(TransitionFlashDuration);

    protected abstract void CreateModelAsync();
    protected abstract IEnumerator IdleSequenceRoutine();
    protected abstract IEnumerator AfterSequenceRoutine();

    protected override void CreationStep()
    {
        FindCamera();
        HomeEnvironment? home = SceneObject.FindFirst<HomeEnvironment>();
        if (home != null) homeEnvironmentObject = home.SceneObject;
    }

    protected void CreateRootObject()
    {
        DestroyRootObject();
        rootObject = new SceneObject("GachaSequenceEffectRoot");
        (Root.Position, Root.Rotation) = (RootPosition, RootRotation);
    }

    protected void DestroyRootObject()
    {
        if (rootObject != null) Destroy(rootObject);
        rootObject = null;
    }

    /// <summary>A copy in the root's own space.</summary>
    protected SceneObject Place(SceneObject template, bool isActive)
    {
        SceneObject copy = Copy(template, Root);
        copy.SetActive(isActive);
        return copy;
    }

    protected void LoadAndPlace(string name, bool isActive, Action<SceneObject> placed) =>
        LoadTemplate(name).Subscribe(template => placed(Place(template!, isActive))).BindTo(this);

    protected bool IsModelReady() => modelTimelineHandler != null && modelTimelineHandler.IsReady;

    protected void SetHomeEnvironmentActive(bool value)
    {
        if (homeEnvironmentObject != null) homeEnvironmentObject.SetActive(value);
    }

    protected void ApplyInspectorTimeScale()
    {
        oldTimeScale = Time.Scale;
        Time.Scale = TimeScale;
    }

    protected void RestoreTimeScale() => Time.Scale = oldTimeScale;

    protected void Complete()
    {
        sequenceComponeteSubject.OnNext(Unit.Default);
        sequenceComponeteSubject.OnCompleted();
    }
}
