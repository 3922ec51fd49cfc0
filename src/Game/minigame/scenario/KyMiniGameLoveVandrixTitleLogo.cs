/*
 * Takes a title banner through showing, staying and fading out, with FrameStep moving it on by one
 * state at a time. Play sets the text and starts the run from whatever state it is in; IsComplete
 * then tells when it is over. A banner that was not played before its first frame hides itself
 * there and counts as complete.
 */
namespace Vandrix;

/// <summary>The banner with a chapter's title, which comes, stays and goes.</summary>
public class KyMiniGameLoveVandrixTitleLogo : Component
{
    public enum State { Init, In, Wait, Out, Complete }

    public TextLabel m_text = null!;

    /// <summary>Shows the banner, and hides it backwards.</summary>
    public AlphaTween m_tweenAlpha = null!;

    /// <summary>Seconds.</summary>
    public float m_displayTime;
    private State m_state;
    private float m_waitTime;

    public bool IsComplete() => m_state == State.Complete;

    public void Play(string titleText)
    {
        m_text.Text = titleText;
        m_state = State.In;
        m_waitTime = 0;
        m_tweenAlpha.SkipToEnd();
    }

    /// <summary>The banner without a title.</summary>
    public void ShowImmediate()
    {
        // The state stays as it is, so this call starts no countdown.
        m_text.Text = "";
        m_tweenAlpha.SkipToEnd();
    }

    protected override void CreationStep() => m_text.Text = "";

    protected override void FrameStep()
    {
        switch (m_state)
        {
            case State.Init:
                m_tweenAlpha.SkipToEnd(forward: false);
                m_state = State.Complete;
                break;
            case State.In when !m_tweenAlpha.Enabled:
                m_state = State.Wait;
                break;
            case State.Wait:
                m_waitTime += KyGameTimer.System.unscaledDeltaTime;
                // With a display time of 2 and frames of half a second, the fourth frame in this
                // state starts the way out.
                if (m_waitTime < m_displayTime) break;
                m_tweenAlpha.PlayFromStart(forward: false);
                m_state = State.Out;
                break;
            case State.Out when !m_tweenAlpha.Enabled:
                m_state = State.Complete;
                break;
        }
    }
}
