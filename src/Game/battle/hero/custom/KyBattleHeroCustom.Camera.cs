/*
 * Turns heroes and steers the player's camera when a clip asks for it. The scripted looks read
 * offsets from the clip's floats, turn them into world points through an Anchor and hand those to
 * KyBattleController. They first check the number of floats and whose hero it is, because the same
 * command reaches clients whose camera must stay as it is. Commands that merely face something go
 * through TurnTo, which picks between turning the camera and turning the hero.
 */
namespace Vandrix;

// A scripted look gives its points as offsets from an anchor, turned by a direction.
public sealed partial class KyBattleHeroCustom
{
    /// <summary>Of half the angle that the camera sees when it looks down on the whole stage.</summary>
    private const float TangentOf40Degrees = 0.8390996f;
    /// <summary>
    /// Distance from the last target, measured toward the hero, at which the air drop look is
    /// anchored.
    /// </summary>
    private const float AirDropStandOff = 4;

    /// <summary>
    /// Scratch list for the height calculation, cleared and refilled there on each call. The 17 is
    /// a starting capacity and no limit.
    /// </summary>
    private readonly List<Vector3> strategyPoints = new(17);

    /// <summary>
    /// Gives null when no hero is found, which LookAfterTeleport takes as nothing to do.
    /// </summary>
    private static Transform? NearestEnemyOf(KyBattleHeroControl control) =>
        KyBattleUtility.GetHeroNearest(control.Hero, (EGroupId)control.Hero.GroupId, aIsGroupIdReverse: true)?.m_heroLink.Transform;

    private void LookAtBaseNearest(KyBattleHeroControl control)
    {
        KyStageLand? land = KyBattleUtility.GetStageLandNearest(KyBattleController.GetAllLandPoint(), control.Hero.Transform.Position);
        if (land == null) return;
        // The running animation is stopped first, since for the manual player TurnTo steers the
        // camera itself one frame later.
        if (KyBattleController.IsManualPlayer(control)) StopAndRestoreCamera();
        TurnTo(control, land.Transform);
    }

    private void LookAfterTeleport(KyBattleHeroControl control, Transform? target)
    {
        if (target == null) return;
        TurnTo(control, target);
        if (KyBattleController.IsPlayerCameraOwner(control))
            KyBattleController.Instance.m_CameraManager!.EnablePositionInterpolation(
                KyBattleParam.Instance.CAMERA_HERO_TELEPORT_INTER, false);
    }

    /// <summary>The player's own hero follows the camera, so for that one it is the camera that turns.</summary>
    private void TurnTo(KyBattleHeroControl control, Transform target)
    {
        if (KyBattleController.IsManualPlayer(control))
        {
            // By the time the frame has passed the target may be gone or the hero dead, so the
            // callback tests both before it turns the camera.
            this.CallAfterOneFrame(() =>
            {
                if (target != null && !control.Hero.IsHpZero()) KyBattleController.LookAtTargetPlayerCameraImmediate(target);
            });
            return;
        }
        Vector3 way = target.Position - control.Hero.Transform.Position;
        // A target straight above or below gives no horizontal direction to face, so the hero
        // keeps its rotation: (0, 3, 0) is skipped, (1, 3, 0) is not.
        if (way is not { X: 0, Z: 0 }) control.Hero.SetRotation(ref way);
    }

    private static void StopAndRestoreCamera()
    {
        KyBattleController.StopPlayerCameraAnimation();
        KyBattleController.RevertPreCameraParamPlayerCamera();
    }

    private static void SkipCameraEasing(KyBattleHeroControl control)
    {
        if (KyBattleController.IsPlayerCameraOwner(control)) KyBattleController.SkipPlyaerCameraInterporlation();
    }

    private static void HideRoofObject(KyBattleHeroControl control, int[] ints)
    {
        if (control.IsLocalPlayer && ints is [int hide, ..]) KyBattleController.HideRoofObject(hide > 0);
    }

    private static Transform? TrunkTargetOf(KyBattleHeroControl control, bool isLeft)
    {
        // When the hero has several trunk actions the last one counts. Index 0 is the left trunk
        // and 1 the right, as in the commands that start them.
        if (control.HeroActions?.OfType<KyHeroActionTrunkControl>().LastOrDefault() is not { } trunks) return null;
        KyBattleObject? target = trunks.GetTrunkTarget(isLeft ? 0 : 1);
        return target == null ? null : target.Transform;
    }

