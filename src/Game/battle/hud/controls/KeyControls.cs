namespace Vandrix;

/// <summary>
/// Lets keyboard, mouse and gamepad work the battle's interface. Each of them plays a finger on the widget that a thumb would use,
/// so whatever hides, covers or blocks a widget holds for them too.
/// </summary>
[StepOrder(-1)]
public sealed class KeyControls : Component
{
    /// <summary>Of the drag for a stick that is pushed fully, in pixels; the slightest push goes half as far.</summary>
    private const float StickReach = 60;

    /// <summary>A change of the way by more degrees in one frame is another key, and not a thumb that rolls.</summary>
    private const float NewWayAngle = 20;

    /// <summary>Pixels of a drag over the stage for each second of turning, and how long the camera turns on afterwards.</summary>
    private const float TurnSpeed = 620, TurnRunOut = 0.5f;

    /// <summary>Of the swipe that turns the camera round, in units of the canvas.</summary>
    private const float SwipeLength = 200;

    public KyBattleStickInput m_stick = null!;

    /// <summary>What the hero does when the stick is held still.</summary>
    public Command m_action = Command.Dash;

    /// <summary>The hero strikes where it stands; false where nobody fights.</summary>
    public bool m_canStrike = true;

    /// <summary>The fingers come down in the middle of these.</summary>
    public RectTransform? m_cameraArea, m_cameraSpot;
    public KeyFlick[] m_flicks = [];
    public KeyPress[] m_buttons = [];

    private readonly KeyFinger m_thumb = new(), m_cameraFinger = new();
    private bool m_isActing;
    private Vector2 m_way;
    private float m_turnedAt = float.NegativeInfinity;

    public static bool IsCovered =>
        KyConfigMenueWindow.IsOpen() || KyBattleGuiChatManager.HasKeys
        || (KyLobbyGuiController.IsValid && KyLobbyGuiController.Instance.m_keys.HasArrows)
        || (CommonDialogManager.IsValid && CommonDialogManager.Instance.AnyActiveDialog());

    protected override void FrameStep()
    {
        if (IsCovered || !Application.HasFocus)
        {
            LetGo();
            return;
        }
        Look();
        Steer();
        foreach (KeyFlick flick in m_flicks) flick.Update();
        foreach (KeyPress button in m_buttons) button.Update();
    }

    protected override void DisablingStep() => LetGo();

    private void LetGo()
    {
        m_thumb.Cancel();
        m_cameraFinger.Cancel();
        m_isActing = false;
        foreach (KeyFlick flick in m_flicks) flick.Cancel();
        foreach (KeyPress button in m_buttons) button.Cancel();
    }

    /// <summary>The stage is dragged against the way in which the player wants to look; a camera that flies goes with the drag.</summary>
    private void Look()
    {
        if (m_cameraArea == null || m_cameraSpot == null) return;
        if (Bindings.WasPressed(Command.TurnRound)) Swipe(m_cameraArea, m_cameraSpot);
        bool isFlying = KyBattleController.GetCameraMode() == EBattleCameraMode.Free;
        Vector2 turn = new Vector2(Bindings.Turn, isFlying ? Bindings.Tilt : 0) * (TurnSpeed * Time.UnscaledDelta);
        if (Bindings.IsHeld(Command.Look)) turn += Input.PointerDelta;
        else if (turn == Vector2.Zero)
        {
            m_cameraFinger.Lift();
            return;
        }
        if (!m_cameraFinger.IsDown && !m_cameraFinger.Press(m_cameraArea, m_cameraSpot)) return;
        m_cameraFinger.MoveBy(isFlying ? turn : new Vector2(-turn.X, 0));
        if (turn.X != 0) m_turnedAt = Time.UnscaledNow;
    }

    private void Swipe(RectTransform area, RectTransform spot)
    {
        m_cameraFinger.Lift();
        if (!m_cameraFinger.Press(area, spot)) return;
        m_cameraFinger.MoveBy(-Vector2.UnitY);
        m_cameraFinger.MoveBy(-Vector2.UnitY * SwipeLength * area.WorldScale.Y);
        m_cameraFinger.Lift();
        m_turnedAt = Time.UnscaledNow;
    }

    private void Steer()
    {
        // The game has ended the press. Who holds a way walks on; an action takes a new press.
        if (m_thumb.IsDown && !m_stick.IsPressing) LiftThumb();
        if (Bindings.WasPressed(m_action)) BeginAction();
        else if (m_isActing && !(Bindings.IsHeld(m_action) && m_stick.IsLongPressing)) LiftThumb();

        Vector2 way = Bindings.Stick;
        if (m_isActing) m_thumb.MoveTo(new Vector2(way.X * m_stick.m_maxDashDragDist * m_stick.Transform.WorldScale.X, 0));
        else if (m_canStrike && Bindings.WasPressed(Command.Strike) && !m_thumb.IsDown) PressThumb();          // a tap: it is lifted in the next frame
        else if (way == Vector2.Zero || (m_canStrike && Bindings.IsHeld(Command.Strike))) LiftThumb();           // a hero that stands attacks
        else if (m_thumb.IsDown || PressThumb()) Walk(way);
        m_way = way;
    }

    private void BeginAction()
    {
        if (m_stick.IsIgnoreDashInput) return;
        LiftThumb();
        m_isActing = PressThumb();
        if (m_isActing) m_stick.m_dragArea.BeginLongPress();
    }

    /// <summary>Ahead is where the camera looks when the player chooses another way, or turns it.</summary>
    private void Walk(Vector2 way)
    {
        m_thumb.MoveTo((way + way.Normalized()) * (StickReach / 2));
        bool isNewWay = Maths.Angle(new Vector3(way, 0), new Vector3(m_way, 0)) > NewWayAngle;
        if (isNewWay || Time.UnscaledNow - m_turnedAt < TurnRunOut) m_stick.TakeViewAnew();
    }

    private bool PressThumb()
    {
        var area = (RectTransform)m_stick.m_dragArea.Transform;
        return !m_stick.IsPressing && m_thumb.Press(area, area);
    }

    private void LiftThumb()
    {
        m_thumb.Lift();
        m_isActing = false;
    }
}
