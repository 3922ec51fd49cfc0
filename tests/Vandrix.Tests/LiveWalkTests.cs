using Engine.Testing;
using Engine.Ui;

namespace Vandrix.Tests;

public sealed class LiveWalkTests
{
    [Test]
    public void Lines_are_played_as_they_come_and_those_behind_a_failure_are_left_out()
    {
        using var data = new TemporaryData();
        using var stage = new Stage(400, 400);
        int taps = 0;
        var canvas = new SceneObject("Canvas", typeof(RectTransform), typeof(Canvas), typeof(GraphicRaycaster));
        var button = new SceneObject("Go", typeof(RectTransform), typeof(Image), typeof(Button));
        button.Transform.SetParent(canvas.Transform, false);
        button.GetComponent<Button>()!.Click.Add(() => taps++);

        string file = Path.Combine(data.Root, "ben.walk");
        using var report = new StringWriter { NewLine = "\n" };
        var live = new LiveWalk(file, report);
        Play();
        Write("tap Go\nta");
        Assert.That((taps, report.ToString()), Is.EqualTo((1, "ok tap Go\n")), "half a line waits for its end");
        Write("p Go\ntap Nobody within 5\ntap Go\n");
        Assert.That((taps, report.ToString().Split('\n')[2]),
            Is.EqualTo((2, "failed tap Nobody within 5: 1: tap Nobody within 5: it is not shown after 5 frames")));
        Write("dance\ntap Go\n");
        Assert.That(taps, Is.EqualTo(2));
        Write("tap Go\n");
        Assert.That(taps, Is.EqualTo(3));

        void Write(string text)
        {
            File.AppendAllText(file, text);
            Play();
        }

        void Play()
        {
            for (int frame = 0; frame < 60; frame++)
            {
                stage.Step();
                live.Look();
            }
        }
    }
}
