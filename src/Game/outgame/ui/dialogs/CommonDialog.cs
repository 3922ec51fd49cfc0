using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>A message with any number of buttons, each of which closes it and answers with a number.</summary>
public sealed class CommonDialog : Component
{
    public SceneObject buttonTemplate = null!;
    public SceneObject? progressBarTemplate;
    public SceneObject buttonGroup = null!;
    public SceneObject? bodyGroup;
    public TextLabel titleText = null!;
    public TextLabel bodyText = null!;
    public Image? signImage;
    private readonly Signal<int> returnValueSubject = new();

    /// <summary>The way in, and backwards the way out. The first one's end is the dialog's.</summary>
    private Tweener[] tweens = [];
    private Button? defaultBackButton, button;
    private TextLabel[] m_Texts = [];

    /// <summary>It is on its way out, or gone.</summary>
    public bool IsClosed { get; set; }

    public string TitleText
    {
        get => titleText.Text;
        set => titleText.Text = value;
    }

    public string BodyText
    {
        get => bodyText.Text;
        set => bodyText.Text = value;
    }

    /// <summary>In place of the warning sign, for a message that is no warning.</summary>
    public void SetSign(Sprite? sign)
    {
        if (signImage != null) signImage.Sprite = sign;
    }

    /// <param name="isDefaultBackButton">the back key presses it</param>
    public void AddButton(string text, int returnValue, bool isDefaultBackButton)
    {
        buttonGroup.SetActive(true);
        SceneObject added = Copy(buttonTemplate, buttonGroup.Transform);
        m_Texts = added.GetComponentsInChildren<TextLabel>(includeInactive: true);
        Write("textButton", text);
        button = added.GetComponent<Button>()!;
        button.Click.AsObservable().Take(1).Subscribe(_ =>
        {
            CloseAsObservable().Subscribe().BindTo(this);
            returnValueSubject.OnNext(returnValue);
        }).BindTo(this);
        if (isDefaultBackButton) defaultBackButton = button;
        SetButtonEnable(true, "");
        var looks = buttonGroup.GetComponent<DialogButtonLooks>();
        if (looks != null) looks.Dress(defaultBackButton);
    }

    /// <summary>Of the button that was added last.</summary>
    /// <param name="disableText">what it says meanwhile</param>
    public void SetButtonEnable(bool enable, string disableText)
    {
        if (button == null) return;
        button.Interactable = enable;
        if (!enable) Write("textDisabled", disableText);
    }

    public CommonDialogProgressBar AddProgressBar()
    {
        bodyGroup!.SetActive(true);
        return Copy(progressBarTemplate!, bodyGroup.Transform).GetComponent<CommonDialogProgressBar>()!;
    }

    /// <summary>The answer of the next button that is pressed.</summary>
    public IObservable<int> OnReturnAsObservable() => returnValueSubject.Take(1);

    /// <summary>Closes the dialog at each subscription, and tells when it has gone. Unsubscribing does not keep it.</summary>
    public IObservable<Unit> CloseAsObservable() => Observable.Defer(() =>
    {
        if (IsClosed) return Observable.Return(Unit.Default);
        IsClosed = true;
        KyAudioManager.PlaySe("se_ui_window_close00", 0, 0, false, false);
        if (tweens.Length == 0)
        {
            Destroy(SceneObject);
            return Observable.Return(Unit.Default);
        }
        tweens[0].Finished.AsObservable().Take(1).Subscribe(_ => Destroy(SceneObject)).BindTo(this);
        IObservable<Unit> hasGone = tweens[0].Finished.AsObservable().Take(1);
        foreach (Tweener tween in tweens) tween.PlayFromStart(forward: false);
        return hasGone;
    });

    /// <summary>As a tap on the default button, even if that is switched off.</summary>
    public void InvokeDefaultBackButton()
    {
        if (defaultBackButton != null) defaultBackButton.Click.Raise();
    }

    protected override void CreationStep() => tweens = GetComponents<Tweener>();

    /// <summary>Nobody waits for the answer of a dialog that went with its scene.</summary>
    protected override void DestructionStep() => returnValueSubject.OnCompleted();

    /// <summary>Into the button's label of that name. Labels that were fitted into their place carry it in their own.</summary>
    private void Write(string name, string text)
    {
        TextLabel? label = Array.Find(m_Texts, t => t.Name == name || t.Name == name + "(TextAdjusted)");
        if (label != null) label.Text = text;
    }
}
