namespace Engine;

/// <summary>Wants to know when a transform, or one above it, has changed since its matrix was last read.</summary>
internal interface ITransformWatcher
{
    void TransformChanged(Transform transform);
}
