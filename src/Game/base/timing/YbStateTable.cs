namespace Vandrix;

/// <summary>A state machine: for each state, which event leads where.</summary>
public class YbStateTable<S, E> : YbDisposable where S : struct, Enum where E : struct, Enum
{
    protected S m_currentState;
    protected S m_prevState;
    private readonly Dictionary<S, Dictionary<E, S>> m_stateTransitionList = [];
    private readonly S m_exceptionState;
    private readonly S m_ignoreState;

    /// <param name="aExceptionState">the answer to an event that the present state does not know</param>
    /// <param name="aIgnoreState">as a next state: the event is accepted and changes nothing</param>
    public YbStateTable(S aExceptionState, S aIgnoreState)
    {
        (m_exceptionState, m_ignoreState) = (aExceptionState, aIgnoreState);
        m_currentState = m_prevState = aExceptionState;
    }

    /// <param name="aArgs">event, next state, event, next state ...</param>
    /// <returns>false for a missing state or an event that has one already; what stands before it is kept</returns>
    public bool RegistStateTransition(S aCurrentState, params object[] aArgs)
    {
        if (aArgs.Length % 2 != 0) return false;
        if (!m_stateTransitionList.TryGetValue(aCurrentState, out Dictionary<E, S>? events))
            m_stateTransitionList[aCurrentState] = events = [];
        for (int i = 0; i < aArgs.Length; i += 2)
            if (!events.TryAdd((E)aArgs[i], (S)aArgs[i + 1])) return false;
        return true;
    }

    public S GetNextState(S aCurrentState, E aEvent) =>
        m_stateTransitionList.TryGetValue(aCurrentState, out Dictionary<E, S>? events) && events.TryGetValue(aEvent, out S next)
            ? next
            : m_exceptionState;

    /// <returns>the new state, or the exception or ignore state when nothing has changed</returns>
    public virtual S TransitionState(E aEvent) => TransitionState(m_currentState, aEvent);
    public virtual S TransitionState(S aCurrentState, E aEvent) => _transitionState(GetNextState(aCurrentState, aEvent));

    /// <summary>Goes to a state whatever the table says.</summary>
    public virtual S JumpState(S aJumpState)
    {
        if (!IsIgnoreState(aJumpState)) _changeState(aJumpState);
        return aJumpState;
    }

    public S GetCurrentState() => m_currentState;
    public virtual void SetCurrentState(S aState) => m_currentState = aState;
    public S GetPrevState() => m_prevState;
    public void SetPrevState(S aState) => m_prevState = aState;
    public bool IsIgnoreState(S aState) => EqualityComparer<S>.Default.Equals(aState, m_ignoreState);
    public bool IsExceptionState(S aState) => EqualityComparer<S>.Default.Equals(aState, m_exceptionState);

    protected virtual S _transitionState(S aNextState)
    {
        if (!IsIgnoreState(aNextState)) _changeState(aNextState);
        return aNextState;
    }

    protected override void _onDisposeManaged() => m_stateTransitionList.Clear();

    private void _changeState(S aNextState)
    {
        if (IsExceptionState(aNextState)) return;
        m_prevState = m_currentState;
        SetCurrentState(aNextState);
    }
}
