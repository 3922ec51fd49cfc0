/*
 * Shows a canvas for a limited span of game time and then destroys itself. SetUp stores the owners
 * and the objects involved and restarts the clock; each frame then advances the clock, ends the
 * effect once the time is exceeded, and decides afresh whether the canvas may be seen. At the end
 * an optional exit effect is placed and played, and outlives the rest by a few seconds.
 */
namespace Vandrix;

/// <summary>Something over the whole picture, seen for a time by those whose camera follows one of its owners.</summary>
public sealed class KyBattleFxCamera2D : Component
{
    private const float ExitSeconds = 5;

    private readonly List<KyBattleObject> m_cameraOwnerList = [];
    private Canvas? m_taregetCanvas;
    private bool m_replayShow;
    private float m_destroyTime, m_destroyTimer;
    private SceneObject? m_destroySceneObject, m_inOutSceneObject;
    private Transform? m_outEffectTransform;

    /// <param name="destroySceneObject">goes with it</param>
    /// <param name="inOutSceneObject">an effect that is left where that object, or the given transform, then is</param>
    public void SetUp(
        KyBattleObject[]? cameraOwners, Canvas? taregetCanvas, bool replayShow, float destroyTime,
        SceneObject? destroySceneObject, SceneObject? inOutSceneObject, Transform? outEffectTransform)
    {
        m_cameraOwnerList.Clear();
        m_cameraOwnerList.AddRange(cameraOwners ?? []);
        m_taregetCanvas = taregetCanvas;
        m_replayShow = replayShow;
        m_destroyTime = destroyTime;
        m_destroySceneObject = destroySceneObject;
        m_inOutSceneObject = inOutSceneObject;
        m_outEffectTransform = outEffectTransform;
        m_destroyTimer = 0;
        // Hidden until the next frame step has checked whose camera is in use.
        YbUtility.SetComponentEnable(m_taregetCanvas, false);
    }

    protected override void FrameStep()
    {
        m_destroyTimer += KyGameTimer.Game.deltaTime;
        // The limit is 0 until SetUp sets it, so the clock passes it as soon as game time
        // advances.
        if (m_destroyTimer > m_destroyTime) End();
        YbUtility.SetComponentEnable(m_taregetCanvas, IsVisible());
    }

    private void End()
    {
        if (m_destroySceneObject != null)
        {
            // The exit effect is placed before the other object is destroyed, because that
            // object's transform may supply the place.
            if (m_inOutSceneObject != null)
                Release(m_inOutSceneObject, m_outEffectTransform != null ? m_outEffectTransform : m_destroySceneObject.Transform);
            Destroy(m_destroySceneObject);
            // Cleared so that another call of End neither releases nor destroys them again.
            m_inOutSceneObject = m_destroySceneObject = null;
        }
        Destroy(SceneObject);
    }

    private static void Release(SceneObject exit, Transform place)
    {
        exit.Transform.Position = place.Position;
        exit.SetActive(true);
        foreach (ParticleSystem particle in exit.GetComponentsInChildren<ParticleSystem>()) particle.Play();
        Destroy(exit, ExitSeconds);
    }

    private bool IsVisible()
    {
        // In a replay in AR the owners do not matter; the flag from SetUp decides alone.
        if (KyBattleController.IsARReplay()) return m_replayShow;
        if (KyBattleGuiBattleWatch.IsShow() && (KyBattleGuiBattleWatch.IsOverheadCameraMode() || KyBattleGuiBattleWatch.IsLiveCameraMode()))
            return false;
        KyCameraManager? cameras = EffectView.Cameras;
        if (cameras == null) return false;
        foreach (KyBattleObject owner in m_cameraOwnerList)
            if (owner != null && owner.Transform == cameras.PlayerOwner) return true;
        return false;
    }
}
