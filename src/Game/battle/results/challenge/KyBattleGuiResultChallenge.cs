namespace Vandrix;

/// <summary>Says whether the challenge was achieved.</summary>
public sealed class KyBattleGuiResultChallenge : YbComponent
{
    public SceneObject m_goSuccess = null!, m_goFail = null!;
    public TextLabel m_txtChallenge = null!;

    /// <summary>The condition counts only in a battle that was won.</summary>
    internal static bool IsAchieved => KyBattleController.IsPlayerWon() && KyBattleController.IsChallengeSuccess;

    internal static void Show(SceneObject success, SceneObject failure, TextLabel rule)
    {
        success.SetActive(IsAchieved);
        failure.SetActive(!IsAchieved);
        if (KyBattleController.RuleText is { Length: > 0 } text) rule.Text = text;
    }

    protected override void _onStart() => Show(m_goSuccess, m_goFail, m_txtChallenge);
}
