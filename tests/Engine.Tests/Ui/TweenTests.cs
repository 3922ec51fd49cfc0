using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class TweenTests
{
    private static ValueTween Tween(float duration, LoopStyle style = LoopStyle.Once, float delay = 0)
    {
        var tween = new SceneObject("tween").AddComponent<ValueTween>();
        (tween.From, tween.To, tween.Duration, tween.Delay, tween.Style) = (0, 1, duration, delay, style);
        return tween;
    }

    [Test]
    public void A_single_run_writes_its_end_then_disables_itself_then_tells()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(0.2f);
        var seen = new List<string>();
        tween.Changed.Add(v => seen.Add($"{v:0.00}"));
        tween.Finished.Add(() => seen.Add($"{tween.Enabled} {tween.Value}"));
        stage.Step(7);
        Assert.That(seen, Is.EqualTo(new[] { "0.00", "0.17", "0.33", "0.50", "0.67", "0.83", "1.00", "False 1" }));
        seen.Clear();
        tween.PlayFromStart(forward: false);
        stage.Step(7);
        Assert.That(seen[0], Is.EqualTo("1.00"));
        Assert.That(seen[^1], Is.EqualTo("False 0"), "the end is told backwards too");
    }

    [Test]
    public void A_handler_of_the_end_may_play_the_tween_again_at_once()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(0.1f);
        int ends = 0;
        tween.Finished.Add(() => { if (++ends < 3) tween.PlayFromStart(ends % 2 == 0); });
        stage.Step(4 + 3 + 2);
        Assert.That((ends, tween.Enabled), Is.EqualTo((2, true)));
        stage.Step();
        Assert.That((ends, tween.Enabled, tween.Value), Is.EqualTo((3, false, 1f)), "nine frames of way for three runs of 0.1 s");
    }

    [Test]
    public void Nothing_is_written_during_the_delay_and_each_start_has_it()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(0.1f, delay: 0.1f);
        tween.Value = 7;
        stage.Step(3);
        Assert.That(tween.Value, Is.EqualTo(7));
        stage.Step();
        Assert.That(tween.Value, Is.Zero);
        stage.Step(3);
        Assert.That(tween.Enabled, Is.False);
        tween.PlayFromStart();
        stage.Step(3);
        Assert.That(tween.Value, Is.EqualTo(1));
        stage.Step(2);
        Assert.That(tween.Value, Is.EqualTo(1 / 3f).Within(1e-4f));
        tween.Play(forward: false);                     // turns round without a new delay
        stage.Step();
        Assert.That((tween.Value, tween.Enabled), Is.EqualTo((0f, false)));
    }

    [Test]
    public void It_runs_on_real_time_unless_told_otherwise()
    {
        using var stage = new Stage();
        ValueTween real = Tween(0.1f), scaled = Tween(0.1f);
        scaled.IgnoreTimeScale = false;
        Time.Scale = float.Epsilon;
        stage.Step(5);
        Assert.That((real.Enabled, scaled.Enabled), Is.EqualTo((false, true)));
        Time.Scale = 2;
        stage.Step(2);
        Assert.That(scaled.Enabled, Is.False);
    }

    [Test]
    public void Skipping_ends_at_the_next_update_and_toggling_turns_round()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(1, delay: 1);
        tween.SkipToEnd();
        stage.Step();
        Assert.That((tween.Value, tween.Enabled), Is.EqualTo((1f, false)));
        tween.Delay = 0;
        tween.Toggle();
        stage.Step(11);
        Assert.That(tween.Value, Is.EqualTo(2 / 3f).Within(1e-4f));
        tween.Toggle();
        stage.Step(11);
        Assert.That((tween.Value, tween.Enabled), Is.EqualTo((1f, false)));
    }

    private sealed class Counting : ValueTween
    {
        public readonly List<float> Loops = [];

        protected override void OnLoop()
        {
            Loops.Add(Factor);
            if (Loops.Count == 2) Style = LoopStyle.Once;
        }
    }

    [Test]
    public void A_loop_is_told_before_its_factor_is_brought_back_and_may_end_itself()
    {
        using var stage = new Stage();
        var tween = new SceneObject("tween").AddComponent<Counting>();
        (tween.To, tween.Duration, tween.Style) = (1, 0.08f, LoopStyle.Loop);
        stage.Step(4);
        Assert.That(tween.Loops, Is.EqualTo(new[] { 1.25f }).Within(1e-3f));
        Assert.That(tween.Value, Is.EqualTo(0.25f).Within(1e-3f));
        stage.Step(10);
        Assert.That(tween.Loops, Has.Count.EqualTo(2));
        Assert.That((tween.Value, tween.Enabled), Is.EqualTo((1f, false)));
    }

    [Test]
    public void Ping_pong_turns_at_both_ends()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(0.1f, LoopStyle.PingPong);
        var values = new List<int>();
        tween.Changed.Add(v => values.Add((int)MathF.Round(v * 3)));
        stage.Step(10);
        Assert.That(values, Is.EqualTo(new[] { 0, 1, 2, 3, 2, 1, 0, 1, 2, 3 }));
    }

    [Test]
    public void An_enabled_tween_of_a_template_starts_when_it_is_first_shown()
    {
        using var stage = new Stage();
        var template = new SceneObject("template", isTemplate: true);
        ValueTween tween = template.AddComponent<ValueTween>();
        (tween.To, tween.Duration) = (1, 0.1f);
        template.SetActive(false);
        ValueTween copy = EngineObject.Copy(tween);
        stage.Step(5);
        copy.SceneObject.SetActive(true);
        stage.Step(2);
        Assert.That(copy.Value, Is.EqualTo(1 / 3f).Within(1e-4f));
    }

    [Test]
    public void Settings_are_copied_with_the_listeners_and_part_from_their_source()
    {
        using var stage = new Stage();
        ValueTween source = Tween(0.5f, LoopStyle.PingPong, 0.1f), copy = Tween(1);
        int heard = 0;
        source.Finished.Add(() => heard++);
        (source.To, source.TweenGroup, source.Ease, source.IgnoreTimeScale) = (5, 2, Ease.OutBack, false);
        source.CopySettingsTo(copy);
        Assert.That((copy.To, copy.Duration, copy.Delay, copy.Style, copy.TweenGroup, copy.Ease, copy.IgnoreTimeScale),
            Is.EqualTo((5f, 0.5f, 0.1f, LoopStyle.PingPong, 2, Ease.OutBack, false)));
        copy.Finished.Raise();
        copy.Finished.Add(() => heard += 10);
        source.Finished.Raise();
        Assert.That(heard, Is.EqualTo(2));
    }

    [Test]
    public void Each_kind_changes_what_it_says()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.Canvas();
        Image image = Screens.Add<Image>(canvas, 100, 100);
        SceneObject o = image.SceneObject;
        AlphaTween.Begin(o, 0, 0.5f, 0);
        Assert.That(image.Color.A, Is.EqualTo(0.5f));
        var group = o.AddComponent<CanvasGroup>();
        AlphaTween.Begin(o, 0, 0.25f, 0);
        Assert.That((image.Color.A, group.Alpha), Is.EqualTo((0.5f, 0.25f)));
        FillAmountTween.Begin(o, 0, 0.5f, 0);
        ColorTween.Begin(o, Color.White, Color.Red, 0);
        Assert.That((image.FillAmount, image.Color), Is.EqualTo((0.5f, Color.Red)));
        AnchoredPositionTween.Begin(o, default, new Vector2(10, 20), 0);
        var relative = RelativeAnchoredPositionTween.Begin(o, default, new Vector2(1, 2), 0);
        relative.Sample(1, false);
        Assert.That(image.RectTransform.AnchoredPosition, Is.EqualTo(new Vector2(11, 22)));
        SizeTween.Begin(o, default, new Vector2(30, 40), 0);
        ScaleTween.Begin(o, Vector3.One, new Vector3(2), 0);
        RotationTween.Begin(o, default, new Vector3(0, 0, 450), 0);
        Assert.That((image.RectTransform.Rect.Size, o.Transform.LocalScale, (int)MathF.Round(o.Transform.LocalEulerAngles.Z)),
            Is.EqualTo((new Vector2(30, 40), new Vector3(2), 90)));
        Assert.That(o.GetComponents<Tweener>(), Has.All.Property("Enabled").False, "without a duration a tween ends in the call");
        TextLabel label = Screens.Label(canvas, "");
        CountTextTween count = CountTextTween.Begin(label.SceneObject, 0, 20, 0.1f);
        count.Format = "x{0}";
        stage.Step(2);
        Assert.That(label.Text, Is.EqualTo("x7"));
    }

    [Test]
    public void Easings_go_from_end_to_end_and_only_some_beyond()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            Assert.That((Easing.Get(ease, 2, 4, 0), Easing.Get(ease, 2, 4, 1)), Is.EqualTo((2f, 4f)), $"{ease}");
            bool isBeyond = false;
            float last = 0, jump = 0;
            for (int i = 1; i <= 1000; i++)
            {
                float value = Easing.Get(ease, 0, 1, i / 1000f);
                isBeyond |= value is < 0 or > 1.00001f;
                jump = MathF.Max(jump, MathF.Abs(value - last));
                last = value;
            }
            Assert.That(isBeyond, Is.EqualTo(ease is >= Ease.InBack and <= Ease.InOutElastic), $"{ease}");
            Assert.That(jump, Is.LessThan(0.05f), $"{ease} is no smooth way");
        }
        Assert.That((Easing.Get(Ease.OutQuad, 0, 1, 0.5f), Easing.Get(Ease.InQuad, 0, 1, 0.5f), Easing.Get(Ease.InOutQuad, 0, 1, 0.25f)),
            Is.EqualTo((0.75f, 0.25f, 0.125f)));
    }

    [Test]
    public void Running_tweens_allocate_nothing()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.Canvas();
        for (int i = 0; i < 20; i++)
        {
            SceneObject o = Screens.Add<Image>(canvas, 10, 10).SceneObject;
            foreach (Tweener tween in new Tweener[] { o.AddComponent<PositionTween>(), o.AddComponent<AlphaTween>(), o.AddComponent<ColorTween>(), o.AddComponent<FillAmountTween>() })
                (tween.Style, tween.Ease) = (LoopStyle.PingPong, Ease.InOutSine);
        }
        stage.Step(3);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 50; i++)
        {
            Time.Advance(Stage.Frame);
            Tweener.FramePass();
        }
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    [Test]
    public void The_way_back_can_have_a_time_and_an_ease_of_its_own()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(1);
        (tween.Ease, tween.BackDuration, tween.BackEase) = (Ease.OutBack, 0.1f, Ease.Linear);
        var seen = new List<float>();
        tween.PlayFromStart(forward: false);
        tween.Changed.Add(seen.Add);
        stage.Step(4);
        Assert.That(seen, Is.EqualTo(new[] { 1, 2 / 3f, 1 / 3f, 0 }).Within(0.001f));
        Assert.That(tween.Enabled, Is.False);
    }

    [Test]
    public void What_plays_when_shown_begins_anew_each_time()
    {
        using var stage = new Stage();
        ValueTween tween = Tween(0.1f, delay: 0.1f);
        tween.SceneObject.AddComponent<PlayWhenShown>();
        stage.Step(8);
        Assert.That((tween.Value, tween.Enabled), Is.EqualTo((1f, false)));
        tween.SceneObject.SetActive(false);
        tween.SceneObject.SetActive(true);
        Assert.That((tween.Value, tween.Enabled), Is.EqualTo((0f, true)), "at its beginning before the first frame");
    }
}
