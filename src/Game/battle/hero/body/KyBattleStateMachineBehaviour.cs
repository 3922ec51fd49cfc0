namespace Vandrix;

/// <summary>Tells when an animator enters the state that carries it.</summary>
public sealed class KyBattleStateMachineBehaviour : StateBehaviour
{
    public Action<StateInfo>? OnStateEnterAction { get; private set; }

    public void SetOnStateEnter(Action<StateInfo>? onStateEnterCallback) => OnStateEnterAction = onStateEnterCallback;

    public override void OnStateEnter(Animator animator, StateInfo state, int layer) => OnStateEnterAction?.Invoke(state);
}
