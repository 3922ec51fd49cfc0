/*
 * Counts down, on the row of a player's lounge, the seconds for which his place is kept. FrameStep
 * looks at the clock at most once per intervalTime, and ShowLounge calls UpdateRemainingTime
 * directly when the row gets new data. When a visible countdown runs out, the LoungeItem itself is
 * changed, so the row's data no longer counts the player as joined.
 */
using Network.WebSocket;

namespace Main.Sns.Lounge;

// How long the player can still come back to the lounge.
public sealed partial class LoungeComponent
{
    public SceneObject m_remainingTimeBase = null!;
    public TextLabel m_remainingTime = null!, m_remainingTimeLabel = null!;

    /// <summary>In seconds.</summary>
    public int intervalTime = 1;
    private int showRemainingTime = -1, prevTime;

    private bool IsRemainingTimeVisible => m_remainingTime.SceneObject.ActiveSelf;

    protected override void FrameStep()
    {
        int now = ServerDateTime.Now().ToUnixTime();
        if (now - prevTime < intervalTime) return;
        prevTime = now;
        UpdateRemainingTime();
    }

    private void UpdateRemainingTime()
    {
        if (targetItem is not { type: LoungeItem.Type.Custom, roomId: > 0, joinedFlg: true, returnJoinLimitDate: > 0 } lounge) return;
        int seconds = SecondsLeft(lounge);
        if (seconds >= 0)
        {
            if (seconds == showRemainingTime) return;
            showRemainingTime = seconds;
            SetRemainingTimeVisible(true);
            // 125 seconds read 02:05. There is no hours part: 3700 seconds read 61:40.
            m_remainingTime.Text = $"{seconds / 60:00}:{seconds % 60:00}";
        }
        else if (IsRemainingTimeVisible)
        {
            // The place is given up.
            m_remainingTime.Text = "";
            SetRemainingTimeVisible(false);
            (lounge.joinedFlg, lounge.returnJoinLimitDate) = (false, 0);
            lounge.joinCount--;
            ShowMembers(lounge);
        }
    }

    private void SetRemainingTimeVisible(bool isVisible)
    {
        if (IsRemainingTimeVisible == isVisible) return;
        // Without this, a row used again with the same number of seconds left would return early
        // in UpdateRemainingTime and stay hidden.
        if (!isVisible) showRemainingTime = -1;
        m_remainingTimeBase.SetActive(isVisible);
        m_remainingTime.SceneObject.SetActive(isVisible);
        m_remainingTimeLabel.SceneObject.SetActive(isVisible);
        m_joinedIcon.SetActive(isVisible);
    }
}
