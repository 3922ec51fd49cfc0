/*
 * Shows a lesson's text, pictures and progress, and closes itself once its button has been
 * clicked. The setters skip parts that the template lacks, so callers need not ask first.
 * RegisterCloseToButton ties the button to Close, by way of the handler from
 * SetBeforeCloseHandler, and the back key raises the same click. Until it is called, neither the
 * button nor the back key closes the window through this class. LessonPart then runs the closing
 * tweens and tells when the window is gone.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Tells the player something in the middle of a lesson. A template may leave out any of its parts.</summary>
public sealed class KyTutorialWindow : LessonPart
{
    public Button? OkButton;
    public TextLabel? OkButtonText, HeaderText, BodyText;
    public Image? BodyImage;
    public SceneObject? BackgroundObject, arrowObject;
    public KyTutorialProgressBar? ProgressBar;
    public RawImage? WebImage;

    /// <summary>The flag that carries the header; it is shown once there is one.</summary>
    public SceneObject? m_headerRoot;

    /// <summary>The face of the one who speaks, and the name of its picture.</summary>
    public Image? m_speaker;
    public string m_speakerPicture = "";

    private Func<IObservable<Unit>>? beforeCloseHandler;
    private bool isBackButtonAsClose;
    /// <summary>
    /// The last text given to Say and the device it was worded for; FrameStep compares the latter
    /// with the device now in use.
    /// </summary>
    private TEXT_ID_TUTORIAL? m_said;
    private InputDevice m_saidFor;

    public bool IsArrowVisible
    {
        get => arrowObject != null && arrowObject.ActiveSelf;
        set => YbUtility.SetIsSceneObjectActive(arrowObject, value);
    }

    /// <summary>
    /// Scale tweens come first because LessonPart waits for the first entry: with both kinds
    /// present, the window is gone when the first scale tween has run back, whatever the alpha
    /// tweens still do.
    /// </summary>
    protected override Tweener[] ClosingTweens => [.. GetComponents<ScaleTween>(), .. GetComponents<AlphaTween>()];

    public static void CloseAll() => CloseAllOf<KyTutorialWindow>();

    public static IObservable<Unit> CloseAllAsObservable() => CloseAllOf<KyTutorialWindow>();

    public void SetHeaderText(string text)
    {
        if (HeaderText != null) HeaderText.Text = text;
        YbUtility.SetIsSceneObjectActive(m_headerRoot, text.Length > 0);
    }

    public void SetBodyText(string text)
    {
        if (BodyText != null) BodyText.Text = text;
    }

    /// <summary>Sets the body, and keeps it in the words for the device that the player uses.</summary>
    public void Say(TEXT_ID_TUTORIAL text)
    {
        m_said = text;
        m_saidFor = Input.Device;
        SetBodyText(LessonWords.Of(text));
    }

    public void SetBodyImage(Sprite? sprite)
    {
        if (BodyImage == null) return;
        BodyImage.Sprite = sprite;
        BodyImage.SceneObject.SetActive(sprite != null);
    }

    public void SetWebImage(string aUrl)
    {
        if (WebImage == null) return;
        // Hidden until the picture is there, so a load that fails or gives no texture leaves no
        // empty frame behind.
        WebImage.SceneObject.SetActive(false);
        WebTextureCache.Instance.LoadTextureAsObservable(Main.MainUtility.ReplaceWebViewURL(aUrl), aForceReload: false)
            .Where(static texture => texture != null)
            .Subscribe(texture =>
            {
                WebImage.Texture = texture;
                WebImage.RectTransform.SizeDelta = new Vector2(texture!.Width, texture.Height);
                WebImage.SceneObject.SetActive(true);
            }, static _ => { })
            .BindTo(this);
    }

    public void Show()
    {
        // Opening runs the closing tweens forwards, so a tween added to the template serves both
        // ways.
        foreach (Tweener tween in ClosingTweens) tween.PlayFromStart();
    }

    public void ShowProgressBar() => SetShown(ProgressBar, true);

    public void HideProgressBar() => SetShown(ProgressBar, false);

    public void SetBackgroundVisibility(bool value) => YbUtility.SetIsSceneObjectActive(BackgroundObject, value);

    public void SetBackgroundScale(Vector3 scale)
    {
        if (BackgroundObject != null) BackgroundObject.Transform.LocalScale = scale;
    }

    public void SetBackgroundButtonEnabled(bool value) => SetShown(OkButton, value);

    public void SetBackButtonAsClose(bool value) => isBackButtonAsClose = value;

    /// <summary>The window closes when the handler's stream gives a value.</summary>
    public void SetBeforeCloseHandler(Func<IObservable<Unit>> handler) => beforeCloseHandler = handler;

    public void RegisterCloseToButton(TutorialWindowType type)
    {
        // A window without a button gets no way to close here and is not registered either; its
        // caller has to close it.
        if (OkButton == null) return;
        // Only the first click counts, so the handler cannot run twice. It is looked up at the
        // click, so it may be set after this call. Without one, the window closes at once; with
        // one whose stream gives no value, it stays open.
        OkButton.Click.AsObservable().Take(1)
            .SelectMany(_ => beforeCloseHandler?.Invoke() ?? Observable.Return(Unit.Default))
            .Subscribe(_ => Close())
            .BindTo(this);
        if (type == TutorialWindowType.Full) OutOfWindowManagementWindows.RegisterTutorialWindow(this);
    }

    public void OnClickAndroidBackKey()
    {
        // Raising the click rather than calling Close keeps the handler and the limit of one click
        // in force for the back key too.
        if (isBackButtonAsClose && OkButton != null) OkButton.Click.Raise();
    }

    public override void Close()
    {
        // Done before the base call, which destroys the window at once when it has no tweens or is
        // inactive.
        OutOfWindowManagementWindows.UnregisterTutorialWindow();
        base.Close();
    }

    protected override void CreationStep()
    {
        if (m_speaker != null) m_speaker.ShowLoaded(m_speakerPicture).BindTo(this);
    }

    protected override void FrameStep()
    {
        // Say also stores the new device, so the text is set once for each change and not in every
        // frame.
        if (m_said is { } text && m_saidFor != Input.Device) Say(text);

        // At home the footer hands the back key round.
        if (isBackButtonAsClose && !Main.FooterMenu.IsValid && Bindings.Take(Command.Back)) OnClickAndroidBackKey();
    }

    private static void SetShown(Component? part, bool isShown)
    {
        if (part != null) part.SceneObject.SetActive(isShown);
    }
}
