namespace Engine.Ui;

/// <summary>Follows one finger from its press to its release and tells the objects under it.</summary>
internal sealed class Finger
{
    private readonly PointerEvent _event;
    private SceneObject? _pressed;                      // gets the release, whatever handlers do to the event

    public Finger(Touch touch)
    {
        _event = new PointerEvent(touch.FingerId, touch.Position);
        SceneObject? hit = HitTest.FindGraphic(touch.Position, out Camera? camera);
        if (hit is null)
        {
            hit = HitTest.FindCollider(touch.Position, out camera, out Vector3 place);
            _event.HitPoint = place;
        }
        Hit = hit;
        if (hit is null || FirstLook.IsUnseen(hit)) return;
        _event.Camera = camera;
        _pressed = _event.PressedObject = Handlers.Find<IPointerDown>(hit) ?? Handlers.Find<IPointerClick>(hit);
        _event.DraggedObject = Handlers.Find<IDrag>(hit);
    }

    public int Id => _event.PointerId;

    /// <inheritdoc cref="PointerEvent.UsesThreshold"/>
    public bool UsesThreshold { init => _event.UsesThreshold = value; }

    /// <summary>What the finger came down on.</summary>
    public SceneObject? Hit { get; }

    public void Press()
    {
        Handlers.Send<IPointerDown>(_pressed, _event, static (h, e) => h.OnPointerDown(e));
        Handlers.Send<IPotentialDrag>(_event.DraggedObject, _event, static (h, e) => h.OnPotentialDrag(e));
    }

    public void Move(Touch touch)
    {
        (_event.Position, _event.Delta) = (touch.Position, touch.Delta);
        if (touch.Delta == default || _event.DraggedObject is null) return;
        if (!_event.IsDragging)
        {
            if (_event.UsesThreshold && Vector2.Distance(touch.Position, _event.PressPosition) < EventSystem.DragThreshold) return;
            _event.IsDragging = true;
            Handlers.Send<IBeginDrag>(_event.DraggedObject, _event, static (h, e) => h.OnBeginDrag(e));
            if (_pressed != _event.DraggedObject) Release();
        }
        Handlers.Send<IDrag>(_event.DraggedObject, _event, static (h, e) => h.OnDrag(e));
    }

    public void Lift(Touch touch)
    {
        (_event.Position, _event.Delta) = (touch.Position, touch.Delta);
        SceneObject? pressed = _pressed;
        SendRelease();
        EndDrag();
        if (pressed is null || pressed != _event.PressedObject) return;
        // Something may have come to lie over it, or the finger has slid off.
        SceneObject? hit = HitTest.FindGraphic(touch.Position, out _) ?? HitTest.FindCollider(touch.Position, out _, out _);
        if (Handlers.Find<IPointerClick>(hit) == pressed)
            Handlers.Send<IPointerClick>(pressed, _event, static (h, e) => h.OnPointerClick(e));
    }

    /// <summary>The finger is lost: release and end of the drag, but no click.</summary>
    public void Cancel()
    {
        Release();
        EndDrag();
    }

    /// <summary>The pressed object has nothing more to do with this finger.</summary>
    private void Release()
    {
        SendRelease();
        _event.PressedObject = null;
    }

    private void SendRelease()
    {
        SceneObject? pressed = _pressed;
        _pressed = null;
        Handlers.Send<IPointerUp>(pressed, _event, static (h, e) => h.OnPointerUp(e));
    }

    private void EndDrag()
    {
        if (_event.IsDragging) Handlers.Send<IEndDrag>(_event.DraggedObject, _event, static (h, e) => h.OnEndDrag(e));
    }
}
