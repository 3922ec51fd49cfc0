/*
 * Plays the tweens of a two-way choice and holds its result for a caller that polls. StartChoice
 * sets the texts and plays OPEN; SelectA or SelectB stores the choice and runs ShowChoice, which
 * plays the option's group and then CLOSE. Once IsClosed is true after a choice, SelectedChoice
 * still holds the answer, and Close makes the component ready for the next question.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Offers two ways on, and shows which one was taken.</summary>
public sealed class KyMiniGameLoveVandrixChoose : Component
{
    public enum SELECT { NONE, A, B }
    /// <summary>
    /// ResetGame counts from OPEN to CLOSE, so these two must stay first and last, without gaps
    /// between.
    /// </summary>
    public enum TWEEN_GROUP { OPEN = 1, SELECT_OPTION1, SELECT_OPTION2, CLOSE }

    public TextLabel m_textOption1 = null!, m_textOption2 = null!;

    /// <summary>Of all that moves.</summary>
    public SceneObject m_goRoot = null!;
    private Tweener[] m_tweenAll = [];
    private bool m_isStarted;
    private SELECT m_selectedChoice;

    /// <summary>What plays after a choice.</summary>
    private IEnumerator? m_routine;
    private Routine? m_running;

    public SELECT SelectedChoice => m_selectedChoice;

    public void StartChoice(string aText1, string aText2)
    {
        m_textOption1.Text = aText1;
        m_textOption2.Text = aText2;
        m_isStarted = true;
        KyGameUtility.PlayTweenListGroupBegining(m_tweenAll, forward: true, (int)TWEEN_GROUP.OPEN);
    }

    public bool IsStarted() => m_isStarted;

    /// <summary>It can be chosen now.</summary>
    public bool IsOpend() => m_isStarted && !KyGameUtility.IsPlayingTweenListGroup(m_tweenAll, (int)TWEEN_GROUP.OPEN);
    public bool IsSelected() => m_selectedChoice != SELECT.NONE;
    /// <summary>
    /// True before a start and after the closing tweens; while the options wait or ShowChoice runs
    /// it is false.
    /// </summary>
    public bool IsClosed() => !m_isStarted || (IsSelected() && m_routine is null);

    public void SelectA() => Select(SELECT.A, TWEEN_GROUP.SELECT_OPTION1);
    public void SelectB() => Select(SELECT.B, TWEEN_GROUP.SELECT_OPTION2);

    public void Close()
    {
        m_isStarted = false;
        // The answer is lost here, so it has to be read before.
        m_selectedChoice = SELECT.NONE;
        KyGameUtility.SampleTweenList(m_tweenAll, 0, isFinished: false, (int)TWEEN_GROUP.OPEN);
    }

    public void ResetGame()
    {
        m_isStarted = false;
        m_selectedChoice = SELECT.NONE;
        m_running?.Stop();
        m_routine = null;
        // A tween still running would overwrite the sampled pose, so all four groups stop first.
        // OPEN is sampled last, and its start pose stays where groups share a value.
        for (TWEEN_GROUP group = TWEEN_GROUP.OPEN; group <= TWEEN_GROUP.CLOSE; group++)
            KyGameUtility.StopTweenListGroup(m_tweenAll, (int)group);
        KyGameUtility.SampleTweenList(m_tweenAll, 0, isFinished: false, (int)TWEEN_GROUP.SELECT_OPTION1);
        KyGameUtility.SampleTweenList(m_tweenAll, 0, isFinished: false, (int)TWEEN_GROUP.SELECT_OPTION2);
        KyGameUtility.SampleTweenList(m_tweenAll, 0, isFinished: false, (int)TWEEN_GROUP.OPEN);
    }

    protected override void StartStep() => m_tweenAll = m_goRoot.GetComponentsInChildren<Tweener>(includeInactive: true);

    protected override void EnablingStep()
    {
        if (m_routine is not null) m_running = StartRoutine(m_routine);
    }

    private void Select(SELECT choice, TWEEN_GROUP group)
    {
        m_selectedChoice = choice;
        m_routine = ShowChoice(group);
        m_running = StartRoutine(m_routine);
    }

    private IEnumerator ShowChoice(TWEEN_GROUP group)
    {
        foreach (TWEEN_GROUP next in (TWEEN_GROUP[])[group, TWEEN_GROUP.CLOSE])
        {
            KyGameUtility.SampleTweenList(m_tweenAll, 0, isFinished: false, (int)next);
            KyGameUtility.PlayTweenListGroupBegining(m_tweenAll, forward: true, (int)next);
            while (KyGameUtility.IsPlayingTweenListGroup(m_tweenAll, (int)next)) yield return null;
        }
        // Makes IsClosed true, and keeps EnablingStep from starting these steps again.
        m_routine = null;
    }
}
