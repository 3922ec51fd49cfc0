/*
 * Moves the content frame by frame and converts between its position, offsets and normalised
 * values. AfterFrameStep chooses one source of movement: a finger, whose speed is measured here
 * while OnDrag does the moving, then a pending glide in _wheelWay, then sliding or swinging back
 * by _velocity. The limits rest on Measure, which gives the ends of content and view on one axis,
 * and on Beyond, which tells how far a move would overshoot them. Remember stores the state that
 * the next frame is compared with, and a difference raises ValueChanged.
 */
namespace Engine.Ui;

public partial class ScrollView
{
    private const float SwingSeconds = 0.1f, SlowestSpeed = 1, WheelRate = 14;

    protected internal override void AfterFrameStep()
    {
        if (Content == null) return;
        if (_isJustShown) LayoutPass.Settle();          // what was hidden has no size until then, and would swing to its beginning
        _isJustShown = false;
        float dt = Time.UnscaledDelta;
        // MeasureSpeed divides by dt, so a frame without elapsed time moves and measures nothing.
        if (dt > 0)
        {
            if (_finger is not null) MeasureSpeed(dt);
            else if (_wheelWay != Vector2.Zero) FollowWheel(dt);
            else Slide(dt);
        }
        if (Content.AnchoredPosition == _lastPosition && Content.Rect.Size == _lastContent && View.Rect.Size == _lastView) return;
        // Comes after MeasureSpeed, which needs the previous position, and before the event, so
        // that a move made by a listener is noticed in the next frame.
        Remember();
        ValueChanged.Raise(NormalizedPosition);
    }

    internal Vector2 ViewSize => View.Rect.Size;

    /// <summary>How far the view has gone from the content's left or upper end.</summary>
    internal float GetOffset(int axis)
    {
        (float low, float high, float viewLow, float viewHigh) = Measure(axis);
        return axis == 0 ? viewLow - low : high - viewHigh;
    }

    internal void SetOffset(int axis, float offset)
    {
        Vector2 position = Content!.AnchoredPosition;
        // A larger offset means content further left but further up, hence the signs: from 50 to
        // 80 is -30 on the horizontal axis and +30 on the vertical one.
        position[axis] += (offset - GetOffset(axis)) * (axis == 0 ? -1 : 1);
        Content.AnchoredPosition = position;
    }

    /// <summary>
    /// Content that has become shorter is not left beyond its end, unless a finger holds it there. Hidden content has no size yet.
    /// </summary>
    internal void HoldInside()
    {
        if (_finger is not null || Content == null || !Content.IsRunning) return;
        // Beyond reads sizes, so pending layout has to be done first.
        LayoutPass.Settle();
        Vector2 beyond = new(Scrolls(0) ? Beyond(0, 0) : 0, Scrolls(1) ? Beyond(1, 0) : 0);
        if (beyond != Vector2.Zero) Content.AnchoredPosition -= beyond;
    }

    private void Remember()
    {
        if (Content != null) (_lastPosition, _lastContent, _lastView) = (Content.AnchoredPosition, Content.Rect.Size, View.Rect.Size);
    }

    private void MeasureSpeed(float dt)
    {
        // Blends over about a tenth of a second, so one jerky frame does not set the speed. A
        // finger that rests lets it fade: at 0.02 seconds a frame, 500 becomes 400.
        if (HasInertia) _velocity = Vector2.Lerp(_velocity, (Content!.AnchoredPosition - _lastPosition) / dt, MathF.Min(1, dt * 10));
    }

    private void FollowWheel(float dt)
    {
        Vector2 position = Content!.AnchoredPosition;
        for (int axis = 0; axis < 2; axis++)
        {
            // Goes a share of what is left, so the glide slows down: at 0.02 seconds, 28 of 100
            // units. The last unit is taken whole, or the glide would not end; the cap of 1
            // prevents overshooting after a long frame.
            float step = MathF.Abs(_wheelWay[axis]) < 1 ? _wheelWay[axis] : _wheelWay[axis] * MathF.Min(1, dt * WheelRate),
                beyond = Beyond(axis, step);
            position[axis] += step - beyond;
            // At an end the rest of the way is dropped, or IsGliding would stay true and Slide
            // would not get its turn.
            _wheelWay[axis] = beyond == 0 ? _wheelWay[axis] - step : 0;
        }
        Content.AnchoredPosition = position;
    }

