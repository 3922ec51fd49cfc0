using System.Reactive.Linq;
using Engine.Reactive;
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class WidgetTests
{
    private static readonly Vector2 s_middle = new(540, 960);

    private static T Widget<T>(Component parent, Vector2 place = default) where T : Selectable
    {
        T widget = Screens.Add<T>(parent, 100, 100);
        widget.SceneObject.AddComponent<Image>();
        ((RectTransform)widget.Transform).AnchoredPosition = place;
        return widget;
    }

    private static Sprite Sprite(string name) => new(new Texture2D(4, 4), new Rect(0, 0, 4, 4)) { Name = name };

    [Test]
    public void A_button_reacts_only_while_it_and_the_groups_above_allow_it()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas();
        CanvasGroup group = canvas.SceneObject.AddComponent<CanvasGroup>();
        Button button = Widget<Button>(canvas);
        int clicks = 0;
        button.Click.Add(() => clicks++);
        int Tapped()
        {
            clicks = 0;
            stage.Tap(s_middle);
            return clicks;
        }

        Assert.That(Tapped(), Is.EqualTo(1));
        button.Interactable = false;
        Assert.That(Tapped(), Is.Zero);
        button.Click.Raise();
        Assert.That(clicks, Is.EqualTo(1), "raised by code it reaches its listeners all the same");
        button.Interactable = true;
        group.Interactable = false;
        Assert.That(Tapped(), Is.Zero);
        group.Interactable = true;
        button.Enabled = false;
        Assert.That(Tapped(), Is.Zero);
    }

    [Test]
    public void A_failed_handler_ends_its_own_stream_of_clicks_only()
    {
        using var stage = new Stage();
        Button button = Widget<Button>(Screens.OpenCanvas());
        var heard = new List<string>();
        button.Click.AsObservable().SelectMany(_ =>
        {
            heard.Add("asynchronous");
            return Observable.Throw<int>(new InvalidOperationException("request"));
        }).Subscribe(static _ => { }, e => heard.Add(e.Message));
        button.Click.AsObservable().Subscribe(_ => heard.Add("plain"));
        stage.Tap(s_middle);
        stage.Tap(s_middle);
        Assert.That(heard, Is.EqualTo(new[] { "asynchronous", "request", "plain", "plain" }));
    }

    [Test]
    public void The_state_shows_by_sprite_colour_and_a_sinking_face()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas();
        Button button = Widget<Button>(canvas);
        Image image = button.GetComponent<Image>()!;
        Sprite own = Sprite("up"), down = Sprite("down");
        (image.Sprite, button.PressedSprite, button.SinkDepth, button.Bounces) = (own, down, 10, true);
        button.Face = Screens.Label(button, "").RectTransform;
        string Look() => $"{(image.StandIn == null ? "" : image.StandIn.Name)} {image.Tint.R:0.00} {button.Face.AnchoredPosition.Y}";

        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        Assert.That(Look(), Is.EqualTo("down 1.00 -10"));
        image.Sprite = Sprite("loaded meanwhile");
        stage.Touch(InputKind.TouchUp, s_middle);
        stage.Step();
        Assert.That(Look(), Is.EqualTo(" 1.00 0"));
        Assert.That(button.Transform.LocalScale.X, Is.GreaterThan(1.01f));
        stage.Step(6);
        Assert.That(button.Transform.LocalScale, Is.EqualTo(Vector3.One), "it has come to rest");
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        stage.Touch(InputKind.TouchUp, s_middle);
        stage.Step();
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        button.SceneObject.SetActive(false);
        Assert.That((Look(), button.Transform.LocalScale), Is.EqualTo((" 1.00 0", Vector3.One)), "hidden while it was pressed and sprang");
        button.SceneObject.SetActive(true);
        Assert.That((Look(), image.Sprite.Name), Is.EqualTo((" 1.00 0", "loaded meanwhile")));
        button.Interactable = false;
        Assert.That(Look(), Is.EqualTo(" 0.70 -10"));
        Image other = Screens.Add<Image>(button, 10, 10);
        button.TargetGraphic = other;
        Assert.That((image.Tint, other.Tint.R), Is.EqualTo((Color.White, 0.7f)));
    }

    [Test]
    public void One_toggle_of_a_group_is_on_and_each_change_is_told()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas();
        var group = canvas.SceneObject.AddComponent<ToggleGroup>();
        var heard = new List<string>();
        var toggles = new Toggle[3];
        for (int i = 0; i < 3; i++)
        {
            int n = i;
            toggles[i] = Widget<Toggle>(canvas, new Vector2(i * 200, 0));
            toggles[i].Group = group;
            toggles[i].ValueChanged.Add(on => heard.Add($"{n} {on}"));
        }
        toggles[0].IsOn = true;
        stage.Tap(s_middle + new Vector2(200, 0));
        Assert.That(heard, Is.EqualTo(new[] { "0 True", "0 False", "1 True" }));
        stage.Tap(s_middle + new Vector2(200, 0));
        toggles[1].IsOn = false;
        Assert.That((heard.Count, group.Chosen), Is.EqualTo((3, toggles[1])), "the last one stays on");
        toggles[2].SetSilently(true);
        Assert.That((heard.Count, group.Chosen), Is.EqualTo((3, toggles[2])));
        group.AllowSwitchOff = true;
        stage.Tap(s_middle + new Vector2(400, 0));
        Assert.That((heard[^1], group.Chosen), Is.EqualTo(("2 False", (Toggle?)null)));
    }

    [Test]
    public void A_slider_follows_the_finger_in_whole_numbers()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas();
        Slider slider = Widget<Slider>(canvas);
        ((RectTransform)slider.Transform).SizeDelta = new Vector2(700, 50);
        slider.Handle = Screens.Box(slider, 20, 50);
        slider.Value = 5;
        (slider.Max, slider.WholeNumbers) = (7, true);
        Assert.That(slider.Value, Is.EqualTo(1), "held by the end that it had");
        var values = new List<float>();
        slider.ValueChanged.Add(values.Add);
        stage.Touch(InputKind.TouchDown, s_middle + new Vector2(-60, 0));
        stage.Step();
        stage.Touch(InputKind.TouchMove, s_middle + new Vector2(-52, 0));
        stage.Step();
        stage.Touch(InputKind.TouchMove, s_middle + new Vector2(-45, 0));
        stage.Step();
        stage.Touch(InputKind.TouchMove, s_middle + new Vector2(900, 400));
        stage.Step();
        Assert.That(values, Is.EqualTo(new[] { 3f, 7f }));
        Assert.That(slider.Handle.AnchorMin.X, Is.EqualTo(1));
        slider.Value = 2;
        Assert.That(values[^1], Is.EqualTo(2));
    }
}
