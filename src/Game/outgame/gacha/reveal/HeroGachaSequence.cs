using System.Collections;
using Main.CacheData;
using Main.Common;
using Main.World;

namespace Vandrix;

/// <summary>The reveal of a hero draw: a capsule waits on an isle and falls open. The stage stays behind the result.</summary>
public sealed partial class HeroGachaSequence : GachaSequence
{
    private const string cameraIdleAnimationNameDefault = "ch_cam_anim_herogacha_loop00";
    private const string cameraAfterAnimationNameDefault = "ch_cam_anim_herogacha_00";
    private const string openEffectTemplateNameDefault = "fx_gacha_capsule_open", loopEffectTemplateNameDefault = "fx_gacha_capsule_loop";
    private const string environmentTemplateName = "environment_gacha_hero";

    /// <summary>The stage is ready.</summary>
    public UiEvent OnIdleSequenceStart = new();

    /// <summary>For heroes who have an entrance of their own. An entry counts only with both its names.</summary>
    public List<SpecificCameraAnimation> specificHeroCameraAnimationName = [];
    public List<SpecificGachaEffect> specificHeroGachaEffectName = [];

    private int HeroId, variationNo;
    private Hero? m_Hero;
    private string cameraIdleAnimationName = "", cameraAfterAnimationName = "", openEffectTemplateName = "", loopEffectTemplateName = "";
    private SceneObject? environmentObject, openEffectObjectTemplate, loopEffectObjectTemplate, loopEffectObject;
    private bool isIdleSequenceStarted, isCreateModelCompleted, isCloseResultViewStarted, isCloseResultViewFadeEnd;

    /// <summary>A hero that could not be made is not waited for: the reveal is played without it.</summary>
    private bool IsStageReady => isCreateModelCompleted && (modelTimelineHandler == null || IsModelReady())
        && IsCameraAnimationReady(cameraIdleAnimationName) && IsCameraAnimationReady(cameraAfterAnimationName)
        && openEffectObjectTemplate != null && loopEffectObjectTemplate != null && environmentObject != null;

    public void StartCloseResultView() => StartRoutine(CloseResultViewRoutine());
    public bool IsCloseResultViewStarted() => isCloseResultViewStarted;
    public bool IsCloseResultViewFadeEnd() => isCloseResultViewFadeEnd;

    public void DestroyHeroModel()
    {
        m_Hero?.Destroy(isUnloadVoiceData: true);
        m_Hero = null;
    }

    public void HideHeroModel() => m_Hero?.ChangeHeroVisibility(false);
    public void ShowHeroModel() => m_Hero?.ChangeHeroVisibility(true);
    public void SetModelAnimatorSpeed(float value) => m_Hero?.SetAnimatorSpeed(value);
    public bool IsModelAnimationEnd(int stateHash) => m_Hero?.IsAnimatorEnd(baseLayerIndex, stateHash) ?? true;
    public override void SetAnimatorTrigger(string name) => m_Hero?.SetAnimatorTrigger(name);
    public override void SetAnimatorBoolTrue(string name) => m_Hero?.SetAnimatorParameter(name, true);
    public override void SetAnimatorBoolFalse(string name) => m_Hero?.SetAnimatorParameter(name, false);
    public override void SetAnimatorIntParameter(string name, int value) => m_Hero?.SetAnimatorParameter(name, value);

    protected override void CreateModelAsync()
    {
        isCreateModelCompleted = false;
        modelTimelineHandler = null;
        structure.HeroInfo drawn = MainViewArgs.Instance.ResPlayHeroGacha!.forEffect[0];
        (HeroId, variationNo) = (drawn.heroId, drawn.costumeNo);
        Streams.WhenAll(ObservableMasterData.Load<KyMasterDataHero>(), ObservableUserData.GetHeroGacha(useCache: true))
            .Subscribe(_ => CreateHero(), GoOnWithoutHero)
            .BindTo(this);
    }

