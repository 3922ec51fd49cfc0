namespace Vandrix;

/// <summary>A hand that shows the gesture which a lesson waits for.</summary>
public sealed class KyTutorialUIObject : LessonPart
{
    private readonly TutorialTarget m_target = new();

    protected override Tweener[] ClosingTweens => [];

    /// <param name="reverseScaleY">the hand comes from above, for a widget at the lower edge</param>
    public void SetTargetRectTransform(RectTransform? rectTransform, bool reverseScaleY, bool isRectUICameraNull)
    {
        m_target.Set(rectTransform, isRectUICameraNull);
        UpdatePosition();
        SetScale(new Vector3(1, reverseScaleY ? -1 : 1, 1));
    }

    public void SetTargetPositionOnce(RectTransform rectTransform)
    {
        m_target.Set(rectTransform, isRectUICameraNull: false);
        UpdatePosition();
        m_target.Set(null, isRectUICameraNull: false);
    }

    public void UpdatePosition() => m_target.Place(Transform);

    public void SetScale(Vector3 scale) => Transform.LocalScale = scale;

    public void SetScale(float scaleXYZ) => SetScale(new Vector3(scaleXYZ));

    protected override void AfterFrameStep() => UpdatePosition();
}
