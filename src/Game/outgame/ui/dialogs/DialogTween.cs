/*
 * Show plays the tween forwards, HideStart backwards. Both ends reach HideNow, which hides only
 * while hideStart is set. Without a Tweener, HideStart hides the dialog within the call.
 */
namespace Main.Common;

/// <summary>A dialog that moves in, and backwards out again before it hides.</summary>
public sealed class DialogTween : Dialog, IHasWays
{
    public UiEvent OnOpen = new(), OnClose = new();
    private Tweener? tweener;

    /// <summary>It is on its way out.</summary>
    private bool hideStart;

    UiEvent IHasWays.WayIn => OnOpen;
    UiEvent IHasWays.WayOut => OnClose;

    public override void Show(
        string? title, string? message, Vector3? position, Sprite? icon, bool modal, Sprite? modalSprite, Color modalColor, Canvas canvas)
    {
        base.Show(title, message, position, icon, modal, modalSprite, modalColor, canvas);
        // Showing the dialog again during the way out calls off the pending hide.
        hideStart = false;
        if (tweener != null) tweener.PlayFromStart();
        OnOpen.Raise();
    }

    public void HideStart()
    {
        // Set before HideNow, which otherwise returns without hiding.
        hideStart = true;
        OnClose.Raise();
        if (tweener == null) HideNow();
        else tweener.PlayFromStart(forward: false);
    }

    protected override void Dismiss()
    {
        // A second dismissal on the way out would restart the backward tween and raise OnClose
        // again.
        if (!hideStart) HideStart();
    }

    protected override void CreationStep()
    {
        tweener = GetComponent<Tweener>();
        if (tweener != null)
        {
            tweener.Enabled = false;
            tweener.Finished.Add(HideNow);
        }
        base.CreationStep();
    }

    private void HideNow()
    {
        if (!hideStart) return;
        hideStart = false;
        Hide();
    }
}
