namespace Vandrix;

/// <summary>Finds the way for the flyer that hunts for its hero.</summary>
public interface Eagle_Intel
{
    /// <summary>What the flyer steers for while it is far from its destination.</summary>
    Vector3 NextPoint { get; }

    Vector3 Distination { get; set; }
    void Warp(Vector3 position, Quaternion rotation);
}
