using System.Collections;

namespace Vandrix;

/// <summary>Lets a component run one routine of a kind at a time: the next one stops the last.</summary>
public sealed class KyRoutineHelper(Component component) : YbDisposable
{
    private Component? m_component = component;
    private Routine? m_routine;

    public void StartRoutine(IEnumerator routine)
    {
        ThrowExceptionIfDisposed();
        m_routine?.Stop();
        m_routine = m_component!.StartRoutine(routine);
    }

    /// <summary>For a routine that ends by itself.</summary>
    public void EndRoutine() => m_routine = null;

    protected override void _onDisposeManaged() => m_component = null;
}
