namespace Engine.Ui;

/// <summary>What a finger does. All events from its press to its release share one object.</summary>
public sealed class PointerEvent(int pointerId, Vector2 position = default)
{
    /// <summary>The finger's number; -1 for one that never touched the screen.</summary>
    public int PointerId => pointerId;

    /// <summary>In pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; } = position;
    public Vector2 PressPosition { get; internal set; } = position;

    /// <summary>Since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Steps of the mouse wheel, away from the hand positive.</summary>
    public float Wheel { get; internal set; }

    /// <summary>Stays set during the events of the release.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>Set to false at the potential drag: the slightest movement drags.</summary>
    public bool UsesThreshold { get; set; } = true;

    /// <summary>What a drag moves, or would move.</summary>
    public SceneObject? DraggedObject { get; internal set; }

    /// <summary>Set to null by a handler: no click follows.</summary>
    public SceneObject? PressedObject { get; set; }

    /// <summary>Through which the pressed object is seen; null for an overlay canvas.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>Where a collider was pressed.</summary>
    public Vector3 HitPoint { get; internal set; }
}
