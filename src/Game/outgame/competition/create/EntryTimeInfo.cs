namespace Main.Competition;

/// <summary>How long players can join a new competition before it starts. Two are equal when their times are.</summary>
/// <param name="time">in minutes</param>
/// <param name="canEntry">a competition can still be held at that time</param>
public sealed class EntryTimeInfo(int time, bool canEntry) : IEquatable<EntryTimeInfo>
{
    public readonly int Time = time;
    public readonly bool CanEntry = canEntry;

    public bool Equals(EntryTimeInfo? other) => other is not null && other.Time == Time;
    public override bool Equals(object? obj) => Equals(obj as EntryTimeInfo);
    public override int GetHashCode() => Time;
}
