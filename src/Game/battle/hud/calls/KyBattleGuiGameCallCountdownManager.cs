/*
 * Shows the last seconds as they come, no number twice, with two sets of tweens that start anew
 * for each. FrameStep compares the clock, rounded up, with the last number shown; when m_tweenList
 * ends, the objects of both sets are hidden.
 */
using System.Globalization;

namespace Vandrix;

/// <summary>Counts the last seconds of a battle down, from 9 to 1.</summary>
public sealed class KyBattleGuiGameCallCountdownManager : Component
{
    public Tweener[] m_tweenList = [];

    /// <summary>These go there and back.</summary>
    public Tweener[] m_twPingPongList = [];
    public TextLabel m_txtTime = null!;
    /// <summary>
    /// The last number shown. It starts at 10 and only falls, so 9 is the first that can appear:
    /// 8.4 seconds left count as 9, while 9.5 count as 10 and show nothing.
    /// </summary>
    private int m_dispTime = 10;

    protected override void StartStep()
    {
        KyGameUtility.RegistTweenListEndCallback(m_tweenList, () => SetShown(false));
        KyGameUtility.RegistTweenListEndCallback(m_twPingPongList, TurnBack);
    }

    protected override void FrameStep()
    {
        if (!KyBattleController.IsValid) return;
        int seconds = (int)MathF.Ceiling(KyBattleController.GameTimer);
        if (seconds <= 0 || seconds >= m_dispTime) return;
        m_dispTime = seconds;
        m_txtTime.Text = seconds.ToString(CultureInfo.InvariantCulture);
        SetShown(true);
        KyGameUtility.PlayTweenListBegining(m_tweenList, true);
        KyGameUtility.PlayTweenListBegining(m_twPingPongList, true);
    }

    private void TurnBack()
    {
        // Only the end of the way there starts the way back; without the check, the end of the way
        // back would start it again.
        if (m_twPingPongList[0].IsForward) KyGameUtility.PlayTweenListBegining(m_twPingPongList, false);
    }

    private void SetShown(bool isShown)
    {
        foreach (Tweener tween in m_tweenList) tween.SceneObject.SetActive(isShown);
        foreach (Tweener tween in m_twPingPongList) tween.SceneObject.SetActive(isShown);
    }
}
