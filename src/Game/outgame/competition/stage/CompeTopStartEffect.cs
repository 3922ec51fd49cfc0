/*
 * Plays an animation in two halves with a pause between them and calls back once when it is
 * through. The state runs from Stop over StartToPause, Pause and PauseToFinish back to Stop: Play
 * starts the first half, FinishAnimation moves on at the end of each half, and Close starts the
 * second half from the pause.
 */
using Main.Util;

namespace Main.Competition;

/// <summary>The cut-in at the start of the battles. It waits for a tap in the middle.</summary>
public sealed class CompeTopStartEffect : CompeEffectCommon
{
    public Animator m_effectAnimator = null!;
    public AnimatorController m_animStartToPause = null!, m_animPauseToFinish = null!;
    public SceneObject m_goCloseButton = null!;
    public Button m_btnClose = null!;

    private EStartEffectState m_effectState;
    private Action? m_finishedCallback;

    public enum EStartEffectState { Stop, StartToPause, Pause, PauseToFinish }

    public override void Init()
    {
        m_btnClose.Interactable = false;
        Stop();
    }

    public void Play(Action aCallback)
    {
        m_finishedCallback = aCallback;
        m_effectAnimator.Controller = m_animStartToPause;
        m_effectState = EStartEffectState.StartToPause;
        SceneObject.SetActive(true);
        m_goCloseButton.SetActive(false);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_COMP_START00);
    }

    public override void Stop()
    {
        m_effectState = EStartEffectState.Stop;
        SceneObject.SetActive(false);
        // Stopping early drops the callback without calling it; it is only called at the end of
        // the second half.
        m_finishedCallback = null;
    }

    /// <summary>Each of the two halves calls it at its end.</summary>
    public override void FinishAnimation()
    {
        if (m_effectState == EStartEffectState.StartToPause)
        {
            ShowCloseButton(true);
            m_effectState = EStartEffectState.Pause;
        }
        else if (m_effectState == EStartEffectState.PauseToFinish)
        {
            // Taken out first because Stop clears the field. The callback thus runs in state Stop
            // and may call Play again without its new callback being lost.
            Action? finished = m_finishedCallback;
            Stop();
            finished?.Invoke();
        }
    }

    public void OnAndroidBackKey()
    {
        if (m_goCloseButton.ActiveInHierarchy) Close();
    }

    protected override void CreationStep() => m_btnClose.Click.Add(Close);

    private void Close()
    {
        // Only the pause can be closed, so a second tap during the second half does not start it
        // over.
        if (m_effectState != EStartEffectState.Pause) return;
        m_effectAnimator.Controller = m_animPauseToFinish;
        ShowCloseButton(false);
        m_effectState = EStartEffectState.PauseToFinish;
    }

    private void ShowCloseButton(bool isShown)
    {
        m_btnClose.Interactable = isShown;
        m_goCloseButton.SetActive(isShown);
    }
}
