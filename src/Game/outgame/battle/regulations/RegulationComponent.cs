namespace Main.Battle.Common;

/// <summary>A rule with a value that is stepped through, or with nothing but its switch.</summary>
public class RegulationComponent : RegulationRow
{
    public Button btnUp = null!, btnDown = null!;

    /// <summary>Its parent holds the value with both buttons.</summary>
    public TextLabel txtValue = null!;

    private int Step => Array.LastIndexOf(Item.values, Item.selectedValue);

    protected override void StartStep()
    {
        base.StartStep();
        btnUp.Click.Add(() => GoTo(Step + 1));
        btnDown.Click.Add(() => GoTo(Step - 1));
    }

    protected override void Refresh()
    {
        // A saved value may be one that the table offers no more.
        if (Item.editable && Step < 0) Item.selectedValue = Item.defaultValue;
        if (Item is { editable: true, available: true }) Regulation.SetValue(Item.selectedValue);
        txtValue.Transform.Parent!.SceneObject.SetActive(Item.valueFormatter.Length > 0);
        txtValue.Text = Item.ValueText;
        btnUp.Interactable = Item is { editable: true, available: true } && Step < Item.values.Length - 1;
        btnDown.Interactable = Item is { editable: true, available: true } && Step > 0;
    }

    private void GoTo(int step)
    {
        if (!Item.editable || (uint)step >= Item.values.Length) return;
        Item.selectedValue = Item.values[step];
        Refresh();
        TellPanel();
    }
}
