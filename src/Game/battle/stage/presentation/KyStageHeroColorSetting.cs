namespace Vandrix;

/// <summary>The colour of the shade on heroes in this stage's light.</summary>
public sealed class KyStageHeroColorSetting : Singleton<KyStageHeroColorSetting>
{
    private static readonly Color s_usual = Color.FromBytes(0xFF808080);

    public Color ShadowColorBloom = s_usual, ShadowColorNonBloom = s_usual;

    public static Color GetShadowColorBloom() => IsValid ? Instance.ShadowColorBloom : s_usual;
    public static Color GetShadowColorNonBloom() => IsValid ? Instance.ShadowColorNonBloom : s_usual;
}
