namespace Engine;

/// <summary>A place that a camera has to see.</summary>
/// <param name="Radius">how far around the place the view stays free; 0: there is no such place</param>
/// <param name="Floor">what lies lower hides nothing and stays</param>
public readonly record struct Sight(Vector3 Place, float Radius, float Floor);
