namespace Engine;

/// <summary>A jump, a drop or a ladder between two places of the mesh.</summary>
public sealed class NavLink : Component
{
    private readonly List<(NavGrid Grid, NavJump Jump)> _jumps = [];

    /// <summary>Without one, the link's own object.</summary>
    [TemplateField]
    public Transform? Start { get; set; }

    [TemplateField]
    public Transform? End { get; set; }

    [TemplateField]
    public bool BothWays { get; set; } = true;

    /// <summary>Agents without this area in their mask do not take the link.</summary>
    [TemplateField]
    public int Area { get; set; }

    /// <summary>For how many metres it counts; below 0 for as many as lie between its ends.</summary>
    [TemplateField]
    public float Length { get; set; } = -1;

    /// <summary>Looks up the ends again after they, or the ground below them, have moved.</summary>
    public void UpdatePositions()
    {
        foreach ((NavGrid grid, NavJump jump) in _jumps)
        {
            Set(jump);
            grid.RefreshJumps();
        }
    }

    internal void Join(NavGrid grid)
    {
        var jump = new NavJump();
        Set(jump);
        _jumps.Add((grid, jump));
        grid.Add(jump);
    }

    internal void Leave(NavGrid grid)
    {
        int at = _jumps.FindIndex(j => j.Grid == grid);
        if (at < 0) return;
        grid.Remove(_jumps[at].Jump);
        _jumps.RemoveAt(at);
    }

    protected internal override void EnablingStep() => NavMesh.Add(this);
    protected internal override void DisablingStep() => NavMesh.Remove(this);

    private void Set(NavJump jump)
    {
        jump.Start = (Start == null ? Transform : Start).Position;
        jump.End = (End == null ? Transform : End).Position;
        (jump.BothWays, jump.Area, jump.Length) = (BothWays, Area, Length);
    }
}
