/*
 * Shows the menus' dialogs from a small template, answers them by button, by back key or by
 * closing them through the manager, and compares what the callbacks wrote down. Callbacks add
 * words to one list, so a test sees both which were called and in what order. Dialogs still open
 * are counted among the manager's active children, apart from what the manager takes for the
 * current dialog. Questions asked as observables are covered next to those with plain callbacks,
 * since the two differ when closed without an answer.
 */
using Main.Common;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The menus' modal dialogs: what their buttons do, and what becomes of those that are closed from outside.</summary>
public sealed class DialogManagerTests
{
    /// <summary>
    /// Four of the manager's fields share the one Confirm object. The templates are switched off at
    /// the start, so that they do not count as open dialogs.
    /// </summary>
    private const string Templates = """
        Dialogs | Canvas
          + OutgameDialogManager
              dialogViewCanvas = .
              InfomationDialog = Information
              ConfirmDialog = Confirm
              ConfirmDialog2 = Confirm
              LongPressConfirmDialog = Confirm
              ThreeChoicesDialog = Confirm
              WaitingDialog = Waiting
          Information off | DialogTween DefaultButton=Ok TitleLabel=Title MessageLabel=Message
            + InformationDialogHelper okButton=Ok okText=Ok/Text
            Title | TextLabel
            Message | TextLabel
            Ok | Image | Button
              Text | TextLabel
          Confirm off | DialogTween DefaultButton=Cancel TitleLabel=Title
            + ConfirmDialogHelper okButton=Ok okText=Ok/Text cancelButton=Cancel cancelText=Cancel/Text
            Title | TextLabel
            Ok | Image | Button
              Text | TextLabel
            Cancel | Image | Button
              Text | TextLabel
          Waiting off | DialogTween DefaultButton=Abort
            + WaitingDialogHelper abortButton=Abort abortText=Abort/Text
            Abort | Image | Button
              Text | TextLabel
        """;

    private readonly List<string> _told = [];
    private TableStage _stage = null!;
    private OutgameDialogManager _dialogs = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _told.Clear();
        _dialogs = EngineObject.Copy(Resources.Read(Templates)).GetComponent<OutgameDialogManager>()!;
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>Taps a button of the newest open dialog.</summary>
    private void Tap(string button)
    {
        // The frame before the search lets a dialog that was just shown settle; the one after the
        // click lets its consequences happen before the test looks.
        _stage.Step();
        // Dialogs come in the order in which they were opened, so the last is the newest.
        Dialog newest = Open().Last();
        newest.Transform.Find(button)!.GetComponent<Button>()!.Click.Raise();
        _stage.Step();
    }

    /// <summary>
    /// Finds active dialogs, so templates and hidden dialogs are left out.
    /// </summary>
    private Dialog[] Open() => _dialogs.GetComponentsInChildren<Dialog>();

    private Action Tell(string what) => () => _told.Add(what);

    /// <summary>
    /// Writes down the answer together with its question, then "end" when the observable completes;
    /// an answer given twice or a missing completion would show in the list.
    /// </summary>
    private void Ask(string question, bool handlesBackKey = false) =>
        _dialogs.ShowConfirmCancelDialogAsObservable(question, "", null, null, handlesBackKey).Subscribe(answer => _told.Add($"{question} {answer}"), () => _told.Add("end"));

    [Test]
    public void Newest_dialog_is_closed_as_if_it_had_been_read()
    {
        _dialogs.ShowInfomationDialog("one", "", Tell("one"), null);
        _dialogs.ShowInfomationDialog("two", "text", Tell("two"), "fine");
        _stage.Step();
        Assert.That(Open().Select(static dialog => dialog.TitleLabel!.Text), Is.EqualTo(new[] { "one", "two" }));
        Assert.That((Open()[1].MessageLabel!.Text, Open()[1].Transform.Find("Ok/Text")!.GetComponent<TextLabel>()!.Text),
            Is.EqualTo(("text", "fine")));
        _dialogs.CloseModalDialog();
        _dialogs.CloseModalDialog();
        // The second call finds no current dialog and closes nothing: "one" stays on the screen,
        // its callback unheard, although the manager reports no open modal dialog.
        Assert.That((string.Join(" ", _told), Open().Length, _dialogs.IsOpenedModalDialog()), Is.EqualTo(("two", 1, false)));
    }

    [Test]
    public void Dialog_that_an_answer_opens_is_the_current_one()
    {
        // The callback opens "two" while "one" is still being closed. The manager must have let go
        // of "one" by then, or it would forget the new dialog and the second close would miss it.
        _dialogs.ShowInfomationDialog("one", "", () => _dialogs.ShowInfomationDialog("two", "", Tell("two"), null), null);
        _dialogs.CloseModalDialog();
        Assert.That((Open().Single().TitleLabel!.Text, _dialogs.IsShow()), Is.EqualTo(("two", true)));
        _dialogs.CloseModalDialog();
        Assert.That((string.Join(" ", _told), Open().Length), Is.EqualTo(("two", 0)));
    }

