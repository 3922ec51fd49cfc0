/*
 * Shows one sign for the state of the joined competition: minutes to the start, or one of four
 * images. SetState stores the competition and draws it; from creation on, Progress runs each
 * second, moves the stored competition's state on by the server's clock and calls SetState again.
 */
using common;
using Main.CacheData;
using Network.WebSocket;

namespace Main.Competition;

/// <summary>Shows in the footer how far a joined competition has come. The cached competition goes on with it, by the clock.</summary>
public sealed class CompeProgressImage : Component
{
    public SceneObject m_goCountdown = null!;
    public TextLabel m_txtCountdown = null!;
    public LayoutGroup m_layoutCountdown = null!;
    public Image m_imgJoin = null!, m_imgStart = null!, m_imgAggregate = null!, m_imgFinish = null!;

    private ObservableUserData.CompeJoinInfo? m_compeJoinInfo;
    /// <summary>
    /// Set only while recruiting, just before ShowMinutesToStart reads it.
    /// </summary>
    private DateTime m_startTime;

    /// <param name="aCompeJoinInfo">none shows nothing</param>
    public void SetState(ObservableUserData.CompeJoinInfo? aCompeJoinInfo)
    {
        // Hiding first ensures that a sign from the previous state does not remain beside the new
        // one.
        HideAll();
        m_compeJoinInfo = aCompeJoinInfo;
        if (aCompeJoinInfo is not { CompeRoom: { } room }) return;
        switch (room.competitionState)
        {
            case CompetitionState.STATE_RECRUIT:
                m_startTime = ServerDateTime.FromUnixTime(room.competitionStartTime);
                ShowMinutesToStart();
                break;
            case CompetitionState.STATE_BATTLE:
                (room.IsOwnerAndDontBattle() ? m_imgStart : m_imgJoin).Enabled = true;
                break;
            case CompetitionState.STATE_AGGREGATE:
                m_imgAggregate.Enabled = true;
                break;
            case CompetitionState.STATE_FINISH:
                m_imgFinish.Enabled = true;
                break;
        }
    }

    protected override void CreationStep()
    {
        HideAll();
        Streams.Every(1).Subscribe(_ => Progress()).BindTo(this);
    }

    private void HideAll()
    {
        m_imgJoin.Enabled = m_imgStart.Enabled = m_imgAggregate.Enabled = m_imgFinish.Enabled = false;
        m_goCountdown.SetActive(false);
    }

    /// <summary>
    /// Rounds up, so 61 seconds show as 2 and 60 as 1.
    /// </summary>
    private void ShowMinutesToStart()
    {
        m_goCountdown.SetActive(true);
        m_txtCountdown.Text = ((int)Math.Ceiling((m_startTime - ServerDateTime.Now()).TotalMinutes)).ToString();
        // The layout is updated a frame after the text has changed.
        Streams.NextFrame().Subscribe(_ => m_layoutCountdown.UpdateLayout()).BindTo(this);
    }

    /// <summary>
    /// SetStateAt changes the shared object itself, not a copy. Without a room there is nothing to
    /// move on, and the footer stays empty.
    /// </summary>
    private void Progress()
    {
        if (m_compeJoinInfo is not { CompeRoom: not null } info) return;
        info.SetStateAt(ServerDateTime.Now().ToUnixTime());
        SetState(info);
    }
}
