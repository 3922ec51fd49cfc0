/*
 * Shows the time left in the current phase of a competition and calls back once when it runs out.
 * Init stores the three goals and the callback, and UpdateView picks the caption and starts the
 * count. A tick each second then lets UpdateTime choose the goal by the room's state, so a change
 * of state needs UpdateView for its caption. Reaching the goal stops the count until Init or
 * UpdateView starts it again.
 */
using common;
using Network.WebSocket;

namespace Main.Competition;

/// <summary>Counts down to a competition's start, end or result.</summary>
public sealed class CompeTopCountdown : Component
{
    private const double JustBeforeSeconds = 6;

    public TextLabel m_txtCaption = null!, m_txtCountdown = null!;

    /// <summary>Lets the time blink.</summary>
    public ColorTween m_twJustBefore = null!;
    public Color m_colNormal = Color.White, m_colAggregate = Color.White;

    private DateTime m_startTime, m_endTime, m_resultTime;
    private CompeTopState m_state = null!;
    private Action? m_onFinishCount;
    private bool m_isExec;

    public void Init(CompeTopState aState, Action aOnFinishCount)
    {
        // The result is due COMPE_AGGREGATE_TIME minutes after the end; the other overload takes a
        // known result time instead.
        DateTime end = EndOf(aState.RoomInfo!);
        Init(aState, aOnFinishCount, end.AddMinutes(KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_AGGREGATE_TIME).param1));
    }

    public void Init(CompeTopState aState, Action aOnFinishCount, DateTime aResultTime)
    {
        CompetitionRoom room = aState.RoomInfo!;
        m_state = aState;
        m_onFinishCount = aOnFinishCount;
        m_startTime = ServerDateTime.FromUnixTime(room.competitionStartTime);
        m_endTime = EndOf(room);
        m_resultTime = aResultTime;
        m_isExec = true;
        UpdateView(aState);
    }

    public void UpdateView(CompeTopState aState)
    {
        m_state = aState;
        CompetitionState? state = aState.RoomInfo?.competitionState;
        // Without a room or a state, the caption, the visibility and the running flag stay as they
        // were.
        if (state is null or CompetitionState.STATE_NONE) return;
        TEXT_ID_MAIN? caption = state switch
        {
            CompetitionState.STATE_RECRUIT => TEXT_ID_MAIN.TX_COMPE_TOP_COUNT_TO_START,
            CompetitionState.STATE_BATTLE => TEXT_ID_MAIN.TX_COMPE_TOP_COUNT_TO_END,
            CompetitionState.STATE_AGGREGATE => TEXT_ID_MAIN.TX_COMPE_TOP_COUNT_AGGREGATE,
            _ => null,
        };
        SceneObject.SetActive(caption is not null);
        if (caption is not { } text) return;
        m_txtCaption.Text = KyMasterDataText.GetText(text);
        m_isExec = true;
        // Shows the time without waiting for the next tick. If the goal has already passed, the
        // callback runs inside this call.
        UpdateTime();
    }

    public void StopCount() => m_isExec = false;
    public void ClearCount() => m_txtCountdown.Text = "0:00";

    protected override void StartStep() => Streams.Every(1).Subscribe(_ => UpdateTime()).BindTo(this);
    protected override void DestructionStep() => StopCount();

    private static DateTime EndOf(CompetitionRoom room) =>
        ServerDateTime.FromUnixTime(room.competitionStartTime).AddMinutes(room.competitionTermMinutes);

    private void UpdateTime()
    {
        // Also keeps ticks before Init away from m_state, which is still null then.
        if (!m_isExec) return;
        DateTime? goal = m_state.RoomInfo?.competitionState switch
        {
            CompetitionState.STATE_RECRUIT => m_startTime,
            CompetitionState.STATE_BATTLE => m_endTime,
            CompetitionState.STATE_AGGREGATE => m_resultTime,
            _ => null,
        };
        TimeSpan left = goal is { } time ? time - ServerDateTime.Now() : TimeSpan.Zero;
        bool isAggregating = m_state.RoomInfo?.competitionState == CompetitionState.STATE_AGGREGATE;
        ShowColour(isAggregating, isBlinking: goal is not null && !isAggregating && left.TotalSeconds < JustBeforeSeconds);
        if (goal is null) return;
        if (left > TimeSpan.Zero)
        {
            // Minutes are not split into hours: 90 minutes read 90:00, and 125.4 seconds read
            // 2:05. The last fraction of a second reads 0:00 before the count is over.
            m_txtCountdown.Text = $"{(long)left.TotalMinutes}:{left.Seconds:00}";
            return;
        }
        ClearCount();
        // Cleared before the callback, so that a callback which starts a new count is not undone
        // afterwards.
        m_isExec = false;
        m_onFinishCount?.Invoke();
    }

    private void ShowColour(bool isAggregating, bool isBlinking)
    {
        m_twJustBefore.Enabled = isBlinking;
        // While blinking, the colour is left to the tween; writing it here would disturb the
        // blinking.
        if (!isBlinking) m_txtCountdown.Color = isAggregating ? m_colAggregate : m_colNormal;
    }
}
