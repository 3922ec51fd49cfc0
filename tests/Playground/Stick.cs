using Engine;
using Engine.Ui;

namespace Playground;

/// <summary>A stick under the thumb: it stands where the finger comes down and follows it beyond its rim.</summary>
public sealed class Stick : Component, IPointerDown, IPointerUp, IDrag
{
    public RectTransform Foot = null!;
    public RectTransform Head = null!;
    public float Reach = 110;
    private Vector2 _rest, _foot;

    public Vector2 Value { get; private set; }

    public void OnPointerDown(PointerEvent e)
    {
        _foot = ScreenPoint.ToLocal((RectTransform)Transform, e.Position, e.Camera);
        Show(Vector2.Zero);
    }

    public void OnDrag(PointerEvent e)
    {
        Vector2 way = ScreenPoint.ToLocal((RectTransform)Transform, e.Position, e.Camera) - _foot;
        float length = way.Length();
        if (length > Reach)
        {
            _foot += way / length * (length - Reach);
            way *= Reach / length;
        }
        Show(way);
    }

    public void OnPointerUp(PointerEvent e)
    {
        _foot = _rest;
        Show(Vector2.Zero);
    }

    protected override void StartStep() => _rest = _foot = new Vector2(Foot.LocalPosition.X, Foot.LocalPosition.Y);

    protected override void DisablingStep() => Value = Vector2.Zero;

    private void Show(Vector2 way)
    {
        Foot.LocalPosition = new Vector3(_foot, 0);
        Head.LocalPosition = new Vector3(_foot + way, 0);
        Value = way.Length() < Reach * 0.12f ? Vector2.Zero : way / Reach;
    }
}
