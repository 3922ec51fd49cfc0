namespace Vandrix;

/// <summary>Finds the way for one of a hero's six flyers.</summary>
public interface Funnel_Intel
{
    Vector3 NextPoint { get; }
    Vector3 Destination { get; set; }
    void Warp(Vector3 position, Quaternion rotation);
}
