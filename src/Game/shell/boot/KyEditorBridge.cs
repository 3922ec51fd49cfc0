namespace Vandrix;

/// <summary>What editing tools tell each other. The game does not read it.</summary>
public static class KyEditorBridge
{
    public static bool IsOpenTimelineWindow { get; set; }
}
