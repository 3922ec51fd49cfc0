namespace Vandrix;

/// <summary>
/// Shows the one of its banners that tells how the battle has ended: for the player, or for a watcher which side has won.
/// </summary>
public sealed class OutcomeBanner : Component
{
    public SceneObject m_win = null!, m_lose = null!, m_draw = null!, m_blueWins = null!, m_redWins = null!;

    protected override void CreationStep()
    {
        int winner = KyBattleController.WinnerGroupId;
        if (winner == KyGameDefine.GAME_RESULT_DRAW) m_draw.SetActive(true);
        else if (KyBattleController.IsReplayOrSpectate()) (winner == (int)EGroupId.Blue ? m_blueWins : m_redWins).SetActive(true);
        else (KyBattleController.IsPlayerWon() ? m_win : m_lose).SetActive(true);
    }
}
