using System.Collections;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Vandrix;

// The capsule opens and the hero greets the player, or both rush to their ends behind a flash.
public sealed partial class HeroGachaSequence
{
    private const float FramesASecond = 30, SkipSpeed = 30;
    private const int HeroWithSecondIdle = 630, CostumeWithSecondIdle = 4;
    private const string BrokenCapsule = "fx_gacha_capsule_break(Clone)";

    /// <summary>From the tap on the capsule until the hero is seen.</summary>
    public float HeroShowingDelayFrame = 50;

    /// <summary>When the capsule's sound begins to fade, and how long that takes, in seconds.</summary>
    public float IdleSeStopDelay, IdleSeStopFade;
    public Button? SkipButton;
    public float SkipTransitionTime = 0.2f;
    public bool IsSkipButtonEnabled = true;

    /// <summary>The hero has greeted the player.</summary>
    public UiEvent OnAfterSequenceEnd = new();

    private readonly int afterAnimationHash = Animator.StringToHash("GachaHeroAfter");
    private IDisposable skipButtonSubscription = Disposable.Empty;
    private bool isAfterSequenceStarted, isSkip;

    public int GetGachaIdleVariation() => HeroId == HeroWithSecondIdle && variationNo == CostumeWithSecondIdle ? 1 : 0;

    protected override IEnumerator AfterSequenceRoutine()
    {
        if (isAfterSequenceStarted) yield break;
        isSkip = false;
        isAfterSequenceStarted = true;
        if (SkipButton != null && IsSkipButtonEnabled) OfferSkip(SkipButton);
        this.CallAfterTime(IdleSeStopDelay, () => KyAudioManager.ScriptOnlyStopHeroGachaIdleWithFadeTime(IdleSeStopFade));
        loopEffectObject!.SetActive(false);
        SceneObject openEffect = Place(openEffectObjectTemplate!, isActive: true);
        PlayCameraAnimation(cameraIdleAnimationName, 1);
        SetAnimatorTrigger("HeroGachaIdleTrigger");
        SetAnimatorIntParameter("IntGachaIdleVariation", GetGachaIdleVariation());

        for (float waited = 0; waited < HeroShowingDelayFrame / FramesASecond && !isSkip; waited += Time.Delta) yield return null;
        ShowHeroModel();
        while (!IsCameraAnimationEnd("", 0) && !isSkip) yield return null;
        SetAnimatorTrigger("HeroGachaAfterTrigger");
        PlayCameraAnimation(cameraAfterAnimationName, 1);
        while (!IsCameraAnimationEnd("", 0) || !IsModelAnimationEnd(afterAnimationHash))
        {
            if (isSkip) SetSpeed(SkipSpeed);
            yield return null;
        }
        Finish(openEffect);
    }

    private static void Fade(Button button, bool isComing)
    {
        var fade = button.GetComponent<AlphaTween>();
        if (fade != null) fade.PlayFromStart(isComing);
    }

    private void OfferSkip(Button button)
    {
        button.SceneObject.SetActive(true);
        Fade(button, isComing: true);
        skipButtonSubscription = button.Click.AsObservable()
            .Take(1)
            .SelectMany(_ => HomeTransitionEffect.Instance.ShowAndWaitEffect(SkipTransitionTime, null, isForce: true))
            .Subscribe(_ =>
            {
                Fade(button, isComing: false);
                isSkip = true;
            });
    }

    private void SetSpeed(float speed)
    {
        SetModelAnimatorSpeed(speed);
        SetCameraAnimationSpeed(speed);
    }

    private void Finish(SceneObject openEffect)
    {
        if (isSkip)
        {
            Destroy(openEffect);
            SceneObject? pieces = SceneObject.Find(BrokenCapsule);
            if (pieces != null) Destroy(pieces);
            SetSpeed(1);
            isSkip = false;
        }
        HomeTransitionEffect.Instance.HideEffect(SkipTransitionTime);
        skipButtonSubscription.Dispose();
        OnAfterSequenceEnd.Raise();
        RestoreTimeScale();
        isIdleSequenceStarted = isAfterSequenceStarted = false;
        Complete();
    }
}