    private void FrameNextFrame(KyBattleHeroControl control, Transform? target)
    {
        if (target == null || !KyBattleController.IsPlayerCameraOwner(control)) return;
        // Ownership is settled when the command arrives, but target, hero and game are tested
        // after the wait, because each may have changed during that frame.
        this.CallAfterOneFrame(() =>
        {
            if (target != null && !control.Hero.IsHpZero() && !KyBattleController.IsGameEnded)
                KyBattleController.OverrideCameraTarget(control, control.Hero.Transform, target);
        });
    }

    /// <param name="floats">the eye's offset, that of what it looks at, seconds, easing</param>
    private static void ForceLook(Anchor anchor, float[] floats, bool endsWithWarp)
    {
        // Indexes 0 to 7 are read here without a test, so callers must have checked for at least
        // eight floats.
        StopAndRestoreCamera();
        KyBattleController.SetForceLookPlayerCamera(anchor.At(floats, 0), anchor.At(floats, 3), floats[6], floats[7], endsWithWarp, null);
    }

    private static void LookAlongLands(KyBattleHeroControl control, float[] floats)
    {
        if (floats.Length < 8 || !KyBattleController.IsManualPlayer(control)) return;
        if (KyBattleController.GetAllLandPoint() is not { Count: >= 2 } lands) return;
        bool isRed = control.Hero.GroupId == (int)EGroupId.Red;
        // Red looks from the last land toward the one before it, the other side from the first
        // toward the second. With five lands that is 4 toward 3, or 0 toward 1. The count of two
        // checked above keeps both indexes in range.
        Vector3 first = lands[isRed ? ^1 : 0].Transform.Position, second = lands[isRed ? ^2 : 1].Transform.Position;
        ForceLook(new Anchor(first, Maths.LookRotation(second - first)), floats, endsWithWarp: false);
    }

    private static void LookAtAirDrop(KyBattleHeroControl control, float[] floats)
    {
        if (floats.Length < 8 || !KyBattleController.IsPlayerCameraOwner(control)) return;
        if (!control.SceneObject.TryGetComponent(out KyBattleSkillAirDropHelper? skill)) return;
        Transform hero = control.Hero.Transform;
        // Without a last target the look is anchored on the hero and turned as the hero stands.
        var anchor = new Anchor(hero.Position, hero.Rotation);
        if (skill.LastTarget != null)
        {
            Vector3 target = skill.LastTarget.Transform.Position;
            // Steps from the target back toward the hero. With the target at the origin and the
            // hero at (0, 0, 10) the anchor is (0, 0, 4), turned toward the target.
            anchor = Anchor.SeenBy(control, target + (hero.Position - target).Normalized() * AirDropStandOff);
        }
        ForceLook(anchor, floats, endsWithWarp: true);
    }

    private static void LookAtChangedLand(KyBattleHeroControl control, float[] floats)
    {
        if (floats.Length < 8 || !KyBattleController.IsPlayerCameraOwner(control)) return;
        if (KyBattleController.GetAllLandPoint() is not { Count: >= 2 }) return;
        // A skill whose target is something other than a land leaves the camera alone.
        if (control.SceneObject.TryGetComponent(out KyBattleSkillLandSizeMaxChange? skill) && skill.Target is KyStageLand land)
            ForceLook(Anchor.SeenBy(control, land.Transform.Position), floats, endsWithWarp: true);
    }

    private static void SweepOverSkillTarget(KyBattleHeroControl control, float[] floats)
    {
        if (floats.Length < 14 || !KyBattleController.IsPlayerCameraOwner(control)) return;
        if (!control.SceneObject.TryGetComponent(out KyBattleSkillSkyRend? skill)) return;
        Anchor anchor = Anchor.SeenBy(control, skill.m_SkillTargetPos);
        KyBattleController.StopPlayerCameraAnimation();
        // Four offsets of three floats each start at 0, 3, 6 and 9: eye and looked-at point at the
        // start, then the same pair at the end. Seconds and easing follow at 12 and 13, hence the
        // 14 floats.
        KyBattleController.SetForceLookPlayerCamera2(
            anchor.At(floats, 0), anchor.At(floats, 3), anchor.At(floats, 6), anchor.At(floats, 9), floats[12], floats[13], true, control);
    }

