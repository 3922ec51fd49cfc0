namespace Engine;

public enum InputKind
{
    TouchDown, TouchMove, TouchUp, KeyDown, KeyUp, Text, Composition, Wheel, PadAxis, Resize, FocusGained, FocusLost, Quit,
}

/// <summary>Everything that reaches the game from outside, in one small form: windows, tests and scripts make it.</summary>
/// <param name="Id">The finger: 0 or more. The mouse is finger 0 while its button is down.</param>
/// <param name="X">Pixels from the left; the cursor in a composition; the value of an axis.</param>
/// <param name="Y">Pixels from the top; the selected length in a composition; steps of a wheel.</param>
/// <param name="Code">A <see cref="Key"/> or <see cref="Engine.PadAxis"/>.</param>
/// <param name="At">When it happened, by <see cref="System.Diagnostics.Stopwatch"/>; 0 for what counts in the next frame anyway.</param>
public readonly record struct InputEvent(
    InputKind Kind, int Id = 0, float X = 0, float Y = 0, int Code = 0, string? Text = null, long At = 0);

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the picture, in pixels from the lower left corner.</summary>
public readonly record struct Touch(int FingerId, Vector2 Position, Vector2 Delta, TouchPhase Phase);
