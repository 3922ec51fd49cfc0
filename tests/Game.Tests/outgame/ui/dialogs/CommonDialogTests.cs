using System.Reactive.Linq;

namespace Game.Tests;

/// <summary>Messages, made from the templates that the game shows.</summary>
public sealed class CommonDialogTests
{
    private readonly List<string> _log = [];
    private Stage _stage = null!;
    private CommonDialogManager _dialogs = null!;

    [SetUp]
    public void Begin()
    {
        _log.Clear();
        _stage = new Stage();
        _dialogs = EngineObject.Copy(Resources.Load<SceneObject>("ui/system/CommonDialogs")!).GetComponent<CommonDialogManager>()!;
        _stage.Step();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private CommonDialog Show(string id, params string[] buttons)
    {
        CommonDialog shown = null!;
        _dialogs.ShowDialogAsObservable(id, dialog =>
        {
            _log.Add("new " + id);
            dialog.TitleText = id;
            for (int i = 0; i < buttons.Length; i++) dialog.AddButton(buttons[i], i, i == 0);
        }, -1, null).Subscribe(dialog => shown = dialog);
        shown.OnReturnAsObservable().Subscribe(answer => _log.Add($"{id} {answer}"));
        return shown;
    }

    private void Tap(CommonDialog dialog, string text)
    {
        TextLabel label = Array.Find(dialog.GetComponentsInChildren<TextLabel>(), l => l.Text == text)!;
        Vector3 place = label.Transform.Position;
        _stage.Tap(new Vector2(place.X, place.Y));
    }

    private string TakeLog()
    {
        string all = string.Join(", ", _log);
        _log.Clear();
        return all;
    }

    [Test]
    public void Tap_answers_at_once_and_closes_the_dialog()
    {
        CommonDialog dialog = Show("", "back", "go");
        _stage.Step(15);
        Tap(dialog, "go");
        Assert.That((TakeLog(), dialog == null), Is.EqualTo(("new , 1", false)).Or.EqualTo(("new ,  1", false)));
        _stage.Step(10);
        Assert.That(dialog == null);
    }

    [Test]
    public void Requests_with_one_id_share_a_dialog_until_it_closes()
    {
        CommonDialog first = Show("a", "ok");
        Assert.That(ReferenceEquals(Show("a", "ok"), first));
        _stage.Step(10);
        int closed = 0;
        first.CloseAsObservable().Subscribe(_ => closed++);
        first.CloseAsObservable().Subscribe(_ => closed += 10);
        Assert.That(closed, Is.EqualTo(10), "the second one has nothing to wait for");
        Assert.That(ReferenceEquals(Show("a", "ok"), first), Is.False, "a closing one is not shared");
        _stage.Step(10);
        Assert.That((closed, TakeLog()), Is.EqualTo((11, "new a, new a")));
    }

    [Test]
    public void Back_key_answers_all_open_dialogs_but_none_that_opens_meanwhile()
    {
        CommonDialog a = Show("a", "ok"), b = Show("b", "ok"), nameless = Show("", "ok");
        a.OnReturnAsObservable().Subscribe(_ => Show("c", "ok"));
        b.SetButtonEnable(false, "wait");
        _stage.Step(10);
        TakeLog();
        Assert.That(_dialogs.AnyActiveDialog());
        _dialogs.InvokeDefaultBackButton();
        Assert.That((TakeLog(), nameless.IsClosed), Is.EqualTo(("a 0, new c, b 0", false)));
        _stage.Step(10);
        _dialogs.InvokeDefaultBackButton();
        Assert.That((TakeLog(), _dialogs.AnyActiveDialog()), Is.EqualTo(("c 0", false)));
    }

    [Test]
    public void All_failed_loads_share_one_answer()
    {
        int retries = 0;
        for (int i = 0; i < 2; i++)
            _dialogs.ShowAndWaitAssetBundleErrorDialogAsObservable(new IOException(), "hero").Subscribe(again => retries += again ? 1 : 0);
        _stage.Step(10);
        Assert.That(_dialogs.GetComponentsInChildren<CommonDialog>(), Has.Length.EqualTo(1));
        Assert.That(_dialogs.GetComponentInChildren<CommonDialog>()!.BodyText, Does.EndWith("2"));
        _dialogs.InvokeDefaultBackButton();
        Assert.That(retries, Is.EqualTo(2));
    }

    [Test]
    public void Bar_follows_its_value_softly()
    {
        CommonDialogProgressBar bar = null!;
        _dialogs.ShowDownloadDialog("", dialog => bar = dialog.AddProgressBar()).Subscribe();
        bar.SetCurrentValue(0.5f);
        bar.SetTargetValue(1.5f, "150");
        _stage.Step();
        Assert.That((bar.progressBarImage.FillAmount, bar.currentValueText.Text),
            Is.EqualTo((0.6333f, "150")).Using<(float, string)>((a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.001f && a.Item2 == b.Item2));
        _stage.Step(60);
        Assert.That(bar.progressBarImage.FillAmount, Is.EqualTo(1));
    }
}
