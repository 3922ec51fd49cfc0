/*
 * Overrides the camera's usual movement for a set time with one pose, or with a first pose and an
 * ease to a second. SetForceLook and SetForceLook2 store the request; UpdateForceLook counts the
 * time down, eases the pivot and returns true while the look has the camera. The look ends when
 * the time is up, the camera record has changed since the start or the game has ended, and
 * EndForceLook then hands the camera back. A record must be set while it runs, as the field of
 * view is eased by it.
 */
using static Vandrix.KyGameUtility;

namespace Vandrix;

// For a while the camera looks from a given place, along a given line.
public abstract partial class KyPlayerCameraBase
{
    private const int OnePose = 1, TwoPoses = 2;

    private bool isForceLook, isForceLookStartInit;
    private int forceLookType;
    private Vector3 forceLookFrom, forceLookTo, forceLookFromEnd, forceLookToEnd, forceUpwards;
    private float forceLookTime, forceLookInterpoation;
    private bool endCameraWarp;
    private KyMasterDataHeroCameraRecord? lastCameraParamForForceLook;
    private KyBattleHeroControl? forceLookBattleHeroControl;

    /// <param name="endCameraWarp">afterwards the camera is back at once</param>
    /// <param name="aHeroControl">whose hero skill gets its clip back afterwards</param>
    public void SetForceLook(Vector3 worldLookFrom, Vector3 worldLookTo, float duration, float interpolation, bool endCameraWarp,
        KyBattleHeroControl? aHeroControl, Vector3? upwards = null)
    {
        isForceLook = true;
        forceLookType = OnePose;
        (forceLookFrom, forceLookTo) = (worldLookFrom, worldLookTo);
        forceUpwards = upwards ?? Vector3.UnitY;
        forceLookTime = duration;
        forceLookInterpoation = interpolation;
        this.endCameraWarp = endCameraWarp;
        lastCameraParamForForceLook = m_cameraParam;
        forceLookBattleHeroControl = aHeroControl;
    }

    /// <summary>The same, with a jump to a first pose.</summary>
    public void SetForceLook2(Vector3 worldLookFromStart, Vector3 worldLookToStart, Vector3 worldLookFromEnd, Vector3 worldLookToEnd,
        float duration, float interpolation, bool endCameraWarp, KyBattleHeroControl? aHeroControl, Vector3? upwards = null)
    {
        // Goes first, because it sets the type to OnePose, which the next line overrides.
        SetForceLook(worldLookFromStart, worldLookToStart, duration, interpolation, endCameraWarp, aHeroControl, upwards);
        forceLookType = TwoPoses;
        (forceLookFromEnd, forceLookToEnd) = (worldLookFromEnd, worldLookToEnd);
        isForceLookStartInit = true;
    }

    /// <returns>whether the look had the camera in this frame</returns>
    private bool UpdateForceLook(float deltaTime)
    {
        if (!isForceLook) return false;

        // What the player turns meanwhile would all come at once afterwards.
        m_rollSpeed = 0;
        m_trgFlipDown = false;
        // The end is checked after the pose is eased, so a duration of 0 still gives one frame;
        // 0.05 at steps of 0.02 gives three.
        forceLookTime -= deltaTime;
        if (forceLookType == TwoPoses && isForceLookStartInit)
        {
            // The first pose gets rate 0 in place of the given one; the ease to the second starts
            // in the same frame.
            EaseLook(forceLookFrom, forceLookTo, 0, deltaTime);
            isForceLookStartInit = false;
        }
        if (forceLookType == TwoPoses) EaseLook(forceLookFromEnd, forceLookToEnd, forceLookInterpoation, deltaTime);
        else EaseLook(forceLookFrom, forceLookTo, forceLookInterpoation, deltaTime);
        EaseFieldOfView(m_cameraParam!, deltaTime);
        if (forceLookTime <= 0 || m_cameraParam != lastCameraParamForForceLook || KyBattleController.IsGameEnded) EndForceLook();
        return true;
    }

    private void EaseLook(Vector3 from, Vector3 to, float rate, float dt)
    {
        // The wanted direction comes from the two given points, not from the pivot's place, so it
        // stays the same while the pivot is still on its way. The points must differ to give a
        // direction.
        m_Pivot.Rotation = CalcInterpolation(m_Pivot.Rotation, Maths.LookRotation(to - from, forceUpwards), rate, dt);
        m_Pivot.Position = CalcInterpolation(m_Pivot.Position, from, rate, dt, 0);
    }

    private void EndForceLook()
    {
        isForceLook = false;
        // Without the warp the pivot is left in the pose that the look gave it.
        if (endCameraWarp)
        {
            SetClipPlanes(m_OriginalClippingPlaneNear, m_OriginalClippingPlaneFar);
            SnapTo(m_cameraParam!);
        }
        if (forceLookBattleHeroControl != null) KyBattleController.SpecialAttackStateUpdate(forceLookBattleHeroControl, false);
    }
}
