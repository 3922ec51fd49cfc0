namespace Vandrix;

/// <summary>Marks a test scene's target.</summary>
public sealed class TestEagleSelectTarget : Component;
