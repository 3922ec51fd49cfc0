namespace Vandrix;

/// <summary>Marks the test scene of the minigames.</summary>
public sealed class MiniGameTest : Component;
