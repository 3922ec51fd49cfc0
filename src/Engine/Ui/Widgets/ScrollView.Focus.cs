namespace Engine.Ui;

/// <summary>Follows the focus.</summary>
public partial class ScrollView
{
    /// <summary>Shares of the view: what is shown beyond the focus, so that a list has made its next row; a step where no widget follows.</summary>
    private const float LookAhead = 0.12f, Step = 0.3f;

    /// <summary>The nearest one whose content holds the object.</summary>
    internal static ScrollView? Around(Transform inner)
    {
        for (Transform? t = inner.Parent; t is not null; t = t.Parent)
            if (t.SceneObject.GetComponent<ScrollView>() is { Enabled: true } view && view.Content != null && inner.IsChildOf(view.Content)) return view;
        return null;
    }

    /// <summary>Glides no further than it takes to show a part of the content. Of one that does not fit, the beginning is shown.</summary>
    public void Reveal(RectTransform part)
    {
        Rect own = part.Rect, view = View.Rect;
        Vector3 low = View.InverseTransformPoint(part.TransformPoint(new Vector3(own.Position, 0)));
        Vector3 high = View.InverseTransformPoint(part.TransformPoint(new Vector3(own.Position + own.Size, 0)));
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

    private bool Jump(Vector2 move)
    {
        StopMovement();
        for (int axis = 0; axis < 2; axis++) move[axis] = Scrolls(axis) ? move[axis] - Beyond(axis, move[axis]) : 0;
        if (move.Length() < 1) return false;
        Content!.AnchoredPosition += move;
        Remember();
        ValueChanged.Raise(NormalizedPosition);
        LayoutPass.Settle();
        return true;
    }
}
