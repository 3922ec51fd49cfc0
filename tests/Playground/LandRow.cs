using Engine;

namespace Playground;

/// <summary>A line of the list of places: a tap brings the hero there.</summary>
public sealed class LandRow : Component
{
    public Runner Runner = null!;
    public Vector3 Place;

    public void Go() => Runner.Warp(Place);
}
