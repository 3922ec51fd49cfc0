/*
 * Polls the battle's phase each frame and switches the fireworks to match. Until the countdown,
 * each team's staging set is lit once, when its camera plays; from then on only the permanent sets
 * stay on.
 */
namespace Vandrix;

/// <summary>Lets off a team's fireworks while it is shown, and those of both during the game.</summary>
public sealed class KyStageFireworkManager : Component
{
    public SceneObject? m_goPermanentBlue, m_goPermanentRed, m_goStagingBlue, m_goStagingRed;

    private bool isPlayStagingBlue, isPlayStagingRed;

    protected override void StartStep()
    {
        if (!KyBattleController.IsValid) SceneObject.SetActive(false);
    }

    protected override void FrameStep()
    {
        if (KyBattleController.IsCountdown || KyBattleController.IsGameStarted)
        {
            YbUtility.SetIsSceneObjectActiveParams(true, m_goPermanentBlue, m_goPermanentRed);
            // Switches off its own object too, which ends this polling; the return keeps the team
            // cameras from being asked in the same frame.
            YbUtility.SetIsSceneObjectActiveParams(false, m_goStagingBlue, m_goStagingRed, SceneObject);
            return;
        }
        if (KyBattleController.IsTeamAppearance)
        {
            YbUtility.SetIsSceneObjectActive(m_goPermanentBlue, false);
            YbUtility.SetIsSceneObjectActive(m_goPermanentRed, false);
        }
        if (KyBattleController.IsPlayTeamCameraBlue()) LetOff(m_goStagingBlue, ref isPlayStagingBlue);
        if (KyBattleController.IsPlayTeamCameraRed()) LetOff(m_goStagingRed, ref isPlayStagingRed);
    }

    /// <summary>
    /// The flag, one for each team, lets the set be switched on only once.
    /// </summary>
    private static void LetOff(SceneObject? fireworks, ref bool isDone)
    {
        if (!isDone) YbUtility.SetIsSceneObjectActive(fireworks, true);
        isDone = true;
    }
}
