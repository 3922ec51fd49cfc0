using Main.Common;

namespace Main.Account.Analyze;

/// <summary>The list of the heroes' ratios.</summary>
public sealed class HeroReportPanel : CustomListView<HeroReportComponent, HeroReportItem>;

/// <summary>A hero's row of ratios, in which the best of each column stands out.</summary>
public sealed class HeroReportComponent : CustomListViewItem<HeroReportItem>
{
    public Image imgHero = null!;

    /// <summary>Each lies on a plate, its parent.</summary>
    public TextLabel[] txtValues = [];

    /// <summary>For the plates and the texts: the usual one, and that of the best.</summary>
    public Color[] colText = [];
    public int[] fontSize = [];

    public override void SetData(HeroReportItem item)
    {
        Item = item;
        disposables.Add(imgHero.ShowLoaded(item.hero.UiManMenu()));
        for (int column = 0; column < txtValues.Length; column++)
        {
            TextLabel label = txtValues[column];
            int look = item.Shown.bestFlags[column] ? 1 : 0;
            label.Text = item.Shown.values[column] is { } value ? $"{value:f2}" : "-";
            label.FontSize = fontSize[look];
            label.Transform.Parent!.GetComponent<Image>()!.Color = colText[look];
        }
    }
}
