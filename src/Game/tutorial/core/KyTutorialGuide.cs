/*
 * Keeps a ring over a target widget. SetTargetRectTransform hands the target to m_target and
 * places the root at once, and AfterFrameStep places it again later on, so the ring goes along
 * when the widget moves. Scale, shade and circle are set apart from the target.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>A ring that follows a widget, with a shade over all around it.</summary>
[StepOrder(KyCameraManager.Order + 10)]
public sealed class KyTutorialGuide : LessonPart
{
    [TemplateField(Required = true)] public RectTransform GuiRootRectTransform = null!;
    [TemplateField(Required = true)] public ScaleTween backgroundTweenScale = null!;
    [TemplateField(Required = true)] public Image CircleImage = null!;

    private readonly TutorialTarget m_target = new();

    protected override Tweener[] ClosingTweens => [GetComponent<AlphaTween>()!, backgroundTweenScale];

    public static void CloseAll() => CloseAllOf<KyTutorialGuide>();

    public static IObservable<Unit> CloseAllAsObservable() => CloseAllOf<KyTutorialGuide>();

    /// <summary>
    /// Null is a valid target: WithGuide passes it when the ring is about to close.
    /// </summary>
    public void SetTargetRectTransform(RectTransform? rectTransform, bool isRectUICameraNull)
    {
        m_target.Set(rectTransform, isRectUICameraNull);
        UpdatePosition();
    }

    public void UpdatePosition() => m_target.Place(GuiRootRectTransform);

    public void SetScale(Vector3 scale) => GuiRootRectTransform.LocalScale = scale;

    public void SetScale(float scaleXYZ) => SetScale(new Vector3(scaleXYZ));

    public void SetIsActiveBackgroundRoot(bool aIsActive) => backgroundTweenScale.SceneObject.SetActive(aIsActive);

    public void SetIsShowGuide(bool aIsShow) => CircleImage.Enabled = aIsShow;

    protected override void AfterFrameStep() => UpdatePosition();
}
