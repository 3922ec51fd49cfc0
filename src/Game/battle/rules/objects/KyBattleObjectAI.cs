namespace Vandrix;

/// <summary>Base of what plays a battle object in a person's place.</summary>
public abstract class KyBattleObjectAI : Component
{
    protected virtual void onAwake() { }
    protected virtual void onStart() { }
    protected virtual void onUpdate() { }

    protected sealed override void CreationStep() => onAwake();
    protected sealed override void StartStep() => onStart();
    protected sealed override void FrameStep() => onUpdate();
}
