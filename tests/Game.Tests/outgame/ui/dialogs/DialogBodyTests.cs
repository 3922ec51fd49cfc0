using Main.Common;

namespace Game.Tests;

/// <summary>The questions of the menus, made from the templates that the game shows.</summary>
public sealed class DialogBodyTests
{
    private readonly List<string> _log = [];
    private Stage _stage = null!;
    private Canvas _canvas = null!;

    [SetUp]
    public void Begin()
    {
        _log.Clear();
        _stage = new Stage();
        _canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster)).GetComponent<Canvas>()!;
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private Action Say(string word) => () => _log.Add(word);

    /// <summary>As the dialog manager does it: the texts come before the dialog is shown for the first time.</summary>
    private T Show<T>(string template, Action<T> ready, int frames = 15) where T : DialogHelper
    {
        if (!Dialog.HasTemplate(template))
            Dialog.AddTemplate(template, Resources.Load<SceneObject>("ui/dialogs/" + template)!.GetComponent<DialogTween>()!);
        Dialog dialog = Dialog.Take(template);
        T body = dialog.GetComponent<T>()!;
        ready(body);
        dialog.Show("title", "message", null, null, true, null, new Color(0, 0, 0, 0.1f), _canvas);
        _stage.Step(frames);
        return body;
    }

    private static Vector2 PlaceOf(Component button)
    {
        Vector3 place = button.Transform.Position;
        return new Vector2(place.X, place.Y);
    }

    [TestCase(true, "ok")]
    [TestCase(false, "cancel")]
    public void First_answer_counts_and_closes(bool isOk, string answer)
    {
        ConfirmDialogHelper body = Show<ConfirmDialogHelper>("ConfirmDialog", d => d.Ready(Say("ok"), null, "no", Say("cancel")));
        Assert.That((body.okText.Text, body.cancelText.Text), Is.EqualTo(("是", "no")).Or.EqualTo(("はい", "no")));
        Button first = isOk ? body.okButton : body.cancelButton, other = isOk ? body.cancelButton : body.okButton;
        _stage.Tap(PlaceOf(first));
        Assert.That(body.SceneObject.ActiveSelf, "it can still be seen");
        _stage.Tap(PlaceOf(other));
        _stage.Tap(PlaceOf(first));
        _stage.Step(10);
        Assert.That((string.Join(" ", _log), body.SceneObject.ActiveSelf), Is.EqualTo((answer, false)));
        Show<ConfirmDialogHelper>("ConfirmDialog", d => d.Ready(Say("again"), "yes", "no", null));
        _stage.Tap(PlaceOf(body.okButton));
        Assert.That(_log, Is.EqualTo(new[] { answer, "again" }), "the same dialog, used again");
    }

    [TestCase(Stage.Frame, false, 5)]
    [TestCase(0.3f, false, 1)]
    [TestCase(0.3f, true, 1)]
    public void Question_is_answered_by_no_press_that_came_before_it_was_seen(float frameSeconds, bool livesInParts, int pictures)
    {
        (_stage.FrameSeconds, _stage.LivesInParts) = (frameSeconds, livesInParts);
        foreach (string use in (string[])["first", "second"])
        {
            ConfirmDialogHelper body = Show<ConfirmDialogHelper>("ConfirmDialog", d => d.Ready(Say(use), null, null, Say("no")), pictures);
            _stage.Tap(PlaceOf(body.okButton));
            Assert.That((_log.Count, body.SceneObject.ActiveSelf, body.okButton.IsInteractable), Is.EqualTo((0, true, true)), use);
            _stage.Step(10);
            _stage.Tap(PlaceOf(body.okButton));
            Assert.That(_log, Is.EqualTo(new[] { use }));
            _stage.Step(10);
            _log.Clear();
        }
    }

    [Test]
    public void Keys_too_answer_a_question_only_when_it_was_seen()
    {
        Show<ConfirmDialogHelper>("ConfirmDialog", d => d.Ready(Say("ok"), null, null, null), 1);
        _stage.Press(Key.Down, Key.Enter);
        Assert.That(_log, Is.Empty);
        _stage.Step(10);
        _stage.Press(Key.Enter);
        Assert.That(_log, Is.EqualTo(new[] { "ok" }));
    }

    [Test]
    public void One_of_three_choices()
    {
        ThreeChoicesDialogHelper body =
            Show<ThreeChoicesDialogHelper>("ThreeChoicesDialog", d => d.Ready("a", Say("a"), "b", Say("b"), "c", Say("c")));
        _stage.Tap(PlaceOf(body.button2));
        _stage.Tap(PlaceOf(body.button3));
        _stage.Step(10);
        Assert.That((string.Join(" ", _log), body.SceneObject.ActiveSelf), Is.EqualTo(("b", false)));
    }

    [Test]
    public void Information_and_waiting_can_be_called_off_by_code()
    {
        InformationDialogHelper information = Show<InformationDialogHelper>("InfomationDialog", d => d.Ready(Say("read"), "ok"));
        information.Abort();
        information.Abort();
        WaitingDialogHelper waiting = Show<WaitingDialogHelper>("WaitingDialog", d => d.Ready(Say("called off"), "stop"));
        _stage.Tap(PlaceOf(waiting.abortButton));
        Assert.That((string.Join(", ", _log), waiting.SceneObject.ActiveSelf), Is.EqualTo(("read, called off", false)));
    }

    [Test]
    public void Held_button_confirms_when_its_gauge_is_full_and_a_tap_does_nothing()
    {
        LongPressConfirmDialogHelper body =
            Show<LongPressConfirmDialogHelper>("LongPressConfirmDialog", d => d.Ready(Say("ok"), "yes", "no", Say("cancel"), 1));
        _stage.Tap(PlaceOf(body.okButton));
        _stage.Touch(InputKind.TouchDown, PlaceOf(body.okButton));
        _stage.Step(30);
        Assert.That((_log.Count, body.goCountDown.ActiveSelf), Is.EqualTo((0, true)));
        _stage.Step(10);                                // the gauge and a moment more
        Assert.That((string.Join(", ", _log), body.goCountDown.ActiveSelf), Is.EqualTo(("ok", false)));
        _stage.Touch(InputKind.TouchUp, PlaceOf(body.okButton));
        _stage.Step(10);
        Assert.That((_log.Count, body.SceneObject.ActiveSelf), Is.EqualTo((1, false)));
    }
}
