namespace Engine;

/// <summary>Which costs a picture may have. Levels run from 1 to 5, as the player's settings give them.</summary>
public sealed record Quality(bool Shadow, int ShadowSize, bool Outline, bool Rim, bool PointLights, bool ColorTable, bool Bloom, bool DepthOfField)
{
    public static Quality OfLevel(int level) => new(
        Shadow: level >= 2, ShadowSize: level >= 4 ? 2048 : 1024, Outline: true, Rim: level >= 2, PointLights: level >= 4,
        ColorTable: level >= 2, Bloom: level >= 3, DepthOfField: level >= 5);
}
