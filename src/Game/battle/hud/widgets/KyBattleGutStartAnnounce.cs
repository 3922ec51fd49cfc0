namespace Vandrix;

/// <summary>Tells the battle's rule, where it has one of its own. Who only watches is told the team that he follows, and no rule.</summary>
public sealed class KyBattleGutStartAnnounce : YbComponent
{
    public TextLabel m_txt = null!;
    public SceneObject[] m_forPlayers = [], m_forWatchers = [];

    protected override void _onStart()
    {
        bool isWatched = KyBattleController.IsReplayOrSpectate();
        m_forPlayers.SetActive(!isWatched);
        m_forWatchers.SetActive(isWatched);
        if (!string.IsNullOrEmpty(KyBattleController.RuleText)) m_txt.ReplaceText(KyBattleController.RuleText);
    }
}
