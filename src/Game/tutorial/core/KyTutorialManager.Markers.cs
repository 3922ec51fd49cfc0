/*
 * Shows markers on the lessons' canvas and waits for the touch they ask for. A marker goes through
 * Show, which makes sure of the canvas, gets the template, copies it under canvasObject and hands
 * out the copy's component; windows take the same way. WithHand adds a hand, aims the touch block
 * at one button and waits for its touch, and WithGuide puts a ring around such a wait. WithHand
 * leaves the main UI switched off, so whoever plays these steps must see that it comes on again.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

// What lessons point with, and the steps in which one button alone can be touched.
public sealed partial class KyTutorialManager
{
    public const float GuideSizeSmall = 0.8f, GuideSizeNormal = 1, GuideSizeBig = 1.6f;
    public const string RootTemplateName = "Tutorial/TutorialUIRoot";

    /// <summary>
    /// Needs an entry for each TemplateType; GetTemplateAsObservable throws KeyNotFoundException
    /// for a type without one.
    /// </summary>
    private static readonly Dictionary<TemplateType, string> templateNames = new()
    {
        [TemplateType.Guide] = "Tutorial/TutorialGuide",
        [TemplateType.TouchBlock] = "Tutorial/TutorialTouchBlock",
        [TemplateType.Tap] = "Tutorial/TutorialGestureTap",
        [TemplateType.LongPress] = "Tutorial/TutorialGestureLongPress",
        [TemplateType.Swipe] = "Tutorial/TutorialGestureSwipe",
        [TemplateType.Drag] = "Tutorial/TutorialGestureDrag",
        [TemplateType.GuideCircle] = "Tutorial/TutorialGuideCircle",
    };

    private readonly TemplateCache templates = new();
    private SceneObject? rootObject, canvasObject;

    public enum TemplateType { Guide, TouchBlock, Tap, LongPress, Swipe, Drag, GuideCircle }

    /// <summary>The canvas of markers and windows goes with its scene.</summary>
    public IObservable<Unit> CreateCanvasObjectAsObservable() =>
        Observable.Defer(() => templates.Get(RootTemplateName)).Do(CreateCanvasOnce).AsUnit();

    public IObservable<SceneObject> GetTemplateAsObservable(TemplateType type) => templates.Get(templateNames[type]);

    public IObservable<KyTutorialGuide> ShowGuideAsObservable() => ShowMarker<KyTutorialGuide>(TemplateType.Guide);
    public IObservable<KyTutorialGuide> ShowGuideCircleAsObservable() => ShowMarker<KyTutorialGuide>(TemplateType.GuideCircle);
    public IObservable<KyTutorialTouchBlock> ShowTouchBlockAsObservable() => ShowMarker<KyTutorialTouchBlock>(TemplateType.TouchBlock);
    public IObservable<KyTutorialUIObject> ShowTapAsObservable() => ShowMarker<KyTutorialUIObject>(TemplateType.Tap);
    public IObservable<KyTutorialUIObject> ShowLongPressAsObservable() => ShowMarker<KyTutorialUIObject>(TemplateType.LongPress);
    public IObservable<KyTutorialUIObject> ShowSwipeAsObservable() => ShowMarker<KyTutorialUIObject>(TemplateType.Swipe);
    public IObservable<KyTutorialUIObject> ShowDragAsObservable() => ShowMarker<KyTutorialUIObject>(TemplateType.Drag);

    /// <summary>So it is first seen where the lesson has put it meanwhile.</summary>
    public void SetActiveFalseAndTrueNextFrame(SceneObject go)
    {
        go.SetActive(false);
        Streams.NextFrame().Subscribe(_ => YbUtility.SetIsSceneObjectActive(go, true)).BindTo(this);
    }

    /// <summary>
    /// The inner wait gets null and WithGuide gets afterTapObservable, so that it runs while the
    /// ring closes. Given to the inner wait, it would have to end before the ring could start
    /// closing.
    /// </summary>
    public IObservable<Unit> ShowGuideAndWaitForTap(Button button, KyTutorialTouchBlock touchBlock, float guideSize,
        IObservable<Unit>? afterTapObservable, bool reverseTapScaleY) =>
        Chain.Of(WithGuide(button, guideSize, WaitForTap(button, touchBlock, guideSize, null, reverseTapScaleY), afterTapObservable));

    public IObservable<Unit> ShowGuideAndWaitForLongPress(Button button, KyTutorialTouchBlock touchBlock, IObservable<Unit> onLongPressed,
        float guideSize, IObservable<Unit>? afterTapObservable) =>
        Chain.Of(WithGuide(button, guideSize, WaitForLongPress(button, touchBlock, onLongPressed, guideSize, null), afterTapObservable));

    public IObservable<Unit> WaitForTap(Button button, KyTutorialTouchBlock touchBlock, float guideSize,
        IObservable<Unit>? afterTapObservable, bool reverseTapScaleY) =>
        Chain.Of(WithHand(ShowTapAsObservable(), reverseTapScaleY, button, touchBlock, button.Click.AsObservable(), afterTapObservable));

    public IObservable<Unit> WaitForLongPress(Button button, KyTutorialTouchBlock touchBlock, IObservable<Unit> onLongPressed,
        float guideSize, IObservable<Unit>? afterTapObservable) =>
        Chain.Of(WithHand(ShowLongPressAsObservable(), isMirrored: false, button, touchBlock, onLongPressed, afterTapObservable));

    private static RectTransform RectOf(Component widget) => (RectTransform)widget.Transform;

    private static IEnumerable<IObservable<Unit>> WithHand(IObservable<KyTutorialUIObject> showHand, bool isMirrored, Button button,
        KyTutorialTouchBlock touchBlock, IObservable<Unit> touched, IObservable<Unit>? after)
    {
        Awaited<KyTutorialUIObject> hand = new(showHand);
        yield return hand;
        hand.Value.SetTargetRectTransform(RectOf(button), isMirrored, isRectUICameraNull: false);
        touchBlock.SetTargetRectTransform(RectOf(button), isRectUICameraNull: false);
        touchBlock.BlockMode = TutorialTouchBlockMode.ExceptTarget;
        // The block is aimed at the button and narrowed to it, and a frame passes, before the main
        // UI takes touches again; otherwise a tap could land on another widget first.
        yield return Streams.NextFrame();

        EnableMainUI();
        // The button's click is listened to from here on, so an earlier one does not count.
        yield return touched;
        // Off at once, so that a second tap does not reach the main UI while the following step
        // runs. It stays off when these steps end: the next wait, or the finally of HomeSequence,
        // turns it on.
        DisableMainUI();
        hand.Value.Close();
        if (after is not null) yield return after;
    }

    private IEnumerable<IObservable<Unit>> WithGuide(Button button, float guideSize, IObservable<Unit> wait, IObservable<Unit>? after)
    {
        Awaited<KyTutorialGuide> guide = GuideOn(button);
        yield return guide;
        // Zero or less keeps the scale of the template; GuideSizeBig makes it 1.6.
        if (guideSize > 0) guide.Value.SetScale(guideSize);
        yield return wait;
        guide.Value.SetTargetRectTransform(null, isRectUICameraNull: false);
        yield return after is null ? guide.Value.CloseAsObservable() : Together(guide.Value.CloseAsObservable(), after);
    }

    private Awaited<KyTutorialGuide> GuideOn(Component widget) =>
        new(ShowGuideAsObservable().Do(guide => guide.SetTargetRectTransform(RectOf(widget), isRectUICameraNull: false)));

    private void CreateCanvasOnce(SceneObject template)
    {
        if (canvasObject != null) return;
        rootObject = Copy(template);
        rootObject.Name = template.Name;
        // The root template must have a child named Canvas; without it this throws and
        // canvasObject stays unset.
        canvasObject = rootObject.Transform.Find("Canvas")!.SceneObject;
    }

    private IObservable<T> ShowMarker<T>(TemplateType type) where T : Component => Show<T>(() => GetTemplateAsObservable(type));

    /// <summary>
    /// Subscribing again makes another copy, so the result belongs to one step. The template is
    /// asked for through a function, which is called only when the canvas is there, and it must
    /// carry a T itself, or the lesson gets null.
    /// </summary>
    private IObservable<T> Show<T>(Func<IObservable<SceneObject>> getTemplate) where T : Component =>
        CreateCanvasObjectAsObservable().SelectMany(_ => getTemplate()).Select(template =>
        {
            SceneObject shown = Copy(template, canvasObject!.Transform);
            shown.Name = template.Name;
            // Hides the copy before it is handed out, so the Do handlers and the chain's next step
            // work on it unseen.
            SetActiveFalseAndTrueNextFrame(shown);
            return shown.GetComponent<T>()!;
        });
}
