namespace Vandrix;

/// <summary>Tells where a thing stands that the player sees through the hero's own eyes.</summary>
public sealed class KyBattleFxFpsViewObject : Component
{
    public Vector3 SpawnPositionOffset, SpawnRotationOffset;

    public Transform TransformCache => Transform;
}