    [Test]
    public void Wait_is_called_off_once_and_not_when_it_is_over()
    {
        _dialogs.ShowWaitingDialog("", "", Tell("off"), null);
        // Hiding means that the wait is over, so the abort callback stays silent, also when a
        // close follows.
        _dialogs.HideWaitingDialog();
        _dialogs.CloseWaitingModalDialog();
        Assert.That((_told.Count, Open().Length), Is.EqualTo((0, 0)));
        _dialogs.ShowWaitingDialog("", "", Tell("off"), null);
        Tap("Abort");
        // The abort button has already told its callback and closed the dialog; closing again must
        // not tell it a second time.
        _dialogs.CloseWaitingModalDialog();
        Assert.That((_told.Count, Open().Length), Is.EqualTo((1, 0)));
        _dialogs.ShowConfirmCancelDialog("", "", Tell("ok"), null, null, Tell("cancel"));
        // Neither way of ending a wait may touch a dialog of another kind.
        _dialogs.HideWaitingDialog();
        _dialogs.CloseWaitingModalDialog();
        Assert.That(Open(), Has.Length.EqualTo(1));
        _dialogs.CloseModalDialog();
        // The count is still 1 from the abort: a plain confirm dialog that is closed from outside
        // calls neither "ok" nor "cancel".
        Assert.That((_told.Count, Open().Length), Is.EqualTo((1, 0)));
    }

    [TestCase("Ok", "sure? True")]
    [TestCase("Cancel", "sure? False")]
    public void Question_is_asked_at_subscription_and_answered_once(string button, string answer)
    {
        IObservable<bool> question = _dialogs.ShowConfirmCancelDialogAsObservable("", "", null, null, false);
        // Creating the observable shows nothing; the dialog opens when somebody subscribes.
        Assert.That(Open(), Is.Empty);
        // This subscription opens a dialog of its own beneath the one asked next. The tap goes to
        // the newest, so this one stays open and writes no "other".
        question.Subscribe(_ => _told.Add("other"));
        Ask("sure?");
        Tap(button);
        Assert.That((string.Join(" ", _told), Open().Length), Is.EqualTo(($"{answer} end", 1)));
    }

    [Test]
    public void Question_that_is_closed_without_an_answer_means_no()
    {
        Ask("first");
        _stage.Step();
        _dialogs.CloseModalDialog();
        // The closed question must be done with its dialog. If it still listened, this new showing
        // of a confirm dialog could bring it a second answer.
        _dialogs.ShowConfirmDialog("uses the hidden one", "", null, null, null);
        _stage.Step();
        // Unlike the plain callbacks, the observable turns a close without an answer into False
        // and then completes.
        Assert.That(_told, Is.EqualTo(new[] { "first False", "end" }));
    }

    [Test]
    public void Back_key_closes_one_question_at_a_time()
    {
        Ask("deaf");
        Ask("first", true);
        Ask("second", true);
        _stage.Step();
        // The key goes down and is not released during the three frames, so one press must not go
        // on to close "first" as well. "deaf" does not handle the back key and stays open too.
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Escape));
        _stage.Step(3);
        Assert.That((string.Join(" ", _told), Open().Length), Is.EqualTo(("second False end", 2)));
    }

    [Test]
    public void Refused_request_is_explained_once_the_texts_are_there()
    {
        // The text is filed under the hash of the result's name, which is how the message for a
        // refused request is looked up.
        _stage.Put("MasterData/vdx_Text_Network_cn_t", new KyMasterDataTextList
        {
            recordList = [new() { key = nameof(lobbypacket.Result.ERROR_TIMEOUT).GetHashCodeCompatible(), text = "too late" }],
        });
        _ = new SceneObject("Texts", typeof(KyMasterDataText));
        _dialogs.ShowInfomationDialog(new LobbyResultException(lobbypacket.Result.ERROR_TIMEOUT), Tell("read"));
        // The texts are not loaded yet at this point, so the dialog has to wait for them instead
        // of opening without its message.
        Assert.That(Open(), Is.Empty);
        _stage.Step(2);
        Assert.That(Open().Single().MessageLabel!.Text, Is.EqualTo("too late"));
        Tap("Ok");
        Assert.That(_told, Is.EqualTo(new[] { "read" }));
        // An error that is no lobby result opens no dialog, yet its callback is still called so
        // that the caller can go on.
        _dialogs.ShowInfomationDialog(new InvalidOperationException(), Tell("next"));
        // Neither an exception nor a callback is given here, and the call must get through without
        // both.
        _dialogs.ShowInfomationDialog((Exception?)null, null);
        // The callback without a dialog comes a frame later, not within the call itself; "read" is
        // still the sole entry.
        Assert.That(_told, Has.Count.EqualTo(1));
        _stage.Step();
        Assert.That((string.Join(" ", _told), Open().Length), Is.EqualTo(("read next", 0)));
    }
}
