/*
 * Runs the teams' counts up in two steps and turns points into labels and graph fills.
 * IncreasePoint starts the tweens, ShowPoints draws one team's value, and m_winTeam decides who
 * runs on in the second step and whose share the rings show.
 */
using common;
using Main.Util;

namespace Main.Competition;

// The counts, and the graph that the two teams share.
public sealed partial class CompeTopResultEffect
{
    public TextLabel[] m_txtPointBlue = [], m_txtPointRed = [];
    public ValueTween m_twPointBlue = null!, m_twPointRed = null!;
    public Image m_imgGraphBlue = null!, m_imgGraphRed = null!;

    /// <summary>They show the winner's share.</summary>
    public Image[] m_imgResultGraph = [];

    private int m_totalPoint => m_blueTeamPoint + m_redTeamPoint;

    /// <summary>A step of the show.</summary>
    public void IncreasePoint()
    {
        // Both teams first climb to the lower score, which keeps the winner hidden. With 12
        // against 20 both run to 12, then red alone runs from 12 to 20.
        int common = Math.Min(m_blueTeamPoint, m_redTeamPoint);
        Run(m_twPointBlue, 0, common, m_increaseDurationFirst);
        Run(m_twPointRed, 0, common, m_increaseDurationFirst);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_COMP_GRAPH00);
        Streams.Timer(m_increaseDurationFirst).Subscribe(_ =>
        {
            // With no winner neither count runs on, but the second sound is still played.
            if (m_winTeam == CompetitionTeam.TEAM_RED) Run(m_twPointRed, common, m_redTeamPoint, m_increaseDurationSecond);
            else if (m_winTeam == CompetitionTeam.TEAM_BLUE) Run(m_twPointBlue, common, m_blueTeamPoint, m_increaseDurationSecond);
            HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_COMP_GRAPH01);
        }).BindTo(this);
    }

    private static void StandStill(ValueTween tween, float value)
    {
        // Switched off first, so a running tween does not overwrite the value.
        tween.Enabled = false;
        tween.Value = value;
    }

    private static void Run(ValueTween tween, float from, float to, float seconds)
    {
        tween.From = from;
        tween.To = to;
        tween.Duration = seconds;
        tween.PlayFromStart();
    }

    private void ShowPoints(CompetitionTeam team, float points)
    {
        bool isBlue = team == CompetitionTeam.TEAM_BLUE;
        foreach (TextLabel text in isBlue ? m_txtPointBlue : m_txtPointRed) text.Text = ((int)points).ToString();
        // 12 points of 32 fill 0.375 of the graph. Without any points the share is 0, which avoids
        // dividing by zero.
        float share = m_totalPoint > 0 ? points / m_totalPoint : 0;
        (isBlue ? m_imgGraphBlue : m_imgGraphRed).FillAmount = share;
        // The loser's points must not reach the rings.
        if (m_winTeam != team) return;
        foreach (Image ring in m_imgResultGraph) ring.FillAmount = share;
    }

    private void ColourRings()
    {
        foreach (Image ring in m_imgResultGraph)
        {
            ring.FillClockwise = m_winTeam == CompetitionTeam.TEAM_RED;
            ring.Color = m_winTeam == CompetitionTeam.TEAM_BLUE ? m_blueTeamColor : m_redTeamColor;
        }
    }
}
