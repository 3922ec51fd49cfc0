namespace Vandrix;

/// <summary>Lies unseen over the picture: a drag on it turns the camera, and a quick swipe down turns it round.</summary>
public sealed class KyCameraInputArea : Component, IBeginDrag, IDrag, IEndDrag, IPointerDown, IPointerUp
{
    private const int NoFinger = -1;

    /// <summary>Without one, that of the scene.</summary>
    public KyCameraManager? m_camera;

    /// <summary>A swipe is longer than the one and shorter than the other, in the units of the canvas.</summary>
    public float m_validSwipeDistance = 30, m_ignoreSwipeDistance = 1920;

    /// <summary>At most: degrees from straight down, and seconds.</summary>
    public float m_validSwipeAngle = 15, m_validSwipeTime = 0.5f;

    private Transform m_rectTrans = null!;
    private int m_inputTouchId = NoFinger;
    private Vector2 m_dragBeginPos;
    private float m_dragTimer, m_validSwipeRad;

    public int TouchId => m_inputTouchId;

    protected override void CreationStep()
    {
        m_rectTrans = Transform;
        m_validSwipeRad = MathF.Cos(m_validSwipeAngle * Maths.DegreesToRadians);
    }

    protected override void StartStep()
    {
        if (m_camera == null && KyBattleController.IsValid) m_camera = KyBattleController.Instance.m_CameraManager;
    }

    /// <summary>A hidden area hears no more of its finger.</summary>
    protected override void DisablingStep()
    {
        if (m_inputTouchId != NoFinger && m_camera != null) m_camera.OnEndDrag(new PointerEvent(m_inputTouchId));
        m_inputTouchId = NoFinger;
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (m_inputTouchId != NoFinger || m_camera == null) return;
        m_dragTimer = 0;
        m_dragBeginPos = e.Position;
        m_inputTouchId = e.PointerId;
        m_camera.OnBeginDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsFollowed(e)) return;
        m_dragTimer += KyGameTimer.System.unscaledDeltaTime;
        m_camera!.OnDragging(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!IsFollowed(e)) return;
        m_camera!.OnEndDrag(e);
        if (IsSwipeDown(e.Position)) m_camera.OnInputFlipDown();
        m_inputTouchId = NoFinger;
    }

    /// <summary>Only what takes the press hears of its end.</summary>
    public void OnPointerDown(PointerEvent e) { }

    public void OnPointerUp(PointerEvent e)
    {
        if (!e.IsDragging && KyBattleController.IsReplay()) KyBattleGuiBattleWatch.ToggleSpeedControlSlider();
    }

    private bool IsFollowed(PointerEvent e) => m_inputTouchId != NoFinger && e.PointerId == m_inputTouchId;

    private bool IsSwipeDown(Vector2 end)
    {
        Vector3 scale = m_rectTrans.WorldScale;
        Vector2 way = (end - m_dragBeginPos) / new Vector2(scale.X, scale.Y);
        float length = way.Length();
        return m_dragTimer < m_validSwipeTime && -way.Normalized().Y > m_validSwipeRad
            && length > m_validSwipeDistance && length < m_ignoreSwipeDistance;
    }
}
