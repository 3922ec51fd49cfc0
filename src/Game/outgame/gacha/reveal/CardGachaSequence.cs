/*
 * Plays a card draw's reveal with the home's own hero, on a stage built around the place where the
 * hero stands. The idle routine covers the screen with a flash, sets the stage, waits until all
 * its parts are loaded and only then swaps it for the home. The after routine plays the opening of
 * the pack, covers the screen again and puts everything back. What SetStage saves or borrows, such
 * as the camera, the hero's scale, the touch handling and the time scale, TearDown must return.
 * Two flags keep each routine from being started twice in one reveal.
 */
using System.Collections;
using Main.CacheData;
using Main.World;

namespace Vandrix;

/// <summary>The reveal of a card draw: the home's hero waits for the pack at the harbour, and opens it.</summary>
public sealed partial class CardGachaSequence : GachaSequence
{
    private const string cameraIdleAnimationName = "ch_cam_anim_cardgacha_loop00", cameraAfterAnimationName = "ch_cam_anim_cardgacha_00";
    private const string effectTemplateName = "fx_gacha_card_01", environmentTemplateName = "environment_gacha_card";
    private const string IdleState = "Idle00", RareParameter = "boolGachaRare";

    /// <summary>The stage has been begun, and may not be ready yet.</summary>
    public UiEvent OnIdleSequenceStarted = new();

    /// <summary>The stage is gone.</summary>
    public UiEvent OnAfterSeqenceEnded = new();
    public FadeTimingType EndingFadeTimingType;
    /// <summary>
    /// Seconds added to the length of the chosen clip: a clip of 4 with an offset of -0.5 starts
    /// the closing flash after 3.5.
    /// </summary>
    public float EndingFadeTimingOffset;

    private readonly int modelAfterAnimationHash = Animator.StringToHash("GachaAfter");
    private SceneObject? environmentObject, effectObject;
    private Vector3 oldModelScale;
    /// <summary>
    /// The touch setting and the loop flag remember the hero's state before the reveal, for
    /// TearDown.
    /// </summary>
    private bool isIdleSequenceStarted, isAfterSequenceStarted, previousHomeHeroTouchAcntionEnabled, isBM00LoopAnimation;

    /// <summary>None when the hero could not be made: the reveal is played without it then.</summary>
    private static Transform? Model => HomeHero.GetLinkModel() is var model && model != null ? model.Transform : null;

    /// <summary>
    /// A missing timeline handler means that there is no model to wait for; the clips, the effects
    /// and the surroundings are needed in any case.
    /// </summary>
    private bool IsStageReady => (modelTimelineHandler == null || IsModelReady())
        && IsCameraAnimationReady(cameraIdleAnimationName) && IsCameraAnimationReady(cameraAfterAnimationName)
        && IsEffectReady() && IsRareEffectReady() && IsEnvironmentReady();

    public override void SetAnimatorTrigger(string name) => HomeHero.SetAnimatorTrigger(name);
    public override void SetAnimatorBoolTrue(string name) => HomeHero.SetAnimatorParameter(name, true);
    public override void SetAnimatorBoolFalse(string name) => HomeHero.SetAnimatorParameter(name, false);

    /// <summary>
    /// Makes no model: the home's hero is used as it stands, and only its timeline handler and
    /// animator layer are looked up.
    /// </summary>
    protected override void CreateModelAsync()
    {
        modelTimelineHandler = HomeHero.GetTimelineHandler(0);
        baseLayerIndex = HomeHero.GetAnimatorLayerIndex(BaseLayer, 0);
    }

    protected override IEnumerator IdleSequenceRoutine()
    {
        if (isIdleSequenceStarted) yield break;
        isIdleSequenceStarted = true;
        // Cleared here because CalmHero, which sets it, is skipped when the hero already stands
        // idle.
        isBM00LoopAnimation = false;
        yield return ShowFlash();
        if (Model == null) yield return LoadMainHero();
        HomeHero.ChangeHeroVisibility(true);
        SetStage();
        while (!IsStageReady) yield return null;

        // The home is hidden only now that the new surroundings are loaded, so there is something
        // to show in its place.
        SetHomeEnvironmentActive(false);
        environmentObject!.SetActive(true);
        // Without an animator the idle state would never come, and CalmHero would wait for ever.
        if (HomeHero.GetAnimator(0) != null && !HomeHero.IsAnimatorStateName(0, IdleState, 0)) yield return CalmHero();
        // Set before the trigger, so that the animator already knows the value when it leaves the
        // idle state. LoadPair has decided it by now, as the stage is ready.
        if (HomeHero.LoadedHeroId == (int)MASTER_HERO_ID.BD00) HomeHero.SetAnimatorParameter(RareParameter, isBD00GachaRare);
        SetAnimatorTrigger("GachaIdleTrigger");
        PlayCameraAnimation(cameraIdleAnimationName, 1);
        ShowStaticRareEffect();
        // The flash stays for one more frame, so that the new pose and the camera's clip can take
        // hold unseen.
        yield return null;
        HideFlash();
        HomeHero.DestroyAllHeroEffects();
    }

    /// <summary>
    /// Expects the idle routine to have finished, since it needs the loaded camera clips and the
    /// standing root.
    /// </summary>
    protected override IEnumerator AfterSequenceRoutine()
    {
        if (isAfterSequenceStarted) yield break;
        isAfterSequenceStarted = true;
        SetAnimatorTrigger("GachaAfterTrigger");
        CrossFadeCameraAnimation(cameraAfterAnimationName, 1);
        float length = GetWaitingTimeForFade(EndingFadeTimingType, cameraAfterAnimationName, modelAfterAnimationHash);
        yield return new WaitSeconds(length + EndingFadeTimingOffset);
        yield return ShowFlash();
        TearDown();
        yield return null;
        HideFlash();
        // Released only after the stage is gone, so that a new reveal can't begin on top of the
        // old one.
        isIdleSequenceStarted = isAfterSequenceStarted = false;
        Complete();
    }

