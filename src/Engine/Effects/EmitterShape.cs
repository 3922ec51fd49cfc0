namespace Engine;

public enum EmitterShape
{
    /// <summary>From one point, along z.</summary>
    Point,

    /// <summary>From a disc outwards along z, spread by the angle.</summary>
    Cone,
    Sphere,

    /// <summary>A dome upwards.</summary>
    Hemisphere,

    /// <summary>Flat on the ground, outwards.</summary>
    Circle,

    /// <summary>From a box of the shape's size, along z.</summary>
    Box,

    /// <summary>From a line along x, upwards.</summary>
    Line,
}
