using Main.Common;

namespace Game.Tests;

/// <summary>Buttons that are held.</summary>
public sealed class HoldTests
{
    private static readonly Vector2 s_middle = new(540, 960);
    private readonly List<string> _log = [];
    private Stage _stage = null!;
    private SceneObject _button = null!;

    [SetUp]
    public void Begin()
    {
        _log.Clear();
        _stage = new Stage();
        var canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster));
        _button = new SceneObject("Button", typeof(Image), typeof(Button));
        _button.Transform.SetParent(canvas.Transform, keepWorldPlacement: false);
        _button.GetComponent<Button>()!.Click.Add(() => _log.Add("click"));
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private void Hold(int frames)
    {
        _stage.Touch(InputKind.TouchDown, s_middle);
        _stage.Step(frames);
        _stage.Touch(InputKind.TouchUp, s_middle);
        _stage.Step();
    }

    private string TakeLog()
    {
        string all = string.Join(" ", _log);
        _log.Clear();
        return all;
    }

    [Test]
    public void Long_press_comes_once_and_in_place_of_the_click()
    {
        var press = new SceneObject("Press").AddComponent<LongPressButton>();
        press.button = _button.GetComponent<Button>()!;
        press.onLongPress.Add(() => _log.Add("long"));
        _stage.Step();
        Hold(10);
        Assert.That(TakeLog(), Is.EqualTo("click"));
        Hold(60);
        Assert.That(TakeLog(), Is.EqualTo("long"));
    }

    [Test]
    public void Hold_is_counted_frame_by_frame_after_its_delay()
    {
        var trigger = _button.AddComponent<ObservableStraightPointerDownTrigger>();
        trigger.StartSecond = 0.09f;
        trigger.OnStraightDownAsObservable().Subscribe(x => _log.Add($"{x}"), () => _log.Add("over"));
        Hold(2);
        Assert.That(TakeLog(), Is.EqualTo("click"));
        Hold(7);
        Assert.That(TakeLog(), Is.EqualTo("0 1 2 3 -1"));
        _stage.Touch(InputKind.TouchDown, s_middle);
        _stage.Step(5);
        _button.SetActive(false);                       // a push changes the screen
        Assert.That(TakeLog(), Is.EqualTo("0 1 -1"));
        EngineObject.DestroyNow(_button);
        Assert.That(TakeLog(), Is.EqualTo("over"));
    }

    [Test]
    public void Repeats_get_faster()
    {
        var repeat = _button.AddComponent<EventHelperStraightPointerDown>();
        int frame = 0;
        repeat.OnStartDown.Add(() => frame = Time.FrameCount);
        repeat.OnStraightDown.Add(() => _log.Add($"{Time.FrameCount - frame}"));
        _stage.Step();
        Hold(700);
        Assert.That(_log.Take(3), Is.EqualTo(new[] { "17", "34", "50" }));
        Assert.That(int.Parse(_log[^1]) - int.Parse(_log[^2]), Is.EqualTo(3));
    }

    [Test]
    public void Full_gauge_confirms_once_and_a_release_keeps_it_where_it_is()
    {
        Image gauge = new SceneObject("Gauge").AddComponent<Image>();
        var confirm = _button.AddComponent<EventHelperLongPressConfirm>();
        (confirm.trigger, confirm.btnPress, confirm.imgFilled) =
            (_button.AddComponent<ObservableStraightPointerDownTrigger>(), _button.GetComponent<Button>()!, gauge);
        (confirm.fillSec, confirm.finishWait) = (2, 0.5f);
        confirm.onStopPress.Add(() => _log.Add("stop"));
        confirm.onFinish.Add(() => _log.Add("finish"));
        _stage.Step();
        Hold(31);
        Assert.That((TakeLog(), gauge.FillAmount),
            Is.EqualTo(("stop", 0.5f)).Using<(string, float)>((a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.001f));
        Hold(90);
        Assert.That(TakeLog(), Is.EqualTo("finish stop"));
    }

    private EventHelperChargeButton Charge(params (int, int, int)[] steps)
    {
        _button.AddComponent<ObservableStraightPointerDownTrigger>();
        var charge = _button.AddComponent<EventHelperChargeButton>();
        (charge.btnCharge, charge.imgFilled, charge.fillSec) =
            (_button.GetComponent<Button>()!, new SceneObject("Gauge").AddComponent<Image>(), 1);
        charge.onFillCharge.Add(() => _log.Add($"full at {charge.ChargeValueTotal}"));
        charge.onStopCharge.Add(() => _log.Add("stop"));
        _stage.Step();
        charge.DataList = [.. steps];
        return charge;
    }

    [Test]
    public void Full_steps_are_kept_and_the_rest_flows_back()
    {
        EventHelperChargeButton charge = Charge((30, 100, 100), (0, 40, 100));
        Assert.That(charge.ChargeValueAll, Is.EqualTo(70));
        Hold(46);
        Assert.That((TakeLog(), charge.ChargeLevel), Is.EqualTo(("full at 70 stop", 1)));
        Assert.That(charge.ChargeValueTotal, Is.InRange(85, 90), "half of the second step");
        _stage.Step(20);
        Assert.That((charge.ChargeValue, charge.ChargeValueTotal, charge.imgFilled.FillAmount), Is.EqualTo((0, 70, 0f)));
    }

    [Test]
    public void Last_step_that_gets_full_counts_once()
    {
        EventHelperChargeButton charge = Charge((30, 100, 100));
        int most = 0;
        charge.onChargeValue.Add(() => most = Math.Max(most, charge.ChargeValueTotal));
        charge.ChargeLimit();
        _stage.Step(30);
        Assert.That((TakeLog(), charge.IsFinished, charge.IsAutoCharge, charge.ChargeValueTotal, most),
            Is.EqualTo(("full at 70 stop", true, false, 70, 70)));
    }

    [Test]
    public void Second_finger_on_a_held_button_does_nothing()
    {
        EventHelperChargeButton charge = Charge((0, 1000, 1000));
        charge.onStartCharge.Add(() => _log.Add("start"));
        _stage.Touch(InputKind.TouchDown, s_middle);
        _stage.Step(5);
        _stage.Touch(InputKind.TouchDown, s_middle, finger: 1);
        _stage.Step(5);
        _stage.Touch(InputKind.TouchUp, s_middle);
        _stage.Step(2);
        _stage.Touch(InputKind.TouchUp, s_middle, finger: 1);
        _stage.Step(2);
        Assert.That(TakeLog(), Is.EqualTo("start stop"));
    }
}
