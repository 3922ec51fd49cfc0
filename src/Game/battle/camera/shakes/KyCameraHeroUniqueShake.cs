/*
 * Renews the jolt of the player camera's JitterMotion in each frame in which isShake is set.
 */
namespace Vandrix;

/// <summary>Shakes the player's camera while a hero rides its mount.</summary>
public sealed class KyCameraHeroUniqueShake : Component
{
    private const float RidePower = 0.5f;

    public bool isShake;
    public float power;

    private JitterMotion? jitterMotionLink;
    private KyBattleHeroControl? heroControl;

    public void Setup(KyBattleHeroControl hc) => heroControl = hc;

    protected override void CreationStep() => jitterMotionLink = KyBattleController.GetPlayerCameraJitterMotion();
    protected override void DestructionStep() => jitterMotionLink = null;

    protected override void FrameStep()
    {
        // For a hero that rides while dashing both fields are written anew each frame; for others
        // they keep the values they have.
        if (heroControl != null && heroControl.Rule.RidesDashing)
        {
            isShake = heroControl.Hero.IsDashing();
            power = RidePower;
        }
        if (isShake && jitterMotionLink != null) jitterMotionLink.Shake(power);
    }
}