    protected override IEnumerator IdleSequenceRoutine()
    {
        if (isIdleSequenceStarted) yield break;
        isIdleSequenceStarted = true;
        if (SkipButton != null) SkipButton.SceneObject.SetActive(false);
        yield return ShowFlash();
        CreateRootObject();
        EnableSequenceCamera();
        CreateModelAsync();
        ChooseEntrance();
        LoadCameraAnimationAsync(cameraIdleAnimationName);
        LoadCameraAnimationAsync(cameraAfterAnimationName);
        LoadAndCreateEffectObjectAsync();
        LoadAndCreateEnvironmentAsync();
        ApplyInspectorTimeScale();
        DisableBackgroundParticle();
        while (!IsStageReady) yield return null;

        OnIdleSequenceStart.Raise();
        SetHomeEnvironmentActive(false);
        environmentObject!.SetActive(true);
        loopEffectObject = Place(loopEffectObjectTemplate!, isActive: true);
        HideHeroModel();
        PlayCameraAnimation(cameraIdleAnimationName, 0);
        yield return null;
        HideFlash();
    }

    protected override void DestructionStep() => DestroyHeroModel();

    private void CreateHero()
    {
        m_Hero = new Hero();
        m_Hero.Create(HeroId, variationNo, Root, isHideLoading: false, isAdjustPositionInCustomView: false)
            .Subscribe(Adopt, GoOnWithoutHero)
            .BindTo(this);
    }

    private void Adopt(Hero hero)
    {
        isCreateModelCompleted = true;
        SceneObject? model = hero.GetHeroObject();
        if (model == null) return;
        model.Name = "HeroGachaModel " + model.Name;
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalRotation = Quaternion.Identity;
        model.Transform.LocalScale = Vector3.One;
        hero.SetDontClearFaceWhenChangeAnimation(true);
        hero.SetAnimatorCullingMode(alwaysAnimate: true);
        baseLayerIndex = hero.GetAnimatorLayerIndex(BaseLayer, 0);
        modelTimelineHandler = hero.GetTimelineHandler(0);
        // A tap would take the hero out of the state whose end the reveal waits for.
        foreach (HeroEventHandler taps in model.GetComponents<HeroEventHandler>()) taps.IsEnabled = false;
    }

    private void GoOnWithoutHero(Exception error)
    {
        Log.Exception(error);
        isCreateModelCompleted = true;
    }

    private void ChooseEntrance()
    {
        (cameraIdleAnimationName, cameraAfterAnimationName) = specificHeroCameraAnimationName.Find(entry => entry.HeroId == HeroId)
            is { IdleCameraAnimationName.Length: > 0, AfterCameraAnimationName.Length: > 0 } clips
            ? (clips.IdleCameraAnimationName, clips.AfterCameraAnimationName)
            : (cameraIdleAnimationNameDefault, cameraAfterAnimationNameDefault);
        (openEffectTemplateName, loopEffectTemplateName) = specificHeroGachaEffectName.Find(entry => entry.HeroId == HeroId)
            is { OpenEffectTemplateName.Length: > 0, LoopEffectTemplateName.Length: > 0 } effects
            ? (effects.OpenEffectTemplateName, effects.LoopEffectTemplateName)
            : (openEffectTemplateNameDefault, loopEffectTemplateNameDefault);
    }

    private void LoadAndCreateEffectObjectAsync()
    {
        openEffectObjectTemplate = loopEffectObjectTemplate = null;
        LoadTemplate(openEffectTemplateName).Subscribe(template => openEffectObjectTemplate = template).BindTo(this);
        LoadTemplate(loopEffectTemplateName).Subscribe(template => loopEffectObjectTemplate = template).BindTo(this);
    }

    private void LoadAndCreateEnvironmentAsync() =>
        LoadAndPlace(environmentTemplateName, isActive: false, placed => environmentObject = placed);

    private IEnumerator CloseResultViewRoutine()
    {
        if (isCloseResultViewStarted) yield break;
        isCloseResultViewStarted = true;
        isCloseResultViewFadeEnd = false;
        yield return ShowFlash();
        DestroyHeroModel();
        DisableSequenceCamera();
        DestroyRootObject();
        environmentObject = null;
        SetHomeEnvironmentActive(true);
        RestoreBackgroudParticle();
        HideFlash();
        isCloseResultViewStarted = false;
        isCloseResultViewFadeEnd = true;
        Complete();
    }

    /// <summary>The camera's clips for one hero.</summary>
    [TemplateRecord]
    public sealed class SpecificCameraAnimation
    {
        public int HeroId;
        public string IdleCameraAnimationName = "", AfterCameraAnimationName = "";
    }

    /// <summary>The capsule of one hero.</summary>
    [TemplateRecord]
    public sealed class SpecificGachaEffect
    {
        public int HeroId;
        public string OpenEffectTemplateName = "", LoopEffectTemplateName = "";
    }
}