    /// <param name="isRising">the camera gets there from where it is, and is not there at once</param>
    private void LookDownOnStage(KyBattleHeroControl control, float[] floats, bool isRising)
    {
        // The three discards are the offset, which VectorAt reads below, so seven floats are
        // needed.
        if (floats is not [_, _, _, float minHeight, float distanceScale, float seconds, float easing, ..]) return;
        if (!KyBattleController.IsPlayerCameraOwner(control)) return;
        Vector3 hero = control.Hero.Transform.Position;
        // The vertical axis through the world's origin, taken at the hero's height. Anchor and
        // hero being level, the turn is about the vertical alone.
        Anchor anchor = Anchor.SeenBy(control, new Vector3(0, hero.Y, 0));
        Vector3 offset = VectorAt(floats, 0) + KyBattleController.GetDeviverCameraOffset();
        // Because the anchor's turn leaves the vertical upright, the added height puts the eye
        // straight above the looked-at point.
        Vector3 eye = anchor.At(offset + Vector3.UnitY * _calcTargetHeightDeviverHs(distanceScale, minHeight, control));
        // The view goes straight down, so the world's up cannot serve as the camera's. The
        // direction from the hero to the axis takes its place.
        Vector3 lookAt = anchor.At(offset), up = anchor.Position - hero;
        // At a time scale of 0.5, 2 seconds become 4.
        float duration = seconds / KyGameTimer.Game.timeScale;

        KyBattleController.StopPlayerCameraAnimation();
        if (!isRising)
        {
            KyBattleController.SetForceLookPlayerCamera(eye, lookAt, duration, easing, true, control, up);
            return;
        }
        KyBattleSkillMapPointingAttack.SetDisableFog(control);
        // Read after the animation has been stopped, as the start of the move. The camera begins
        // by looking at the hero and ends above the stage.
        Vector3 from = KyBattleController.GetBattleAnimationCameraTransform()!.Position;
        KyBattleController.SetForceLookPlayerCamera2(from, hero, eye, lookAt, duration, easing, true, control, up.Normalized());
    }

    /// <summary>High enough to see all lands and starting places.</summary>
    private float _calcTargetHeightDeviverHs(float distanceScale, float minHeight, KyBattleHeroControl control)
    {
        strategyPoints.Clear();
        strategyPoints.AddRange((KyBattleController.GetAllLandPoint() ?? []).Select(static land => land.Transform.Position));
        foreach (EGroupId team in (EGroupId[])[EGroupId.Blue, EGroupId.Red])
            strategyPoints.AddRange((KyBattleController.GetRespawnPointList((int)team) ?? []).Select(static point => point.Position));

        // The widest distance between two points. Pairs are measured twice and points against
        // themselves, which gives 0 and changes nothing. With no points the span stays 0 and
        // minHeight decides.
        float span = 0;
        foreach (Vector3 a in strategyPoints)
            foreach (Vector3 b in strategyPoints) span = MathF.Max(span, Vector3.Distance(a, b));

        Vector3 hero = control.Hero.Transform.Position;
        // The ray only tells whether there is ground below the hero. Where it hits is not used.
        bool isAboveGround = Physics.RayCast(hero + Vector3.UnitY * 0.5f, -Vector3.UnitY, out _, mask: LayerFlag.DefaultAndStageCollider);
        float ground = isAboveGround ? hero.Y : KyBattleParam.Instance.RESTRICTED_PARAM.Y;
        // A span of 40 at scale 0.5 gives 20 / 0.839 = 23.8, and over ground at 2 the result is
        // 21.8 if minHeight is lower. The caller adds this to the hero's height, so subtracting
        // the ground cancels that height when the hero stands above ground.
        float height = MathF.Max(minHeight, span * distanceScale / TangentOf40Degrees) - ground;
        return MathF.Max(height, KyBattleController.GetDeviverHsCameraHight());
    }

    private readonly record struct Anchor(Vector3 Position, Quaternion Rotation)
    {
        /// <summary>Turned as the hero looks at the place.</summary>
        public static Anchor SeenBy(KyBattleHeroControl control, Vector3 place) =>
            new(place, Maths.LookRotation(place - control.Hero.Transform.Position));

        /// <summary>
        /// The offset is turned first and moved after, so it is measured along the anchor's own
        /// axes.
        /// </summary>
        public Vector3 At(Vector3 offset) => Position + Vector3.Transform(offset, Rotation);
        public Vector3 At(float[] floats, int start) => At(VectorAt(floats, start));
    }
}
