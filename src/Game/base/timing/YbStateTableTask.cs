namespace Vandrix;

/// <summary>A state machine whose states do something: at their entry, at their first update, at each update and at their end.</summary>
public class YbStateTableTask<S, E>(S aExceptionState, S aIgnoreState)
    : YbStateTable<S, E>(aExceptionState, aIgnoreState) where S : struct, Enum where E : struct, Enum
{
    private readonly Dictionary<S, YbStateTableTaskFunction> m_stateTaskList = [];
    private YbStateTableTaskFunction? m_currentTask;
    private int m_entries;

    /// <returns>false when the state has a task already</returns>
    public bool RegistStateTask(S aState, Action? aTaskInit, Action? aTaskStart, Action<float>? aTaskUpdate, Action? aTaskEnd) =>
        m_stateTaskList.TryAdd(aState, new YbStateTableTaskFunction(aTaskInit, aTaskStart, aTaskUpdate, aTaskEnd));

    /// <summary>Enters a state; the previous one stays what it was.</summary>
    public void SetInitialState(S aState)
    {
        SetCurrentState(aState);
        _transitionTaskState(aState);
    }

    public void Update(float aDt) => m_currentTask?.Update(aDt);

    public override S JumpState(S aJumpState) => _transitionTaskState(base.JumpState(aJumpState));

    protected override S _transitionState(S aNextState) => _transitionTaskState(base._transitionState(aNextState));

    private S _transitionTaskState(S aState)
    {
        if (!IsExceptionState(aState) && !IsIgnoreState(aState)) _setCurrentTask(aState);
        return aState;
    }

    private void _setCurrentTask(S aState)
    {
        int entry = ++m_entries;
        YbStateTableTaskFunction? ended = m_currentTask;
        m_currentTask = null;
        ended?.End();
        if (entry != m_entries) return;                 // the end step has led on to another state, which stands
        m_currentState = aState;
        m_currentTask = m_stateTaskList.GetValueOrDefault(aState);
        m_currentTask?.Init();
    }

    /// <summary>What one state does.</summary>
    private sealed class YbStateTableTaskFunction(Action? m_taskInit, Action? m_taskStart, Action<float>? m_taskUpdate, Action? m_taskEnd)
    {
        private bool m_isFirstUpdate = true;

        public void Init()
        {
            m_isFirstUpdate = true;
            m_taskInit?.Invoke();
        }

        public void Update(float aDt)
        {
            if (m_isFirstUpdate)
            {
                m_isFirstUpdate = false;
                m_taskStart?.Invoke();
                if (m_isFirstUpdate) return;            // entered anew by its own start step
            }
            m_taskUpdate?.Invoke(aDt);
        }

        public void End() => m_taskEnd?.Invoke();
    }
}
