namespace Engine;

/// <summary>Many particles at once: `(0 12)` in a template is twelve at the start.</summary>
public struct ParticleBurst
{
    /// <summary>In seconds from the start of each pass.</summary>
    [TemplateField] public float Time { get; set; }
    [TemplateField] public MinMaxCurve? Count { get; set; }

    /// <summary>How often it comes, and the seconds in between.</summary>
    [TemplateField] public int Times { get; set; }
    [TemplateField] public float Interval { get; set; }

    public ParticleBurst(float time, MinMaxCurve count) => (Time, Count, Times) = (time, count, 1);
    public ParticleBurst(float time, MinMaxCurve count, int times, float interval) =>
        (Time, Count, Times, Interval) = (time, count, times, interval);
}
