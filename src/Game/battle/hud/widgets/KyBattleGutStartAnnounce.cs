namespace Vandrix;

/// <summary>Tells the battle's rule, where it has one of its own.</summary>
public sealed class KyBattleGutStartAnnounce : YbComponent
{
    public TextLabel m_txt = null!;

    protected override void _onStart()
    {
        if (!string.IsNullOrEmpty(KyBattleController.RuleText)) m_txt.ReplaceText(KyBattleController.RuleText);
    }
}
