namespace Vandrix;

/// <summary>Whom a special is aimed at while its button is held.</summary>
public enum SpecialAim
{
    /// <summary>Nobody: it meets whoever stands there.</summary>
    None,

    /// <summary>The first who is found, as long as it can be seen.</summary>
    First,

    /// <summary>Whoever is nearest just now, all around.</summary>
    Nearest,

    /// <summary>The nearest all around; without one, whoever it was before, while it lives.</summary>
    NearestOrLast,

    /// <summary>The nearest within an angle that the special's fourth value tells; without one, whoever it was before.</summary>
    Ahead,

    /// <summary>Whom the hero's flying companion can reach.</summary>
    Prey,
}
