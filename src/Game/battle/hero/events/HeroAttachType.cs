namespace Vandrix;

/// <summary>How an effect is placed at a bone.</summary>
public enum HeroAttachType
{
    /// <summary>At the hero itself, with the offset along the world's axes; it never follows.</summary>
    None,

    /// <summary>The bone turns place and rotation.</summary>
    All,

    /// <summary>The hero turns place and rotation.</summary>
    Position,

    /// <summary>The bone turns the place, the hero the rotation.</summary>
    LocalPosition,
}
