/*
 * Draws one rule and, where editable, steps through its allowed values. The switch and both
 * buttons end in SetButtonInteractive, which updates the item, the text and the shared
 * customRuleValue together.
 */
using Main.Common;

namespace Main.Battle.Custom;

/// <summary>A rule's switch and value. One that can be edited writes each change into the custom rule values.</summary>
public sealed class RuleComponent : FixedListPanelComponent<RuleItem>
{
    public bool editable;
    public Toggle tglAvailable = null!;
    public TextLabel txtName = null!, txtValue = null!;
    public Button btnUp = null!, btnDown = null!;

    private int currentIdx;

    public override void SetData(RuleItem item)
    {
        Item = item;
        txtName.Text = item.name;
        tglAvailable.Interactable = editable;
        // When read-only, values holds the one live number that RulePanel put there, and zero
        // means off.
        tglAvailable.SetSilently(editable ? item.available : item.values[0] != 0);
        if (editable)
        {
            // LastIndexOf gives -1 for a value not in the list, which becomes index 0.
            currentIdx = Math.Max(0, Array.LastIndexOf(item.values, item.selectedValue));
            SetButtonInteractive();
            return;
        }
        // A rule that is off shows its selected value instead of 0.
        txtValue.Text = string.Format(item.valueFormatter, tglAvailable.IsOn ? item.values[0] : item.selectedValue);
        btnUp.Interactable = btnDown.Interactable = false;
    }

    public void SetButtonInteractive()
    {
        Item.selectedValue = Item.values.ElementAtOrDefault(currentIdx);
        txtValue.Text = string.Format(Item.valueFormatter, Item.selectedValue);
        // An off rule is stored as 0, while the item remembers its selection.
        KyGameStatus.Instance.customRuleValue[(int)Item.rule] = Item.available ? Item.selectedValue : 0;
        btnDown.Interactable = Item.available && currentIdx > 0;
        btnUp.Interactable = Item.available && currentIdx < Item.values.Length - 1;
    }

    protected override void StartStep()
    {
        if (!editable) return;
        tglAvailable.ValueChanged.Add(isOn =>
        {
            Item.available = isOn;
            SetButtonInteractive();
        });
        btnUp.Click.Add(() => Step(1));
        btnDown.Click.Add(() => Step(-1));
    }

    private void Step(int by)
    {
        // Needs no range check: the buttons are disabled at either end.
        currentIdx += by;
        SetButtonInteractive();
    }
}
