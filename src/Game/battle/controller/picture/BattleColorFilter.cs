namespace Vandrix;

/// <summary>A wish to tint the whole picture for a while.</summary>
[TemplateRecord]
public sealed class BattleColorFilter
{
    /// <summary>Who sees it.</summary>
    public enum Extent { All, Team, Local }

    /// <summary>A higher one takes the place of the filter that runs; any other waits.</summary>
    public int priority;
    public Extent extent;

    /// <summary>The rates at which it comes and goes; 0 at once.</summary>
    public float begin_inter, end_inter;
    public float target_amount = 1;

    /// <summary>Seconds; 0 until somebody finishes it.</summary>
    public float time;
    public bool ignore_time_scale;

    /// <summary>The amount follows the curve over its time.</summary>
    public bool useCurve;
    public AnimationCurve? curve;
    public Texture2D? lut_tex;
    public Texture? blend_tex;

    /// <summary>It does not wait behind one with the same table.</summary>
    public bool as_unique_filter;
    public int owner_id, group_id;
    public bool disable_in_replay;
}
