namespace Vandrix;

/// <summary>What becomes of the open scenes when another one is loaded.</summary>
public enum LoadSceneMode
{
    /// <summary>They end.</summary>
    Single,

    /// <summary>They stay.</summary>
    Additive,
}
