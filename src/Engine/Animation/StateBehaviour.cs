namespace Engine;

/// <summary>Hangs on states of a controller and is told when an animator comes and goes. Each animator has its own.</summary>
public abstract class StateBehaviour
{
    /// <summary>The state is being faded in, or has begun.</summary>
    public virtual void OnStateEnter(Animator animator, StateInfo state, int layer) { }

    /// <summary>The state has been left for good.</summary>
    public virtual void OnStateExit(Animator animator, StateInfo state, int layer) { }
}