    /// <returns>whether it reacted to taps before</returns>
    private static bool SetHomeHeroTouchActionEnabled(bool isEnabled)
    {
        // Without a hero or a handler nothing is changed, and false is returned.
        HeroEventHandler? taps = Model == null ? null : Model.GetComponent<HeroEventHandler>();
        if (taps == null) return false;
        bool wasEnabled = taps.IsEnabled;
        taps.IsEnabled = isEnabled;
        return wasEnabled;
    }

    private static void ResetOutLineColor()
    {
        KyHomeHeroComponentsHolder? parts = HomeHero.HomeHeroComponentsHolder;
        KyMaterialColorChangeTimer? outline = parts == null ? null : parts.GetHomeHeroComponent<KyMaterialColorChangeTimer>();
        if (outline != null) outline.Reset();
    }

    /// <summary>
    /// Success and failure both end the waiting. After a failure Model is still empty, and the
    /// steps that use it are skipped.
    /// </summary>
    private IEnumerator LoadMainHero()
    {
        bool isOver = false;
        int heroId = ObservableUserData.User!.mainHeroId;
        HeroManager.Instance.ChangeCurrentHomeHero(heroId, ObservableUserData.Hero.Get(heroId)?.costumeNo ?? 0, false, false)
            .Subscribe(_ => isOver = true, _ => isOver = true)
            .BindTo(this);
        while (!isOver) yield return null;
    }

    /// <summary>
    /// The order matters: the root must exist and stand at the hero's place before the cameras are
    /// hung under it, and the loads come after it because their copies become its children.
    /// </summary>
    private void SetStage()
    {
        CreateRootObject();
        MoveAndRotateRootObjectToHomeModel();
        CreateOverlayEffectCamera();
        EnableSequenceCamera();
        BackupAndNormalizeModelScale();
        CreateModelAsync();
        previousHomeHeroTouchAcntionEnabled = SetHomeHeroTouchActionEnabled(false);
        LoadCameraAnimationAsync(cameraIdleAnimationName);
        LoadCameraAnimationAsync(cameraAfterAnimationName);
        LoadAndCreateEffectAsync();
        LoadAndCreateRareEffectAsync();
        LoadAndCreateEnvironmentAsync();
        uiCanvasCache = RareEffectRect.GetComponentInParent<Canvas>(true)!;
        ApplyInspectorTimeScale();
        DisableBackgroundParticle();
        ResetOutLineColor();
        OnIdleSequenceStarted.Raise();
    }

    private void MoveAndRotateRootObjectToHomeModel()
    {
        // Without a hero the root keeps the place and rotation that CreateRootObject gave it.
        if (Model != null) (Root.Position, Root.Rotation) = (Model.Position, Model.Rotation);
    }

    private void BackupAndNormalizeModelScale()
    {
        // The right side is read in full before anything is written, so the old scale is saved
        // before it becomes 1.
        if (Model != null) (oldModelScale, Model.LocalScale) = (Model.LocalScale, Vector3.One);
    }

    private void RestoreModelScale()
    {
        if (Model != null) Model.LocalScale = oldModelScale;
    }

    private void LoadAndCreateEffectAsync() => LoadAndPlace(effectTemplateName, isActive: true, placed => effectObject = placed);
    /// <summary>
    /// Placed hidden, as it would otherwise stand inside the home until the idle routine swaps the
    /// two.
    /// </summary>
    private void LoadAndCreateEnvironmentAsync() =>
        LoadAndPlace(environmentTemplateName, isActive: false, placed => environmentObject = placed);
    private bool IsEffectReady() => effectObject != null;
    private bool IsEnvironmentReady() => environmentObject != null;

    /// <summary>Its animator begins anew, and so stands idle.</summary>
    private IEnumerator CalmHero()
    {
        // Must be asked before the animator is restarted, because the restart ends the animation
        // in question.
        isBM00LoopAnimation = HomeHero.IsBM00SpecialTapAnimation();
        HomeHero.SetAnimatorObjectActive(false);
        HomeHero.SetAnimatorObjectActive(true);
        while (!HomeHero.IsAnimatorStateName(0, IdleState, 0)) yield return null;
        yield return null;
    }

    private void TearDown()
    {
        // A hero that was taken out of its special loop is put back into it; any other returns to
        // idle.
        if (isBM00LoopAnimation) HomeHero.PlayAnimation(Animator.StringToHash("Reaction07"));
        else SetAnimatorTrigger("IdleTrigger");
        // The camera must leave the root before the root is destroyed, or it would be destroyed
        // with it.
        DisableSequenceCamera();
        DestoryRareEffect();
        DestroyRootObject();
        // Forgotten, so that the ready checks of the next reveal wait for new copies.
        environmentObject = effectObject = null;
        RestoreModelScale();
        RestoreTimeScale();
        SetHomeHeroTouchActionEnabled(previousHomeHeroTouchAcntionEnabled);
        RestoreBackgroudParticle();
        HomeHero.ChangeHeroVisibility(false);
        SetHomeEnvironmentActive(true);
        OnAfterSeqenceEnded.Raise();
    }
}
