namespace Vandrix;

/// <summary>How a stage lies on the minimap.</summary>
[TemplateRecord]
public sealed class MinimapInfo
{
    /// <summary>Halves of the map for a metre along x and z.</summary>
    public Vector2 rate = new(0.0085f, 0.0085f);

    /// <summary>In degrees, as blue sees the map.</summary>
    public float rot = 90;
    public bool inverseRedTeamMinimap = true;

    /// <summary>In degrees; the marks of the lands stand upright with 90 on a map that is not turned.</summary>
    public float blueTeamIconAddRot, redTeamIconAddRot;
    public Sprite[] minimap = [];
    public Vector2 pivot = new(0.5f, 0.5f);
}
