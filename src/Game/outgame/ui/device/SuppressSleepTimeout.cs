namespace Vandrix;

/// <summary>Keeps the screen on as long as at least one registered object exists.</summary>
public sealed class SuppressSleepTimeout : Component
{
    private static readonly List<SceneObject> m_Objects = new(4);

    /// <summary>Registers whenever it is enabled.</summary>
    public bool m_AutoRegister = true;

    public void Register()
    {
        if (!m_Objects.Contains(SceneObject)) m_Objects.Add(SceneObject);
        Settle();
    }

    public void Unregister()
    {
        m_Objects.Remove(SceneObject);
        Settle();
    }

    protected override void EnablingStep()
    {
        if (m_AutoRegister) Register();
    }

    protected override void DisablingStep() => Unregister();

    private static void Settle()
    {
        m_Objects.RemoveAll(static o => o == null);
        Application.Machine.KeepsAwake = m_Objects.Count > 0;
    }
}
