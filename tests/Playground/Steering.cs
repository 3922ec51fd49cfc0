using Engine;

namespace Playground;

/// <summary>Where the player wants to go and what to do, from stick, keyboard and gamepad.</summary>
[StepOrder(-10)]
public sealed class Steering : Component
{
    private const float TurnSpeed = 135;
    public Stick? Stick;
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
        Vector2 direction = Bindings.Stick + (Stick != null ? Stick.Value : Vector2.Zero);
        Direction = direction.Length() > 1 ? direction.Normalized() : direction;
        Turn = Bindings.Turn * TurnSpeed;
        if (Bindings.WasPressed(Command.Dash)) Dash();
        if (Bindings.WasPressed(Command.Strike)) Strike();
    }

    private static bool Take(ref float asked)
    {
        bool isAsked = asked > 0;
        asked = 0;
        return isAsked;
    }
}
