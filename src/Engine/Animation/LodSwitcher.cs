namespace Engine;

/// <summary>Gives a figure a coarser mesh the smaller it shows. Without meshes it only remembers the wanted level.</summary>
[StepOrder(900)]
public sealed class LodSwitcher : Component
{
    private SkinnedMeshRenderer? _renderer;

    /// <summary>One for each level, the finest first.</summary>
    [TemplateField] public Mesh[] Meshes { get; set; } = [];

    /// <summary>For each level but the last: the least part of the picture's height that the figure fills at that level.</summary>
    [TemplateField] public float[] Thresholds { get; set; } = [];

    /// <summary>Of the figure, in metres.</summary>
    [TemplateField] public float Height { get; set; } = 1.8f;

    /// <summary>-1 while the distance decides.</summary>
    public int FixedLevel { get; private set; } = -1;

    public int Level { get; private set; }

    /// <summary>The camera whose distance counts; none: the main camera.</summary>
    public Camera? CustomCamera { get; set; }

    public void SetFixedLevel(int level) => FixedLevel = level;
    public void ReleaseFixedLevel() => FixedLevel = -1;

    /// <summary>Chooses the mesh now, not only after the frame.</summary>
    public void ComputeLevel()
    {
        if (Meshes.Length == 0) return;
        if (_renderer == null) _renderer = GetComponentInChildren<SkinnedMeshRenderer>();
        Level = Math.Min(FixedLevel >= 0 ? FixedLevel : LevelByDistance(), Meshes.Length - 1);
        if (_renderer != null && _renderer.SharedMesh != Meshes[Level]) _renderer.SharedMesh = Meshes[Level];
    }

    protected internal override void AfterFrameStep() => ComputeLevel();

    private int LevelByDistance()
    {
        Camera? camera = Camera.Main;
        if (camera == null) return 0;
        float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        float pictureHeight = 2 * distance * MathF.Tan(camera.FieldOfView / 2 * Maths.DegreesToRadians);
        int level = 0;
        while (level < Thresholds.Length && Height * Transform.WorldScale.Y < Thresholds[level] * pictureHeight) level++;
        return level;
    }
}
