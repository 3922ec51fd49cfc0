namespace Vandrix.ContentTool;

/// <summary>Lets a band of noise through.</summary>
internal sealed class NoiseBand
{
    private float _low, _band, _f, _damp, _level;

    /// <param name="pitch">as a share of the sample rate</param>
    public float Next(float sample, float pitch, float width)
    {
        Tune(pitch, width);
        return Next(sample);
    }

    /// <summary>The same for all samples to come. It is equally loud at all pitches and widths.</summary>
    public void Tune(float pitch, float width)
    {
        _f = 2 * MathF.Sin(MathF.PI * MathF.Min(pitch, 0.16f));
        _damp = Math.Clamp(width, 0.1f, 1.6f);
        _level = MathF.Sqrt(_damp / MathF.Min(pitch, 0.16f));
    }

    public float Next(float sample)
    {
        _low += _f * _band;
        float high = sample - _low - _damp * _band;
        _band += _f * high;
        return _band * 0.35f * _level;
    }
}
