namespace Vandrix;

/// <summary>A component that keeps its transform at hand and has hooks in place of the engine's steps.</summary>
public abstract class YbComponent : Component
{
    [NotInTemplate] public Transform TransformLink = null!;

    protected virtual void _onAwake() { }
    protected virtual void _onStart() { }
    protected virtual void _onDestroy() { }

    protected sealed override void CreationStep()
    {
        TransformLink = Transform;
        _onAwake();
    }

    protected sealed override void StartStep() => _onStart();
    protected sealed override void DestructionStep() => _onDestroy();
}