    private void Slide(float dt)
    {
        Vector2 position = Content!.AnchoredPosition;
        for (int axis = 0; axis < 2; axis++)
        {
            float beyond = Scrolls(axis) ? Beyond(axis, 0) : 0;
            if (beyond != 0 && IsElastic)
            {
                // The target is the nearest position within bounds. The present speed goes into
                // the damping, so a throw runs on into the swing without a jolt.
                float speed = _velocity[axis], to = position[axis] - beyond;
                position[axis] = Maths.SmoothDamp(position[axis], to, ref speed, SwingSeconds, dt);
                // Snaps when both close and slow; a fast pass through the target goes on.
                if (MathF.Abs(position[axis] - to) < 0.5f && MathF.Abs(speed) < 10 * SlowestSpeed) (position[axis], speed) = (to, 0);
                _velocity[axis] = speed;
            }
            else if (beyond != 0) (position[axis], _velocity[axis]) = (position[axis] - beyond, 0);
            else if (_velocity[axis] != 0)
            {
                // The power makes the loss independent of the frame rate: with 0.135, a speed of
                // 1000 is 135 after one second, in however many frames.
                _velocity[axis] *= HasInertia ? MathF.Pow(Deceleration, dt) : 0;
                if (MathF.Abs(_velocity[axis]) < SlowestSpeed) _velocity[axis] = 0;
                position[axis] += _velocity[axis] * dt;
                // The move is counted from the content's position, which is not written until the
                // loop is over. Elastic content may run past its end here; the swing takes over in
                // the next frame.
                if (!IsElastic) position[axis] -= Beyond(axis, position[axis] - Content.AnchoredPosition[axis]);
            }
        }
        if (position != Content.AnchoredPosition) Content.AnchoredPosition = position;
    }

    /// <summary>How far the content would leave its bounds after a move; positive when it stands too far right or up.</summary>
    private float Beyond(int axis, float move)
    {
        (float low, float high, float viewLow, float viewHigh) = Measure(axis);
        (low, high) = (low + move, high + move);
        // Measure makes the content at least as large as the view, so at most one end can be
        // inside. With a view from 0 to 100, a low end of -20 moved by 50 gives 30; a high end of
        // 120 moved by -50 gives -30.
        if (low > viewLow) return low - viewLow;
        return high < viewHigh ? high - viewHigh : 0;
    }

    /// <summary>
    /// The ends of the content and of the view on one axis, in the view's units. Content that fits counts as large as the view.
    /// </summary>
    private (float Low, float High, float ViewLow, float ViewHigh) Measure(int axis)
    {
        RectTransform view = View, content = Content!;
        Rect area = view.Rect, own = content.Rect;
        float viewLow = area.Position[axis], viewSize = area.Size[axis], scale = content.LocalScale[axis];
        float pivot = ReferenceEquals(content.Parent, view)
            ? content.LocalPosition[axis]
            : view.InverseTransformPoint(content.Position)[axis];
        float low = pivot + own.Position[axis] * scale, size = own.Size[axis] * scale;
        // The missing size is added according to the pivot: 60 units at 40 to 100 in a view of
        // 100, with pivot 1, count as 0 to 100, so content at the top is at rest there.
        if (size < viewSize) (low, size) = (low - (viewSize - size) * content.Pivot[axis], viewSize);
        return (low, low + size, viewLow, viewLow + viewSize);
    }

    private float GetNormalized(int axis)
    {
        if (Content == null) return axis;
        LayoutPass.Settle();
        (float low, float high, float viewLow, float viewHigh) = Measure(axis);
        float hidden = high - low - (viewHigh - viewLow);
        // Content 300 long that starts at -50 in a view from 0 to 100 hides 200, which gives 0.25.
        // Without a hidden part the axis number itself is the answer: 0 for left, 1 for top.
        return hidden <= 0.01f ? axis : (viewLow - low) / hidden;
    }

    private void SetNormalized(int axis, float value)
    {
        if (Content == null) return;
        LayoutPass.Settle();
        (float low, float high, float viewLow, float viewHigh) = Measure(axis);
        // The reverse of GetNormalized: for 0.5 in that example the low end belongs at -100, so
        // the move is -50.
        float hidden = high - low - (viewHigh - viewLow), move = viewLow - value * hidden - low;
        // Otherwise a glide or slide under way would carry the content off the place just set.
        _velocity[axis] = _wheelWay[axis] = 0;
        if (MathF.Abs(move) < 0.001f) return;
        Vector2 position = Content.AnchoredPosition;
        position[axis] += move;
        Content.AnchoredPosition = position;
    }
}
