using Main.Common;

namespace Game.Tests;

/// <summary>How a screen comes and goes.</summary>
public sealed class ScreenFadeTests
{
    private ScreenStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ScreenStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private SceneObject Fade(params (float From, float To, float Duration, float Delay, int Group)[] tweens)
    {
        var template = new SceneObject("Fade", typeof(RectTransform));
        template.SetActive(false);
        foreach ((float from, float to, float duration, float delay, int group) in tweens)
        {
            var tween = template.AddComponent<AlphaTween>();
            (tween.From, tween.To, tween.Duration, tween.Delay, tween.TweenGroup) = (from, to, duration, delay, group);
        }
        return template;
    }

    private static float Alpha(Component screen) => screen.GetComponent<CanvasGroup>()!.Alpha;

    [Test]
    public void Longest_tween_decides_how_long_input_is_blocked_and_when_the_screen_has_come()
    {
        TestScreen screen = _stage.NewScreen("a", s => s.forFowardIn = Fade((0, 1, 0.3f, 0.1f, 0), (0, 1, 0.5f, 0, 0)));
        screen.OnViewComplate.Add(() => _stage.Log.Add("complete"));
        screen.SetVisible(FadeType.FOWARD_IN);
        Assert.That((Alpha(screen), _stage.TakeLog()), Is.EqualTo((0f, "a on")), "from the first frame on");
        _stage.Step(14);
        Assert.That((_stage.IsBlocked, _stage.TakeLog()), Is.EqualTo((true, "")));
        _stage.Step(4);
        Assert.That((_stage.IsBlocked, _stage.TakeLog(), Alpha(screen)), Is.EqualTo((false, "complete", 1f)));
    }

    [Test]
    public void A_chosen_group_plays_once()
    {
        TestScreen screen = _stage.NewScreen("a", s => s.forFowardIn = Fade((0.2f, 1, 0.2f, 0, 0), (0.6f, 1, 0.2f, 0, 2)));
        screen.SetTweenGroupWithBannar(2);
        screen.SetVisible(FadeType.FOWARD_IN);
        float first = Alpha(screen);
        _stage.Settle();
        screen.SetVisible(FadeType.FOWARD_IN);
        Assert.That((first, Alpha(screen)), Is.EqualTo((0.6f, 0.2f)));
    }

    [Test]
    public void Screen_that_comes_back_while_it_goes_stays()
    {
        TestScreen screen = _stage.NewScreen("a", s => s.forFowardOut = Fade((1, 0, 0.3f, 0, 0)));
        screen.SetVisible(FadeType.FOWARD_IN);
        screen.SetVisible(FadeType.FOWARD_OUT);
        _stage.Step(3);
        screen.SetVisible(FadeType.BACKWARD_IN);
        _stage.Step(30);
        Assert.That((screen.IsVisible, screen.SceneObject.ActiveSelf, Alpha(screen)), Is.EqualTo((true, true, 1f)));
        _stage.TakeLog();
        screen.SetVisible(FadeType.FOWARD_OUT);
        _stage.Step(30);
        Assert.That((screen.IsVisible, _stage.TakeLog()), Is.EqualTo((false, "a off")));
        screen.SetVisible(FadeType.FOWARD_OUT);
        Assert.That(_stage.TakeLog(), Is.Empty, "it is gone already");
    }
}
