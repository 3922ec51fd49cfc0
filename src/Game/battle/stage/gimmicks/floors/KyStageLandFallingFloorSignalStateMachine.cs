/*
 * Keeps the signal's state in its own fields instead of an animator. The base class decides from
 * the floor's timer when to change, and Show then stores the new state and switches on the one
 * particle that belongs to it.
 */
namespace Vandrix;

/// <summary>A signal that shows one thing while it counts, and another while the floor is down.</summary>
public sealed class KyStageLandFallingFloorSignalStateMachine : KyStageLandFallingFloorSignalBase
{
    public SceneObject? m_CountDownParticle, m_FallingParticle;

    private bool m_IsPassable;
    private FloorState m_State;

    private enum FloorState { Normal = 0, CountDown = 1, Falling = 2 }

    /// <summary>
    /// Once this is true the base class does not start the fall again, so its sound is not repeated
    /// every frame.
    /// </summary>
    public override bool IsFalling => m_State == FloorState.Falling;
    public override bool IsCounttDown => m_State == FloorState.CountDown;
    public override float CurrentResetTime => 0;
    public override bool IsPassable => m_IsPassable;
    public override void SetPassableState(bool isPassable) => m_IsPassable = isPassable;
    public override void ChangeStateCountDown() => Show(FloorState.CountDown);
    public override void ChangeStateFalling() => Show(FloorState.Falling);
    public override void ChangeStateNormal() => m_State = FloorState.Normal;

    protected override void CreationStep()
    {
        YbUtility.SetIsSceneObjectActiveParams(false, m_CountDownParticle, m_FallingParticle);
        // The object stays off until the first Show. The floor calls its signals directly, so they
        // still receive the timer while inactive.
        SceneObject.SetActive(false);
    }

    private void Show(FloorState state)
    {
        m_State = state;
        YbUtility.SetIsSceneObjectActive(m_CountDownParticle, state == FloorState.CountDown);
        YbUtility.SetIsSceneObjectActive(m_FallingParticle, state == FloorState.Falling);
        SceneObject.SetActive(true);
    }
}
