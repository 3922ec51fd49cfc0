namespace Engine;

/// <summary>A sound, decoded.</summary>
public sealed class AudioClip(float[] samples, int channels, int rate) : Asset
{
    /// <summary>-1 to 1, the channels in turn.</summary>
    public float[] Samples => samples;
    public int Channels => channels;
    public int Rate => rate;

    /// <summary>In seconds.</summary>
    public float Length => samples.Length / (float)(channels * rate);
}
