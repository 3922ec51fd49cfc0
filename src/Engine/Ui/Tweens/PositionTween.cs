/*
 * Moves the object in a straight line by writing interpolated vectors to its local position, so a
 * parent that moves meanwhile carries the movement along.
 */
namespace Engine.Ui;

/// <summary>Moves its object, relative to the parent.</summary>
public class PositionTween : ValueTweener<Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    public static PositionTween Begin(SceneObject target, Vector3 from, Vector3 to, float duration, float delay = 0) =>
        Begin<PositionTween>(target, from, to, duration, delay);

    protected override Vector3 Between(Vector3 from, Vector3 to, float t) => from + (to - from) * t;
}
