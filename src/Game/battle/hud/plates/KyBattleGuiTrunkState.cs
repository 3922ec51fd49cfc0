/*
 * Follows one trunk on the canvas and shows its hit points as a filled image. Setup supplies the
 * trunk, its control and the camera; then each AfterFrameStep decides whether the plate can be
 * seen, places and scales it, and fills the image. Two separate means hide it: m_containtsRoot is
 * switched off at once for place and state, while m_twAlpha fades for Show, Hide and the owner's
 * visibility to the player.
 */
namespace Vandrix;

/// <summary>The plate over a lent guard: how much its hero can still take for others.</summary>
public sealed class KyBattleGuiTrunkState : KyBattleGuiNameBase
{
    public SceneObject m_containtsRoot = null!;
    public Image m_imgHp = null!;

    /// <summary>Forwards it hides the plate.</summary>
    public Tweener m_twAlpha = null!;

    /// <summary>
    /// The first is the owner's visibility when the tween was last played; isDirty says that
    /// m_isShow has changed since then.
    /// </summary>
    private bool currentShouldPlayerNameVisible, isDirty, m_isShow = true;
    private float m_minScale, m_scalingThreshold, m_invisibleAll;
    private Camera? m_battleCameraLink;

    public KyHeroActionTrunkControl TrunkControlLink { get; private set; } = null!;
    /// <summary>
    /// Also the key by which the manager finds this plate again.
    /// </summary>
    public KyHeroActionTrunk? TrunkLink { get; private set; }

    /// <param name="aScalingThreshold">metres from which it shrinks</param>
    /// <param name="aInvisibleAll">metres from which it is gone</param>
    public bool Setup(KyHeroActionTrunkControl trunkControl, KyHeroActionTrunk? aTrunkLink, float aMinScale, float aScalingThreshold,
        float aInvisibleAll, Camera? aBattleCamera)
    {
        if (aTrunkLink == null) return false;
        TrunkControlLink = trunkControl;
        TrunkLink = aTrunkLink;
        m_minScale = aMinScale;
        m_scalingThreshold = aScalingThreshold;
        m_invisibleAll = aInvisibleAll;
        m_battleCameraLink = aBattleCamera;
        m_imgHp.Color = KyBattleUtility.GetTeamColor(aTrunkLink.GroupId);
        return true;
    }

    /// <summary>
    /// Only notes the wish; the tween follows in the next AfterFrameStep that gets as far as
    /// FollowVisibility.
    /// </summary>
    public void Show() => SetShown(true);
    public void Hide() => SetShown(false);
    /// <summary>
    /// Visible needs both the wish and an owner the player may see; if either fails, the tween
    /// plays forwards.
    /// </summary>
    public void UpdateNameVisibility() => m_twAlpha.Play(!(m_isShow && currentShouldPlayerNameVisible));

    protected override void AfterFrameStep()
    {
        // Tried each frame until a camera exists, as there may have been none at setup.
        if (m_battleCameraLink == null) m_battleCameraLink = KyBattleController.GetPlayerCamera();
        if (TrunkLink == null || TrunkLink.Owner == null || m_battleCameraLink == null || !KyBattleUtility.IsBattleRunning()
            || KyBattleController.GetCameraMode() == EBattleCameraMode.Overhead)
        {
            m_containtsRoot.SetActive(false);
            return;
        }
        FollowVisibility(TrunkLink.Owner.Hero);
        // Place stands first so that position and depth are kept up to date even while the trunk
        // is free and its plate hidden.
        m_containtsRoot.SetActive(Place(TrunkLink, m_battleCameraLink) && !TrunkLink.IsFree);
        m_imgHp.FillAmount = TrunkControlLink.GetRatioHp;
    }

    private void SetShown(bool isShown)
    {
        isDirty |= isShown != m_isShow;
        m_isShow = isShown;
    }

    private void FollowVisibility(KyBattleHero owner)
    {
        bool isVisible = !KyBattleMinimapIconHero.IsHiddenFromPlayer(owner);
        // Without this the tween would be played anew in every frame.
        if (isVisible == currentShouldPlayerNameVisible && !isDirty) return;
        currentShouldPlayerNameVisible = isVisible;
        isDirty = false;
        UpdateNameVisibility();
    }

    /// <returns>whether it is before the camera, and near enough</returns>
    private bool Place(KyHeroActionTrunk trunk, Camera camera)
    {
        bool isInFront = false;
        Transform root = m_containtsRoot.Transform;
        Vector3 world = trunk.Transform.Position + trunk.m_guiNamePosOffset;
        var space = (RectTransform)Transform.Parent!;
        Vector2 place = KyBattleUtility.ConvertWorldToGuiPosition(world, ref isInFront, ref m_sortPosZ, space, null, camera);
        root.LocalPosition = new Vector3(place, 0);
        if (KyBattleController.IsARReplay()) root.SetAngle(-camera.Transform.EulerAngles.Z);
        // Below this quality level the plate keeps its scale and has no distance limit either.
        if (!KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GUI_PLAYER_NAME_SCALE)) return isInFront;

        float distance = ((trunk.Transform.Position - camera.Transform.Position) with { Y = 0 }).Length();
        // With 20 m and 0.3, 10 m gives 1, 40 m gives 0.5 and 100 m would give 0.3. The comparison
        // also keeps a distance of zero out of the division.
        root.LocalScale = new Vector3(distance < m_scalingThreshold ? 1 : Math.Clamp(m_scalingThreshold / distance, m_minScale, 1));
        return isInFront && distance < m_invisibleAll;
    }
}
