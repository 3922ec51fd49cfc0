/*
 * Lifts and lowers the top through an in-out effect, and spins its propeller up and down over one
 * second. TurnOn and TurnOff start the movement and set the direction; FrameStep then moves
 * currentTime towards 1 or 0 and disables the component when the spin has died away.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The top of a post, which rises and spins while the post carries a hedge.</summary>
public sealed class KyBattleSkillTeslaCoilTop : Component
{
    /// <summary>Degrees a second.</summary>
    public float PropellerMaxSpeed = 1080;

    /// <summary>Its share of that speed over the first second; none goes evenly.</summary>
    public AnimationCurve? PropellerCurve;
    [TemplateField(Required = true)] public Transform propellerTransform = null!;
    [TemplateField(Required = true)] public KyBattleFxInOutEffect inOutEffect = null!;

    private bool isTurnOn;
    private float currentTime;

    public IObservable<Unit> OnTurnOnEnd => inOutEffect.OnInEffectEnd;
    public IObservable<Unit> OnTurnOffEnd => inOutEffect.OnOutEffectEnd;

    public void TurnOn(Vector3 localTopPosition)
    {
        inOutEffect.DestroyWhenOut = false;
        // The rise ends where the descent begins, so the top does not jump when it is turned off.
        inOutEffect.InEffect.Position.To = inOutEffect.OutEffects[0].Position.From = localTopPosition;
        inOutEffect.PlayIn(reset: false);
        isTurnOn = Enabled = true;
    }

    public void TurnOff()
    {
        inOutEffect.PlayOut(reset: false, 0, false);
        isTurnOn = false;
    }

    protected override void FrameStep()
    {
        float dt = KyGameTimer.Obj.deltaTime;
        currentTime = Maths.MoveTowards(currentTime, isTurnOn ? 1 : 0, dt);
        if (!isTurnOn && currentTime == 0) Enabled = false;
        // Without a curve, currentTime 0.5 gives 540 degrees a second, or 10.8 in a frame of 0.02
        // seconds.
        float turn = (PropellerCurve?.Evaluate(currentTime) ?? currentTime) * PropellerMaxSpeed * dt;
        Vector3 angles = propellerTransform.LocalEulerAngles;
        propellerTransform.LocalEulerAngles = angles with { Y = (angles.Y + turn) % 360 };
    }
}
