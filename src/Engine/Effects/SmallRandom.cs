namespace Engine;

/// <summary>Chance for effects alone: what they draw must not change what the game draws.</summary>
internal struct SmallRandom(uint seed)
{
    private uint _state = seed == 0 ? 0x9E3779B9 : seed;

    public uint Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        return _state ^= _state << 5;
    }

    /// <summary>0 to 1, without 1.</summary>
    public float Value => (Next() >> 8) * (1f / (1 << 24));

    public Vector3 OnSphere()
    {
        float z = Value * 2 - 1, angle = Value * MathF.Tau, r = MathF.Sqrt(MathF.Max(0, 1 - z * z));
        return new Vector3(MathF.Cos(angle) * r, MathF.Sin(angle) * r, z);
    }

    /// <summary>0 to 1 from a particle's own number, always the same for the same use.</summary>
    public static float Of(uint seed, uint use)
    {
        uint h = (seed ^ (use * 0x9E3779B9)) * 0x85EBCA6B;
        h ^= h >> 13;
        h *= 0xC2B2AE35;
        return ((h ^ (h >> 16)) >> 8) * (1f / (1 << 24));
    }
}
