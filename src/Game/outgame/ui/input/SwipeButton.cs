using System.Reactive;

namespace Main.Common;

/// <summary>A picture that is dragged and, when it is let go, thrown away. That works once, until <see cref="Init"/>.</summary>
public sealed class SwipeButton : Component, IBeginDrag, IDrag, IEndDrag
{
    [TemplateField(Required = true)] public RectTransform dragImage = null!;
    public float IntervalPos;
    public DragExcursion dagExcursion;

    /// <summary>Raised when the throw is over.</summary>
    public UiEvent OnSwipe = new();

    /// <summary>The throw, and the fade that goes with it.</summary>
    [TemplateField(Required = true)] public PositionTween tweenPosition = null!;
    [TemplateField(Required = true)] public AlphaTween tweenAlpha = null!;
    public UiEvent onBeginDrag = new(), onEndDrag = new();

    private Vector3 basePos3, fromPos, toPos;
    private float duration;
    private bool isOnSwipe;

    public IObservable<Unit> OnSwipeAsObservable() => OnSwipe.AsObservable();

    /// <summary>Shows the picture again, ready for the next throw.</summary>
    public void Init()
    {
        // The fade ends after the throw: it would hide the picture again from a listener of OnSwipe who calls this.
        if (isOnSwipe) PutBack();
        isOnSwipe = false;
        tweenAlpha.Value = 1;
    }

    public void OnBeginDrag(PointerEvent e) => onBeginDrag.Raise();

    public void OnDrag(PointerEvent e)
    {
        if (isOnSwipe) return;
        // In the canvas's units, so that the picture stays under the finger in a window of any size.
        var area = (RectTransform)dragImage.Parent!;
        Vector2 step = ScreenPoint.ToLocal(area, e.Position, e.Camera) - ScreenPoint.ToLocal(area, e.Position - e.Delta, e.Camera);
        dragImage.LocalPosition = new Vector3(
            Math.Clamp(dragImage.LocalPosition.X + step.X, basePos3.X - dagExcursion.left, basePos3.X + dagExcursion.right),
            Math.Clamp(dragImage.LocalPosition.Y + step.Y, basePos3.Y - dagExcursion.bottom, basePos3.Y + dagExcursion.top),
            basePos3.Z);
    }

    public void OnEndDrag(PointerEvent e) => onEndDrag.Raise();

    protected override void CreationStep() => tweenPosition.Enabled = tweenAlpha.Enabled = false;

    protected override void StartStep()
    {
        basePos3 = dragImage.LocalPosition;
        fromPos = tweenPosition.From;
        toPos = tweenPosition.To;
        duration = tweenPosition.Duration;
        tweenPosition.Finished.Add(() =>
        {
            if (isOnSwipe && Enabled) OnSwipe.Raise();
        });
        tweenAlpha.Finished.Add(PutBack);
        var trigger = SceneObject.AddComponent<ObservableFlickTrriger>();
        trigger.IntervalPos = IntervalPos;
        trigger.OnFlickAsObservable().Subscribe(_ => Throw()).BindTo(this);
    }

    /// <summary>Also for a tap or a key that stands for the throw.</summary>
    public void Throw()
    {
        if (isOnSwipe) return;
        isOnSwipe = true;
        (tweenPosition.From, tweenPosition.To) = (dragImage.LocalPosition, toPos);
        tweenPosition.Duration = tweenAlpha.Duration = duration;
        tweenPosition.PlayFromStart();
        tweenAlpha.PlayFromStart();
    }

    private void PutBack()
    {
        tweenPosition.Enabled = tweenAlpha.Enabled = false;
        dragImage.LocalPosition = basePos3;
        tweenPosition.From = fromPos;
        tweenPosition.To = toPos;
    }

    /// <summary>How far the picture can be dragged from its place, to each side. None is below 0.</summary>
    public struct DragExcursion
    {
        public float top, bottom, left, right;
    }
}
