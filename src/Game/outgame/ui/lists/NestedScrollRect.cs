namespace Main.Common;

/// <summary>A scroll view inside another. A drag along the axis on which it does not scroll goes to those around it.</summary>
public sealed class NestedScrollRect : ScrollView
{
    /// <summary>The finger that drags. Further ones are passed over until it is gone.</summary>
    private PointerEvent? m_drag;
    private bool routeToParent;

    public override void OnPotentialDrag(PointerEvent e)
    {
        Transform.DoParentEventSystemHandler<IPotentialDrag>(handler => handler.OnPotentialDrag(e));
        base.OnPotentialDrag(e);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        if (m_drag is not null) return;
        m_drag = e;
        Vector2 way = Vector2.Abs(e.Delta);
        routeToParent = (!Horizontal && way.X > way.Y) || (!Vertical && way.X < way.Y);
        if (routeToParent) Transform.DoParentEventSystemHandler<IBeginDrag>(handler => handler.OnBeginDrag(e));
        else base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (e != m_drag) return;
        if (routeToParent) Transform.DoParentEventSystemHandler<IDrag>(handler => handler.OnDrag(e));
        else base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (e != m_drag) return;
        if (routeToParent) Transform.DoParentEventSystemHandler<IEndDrag>(handler => handler.OnEndDrag(e));
        else base.OnEndDrag(e);
        (m_drag, routeToParent) = (null, false);
    }

    protected override void DisablingStep()
    {
        // A list hides rows that leave its view. They hear no more of the finger, and the list would wait for it for ever.
        if (m_drag is not null) OnEndDrag(m_drag);
        base.DisablingStep();
    }
}
