/*
 * Leads the player on to another screen. Input is blocked and listeners are told first, then the
 * screen is asked whether it is willing, and on a yes ForwardView fades it in and makes it the
 * present one. Whatever the answer, it is announced and input is released, so a refused request
 * leaves the old screen standing.
 */
using System.Reactive.Linq;

namespace Main.Common;

public sealed partial class MainContentViewManager
{
    public void ShowContentView(MainContentView nextView) => InternalShowContentView(nextView, stack: true);
    public void ShowContentViewNoStack(MainContentView nextView) => InternalShowContentView(nextView, stack: false);

    /// <summary>Input is blocked until the screen has answered.</summary>
    public void InternalShowContentView(MainContentView nextView, bool stack)
    {
        blockInput.SetBlock(true);
        preShowContentView.OnNext(default);
        if (nextView.UseMainArgs()) nextView.OnReady().Subscribe(_ => InvokeBeforeDisplay(nextView, stack));
        else InvokeBeforeDisplay(nextView, stack);
    }

    /// <summary>
    /// The answer comes through AnswerOf, where Defer turns even an exception thrown by
    /// BeforeDisplay itself into a no.
    /// </summary>
    public void InvokeBeforeDisplay(MainContentView nextView, bool stack) =>
        AnswerOf(() => nextView.BeforeDisplay(CurrentView)).WhileAlive(this).Subscribe(isWilling =>
        {
            try
            {
                if (isWilling) ForwardView(nextView, stack);
            }
            finally
            {
                // Stands in finally so that the answer is announced and input released even when
                // ForwardView throws.
                beforeDisplay.OnNext(isWilling);
                blockInput.SetBlock(false);
            }
        });

    /// <summary>Shows a screen that is ready.</summary>
    public void ForwardView(MainContentView? nextView, bool stack)
    {
        if (nextView == null) return;
        MainContentView next = nextView!;
        MainContentView? current = CurrentView;
        if (next == current)
        {
            // Nothing is pushed or faded here, so asking for the present screen again adds no step
            // to the way back.
            next.OnSameViewGo.Raise();
            return;
        }
        next.SetVisible(FadeType.FOWARD_IN);
        if (current != null)
        {
            WithBannerView(current.withBanner, FadeType.FOWARD_OUT, next.withBanner, FadeType.FOWARD_IN);
            current.SetVisible(FadeType.FOWARD_OUT);
            if (stack) viewStack.Push(current);
        }
        else if (next.withBanner != null) next.withBanner.SetVisible(FadeType.FOWARD_IN);
        // Set after the push, so listeners that look at the stack already find the old screen on
        // it.
        viewChangedReactiveProperty.Value = next;
        UnloadUnusedAssets();
    }

    /// <summary>A banner that both screens have stays as it is.</summary>
    public static void WithBannerView(MainContentView? outBanner, FadeType outType, MainContentView? inBanner, FadeType inType)
    {
        if (outBanner == inBanner) return;
        // A banner without a counterpart is faded only if that changes something: a hidden one is
        // not faded out, nor a shown one in.
        if (outBanner != null && (inBanner != null || outBanner.IsVisible)) outBanner.SetVisible(outType);
        if (inBanner != null && (outBanner != null || !inBanner.IsVisible)) inBanner.SetVisible(inType);
    }

    /// <summary>A screen that fails, or ends without a word, refuses.</summary>
    private static IObservable<bool> AnswerOf(Func<IObservable<bool>> question) =>
        Observable.Defer(question).Take(1).DefaultIfEmpty(false).Catch((Exception e) =>
        {
            Network.RequestFailure.LogOthers(e);
            return Observable.Return(false);
        });
}
