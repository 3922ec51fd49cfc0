using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// How far the competition is, and how long the next step takes.
public sealed partial class CompeInfoComponent
{
    private static readonly TimeSpan s_countdownBeforeStart = TimeSpan.FromHours(1), s_littleTime = TimeSpan.FromMinutes(5);

    /// <summary>Shown before the results are out, to all who can still come in.</summary>
    public SceneObject m_goTime = null!;

    /// <summary>Says what the countdown leads to.</summary>
    public TextLabel m_txtTimePrefix = null!;

    /// <summary>The countdown or the day of the start, and the countdown in its last minutes.</summary>
    public TextLabel m_txtTimeLeft = null!, m_txtLittleTimeLeft = null!;

    /// <summary>Stands behind the day of the start.</summary>
    public TextLabel m_txtTimeSuffix = null!;
    public SceneObject m_goEnd = null!, m_goStarted = null!, m_goGrayout = null!;

    public void UpdateTimeLeft()
    {
        DateTime now = ServerDateTime.Now();
        bool isOver = Item.IsRewarded, canEnter = isOver || Item.CompeRoomInfo.isJoined || now < Item.StartDate;
        bool hasResult = now >= Item.ResultDate;
        m_goEnd.SetActive(isOver || (!canEnter && hasResult));
        m_goStarted.SetActive(!canEnter && !hasResult);
        m_goGrayout.SetActive(!canEnter);
        m_btnTop.Interactable = canEnter;
        m_goTime.SetActive(canEnter && !isOver);
        if (canEnter && !isOver) ShowTime(now);
    }

    private void ShowTime(DateTime now)
    {
        bool isNear = Item.StartDate - now < s_countdownBeforeStart;
        m_txtTimePrefix.SceneObject.SetActive(isNear);
        m_txtTimeSuffix.SceneObject.SetActive(!isNear);
        if (!isNear)
        {
            ShowTime($"{Item.StartDate:M'/'d HH':'mm}", isLittle: false);
            return;
        }
        (TEXT_ID_MAIN label, DateTime goal) = now < Item.StartDate ? (TX_COMPE_LIST_TO_START, Item.StartDate)
            : now < Item.EndDate ? (TX_COMPE_LIST_TO_END, Item.EndDate)
            : (TX_COMPE_LIST_AGGREGATE, Item.ResultDate);
        TimeSpan left = goal > now ? goal - now : TimeSpan.Zero;
        m_txtTimePrefix.Text = GetText(label);
        ShowTime($"{left:hh':'mm':'ss}", left <= s_littleTime);
    }

    private void ShowTime(string time, bool isLittle)
    {
        m_txtTimeLeft.SceneObject.SetActive(!isLittle);
        m_txtLittleTimeLeft.SceneObject.SetActive(isLittle);
        (isLittle ? m_txtLittleTimeLeft : m_txtTimeLeft).Text = time;
    }
}
