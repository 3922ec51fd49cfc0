namespace Engine;

/// <summary>The motion of one transform: a value per frame, or none where it rests.</summary>
/// <param name="Path">from the animated object down, "" for itself</param>
public sealed record TransformTrack(string Path, Vector3[]? Positions, Quaternion[]? Rotations, Vector3[]? Scales);

/// <summary>A number, colour part or flag of a component, such as a graphic's alpha.</summary>
/// <param name="Component">the class's name; "" for the object's own active flag</param>
/// <param name="Member">the member's name, with ".X" or ".A" behind it for a part of it</param>
public sealed record ValueTrack(string Path, string Component, string Member, AnimationCurve Curve);

/// <summary>Calls a method on the components of the animated object.</summary>
/// <param name="Argument">none, or one float, int or text</param>
public sealed record ClipEvent(float Time, string Method, object? Argument = null);

/// <summary>A motion that animators and clip players give to a tree of objects.</summary>
public sealed class AnimationClip : Asset
{
    public float FrameRate { get; init; } = 30;

    /// <summary>In seconds.</summary>
    public float Length { get; init; }
    public bool IsLooping { get; init; }
    public TransformTrack[] Transforms { get; init; } = [];
    public ValueTrack[] Values { get; init; } = [];

    /// <summary>In ascending time. Code may change the list of a loaded clip.</summary>
    public ClipEvent[] Events { get; set; } = [];
}
