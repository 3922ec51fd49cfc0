namespace Vandrix;

/// <summary>The fountain's emblem turns fast as long as the jet carries it.</summary>
public sealed class EmblemPace : StateBehaviour
{
    private const float AtRest = 0.5f, OnTheJet = 4;
    private static readonly int s_speed = Animator.StringToHash("LogoAnimSpeed"), s_rest = Animator.StringToHash("Rest");

    public override void OnStateEnter(Animator animator, StateInfo state, int layer) =>
        animator.SetFloat(s_speed, state.ShortNameHash == s_rest ? AtRest : OnTheJet);
}
