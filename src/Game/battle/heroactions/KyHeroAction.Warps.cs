namespace Vandrix;

// For the actions that take their hero somewhere at once.
public abstract partial class KyHeroAction
{
    protected const float DeepestLanding = 200;

    /// <summary>The camera that follows the hero hurries after it.</summary>
    protected void Teleport(Vector3 position, Quaternion rotation)
    {
        heroControl.Warp(position, rotation, updateTargetPosition: false);
        if (!KyBattleController.IsPlayerCameraOwner(heroControl)) return;
        KyBattleController.Instance.m_CameraManager!.EnablePositionInterpolation(KyBattleParam.Instance.CAMERA_HERO_TELEPORT_INTER, false);
    }

    /// <summary>Where the hero touches the target from that side; nearer when a wall stands there.</summary>
    protected Vector3 PointBeside(KyBattleObject target, Vector3 side)
    {
        Vector3 there = target.Transform.Position;
        float gap = target.DischargeRadius + Hero.DischargeRadius;
        if (Physics.RayCast(there + Vector3.UnitY * (Hero.Height / 2), side, out RayHit wall, gap, LayerFlag.DefaultAndStageCollider))
            gap = wall.Distance - Hero.Radius;
        return there + side * gap;
    }

    /// <summary>The same on the ground.</summary>
    protected Vector3 PlaceBeside(KyBattleObject target, Vector3 side) => GroundAt(PointBeside(target, side));

    /// <summary>Looks down from the hero's height above the point, which stands for itself over an abyss.</summary>
    protected Vector3 GroundAt(Vector3 point) =>
        Physics.RayCast(point + Vector3.UnitY * Hero.Height, -Vector3.UnitY, out RayHit floor, DeepestLanding,
            LayerFlag.DefaultAndStageCollider)
            ? floor.Point
            : point;
}
