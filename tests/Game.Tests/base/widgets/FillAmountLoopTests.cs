/*
 * Runs a gauge through a list of stretches, each given as start, end and maximum, and watches the
 * picture, the two labels and the callbacks. The labels are set on the component before Begin,
 * which works on the component already present on the image. Stepping the stage then moves the
 * gauge along.
 */
namespace Game.Tests;

/// <summary>A gauge that fills up in several stretches.</summary>
public sealed class FillAmountLoopTests
{
    [Test]
    public void Gauge_begins_anew_with_each_stretch_and_stops_in_the_last()
    {
        using var stage = new Stage();
        var image = new SceneObject("Gauge").AddComponent<Image>();
        var number = new SceneObject("Number").AddComponent<TextLabel>();
        var maximum = new SceneObject("Maximum").AddComponent<TextLabel>();
        var tween = image.SceneObject.AddComponent<uTweenFillAmountLoop>();
        (tween.txtNmerator, tween.txtDenominator) = (number, maximum);
        int fills = 0, ends = 0;
        // The first stretch goes from 30 to 100 of 100, the last from 0 to 50 of 150, so the
        // picture must come to rest at 50 / 150, a third.
        uTweenFillAmountLoop.Begin(image, [(30, 100, 100), (0, 100, 120), (0, 50, 150)], "{0} P", 0.5f, 0.1f);
        tween.onFill.Add(() => fills++);
        tween.Finished.Add(() => ends++);
        Assert.That((maximum.Text, tween.value), Is.EqualTo(("100 P", 30)));

        var seen = new List<(string, float)>();
        for (int frame = 0; frame < 60; frame++)
        {
            stage.Step();
            // Notes the fill in the first frame of each new maximum, which shows whether the gauge
            // started again from low.
            if (seen.Count == 0 || seen[^1].Item1 != maximum.Text) seen.Add((maximum.Text, image.FillAmount));
        }
        Assert.That(seen.Select(static s => s.Item1), Is.EqualTo(new[] { "100 P", "120 P", "150 P" }));
        Assert.That(seen[1].Item2, Is.LessThan(0.2f), "it begins anew");
        Assert.That(image.FillAmount, Is.EqualTo(1 / 3f).Within(1e-5f));
        Assert.That((number.Text, tween.Enabled, ends), Is.EqualTo(("50 P", false, 1)));
        Assert.That(fills, Is.GreaterThanOrEqualTo(1));
    }

    [Test]
    public void Without_a_duration_it_shows_the_end_at_once()
    {
        using var stage = new Stage();
        var image = new SceneObject("Gauge").AddComponent<Image>();
        uTweenFillAmountLoop tween = uTweenFillAmountLoop.Begin(image, [(0, 3, 4)], "{0}", 0, 0);
        Assert.That((image.FillAmount, tween.value, tween.Enabled), Is.EqualTo((0.75f, 3, false)));
        // An empty list is refused, and the value reached before stays in place.
        Assert.That(() => tween.Fromtodenomi = [], Throws.InstanceOf<ArgumentOutOfRangeException>());
        Assert.That(tween.value, Is.EqualTo(3));
    }
}
