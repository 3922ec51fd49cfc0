/*
 * Swaps the speaker's name and types out a story line, each in a routine of its own. SetName and
 * SetMessage replace a running routine, and tweens hide the old text before the new one comes. The
 * message routine also waits for m_isNameChanging, so that no letter of a line is typed beside the
 * previous speaker. The two flags and the pending texts outlive a stopped routine, and
 * EnablingStep starts again from them.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The text box of a story: who speaks, the line that is typed out, and the heart that asks for a tap.</summary>
public sealed partial class KyMiniGameLoveVandrixMessageWindow : Component
{
    public TextLabel? m_textName, m_textMessage;

    /// <summary>Shows the window, and hides it backwards.</summary>
    public AlphaTween m_tweenAlpha = null!;

    /// <summary>Seconds a letter.</summary>
    public float m_textSpeed = 0.08f;

    // Both hide their text at the end of their way.
    private Tweener[] m_tweenTextName = [], m_tweenTextMessage = [];

    /// <summary>
    /// Up while a routine is at work. A routine that is cut off leaves its flag up, which is how
    /// EnablingStep knows that there is something to take up again.
    /// </summary>
    private bool m_isNameChanging, m_isMessageChanging;
    private string m_nextName = "", m_nextMessageText = "";
    private Routine? m_nameRoutine, m_messageRoutine;

    /// <summary>The line that is being typed; "" before.</summary>
    private string m_changeMessageText = "";
    private int m_messageTextIndex;
    private float m_messageSpeedRate = 1;

    /// <summary>The line is not complete yet.</summary>
    public bool IsPlayMessage => m_isMessageChanging;

    private static float FrameTime => KyGameTimer.System.unscaledDeltaTime;

    public void SetName(string aName)
    {
        m_nameRoutine?.Stop();
        m_nameRoutine = StartRoutine(ChangeName(aName));
    }

    public void SetMessage(string aText, float aSpeedRate)
    {
        m_messageSpeedRate = aSpeedRate;
        // Forgets the line in progress, so that ChangeMessage takes even the same text as a new
        // one and types it from the first letter.
        m_changeMessageText = "";
        m_messageRoutine?.Stop();
        m_messageRoutine = StartRoutine(ChangeMessage(aText));
    }

    public void ShowWindow(float duration)
    {
        Write(m_textName, "");
        Write(m_textMessage, "");
        m_tweenAlpha.Duration = duration;
        m_tweenAlpha.PlayFromStart();
    }

    public void HideWindow(float duration)
    {
        m_tweenAlpha.Duration = duration;
        m_tweenAlpha.PlayFromStart(forward: false);
    }

    public void ResetGame()
    {
        ResetHeart();
        KyGameUtility.SampleTweenList(m_tweenTextName, 1, isFinished: true, 0);
        KyGameUtility.SampleTweenList(m_tweenTextMessage, 1, isFinished: true, 0);
        Write(m_textName, "");
        Write(m_textMessage, "");
        m_nextName = m_changeMessageText = m_nextMessageText = "";
        m_messageTextIndex = 0;
        m_messageSpeedRate = 1;
        // With both flags down, EnablingStep has nothing to take up again and IsPlayMessage is
        // false.
        m_isNameChanging = m_isMessageChanging = false;
    }

    protected override void CreationStep()
    {
        m_tweenTextName = TweensOf(m_textName);
        m_tweenTextMessage = TweensOf(m_textMessage);
        TakeHeartTweens();
    }

    protected override void StartStep() => ResetGame();

    /// <summary>Goes on where the console was hidden.</summary>
    protected override void EnablingStep()
    {
        ResumeHeart();
        if (m_isNameChanging) m_nameRoutine = StartRoutine(ChangeName(m_nextName));
        if (m_isMessageChanging) m_messageRoutine = StartRoutine(ChangeMessage(m_nextMessageText));
    }

    /// <summary>
    /// Without a label the list is empty, and PlayAll then has nothing to wait for.
    /// </summary>
    private static Tweener[] TweensOf(Component? part) => part == null ? [] : part!.GetComponents<Tweener>();

    private static void Write(TextLabel? label, string text)
    {
        if (label != null) label!.Text = text;
    }

    private IEnumerator ChangeName(string name)
    {
        m_isNameChanging = true;
        m_nextName = name;
        // A name that is there already is not hidden first; it only goes through the showing half
        // below.
        if (m_textName != null && m_textName!.Text != name)
        {
            yield return PlayAll(m_tweenTextName, forward: true);
            m_textName.Text = name;
        }
        yield return PlayAll(m_tweenTextName, forward: false);
        m_isNameChanging = false;
        m_nextName = "";
    }

    /// <summary>
    /// The old line leaves, then the new one is typed. One whose typing had begun goes on after the letters that are there.
    /// </summary>
    private IEnumerator ChangeMessage(string text)
    {
        m_isMessageChanging = true;
        m_nextMessageText = text;
        // The texts are equal when typing had begun before the routine was cut off. The index then
        // still counts the written letters: with 5 of 12 there, the loop goes on with the sixth.
        if (m_changeMessageText != text)
        {
            yield return PlayAll(m_tweenTextMessage, forward: true);
            m_changeMessageText = text;
            Write(m_textMessage, "");
            m_messageTextIndex = 0;
        }
        while (m_isNameChanging) yield return null;
        // Position 0 is the visible end of the hiding tweens. Turning them off keeps one that was
        // cut off midway from moving the text while it is typed.
        foreach (Tweener tweener in m_tweenTextMessage)
        {
            tweener.Enabled = false;
            tweener.Sample(0, finished: false);
        }
        while (m_messageTextIndex < text.Length)
        {
            float waited = 0;
            do
            {
                yield return null;
                waited += FrameTime * m_messageSpeedRate;
            }
            while (waited < m_textSpeed);
            // A slow frame earns several letters: at 0.08 seconds a letter, a frame of 0.2 seconds
            // at rate 1 gives 2.5, cut to 2. The rest is dropped, since the next wait starts from
            // 0.
            int letters = (int)MathF.Max(1, waited / m_textSpeed);
            // A step that would reach the end is left to the full write below: 8 letters of 10
            // plus 2 more break here.
            if (m_messageTextIndex + letters >= text.Length) break;
            m_messageTextIndex += letters;
            Write(m_textMessage, text[..m_messageTextIndex]);
        }
        Write(m_textMessage, text);
        m_isMessageChanging = false;
        m_changeMessageText = m_nextMessageText = "";
    }

    private static IEnumerator PlayAll(Tweener[] tweeners, bool forward)
    {
        // All start together, so the slowest one sets the wait. The loop relies on a tween turning
        // its Enabled off when it is done.
        foreach (Tweener tweener in tweeners) tweener.Play(forward);
        while (Array.Exists(tweeners, static tweener => tweener.Enabled)) yield return null;
    }
}
