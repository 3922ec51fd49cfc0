/*
 * Covers a change of screens with a coloured flash by playing an alpha tween forward, and uncovers
 * it by playing the tween backward. Whether the flash is there is known only from the tween's
 * scene object being active: ShowEffect switches it on, and the handler added in StartStep
 * switches it off when a backward run has finished. The waiting forms start the tween and then
 * look at its value once a frame.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main.Common;

namespace Vandrix;

/// <summary>A flash that covers a change of screens.</summary>
public sealed class HomeTransitionEffect : Singleton<HomeTransitionEffect>
{
    [TemplateField(Required = true)] public AlphaTween tweenAlphaFlash = null!;
    [TemplateField(Required = true)] public Image imgFade = null!;

    private bool IsShown => tweenAlphaFlash != null && tweenAlphaFlash.SceneObject.ActiveSelf;

    /// <param name="fadeColor">none is white</param>
    public void ShowEffect(float duration, Color? fadeColor)
    {
        imgFade.Color = fadeColor ?? Color.White;
        tweenAlphaFlash.Duration = duration;
        tweenAlphaFlash.SceneObject.SetActive(true);
        tweenAlphaFlash.SetCurrentValueToStart();
        tweenAlphaFlash.PlayFromStart();
    }

    /// <param name="duration">below 0: as long as the last fade</param>
    public void HideEffect(float duration)
    {
        if (!IsShown) return;
        if (duration >= 0) tweenAlphaFlash.Duration = duration;
        tweenAlphaFlash.Play(forward: false);
    }

    /// <param name="isForce">begins anew when the flash is there already</param>
    public IObservable<Unit> ShowAndWaitEffect(float duration, Color? fadeColor, bool isForce) => !isForce && IsShown
        ? Observable.Return(Unit.Default)
        : Streams.FromRoutine(() =>
        {
            // Reached when forced or when no flash is there. Otherwise the caller has its signal
            // at once, even if the fade in is still running.
            ShowEffect(duration, fadeColor);
            return WaitWhile(() => tweenAlphaFlash.Value < tweenAlphaFlash.To);
        });

    public IObservable<Unit> HideAndWaitEffect(float duration) => Streams.FromRoutine(() =>
    {
        HideEffect(duration);
        return WaitWhile(() => tweenAlphaFlash.Value > tweenAlphaFlash.From);
    });

    protected override void StartStep()
    {
        // After a fade in IsForward is true and the object stays; after a fade out it is false,
        // the object goes and IsShown ends the waits.
        tweenAlphaFlash.Finished.Add(() => tweenAlphaFlash.SceneObject.SetActive(tweenAlphaFlash.IsForward));
        if (!MainContentViewManager.IsValid) return;
        MainContentViewManager.Instance.BeforeDisplayAsObservable().Where(static isWilling => !isWilling)
            .Subscribe(_ => HideEffect(-1)).BindTo(this);
    }

    private IEnumerator WaitWhile(Func<bool> isOnItsWay)
    {
        while (IsShown && isOnItsWay()) yield return null;
    }
}
