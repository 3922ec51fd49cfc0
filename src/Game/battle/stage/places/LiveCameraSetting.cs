namespace Vandrix;

/// <summary>How the live camera behaves at one place.</summary>
[TemplateRecord]
public sealed class LiveCameraSetting
{
    /// <summary>Of the places that see a hero, the highest is taken.</summary>
    public int priority = 100;

    /// <summary>Degrees by which it may turn after the hero.</summary>
    public float limitRotY = 70, limitRotX = 70;

    /// <summary>The field of view is widest at the least distance, and narrowest at the greatest.</summary>
    public float default_fov = 65, min_fov = 30, max_fov = 90;
    public float max_dist = 20, min_dist = 6;
}
