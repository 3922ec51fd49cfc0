namespace Engine;

/// <summary>The motion of one transform: a value per frame, the closing one included; null where it rests.</summary>
/// <remarks>A list of one value holds for the whole clip. A looping clip without a closing frame goes from its last frame to its first.</remarks>
/// <param name="Path">from the animated object down, "" for itself</param>
public sealed record TransformTrack(string Path, Vector3[]? Positions, Quaternion[]? Rotations, Vector3[]? Scales);

/// <summary>A number, colour part or flag of a component, such as a graphic's alpha.</summary>
/// <param name="Component">the class's name; "" for the object's own active flag</param>
/// <param name="Member">the member's name, with ".X" or ".A" behind it for a part of it</param>
public sealed record ValueTrack(string Path, string Component, string Member, AnimationCurve Curve);

/// <summary>Calls a method on the components of the animated object.</summary>
/// <param name="Argument">none, or one float, int or text; a text or a number may stand for an enum's member</param>
public sealed record ClipEvent(float Time, string Method, object? Argument = null);

/// <summary>A motion that animators and clip players give to a tree of objects.</summary>
public sealed class AnimationClip : Asset
{
    private TransformTrack[] _transforms = [];
    private ValueTrack[] _values = [];

    /// <summary>In frames a second.</summary>
    public float FrameRate { get; init; } = 30;

    /// <summary>In seconds.</summary>
    public float Length { get; init; }
    public bool IsLooping { get; init; }

    public TransformTrack[] Transforms { get => _transforms; init => _transforms = value; }
    public ValueTrack[] Values { get => _values; init => _values = value; }

    /// <summary>In ascending time. Code may change the list of a loaded clip.</summary>
    public ClipEvent[] Events { get; set; } = [];

    /// <summary>Gives the memory of the motion back; length and events stay.</summary>
    public void ClearTracks()
    {
        (_transforms, _values) = ([], []);
        MarkChanged();
    }
}
