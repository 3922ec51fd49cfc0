namespace Engine;

/// <summary>Which costs a picture may have. Levels run from 1 to 5, as the player's settings give them.</summary>
/// <param name="Samples">how often each pixel is looked at: 4 smooth the edges; only for cards that do it for nothing</param>
public sealed record Quality(bool Shadow, int ShadowSize, bool Outline, bool Rim, bool PointLights, bool ColorTable, bool Bloom,
    bool DepthOfField, int Samples)
{
    private static readonly string[] s_softwareNames = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render"];

    /// <summary>The machine has no graphics card: pixels are dear.</summary>
    private static bool IsSoftware => Application.Machine.GraphicsName is var name
        && (name.Length == 0 || Array.Exists(s_softwareNames, known => name.Contains(known, StringComparison.OrdinalIgnoreCase)));

    public static Quality OfLevel(int level)
    {
        level = Math.Min(level, Pictures.Tier * 2 - 1);
        return new Quality(
            Shadow: level >= 2, ShadowSize: level >= 4 ? 2048 : 1024, Outline: true, Rim: level >= 2, PointLights: level >= 4,
            ColorTable: level >= 2, Bloom: level >= 3, DepthOfField: level >= 5, Samples: level >= 2 && !IsSoftware ? 4 : 1);
    }
}
