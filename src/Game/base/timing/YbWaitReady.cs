using System.Collections;

namespace Vandrix;

/// <summary>Waits until everything on its object that takes time is ready.</summary>
public sealed class YbWaitReady : Component
{
    /// <summary>It waits from the start, and not only when asked to.</summary>
    public bool m_isWaitOnAwake = true;
    private bool m_isReady = true;

    public bool IsReady() => m_isReady;

    public void BeginWait()
    {
        StopAllRoutines();
        StartRoutine(Wait());
    }

    protected override void CreationStep() => m_isReady = !m_isWaitOnAwake;

    protected override void StartStep()
    {
        if (m_isWaitOnAwake) BeginWait();
    }

    private IEnumerator Wait()
    {
        m_isReady = false;
        foreach (XeIsReady source in GetComponents<XeIsReady>())
            while (!source.IsReady()) yield return null;
        m_isReady = true;
    }
}
