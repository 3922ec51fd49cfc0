namespace Game.Tests;

/// <summary>The controls of the screens that try out the platform.</summary>
public sealed class ExampleScreenTests
{
    [TestCase(1080, 1920, 20, 20, 30, 40, 20, 6)]
    [TestCase(540, 960, 12, 20, 17, 25, 19, 8)]
    [TestCase(600, 1024, 15, 20, 13, 20, 20, 10)]
    public void Sizes_fit_the_screen(int width, int height, params int[] sizes)
    {
        using var stage = new Stage(width, height);
        (ORVGUI.LabelFontSize, ORVGUI.BoxFontSize, ORVGUI.SelectionGridBoxFontSize) = (15, 20, 13);
        (ORVGUI.ButtonFontSize, ORVGUI.TextAreaFontSize, ORVGUI.ButtonHeightRatio) = (20, 20, 10);
        ORVGUI.ApplyResolution();
        Assert.That(new[]
        {
            ORVGUI.LabelFontSize, ORVGUI.BoxFontSize, ORVGUI.SelectionGridBoxFontSize, ORVGUI.ButtonFontSize, ORVGUI.TextAreaFontSize,
            ORVGUI.ButtonHeightRatio,
        }, Is.EqualTo(sizes));
    }
}
