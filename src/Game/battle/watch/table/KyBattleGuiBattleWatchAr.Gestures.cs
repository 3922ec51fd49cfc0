namespace Vandrix;

/// <summary>Two fingers scale and turn the stage, one moves it. Keys, wheel and gamepad do the same.</summary>
public sealed partial class KyBattleGuiBattleWatchAr
{
    /// <summary>The world's scale changes by this factor while the fingers go a screen's width apart.</summary>
    private const float scaleRatio = 1.8f;
    private const float NoPinch = -1;

    /// <summary>What a key does in a second: screen widths of a pinch, degrees, and screen widths of a drag.</summary>
    private const float KeyPinch = 1.2f, KeyTwist = 70, KeyDrag = 0.6f;
    private const float WheelPinch = 0.15f;

    /// <summary>The smaller the world's scale, the larger the stage.</summary>
    public float MaxWorldScale = 230, MinWorldScale = 1, DefaultWorldScale = 230;

    private float currentScale, currentRotationY;

    /// <summary>Between the two fingers in the last frame: in screen widths, and the way from the first to the second.</summary>
    private float lastTouchDistance = NoPinch;
    private Vector2 currentTouchDirection;
    private int m_draggingFinger = NoFinger;

    private bool AreKeysFree => !isControlPanelEnabled && !KeyControls.IsCovered;

    private void UpdateGestures()
    {
        if (Platform is AnchoredPlatform anchored && anchored.Session != null)
            anchored.Session.TakesKeys = AreKeysFree && !Bindings.IsHeld(Command.Equip);
        if (Platform is not { Status: ARStatus.WaitingAnchor or ARStatus.Tracking } platform)
        {
            lastTouchDistance = NoPinch;
            return;
        }
        if (Input.TouchCount == 2 && platform.IsRaycastedPlaneExists()) Pinch(Input.Touches[1].Position - Input.Touches[0].Position);
        else lastTouchDistance = NoPinch;
        if (AreKeysFree) ReadKeys(platform, Time.UnscaledDelta);
        arCamera.WorldRotationY = currentRotationY;
        arCamera.WorldScale = currentScale;

        if (Input.TouchCount == 1) Drag(platform, Input.Touches[0]);
        else m_draggingFinger = NoFinger;
    }

    private void Pinch(Vector2 between)
    {
        float distance = between.Length() / Application.Screen.Width;
        Vector2 direction = between.Normalized();
        if (lastTouchDistance >= 0)
        {
            Spread(distance - lastTouchDistance);
            currentRotationY += Maths.SignedAngle(new Vector3(currentTouchDirection, 0), new Vector3(direction, 0), Vector3.UnitZ);
        }
        lastTouchDistance = distance;
        currentTouchDirection = direction;
    }

    private void Spread(float screenWidths) =>
        currentScale = Math.Clamp(currentScale * MathF.Pow(scaleRatio, -screenWidths), MinWorldScale, MaxWorldScale);

    private void Drag(IARPlatform platform, Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            m_draggingFinger = KyConfigMenueWindow.IsOpen() || IsOnControlPanel(touch.Position) ? NoFinger : touch.FingerId;
        if (touch.FingerId == m_draggingFinger && touch.Phase == TouchPhase.Moved)
            platform.MoveAnchor(touch.Position - touch.Delta, touch.Position);
    }

    private void ReadKeys(IARPlatform platform, float dt)
    {
        int zoom = (Bindings.IsHeld(Command.ZoomIn) ? 1 : 0) - (Bindings.IsHeld(Command.ZoomOut) ? 1 : 0);
        Spread(zoom * KeyPinch * dt + Input.Wheel * WheelPinch);
        currentRotationY += Bindings.Turn * KeyTwist * dt;
        if (!Bindings.IsHeld(Command.Equip)) return;
        Vector2 middle = new Vector2(Application.Screen.Width, Application.Screen.Height) / 2;
        platform.MoveAnchor(middle, middle + Bindings.Stick * (KeyDrag * Application.Screen.Width * dt));
    }
}
