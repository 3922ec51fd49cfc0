namespace Engine;

/// <summary>Places links where agents can jump over gaps, up low ledges and down high ones.</summary>
public sealed class NavLinkPlacer : Component
{
    private readonly List<NavJump> _placed = [];
    private NavGrid? _grid;

    /// <summary>The width of a gap, from edge to edge.</summary>
    [TemplateField]
    public float Reach { get; set; } = 2.5f;

    [TemplateField]
    public float Up { get; set; } = 1.2f;

    [TemplateField]
    public float Down { get; set; } = 6;

    /// <summary>One link for so many units of a ledge.</summary>
    [TemplateField]
    public float Spacing { get; set; } = 3;

    /// <summary>Nobody jumps through what is on these layers, although the surface does not know it.</summary>
    [TemplateField]
    public LayerMask Barriers { get; set; }

    /// <summary>On the mesh of the surface beside it, else on the newest one; its earlier links go.</summary>
    public void Generate()
    {
        Clear();
        _grid = GetComponent<NavSurface>() is { } surface ? surface.Grid : NavMesh.Newest;
        _grid?.PlaceJumps(new JumpLimits(Reach, Up, Down, Spacing, Barriers), _placed);
    }

    public void Clear()
    {
        foreach (NavJump jump in _placed) _grid!.Remove(jump);
        _placed.Clear();
    }

    protected internal override void DestructionStep() => Clear();
}
