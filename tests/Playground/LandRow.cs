using Engine;

namespace Playground;

/// <summary>A line of the list of places: a tap brings the hero there.</summary>
public sealed class LandRow : Component
{
    public Vector3 Place;

    public void Go()
    {
        Runner? runner = SceneObject.FindFirst<Runner>();
        if (runner != null) runner.Warp(Place);
    }
}
