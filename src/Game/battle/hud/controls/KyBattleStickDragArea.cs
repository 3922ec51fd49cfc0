using System.Collections;

namespace Vandrix;

/// <summary>Follows the finger that works the stick: its press, its drag, and whether it rests long enough for a dash.</summary>
public sealed class KyBattleStickDragArea : Component, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag, IRaycastFilter
{
    public const int NoTouch = -1;

    /// <summary>In pixels: a finger that has gone less rests.</summary>
    public float m_dragDetectDist = 10;
    public float m_longPresDetectTime = 0.3f;
    public Image m_LongPressReactionImage = null!;

    /// <summary>It, or a larger child, takes the touches. While its object is hidden, the stick ignores all input.</summary>
    public Image m_imageTouchArea = null!;
    public float m_interTouchAreaFade = 8;

    /// <summary>Where it can be pressed: a sector of an ellipse, so many degrees to either side of a direction.</summary>
    public float m_buttonRadius = 50, m_buttonCircleAngle = 180;
    public Vector2 m_buttonCircleUp = Vector2.UnitY, m_buttonCircleScale = Vector2.One;

    internal bool m_isPressing, m_isLongPressing, m_isDragging;

    /// <summary>As they were at the end of the last frame.</summary>
    internal bool m_isPressed, m_isLongPressed, m_isDragged;

    /// <summary>In pixels. The way counts from where the drag, or the long press, began.</summary>
    internal Vector2 m_dragBeginPos, m_dragDist;
    internal int m_inputTouchId = NoTouch;
    private float m_rad;
    private bool m_isIgnoreLongPress;

    public bool IsIgnoreLongPress
    {
        get => m_isIgnoreLongPress;
        set => m_isIgnoreLongPress = value;
    }

    public bool IsIgnoreInput
    {
        get => !m_imageTouchArea.SceneObject.ActiveSelf;
        set => m_imageTouchArea.SceneObject.SetActive(!value);
    }

    public bool IsIgnoreInputArea
    {
        get => !m_imageTouchArea.IsTouchTarget;
        set => m_imageTouchArea.IsTouchTarget = !value;
    }

    public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? camera)
    {
        if (IsIgnoreInputArea) return false;
        Vector2 offset = (screenPoint - Transform.Position.AsVector2()) / Transform.WorldScale.AsVector2() * m_buttonCircleScale;
        return Vector2.Dot(offset.Normalized(), m_buttonCircleUp) >= m_rad - float.Epsilon && offset.Length() < m_buttonRadius;
    }

    public void OnPointerDown(PointerEvent e)
    {
        m_isPressing = true;
        if (IsAnothers(e)) return;
        m_dragBeginPos = e.Position;
        if (m_isIgnoreLongPress || IsIgnoreInput)
        {
            m_LongPressReactionImage.FillAmount = 0;
            return;
        }
        m_inputTouchId = e.PointerId;
        StartRoutine(DetectLongPress(), nameof(DetectLongPress));
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (IsAnothers(e)) return;
        m_inputTouchId = e.PointerId;
        m_dragBeginPos = e.Position;
        m_dragDist = Vector2.Zero;
        m_isDragging = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.PointerId != m_inputTouchId) return;
        m_dragDist += e.Delta;
        if (MathF.Abs(m_dragDist.X) <= m_dragDetectDist && MathF.Abs(m_dragDist.Y) <= m_dragDetectDist) return;
        StopRoutine(nameof(DetectLongPress));
        if (!m_isLongPressing) m_LongPressReactionImage.FillAmount = 0;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (e.PointerId != m_inputTouchId) return;
        m_isDragging = false;
        m_inputTouchId = NoTouch;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (IsAnothers(e)) return;
        m_isPressing = false;
        CancelLongPress();
        if (!m_isDragging) m_inputTouchId = NoTouch;
    }

    /// <summary>The press counts as a long one from now on. A key need not wait for that: it cannot be the beginning of a drag.</summary>
    public void BeginLongPress()
    {
        if (m_isIgnoreLongPress) return;
        StopRoutine(nameof(DetectLongPress));
        m_LongPressReactionImage.FillAmount = 1;
        m_dragDist = Vector2.Zero;
        m_isLongPressing = true;
    }

    public void CancelLongPress()
    {
        m_isLongPressing = false;
        StopRoutine(nameof(DetectLongPress));
        m_LongPressReactionImage.FillAmount = 0;
    }

    public void CancelInput()
    {
        m_isDragging = false;
        m_isPressing = false;
        m_inputTouchId = NoTouch;
        CancelLongPress();
    }

    protected override void CreationStep() => m_rad = MathF.Cos(m_buttonCircleAngle * Maths.DegreesToRadians);

    protected override void AfterFrameStep()
    {
        m_isPressed = m_isPressing;
        m_isLongPressed = m_isLongPressing;
        m_isDragged = m_isDragging;
        float dt = KyTimer.GetTimer(TIMER.SYSTEM).unscaledDeltaTime;
        float alpha = m_isPressing ? 0 : 1;
        m_imageTouchArea.SetAlpha(KyGameUtility.CalcInterpolation(m_imageTouchArea.Color.A, alpha, m_interTouchAreaFade, dt));
        if ((m_isDragging || m_isPressing) && Input.TouchCount == 0 && !KeyFinger.IsAnyDown) CancelInput();
    }

    private bool IsAnothers(PointerEvent e) => m_inputTouchId != NoTouch && m_inputTouchId != e.PointerId;

    private IEnumerator DetectLongPress()
    {
        for (float time = 0; time < m_longPresDetectTime; time += KyTimer.GetTimer(TIMER.SYSTEM).unscaledDeltaTime)
        {
            m_LongPressReactionImage.FillAmount = time / m_longPresDetectTime;
            yield return null;
        }
        BeginLongPress();
    }
}
