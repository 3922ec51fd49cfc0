namespace Engine.Reactive;

/// <summary>A component that turns what its object experiences into streams, which end with it.</summary>
public abstract class ObservableTrigger : Component
{
    protected internal override void DestructionStep() => RaiseOnCompletedOnDestroy();

    protected abstract void RaiseOnCompletedOnDestroy();
}
