/*
 * Holds the values of the create form as plain fields, so they can be written as text, read back
 * and compared by value.
 */
namespace Main.Competition;

/// <summary>The last form for a competition, as it is kept on this machine.</summary>
public sealed class CompeCreateSettings : IEquatable<CompeCreateSettings>
{
    public string Name = "", Comment = "";
    public bool IsJoinOwner;
    public string Pass = "";

    /// <summary>In minutes.</summary>
    public int CompeTime, EntryTime;
    public int TeamDivision, RankMin, RankMax, Capacity;

    public bool Equals(CompeCreateSettings? aTarget) => aTarget is not null && Values == aTarget.Values;
    public override bool Equals(object? obj) => Equals(obj as CompeCreateSettings);
    public override int GetHashCode() => Values.GetHashCode();

    /// <summary>
    /// Equality and hash both rest on this tuple, so a field missing here would not trigger a save.
    /// </summary>
    private (string, string, bool, string, int, int, int, int, int, int) Values =>
        (Name, Comment, IsJoinOwner, Pass, CompeTime, EntryTime, TeamDivision, RankMin, RankMax, Capacity);
}
