namespace Vandrix;

/// <summary>The stick: once a frame it tells where in the world the player steers, and whether he dashes.</summary>
public sealed partial class KyBattleStickInput : Component
{
    public const int NoDirection = -1;

    public KyBattleStickDragArea m_dragArea = null!;
    public KyBattleVandrixOperation m_operationWindow = null!;

    /// <summary>Off where nothing hangs on a dash and players stand about: in a lounge.</summary>
    public bool m_isHintShown = true;

    /// <summary>In units of the canvas: so far sideways aims a dash at a right angle.</summary>
    public float m_maxDashDragDist = 60;

    /// <summary>Directions in half a turn.</summary>
    public int m_stickResolution = 64;

    /// <summary>
    /// Within so many degrees of straight up, a drag keeps the view that it began with: the camera may turn behind the hero.
    /// </summary>
    public float m_inputDirFixedRange = 70;

    private readonly EdgeOffsets m_offsets = new();
    private StickInputCallback? m_inputCallback;
    private Transform? m_transRotationPivot;
    private bool m_isActiveTargetAI, m_isInputDir;
    private Quaternion m_inputPivotRot = Quaternion.Identity;
    private RectTransform m_trans = null!;
    private Vector2 m_initialPos;

    public bool IsDragging => m_dragArea.m_isDragging || m_dragArea.m_isPressing;
    public bool IsPressing => m_dragArea.m_isPressing;

    /// <summary>It was released in this frame.</summary>
    public bool IsPressed => !m_dragArea.m_isPressing && m_dragArea.m_isPressed;
    public bool IsTapped => IsPressed && !m_dragArea.m_isLongPressed;
    public bool IsLongPressing => m_dragArea.m_isLongPressing;
    public int TouchId => m_dragArea.m_inputTouchId;

    /// <summary>Directions lie on the ground and in the stick's steps.</summary>
    public bool IsXZOnly { get; set; } = true;
    public bool IsIgnoreMoveInput { get; set; }

    public bool IsIgnoreDashInput
    {
        get => m_dragArea.IsIgnoreLongPress;
        set
        {
            m_dragArea.IsIgnoreLongPress = value;
            if (value) m_dragArea.CancelLongPress();
        }
    }

    public bool IsIgnoreInput
    {
        get => m_dragArea.IsIgnoreInput;
        set => m_dragArea.IsIgnoreInput = value;
    }

    private Quaternion PivotRotation => m_transRotationPivot != null ? m_transRotationPivot.Rotation : Quaternion.Identity;

    public void SetInputCallback(StickInputCallback? aCallback) => m_inputCallback = aCallback;

    /// <summary>Up on the screen is where this one looks.</summary>
    public void SetPivotTransform(Transform? aPivot) => m_transRotationPivot = aPivot;

    public void SetIsActiveTargetAI(bool aIsActive) => m_isActiveTargetAI = aIsActive;
    public bool IsActiveTargetAI() => m_isActiveTargetAI;
    public void CancelInput() => m_dragArea.CancelInput();
    public void ChangeHeroActionText(string aText) => m_operationWindow.ChangeHeroActionText(aText);
    public void DisableInputArea() => EnableInputArea(false);

    public void EnableInputArea(bool aIsEnable)
    {
        m_dragArea.IsIgnoreInputArea = !aIsEnable;
        if (!aIsEnable) CancelInput();
    }

    /// <summary>A drag that goes on takes the view as it is now.</summary>
    public void TakeViewAnew() => m_isInputDir = false;

    public Vector3 CalcPivotInputDir(Vector3 aDir, Quaternion aPivot)
    {
        if (IsXZOnly)
        {
            // Seen from above, up on the screen is ahead.
            Vector3 ahead = Vector3.Transform(Vector3.UnitZ, aPivot);
            if (ahead.Y < -0.99f) ahead = Vector3.Transform(Vector3.UnitY, aPivot);
            aPivot = Maths.LookRotation((ahead with { Y = 0 }).Normalized());
        }
        Vector3 direction = Vector3.Transform(aDir, aPivot);
        return (IsXZOnly ? direction with { Y = 0 } : direction).Normalized();
    }

    /// <returns>the direction's step, counted from the world's forward towards -x</returns>
    public int ConvertStickResolutionDir(ref Vector3 aDir)
    {
        float angle = Maths.Angle(Vector3.UnitZ, aDir) * (aDir.X > 0 ? -1 : 1);
        int step = (int)MathF.Round(angle / 180 * m_stickResolution);
        if (IsXZOnly)
        {
            (float sin, float cos) = MathF.SinCos(MathF.PI * step / m_stickResolution);
            aDir = new Vector3(-sin, 0, cos);
        }
        aDir = aDir.Normalized();
        return step < 0 ? step + 2 * m_stickResolution : step;
    }

    protected override void CreationStep()
    {
        m_trans = (RectTransform)Transform;
        m_initialPos = m_trans.AnchoredPosition;
    }

    protected override void FrameStep()
    {
        if (m_offsets.TryTakeBottom(out float up)) m_trans.SetAnchoredY(m_initialPos.Y + up);
        if (m_inputCallback is null) return;
        bool isDash = m_isActiveTargetAI ? KyBattlePlayerManager.IsBattlePlayerOwnerDash() : IsLongPressing;
        ShowHint(isDash);
        bool isSteering = !m_isActiveTargetAI && KyBattleController.IsGameRunning && !IsIgnoreInput;
        Vector3 direction;
        if (isSteering && isDash && !IsIgnoreDashInput) direction = AimDash();
        else if (isSteering && m_dragArea.m_isDragging && !IsIgnoreMoveInput) direction = Steer();
        else direction = Rest();
        int step = direction == Vector3.Zero ? NoDirection : ConvertStickResolutionDir(ref direction);
        m_inputCallback(direction, isDash, step);
    }

    private void ShowHint(bool isDash)
    {
        bool isIdle = m_isHintShown && !isDash && !m_dragArea.m_isDragging && !IsIgnoreDashInput && !IsIgnoreInput;
        m_operationWindow.ShowHint(isIdle && !KyBattleGuiSkillInfoWindow.IsOpen() && !KyBattleGuiFooter.IsSlideOut());
    }

    /// <summary>A dash goes ahead, or up to a right angle to the side.</summary>
    private Vector3 AimDash()
    {
        float sideways = m_dragArea.m_dragDist.X / m_transReactionRing.WorldScale.X;
        float x = Math.Clamp(sideways, -m_maxDashDragDist, m_maxDashDragDist);
        float y = MathF.Sqrt(MathF.Max(0, m_maxDashDragDist * m_maxDashDragDist - x * x));
        DrawDash(new Vector2(x, y), sideways);
        return CalcPivotInputDir(new Vector3(x, 0, y), PivotRotation);
    }

    private Vector3 Steer()
    {
        Vector2 drag = m_dragArea.m_dragDist;
        DrawDrag(drag / m_StickRoot.WorldScale.AsVector2());
        if (drag.Length() <= m_dragArea.m_dragDetectDist)
        {
            m_isInputDir = false;
            return Vector3.Zero;
        }
        bool isAhead = drag.Normalized().Y >= MathF.Cos(m_inputDirFixedRange * Maths.DegreesToRadians);
        if (!m_isInputDir || !isAhead) m_inputPivotRot = PivotRotation;
        m_isInputDir = true;
        return CalcPivotInputDir(new Vector3(drag.X, 0, drag.Y), m_inputPivotRot);
    }

    private Vector3 Rest()
    {
        m_isInputDir = false;
        DrawRest();
        return Vector3.Zero;
    }
}
