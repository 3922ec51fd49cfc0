namespace Main.Common;

/// <summary>Shows that a scroll view goes on further down. It steps back while the view moves.</summary>
public sealed class BottomScrollGuide : Component
{
    private const float SlowSpeed = 10, FadeSeconds = 0.25f;

    public ScrollView scrollRect = null!;

    /// <summary>The part of the content that is seen.</summary>
    public RectTransform container = null!;

    /// <summary>There is more below.</summary>
    private bool isGuide;

    /// <summary>It has stepped back.</summary>
    private bool isHideScrollguide;
    private CanvasGroup canvasGroup = null!;

    protected override void StartStep()
    {
        canvasGroup = GetComponent<CanvasGroup>()!;
        canvasGroup.Alpha = 0;
        isHideScrollguide = true;
    }

    protected override void FrameStep()
    {
        if (scrollRect.Content == null) return;
        float height = scrollRect.Content.Rect.Height, seen = container.Rect.Height;
        // A list that gives way to "nobody" keeps its height.
        bool hasMore = scrollRect.IsActiveAndEnabled && height > seen && height > seen + scrollRect.Content.AnchoredPosition.Y;
        // A tween that ends just then, or was cut off when the screen went, would leave it visible.
        if (hasMore != isGuide || (!hasMore && canvasGroup.Alpha > 0)) canvasGroup.Alpha = hasMore ? 1 : 0;
        isGuide = hasMore;
        if (!isGuide) return;
        bool isFast = MathF.Abs(scrollRect.Velocity.Y) > SlowSpeed;
        if (isFast == isHideScrollguide) return;
        isHideScrollguide = isFast;
        AlphaTween.Begin(SceneObject, isFast ? 1 : 0, isFast ? 0 : 1, FadeSeconds);
    }
}
