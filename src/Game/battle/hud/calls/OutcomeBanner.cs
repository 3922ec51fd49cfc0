namespace Vandrix;

/// <summary>
/// Shows the one of its banners that tells how the battle has ended: for the player, or for a watcher which side has won.
/// A fanfare takes the place of the battle's music, and the result's music follows it.
/// </summary>
public sealed class OutcomeBanner : Component
{
    private const string WinJingle = "se_game_jingle_win00", LoseJingle = "se_game_jingle_lose00", DrawJingle = "se_game_jingle_draw00";
    private const string WinMusic = "bgm_result01", OtherMusic = "bgm_result02";
    private const float JingleDelay = 0.6f, MusicDelay = 3;

    public SceneObject m_win = null!, m_lose = null!, m_draw = null!, m_blueWins = null!, m_redWins = null!;

    protected override void CreationStep()
    {
        int winner = KyBattleController.WinnerGroupId;
        if (winner == KyGameDefine.GAME_RESULT_DRAW) Announce(m_draw, DrawJingle);
        else if (KyBattleController.IsReplayOrSpectate()) Announce(winner == (int)EGroupId.Blue ? m_blueWins : m_redWins, WinJingle);
        else if (KyBattleController.IsPlayerWon()) Announce(m_win, WinJingle);
        else Announce(m_lose, LoseJingle);
    }

    private static void Announce(SceneObject banner, string jingle)
    {
        banner.SetActive(true);
        KyAudioManager.StopBgm();
        KyAudioManager.PlayJingle(jingle, JingleDelay);

        // The next call may replace this one before the fanfare is over.
        string music = jingle == WinJingle ? WinMusic : OtherMusic;
        KyBattleGuiController.Instance.CallAfterTime(MusicDelay, () => KyAudioManager.PlayBgm(music));
    }
}
