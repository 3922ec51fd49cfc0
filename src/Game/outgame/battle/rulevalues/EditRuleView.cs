/*
 * Lets the player edit the custom rule values in a panel, which is refilled before each display.
 * Two buttons apply the competition or default preset, and GetRules hands out the panel's own
 * items, not copies.
 */
using Main.Common;

namespace Main.Battle.Custom;

/// <summary>Sets the numbers of a custom battle directly, without lists that are kept.</summary>
public sealed class EditRuleView : MainContentView
{
    public RulePanel panel = null!;
    public Button btnCompetitionRule = null!, btnDefaultRule = null!;

    public List<RuleItem> GetRules() => panel.GetRules();

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        panel.SetData();
        return base.BeforeDisplay(preview);
    }

    protected override void StartStep()
    {
        btnCompetitionRule.Click.Add(panel.SetCompetitionRule);
        btnDefaultRule.Click.Add(panel.SetDefaultRule);
        base.StartStep();
    }
}
