namespace Vandrix;

/// <summary>How a thing of the stage stands in its animator's first layer: while it changes its state, in the one to come.</summary>
internal readonly record struct AnimatorReading(int Hash, float NormalizedTime, float Length)
{
    /// <summary>Seconds until the end of the state's pass.</summary>
    public float Rest => MathF.Max(0, (1 - NormalizedTime) * Length);

    /// <summary>All 0 without an animator.</summary>
    public static AnimatorReading Of(Animator? animator)
    {
        if (animator == null) return default;
        StateInfo state = animator.IsInTransition(0) ? animator.GetNextState(0) : animator.GetCurrentState(0);
        return new AnimatorReading(state.ShortNameHash, state.NormalizedTime, state.Length);
    }
}
