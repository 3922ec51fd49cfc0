/*
 * Keeps the number of players in each team and writes it out with the total and the limit. Init
 * must come first, because it sets the capacity that UpdateMember caps the counts with. UpdateView
 * recounts from the state's member list and decides whether the circle is seen, while UpdateMember
 * also takes counts directly.
 */
using common;

namespace Main.Competition;

/// <summary>Shows how many have joined each team while a competition takes players, and which team is the player's.</summary>
public sealed class CompeTopEntryCircle : Component
{
    public TextLabel m_txtEntryNumTotal = null!, m_txtEntryLimitTotal = null!, m_txtEntryNumBlue = null!, m_txtEntryNumRed = null!;
    public SceneObject m_goYourTeamMarkBlue = null!, m_goYourTeamMarkRed = null!;

    /// <summary>Says that the teams will be mixed.</summary>
    public TextLabel m_txtDivisionNotice = null!;

    private int m_blueTeamNum, m_redTeamNum, m_teamCapacity;

    private int m_totalNum => m_blueTeamNum + m_redTeamNum;

    public void Init(CompeTopState aState)
    {
        int capacity = aState.RoomInfo?.capacity ?? 0;
        // Must be set before Count, or the counts would be capped by the old capacity. Without a
        // room it is 0, and so are the counts.
        m_teamCapacity = capacity / 2;
        m_txtEntryLimitTotal.Text = capacity.ToString();
        Count(aState);
        MarkTeam(aState.MyTeam);
        // Stays hidden until UpdateView finds the room recruiting.
        SceneObject.SetActive(false);
    }

    public void UpdateView(CompeTopState aState)
    {
        SceneObject.SetActive(aState.RoomInfo?.competitionState == CompetitionState.STATE_RECRUIT);
        Count(aState);
        MarkTeam(aState.MyTeam);
        m_txtDivisionNotice.Enabled = aState.RoomInfo?.distType == TeamDistributeType.DIST_RANDOM;
    }

    public void UpdateMember(int aBlueTeamNum, int aRedTeamNum)
    {
        // Each team is capped by itself and the total adds the capped values: with a capacity of
        // 10, counts of 7 and 3 show 5, 3 and 8.
        m_blueTeamNum = Math.Min(aBlueTeamNum, m_teamCapacity);
        m_redTeamNum = Math.Min(aRedTeamNum, m_teamCapacity);
        m_txtEntryNumTotal.Text = m_totalNum.ToString();
        m_txtEntryNumBlue.Text = m_blueTeamNum.ToString();
        m_txtEntryNumRed.Text = m_redTeamNum.ToString();
    }

    private void Count(CompeTopState state) =>
        UpdateMember(SizeOf(state, CompetitionTeam.TEAM_BLUE), SizeOf(state, CompetitionTeam.TEAM_RED));

    private static int SizeOf(CompeTopState state, CompetitionTeam team) => state.Member?.Count(member => member.team == team) ?? 0;

    private void MarkTeam(CompetitionTeam team)
    {
        m_goYourTeamMarkBlue.SetActive(team == CompetitionTeam.TEAM_BLUE);
        m_goYourTeamMarkRed.SetActive(team == CompetitionTeam.TEAM_RED);
    }
}
