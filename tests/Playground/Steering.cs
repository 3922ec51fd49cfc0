using Engine;
using Engine.Ui;

namespace Playground;

/// <summary>Where the player wants to go and what to do, from stick, keyboard and gamepad.</summary>
[StepOrder(-10)]
public sealed class Steering : Component
{
    public Stick? Stick;
    public InputField? TextField;
    private float _dashAsked, _strikeAsked;

    /// <summary>To the right and ahead as the camera looks; its length is 0 to 1.</summary>
    public Vector2 Direction { get; private set; }

    /// <summary>Degrees a second by which the camera is asked to turn.</summary>
    public float Turn { get; private set; }

    /// <summary>A wish counts for a moment, so that a button pressed a little early is not lost.</summary>
    public bool TakeDash() => Take(ref _dashAsked);
    public bool TakeStrike() => Take(ref _strikeAsked);

    public void Dash() => _dashAsked = 0.15f;
    public void Strike() => _strikeAsked = 0.2f;

    protected override void FrameStep()
    {
        _dashAsked -= Time.Delta;
        _strikeAsked -= Time.Delta;
        Vector2 pad = new(Input.GetAxis(PadAxis.LeftX), -Input.GetAxis(PadAxis.LeftY));
        float push = pad.Length();
        Vector2 direction = push < 0.15f ? Vector2.Zero : pad / push * MathF.Min(1, (push - 0.15f) / 0.75f);
        if (Stick != null) direction += Stick.Value;
        Turn = Input.GetAxis(PadAxis.RightX) * 150;
        if (TextField == null || !TextField.IsFocused)
        {
            direction += new Vector2(Held(Key.D, Key.Right) - Held(Key.A, Key.Left), Held(Key.W, Key.Up) - Held(Key.S, Key.Down));
            Turn += (Held(Key.E, Key.E) - Held(Key.Q, Key.Q)) * 120;
            if (Input.WasPressed(Key.Space)) Dash();
            if (Input.WasPressed(Key.J)) Strike();
        }
        if (Input.WasPressed(Key.PadSouth)) Dash();
        if (Input.WasPressed(Key.PadWest)) Strike();
        Direction = direction.Length() > 1 ? direction.Normalized() : direction;
    }

    private static float Held(Key a, Key b) => Input.IsHeld(a) || Input.IsHeld(b) ? 1 : 0;

    private static bool Take(ref float asked)
    {
        bool isAsked = asked > 0;
        asked = 0;
        return isAsked;
    }
}
