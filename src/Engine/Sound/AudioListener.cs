namespace Engine;

/// <summary>The place from which sounds in space are heard, as a rule that of the main camera. Without one they are silent.</summary>
public sealed class AudioListener : Component
{
    private static readonly List<AudioListener> s_running = [];

    /// <summary>Of several the newest one counts.</summary>
    internal static AudioListener? Current => s_running.Count > 0 ? s_running[^1] : null;

    protected internal override void EnablingStep() => s_running.Add(this);
    protected internal override void DisablingStep() => s_running.Remove(this);
}
