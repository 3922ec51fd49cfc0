namespace Vandrix;

/// <summary>The curves on which heroes and cards grow.</summary>
public sealed class KyMasterDataHeroLevel : Singleton<KyMasterDataHeroLevel>
{
    /// <summary>0 for an unknown curve, or while there is no table.</summary>
    public static float GetRatioByIdLevel(int aId, int aLevel) => IsValid ? throw new NotSupportedException() : 0;
}
