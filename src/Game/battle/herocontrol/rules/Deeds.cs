namespace Vandrix;

/// <summary>Deeds during which something can hold for a single hero.</summary>
[Flags]
public enum Deeds
{
    None = 0,

    /// <summary>It holds its action, and then carries it out.</summary>
    Action = 1,
    ActionAfter = 2,
    Special = 4,
    Always = 8,
}
