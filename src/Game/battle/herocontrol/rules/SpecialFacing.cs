namespace Vandrix;

/// <summary>Where a hero turns to as its special begins.</summary>
public enum SpecialFacing
{
    /// <summary>It keeps its direction.</summary>
    Ahead,
    Target,

    /// <summary>The middle of the stage.</summary>
    Middle,
}
