namespace minigame.shooting.state;

/// <summary>Is in one of several states, each known by a key.</summary>
public abstract class StateController<Key> where Key : notnull
{
    protected readonly Dictionary<Key, IState> states = [];
    private IState? currentState;

    public virtual void Change(Key next)
    {
        currentState?.Exit();
        currentState = states[next];
        currentState.Enter();
    }
}
