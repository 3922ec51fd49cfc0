/*
 * Play enables the animator, shows the canvas group and starts a routine that waits for the state
 * to finish, hides the group again and raises OnCompleted.
 */
using System.Collections;

namespace Main.Common;

/// <summary>Plays one state of an animator to its end, and shows its object meanwhile.</summary>
public sealed class AnimatorPlayer : Component
{
    public Animator animator = null!;

    /// <summary>The state's name.</summary>
    public string key = "";
    public CanvasGroup canvasGroup = null!;
    public UiEvent OnCompleted = new();

    public void Play()
    {
        animator.Enabled = true;
        canvasGroup.Alpha = 1;
        StartRoutine(PlayState());
    }

    public void DisableAnimator()
    {
        canvasGroup.Alpha = 0;
        animator.Enabled = false;
    }

    protected override void CreationStep() => DisableAnimator();

    private IEnumerator PlayState()
    {
        animator.Play(key);
        // WaitAnimation records the current state's hash when it is constructed, so the animator
        // first gets a frame to enter the state.
        yield return null;
        var wait = new WaitAnimation(animator, 0);
        while (wait.keepWaiting) yield return null;
        DisableAnimator();
        OnCompleted.Raise();
    }
}
