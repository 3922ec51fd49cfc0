/*
 * Opens as a read-only window whose panel is refilled with the current rule values each time, and
 * starts out hidden.
 */
using Main.Battle.Custom;

namespace Main.Windows;

/// <summary>Shows the numbers of the next custom battle.</summary>
public sealed class CustomRuleView : BaseWindow<List<RuleItem>>
{
    public RulePanel panel = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(List<RuleItem> item) => panel.SetData(item);
}
