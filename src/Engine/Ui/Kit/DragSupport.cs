namespace Engine.Ui;

/// <summary>Makes its object one that can be dragged onto others. A second finger or a pause cancels the drag.</summary>
public abstract class DragSupport<T> : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag where T : class
{
    private static readonly List<SceneObject> s_hits = [];
    private static RectTransform? s_dragPoint;
    private PointerEvent? _drag;
    private IDropSupport<T>? _target;

    /// <summary>What is dragged; set when the drag begins.</summary>
    public T? Data { get; protected set; }

    /// <summary>
    /// Follows the finger, over everything else on the canvas. Pictures of what is dragged are put below it; they catch no touches there.
    /// </summary>
    public RectTransform DragPoint
    {
        get
        {
            if (s_dragPoint == null)
            {
                s_dragPoint = (RectTransform)new SceneObject("DragPoint", typeof(CanvasGroup)).Transform;
                s_dragPoint.GetComponent<CanvasGroup>()!.BlocksTouches = false;
                s_dragPoint.SizeDelta = Vector2.Zero;
            }
            Transform root = Canvas.FindAbove(Transform)!.RootCanvas.Transform;
            if (s_dragPoint.Parent != root) s_dragPoint.SetParent(root, keepWorldPlacement: false);
            return s_dragPoint;
        }
    }

    public virtual bool CanDrag(PointerEvent e) => true;

    /// <summary>Ends the drag as one that met no target.</summary>
    public void Cancel()
    {
        if (_drag is not { } e) return;
        _drag = null;
        Leave(e);
        Dropped(false);
    }

    /// <summary>The drag has ended.</summary>
    public virtual void Dropped(bool success) { }

    /// <summary>The drag begins: the place to set the data and to show a picture of it.</summary>
    protected virtual void InitDrag(PointerEvent e) { }

    // What cannot be dragged leaves the drag to what lies around it.

    public void OnPotentialDrag(PointerEvent e) => Handlers.SendAround<IPotentialDrag>(this, e, static (h, e) => h.OnPotentialDrag(e));

    public void OnBeginDrag(PointerEvent e)
    {
        if (_drag is not null) return;
        if (Input.TouchCount > 1 || !CanDrag(e)) { Handlers.SendAround<IBeginDrag>(this, e, static (h, e) => h.OnBeginDrag(e)); return; }
        _drag = e;
        e.PressedObject = null;                         // no click after a drag
        Follow(e);
        DragPoint.SetAsLastSibling();
        InitDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_drag is null) Handlers.SendAround<IDrag>(this, e, static (h, e) => h.OnDrag(e));
        if (_drag != e) return;
        Follow(e);
        IDropSupport<T>? target = FindTarget(e);
        if (target == _target) return;
        Leave(e);
        _target = target;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_drag is null) Handlers.SendAround<IEndDrag>(this, e, static (h, e) => h.OnEndDrag(e));
        if (_drag != e) return;
        IDropSupport<T>? target = FindTarget(e);
        if (target is null) { Cancel(); return; }
        if (target != _target) Leave(e);
        (_drag, _target) = (null, null);
        target.Drop(Data!, e);
        Dropped(true);
    }

    protected internal override void FrameStep()
    {
        if (_drag is not null && Input.TouchCount > 1) Cancel();
    }

    protected internal override void PauseStep(bool isPaused)
    {
        if (isPaused) Cancel();
    }

    protected internal override void DisablingStep() => Cancel();

    private void Follow(PointerEvent e)
    {
        var canvas = (RectTransform)DragPoint.Parent!;
        Vector2 place = ScreenPoint.ToLocal(canvas, e.Position, e.Camera);
        DragPoint.LocalPosition = new Vector3(place, 0);
    }

    private void Leave(PointerEvent e)
    {
        IDropSupport<T>? target = _target;
        _target = null;
        target?.DropCanceled(Data!, e);
    }

    private IDropSupport<T>? FindTarget(PointerEvent e)
    {
        if (Data is null) return null;
        s_hits.Clear();
        EventSystem.RaycastAll(e.Position, s_hits);
        foreach (SceneObject hit in s_hits)
            if (Handlers.Find<IDropSupport<T>>(hit)?.GetComponent<IDropSupport<T>>() is { } target && target.CanReceiveDrop(Data, e))
                return target;
        return null;
    }
}
