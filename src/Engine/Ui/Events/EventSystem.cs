namespace Engine.Ui;

/// <summary>Turns touches into events of the objects under them.</summary>
public static class EventSystem
{
    private static readonly List<Finger> s_fingers = [];
    private static readonly PointerEvent s_wheel = new(-1);

    /// <summary>How far a finger has to go before it drags, in pixels.</summary>
    public static float DragThreshold { get; set; } = 10;

    /// <summary>Whether the finger, or the mouse with no button down, is over something of the interface that catches touches.</summary>
    public static bool IsPointerOverUi(int pointerId)
    {
        Vector2 position = Input.PointerPosition;
        for (int i = 0; i < Input.Touches.Count; i++)
            if (Input.Touches[i].FingerId == pointerId) position = Input.Touches[i].Position;
        return HitTest.FindGraphic(position, out _) is not null;
    }

    /// <summary>Adds everything of the interface that would catch a touch there, the topmost first.</summary>
    public static void RaycastAll(Vector2 screenPoint, List<SceneObject> hits) => HitTest.FindGraphic(screenPoint, out _, hits);

    /// <summary>Calls all enabled components of the object that keep the contract.</summary>
    public static void Send<T>(SceneObject target, PointerEvent e, Action<T, PointerEvent> call) where T : class =>
        Handlers.Send(target, e, call);

    internal static void Process()
    {
        for (int i = s_fingers.Count - 1; i >= 0; i--)
            if (!IsDown(s_fingers[i].Id)) Take(i).Cancel();
        for (int i = 0; i < Input.Touches.Count; i++) Process(Input.Touches[i]);
        if (Input.Wheel != 0) TurnWheel();
        DropDown.ReadInput();
        InputField.ReadInput();
        Focus.ReadInput();
    }

    /// <summary>Ends all presses and drags without a click. The fingers that are down count again when they come down anew.</summary>
    internal static void CancelAll()
    {
        while (s_fingers.Count > 0) Take(s_fingers.Count - 1).Cancel();
    }

    internal static void Clear()
    {
        s_fingers.Clear();
        KeyFinger.Forget();
        InputField.Forget();
        Focus.Hide();
    }

    private static void Process(Touch touch)
    {
        int at = s_fingers.Count - 1;
        while (at >= 0 && s_fingers[at].Id != touch.FingerId) at--;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Focus.Hide();
                var finger = new Finger(touch);
                s_fingers.Add(finger);
                InputField.TellPress(finger.Hit);
                finger.Press();
                break;
            case TouchPhase.Ended when at >= 0: Take(at).Lift(touch); break;
            case TouchPhase.Canceled when at >= 0: Take(at).Cancel(); break;
            case TouchPhase.Moved or TouchPhase.Stationary when at >= 0: s_fingers[at].Move(touch); break;
        }
    }

    private static Finger Take(int at)
    {
        Finger finger = s_fingers[at];
        s_fingers.RemoveAt(at);
        return finger;
    }

    private static bool IsDown(int finger)
    {
        for (int i = 0; i < Input.Touches.Count; i++)
            if (Input.Touches[i].FingerId == finger) return true;
        return false;
    }

    private static void TurnWheel()
    {
        Focus.Hide();
        (s_wheel.Position, s_wheel.Wheel) = (Input.PointerPosition, Input.Wheel);
        SceneObject? target = Handlers.Find<IWheel>(HitTest.FindGraphic(s_wheel.Position, out Camera? camera));
        s_wheel.Camera = camera;
        bool isTaken = false;
        while (target is not null && !isTaken)
        {
            Handlers.Send<IWheel>(target, s_wheel, (h, e) => isTaken |= h.OnWheel(e));
            target = Handlers.Find<IWheel>(target.Transform.Parent?.SceneObject);
        }
    }
}
