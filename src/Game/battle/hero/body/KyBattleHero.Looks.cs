namespace Vandrix;

public sealed partial class KyBattleHero
{
    public float ShadowScaleRate => m_shadowScale;

    /// <summary>The next revival on the spot takes the place below, and clears this.</summary>
    public bool IsOverrideRebirthPosition { get; set; }
    public Vector3 OverrideRebirthPosition { get; private set; }
    public Quaternion OverrideRebirthRotation { get; private set; } = Quaternion.Identity;

    /// <summary>The hero's mount shows in its place.</summary>
    public bool IsShowSpecialShadowShape()
    {
        KyBattleHeroControl? player = KyBattleController.GetPlayerHero(Id);
        return player != null && player.TigerControl != null && player.TigerControl.IsShowingTiger;
    }

    public Vector3 GetCurrentShadowShape() => IsShowSpecialShadowShape() ? new Vector3(1, 2, 1) : Vector3.One;

    public void SetOverrideRebirthPosition(Vector3 position, Quaternion rotation)
    {
        OverrideRebirthPosition = position;
        OverrideRebirthRotation = rotation;
        IsOverrideRebirthPosition = true;
    }
}
