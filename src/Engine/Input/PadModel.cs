namespace Engine;

/// <summary>What the gamepad in hand has, as far as that differs from pad to pad.</summary>
/// <param name="Caps">what is printed on its buttons</param>
/// <param name="HasTriggers">without them their commands lie on other buttons</param>
public sealed record PadModel(IReadOnlyDictionary<Key, string> Caps, bool HasTriggers = true)
{
    /// <summary>For whatever a pad does not tell of itself.</summary>
    public static PadModel Usual { get; } = new(new Dictionary<Key, string>
    {
        [Key.PadSouth] = "A",
        [Key.PadEast] = "B",
        [Key.PadWest] = "X",
        [Key.PadNorth] = "Y",
        [Key.PadStart] = "Start",
        [Key.PadBack] = "Back",
        [Key.PadLeftTrigger] = "LT",
        [Key.PadLeftShoulder] = "LB",
        [Key.PadRightShoulder] = "RB",
        [Key.PadRightTrigger] = "RT",
        [Key.PadLeftStick] = "L3",
        [Key.PadRightStick] = "R3",
        [Key.PadUp] = "↑",
        [Key.PadDown] = "↓",
        [Key.PadLeft] = "←",
        [Key.PadRight] = "→",
    });
}
