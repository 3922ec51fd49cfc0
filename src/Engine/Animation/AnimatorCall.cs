namespace Engine;

/// <summary>A call that an evaluation owes: a clip's event, or a state's coming or going. Made when all bones are in place.</summary>
internal readonly record struct AnimatorCall
{
    private readonly ClipEvent? _event;
    private readonly AnimationClip? _clip;
    private readonly StateBehaviour? _behaviour;
    private readonly StateInfo _state;
    private readonly int _layer;
    private readonly bool _isExit;

    public AnimatorCall(ClipEvent what, AnimationClip clip) => (_event, _clip) = (what, clip);
    public AnimatorCall(StateBehaviour behaviour, StateInfo state, int layer, bool isExit) =>
        (_behaviour, _state, _layer, _isExit) = (behaviour, state, layer, isExit);

    public void Make(Animator animator)
    {
        if (_event is not null) ClipEvents.Call(animator.SceneObject, _event, _clip!);
        else if (_isExit) _behaviour!.OnStateExit(animator, _state, _layer);
        else _behaviour!.OnStateEnter(animator, _state, _layer);
    }
}
