namespace Engine.Ui;

/// <summary>Follows the focus, and is scrolled by keys where it shows nothing that could have it.</summary>
public partial class ScrollView
{
    /// <summary>
    /// Shares of the view: what is shown beyond the focus, so that a list has made its next row; a step where no widget follows.
    /// </summary>
    private const float LookAhead = 0.12f, Step = 0.3f;

    /// <summary>In units: what hardly moves is not worth a key.</summary>
    private const float LeastOverflow = 12;

    /// <summary>All that are shown and enabled.</summary>
    internal static List<ScrollView> Running { get; } = [];

    /// <summary>It has more to show than there is room for, and a finger could move it.</summary>
    internal bool IsLongerThanView => Content != null && IsMovedByHand && !IsPaged && (IsTooLong(0) || IsTooLong(1));

    /// <summary>It has not yet arrived where the focus, a key or the wheel has sent it.</summary>
    internal bool IsGliding => _wheelWay != Vector2.Zero;

    /// <summary>Somebody turns its pages: keys press his buttons, and the focus stays on the page that is shown.</summary>
    internal bool IsPaged { get; set; }

    /// <summary>False: only code scrolls it.</summary>
    protected virtual bool IsMovedByHand => true;

    /// <summary>The nearest one whose content holds the object.</summary>
    internal static ScrollView? Around(Transform inner)
    {
        for (Transform? t = inner.Parent; t is not null; t = t.Parent)
            if (t.SceneObject.GetComponent<ScrollView>() is { Enabled: true } view && view.Content != null && inner.IsChildOf(view.Content))
                return view;
        return null;
    }

    /// <summary>Glides no further than it takes to show a part of the content. Of one that does not fit, the beginning is shown.</summary>
    public void Reveal(RectTransform part)
    {
        Rect own = part.Rect, view = View.Rect;
        Vector3 low = View.InverseTransformPoint(part.TransformPoint(new Vector3(own.Position, 0)));
        Vector3 high = View.InverseTransformPoint(part.TransformPoint(new Vector3(own.Position + own.Size, 0)));
        if (IsPaged) return;
        StopMovement();
        for (int axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis)) continue;
            float size = view.Size[axis], spare = size - (high[axis] - low[axis]), margin = Math.Clamp(spare / 2, 0, size * LookAhead);
            float least = view.Position[axis] + margin - low[axis], most = view.Position[axis] + size - margin - high[axis];
            _wheelWay[axis] = spare > 0 ? MathF.Max(least, MathF.Min(0, most)) : axis == 0 ? least : most;
        }
    }

    /// <summary>Is at once where it glides to.</summary>
    internal void Arrive() => Jump(_wheelWay);

    /// <summary>Shows more of what lies in a direction. False: it is at that end.</summary>
    internal bool ScrollOn(Vector2 way) => Jump(-way * ViewSize * Step);

    /// <summary>The same in a glide, for who reads and does not look for the next widget.</summary>
    internal bool GlideOn(Vector2 way)
    {
        Vector2 move = KeepInside(-way * ViewSize * Step);
        if (move.Length() < 1) return false;
        StopMovement();
        _wheelWay = move;
        return true;
    }

    /// <summary>Towards its end, or back. A view that scrolls both ways goes up and down.</summary>
    /// <param name="views">as many times what it shows; positive is on</param>
    internal void Turn(float views, bool glides)
    {
        Vector2 move = IsTooLong(1) ? new Vector2(0, views * ViewSize.Y) : new Vector2(-views * ViewSize.X, 0);
        if (!glides) Jump(move);
        else _wheelWay = KeepInside(_wheelWay + move);
    }

    private bool IsTooLong(int axis) =>
        Scrolls(axis) && Content!.Rect.Size[axis] * Content.LocalScale[axis] > ViewSize[axis] + LeastOverflow;

    private Vector2 KeepInside(Vector2 move)
    {
        for (int axis = 0; axis < 2; axis++) move[axis] = Scrolls(axis) ? move[axis] - Beyond(axis, move[axis]) : 0;
        return move;
    }

    private bool Jump(Vector2 move)
    {
        if (IsPaged) return false;
        StopMovement();
        move = KeepInside(move);
        if (move.Length() < 1) return false;
        Content!.AnchoredPosition += move;
        Remember();
        ValueChanged.Raise(NormalizedPosition);
        LayoutPass.Settle();
        return true;
    }
}
