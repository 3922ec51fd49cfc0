namespace Engine;

/// <summary>Who walks on a grid and how finely the ground is looked at.</summary>
internal sealed record NavSettings
{
    /// <summary>Half the radius for modelled stages; 1/3 for stages of blocks, so that a way of one block stays open.</summary>
    public float Cell { get; init; } = 0.2f;
    public float Radius { get; init; } = 0.4f;
    public float Height { get; init; } = 1.6f;

    /// <summary>What is walked up between neighbouring cells.</summary>
    public float Step { get; init; } = 0.35f;

    /// <summary>In degrees.</summary>
    public float Slope { get; init; } = 45;

    /// <summary>Smaller islands, in square units, are dropped: tops of walls, gaps.</summary>
    public float LeastIsland { get; init; } = 1;

    /// <summary>Slopes must not fall apart into strips.</summary>
    public float LeastStep => MathF.Max(Step, Cell * MathF.Tan(Slope * Maths.DegreesToRadians) + 0.01f);
}
