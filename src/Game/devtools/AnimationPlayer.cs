/*
 * Mixes clips by keeping a list of states whose places match the inputs of one mixer node. Init
 * builds the graph and connects the states. Play, CrossFade, Blend and Stop then only change the
 * states' wishes, and FrameStep lets Advance carry these out, read back the time and report the
 * end of a clip. A name is first turned into an index, and an unknown one becomes -1, which the
 * range check rejects. Code that changes the list must keep places and mixer inputs in step.
 */
namespace Vandrix;

/// <summary>Plays named clips, and fades and mixes them. What names no state does nothing.</summary>
public sealed partial class AnimationPlayer : AnimationPlayerBase
{
    [TemplateField] private AnimationState?[]? _states = [null];

    public int StateCount { get; set; }

    /// <summary>The one that was last played or faded to.</summary>
    [field: NotInTemplate] public int CurStateIndex { get; private set; }

    /// <summary>In the order of the mixer's inputs; a place can be empty.</summary>
    public AnimationState?[]? States
    {
        get => _states;
        set => _states = value;
    }

    public AnimationState? CurState => _GetState(CurStateIndex);

    public override void Init()
    {
        // Checked before base.Init, which sets the flag itself; _InitStates comes after it because
        // it needs the mixer made there.
        if (_initialized) return;
        base.Init();
        _InitStates();
    }

    public AnimationState? GetState(string name) => _GetState(_GetStateIndex(name));
    public AnimationState? GetState(int index) => _GetState(index);
    /// <summary>
    /// Null stands for an index out of range as well as for an empty place, so callers need one
    /// test.
    /// </summary>
    public AnimationState? _GetState(int index) => IsStateIndexValid(index) ? _states![index] : null;

    /// <summary>-1 when no state has the name.</summary>
    public int _GetStateIndex(string name) =>
        _states is null ? -1 : Array.FindIndex(_states, state => state is not null && state.name == name);

    public bool IsStateIndexValid(int index) => _states is not null && index >= 0 && index < _states.Length;

    /// <summary>The new state's index, or -1 while there is no graph.</summary>
    public int AddState(string name, AnimationClip clip) => _AddState(name, clip, -1);

    /// <param name="index">-1: behind the others</param>
    public int _AddState(string name, AnimationClip clip, int index) => _AddState(new AnimationState { name = name, clip = clip }, index);

    public int _AddState(AnimationState state, int index)
    {
        AnimationState?[] old = _states ?? [];
        // An index equal to the length is allowed and appends.
        if (!HasGraph || index < -1 || index > old.Length) return -1;
        state.Init(_graph, enable: false, weight: 0);
        if (state.clipPlayable is not null) state.clipPlayable.IsPlaying = false;
        // A list of one empty place, as at the start, is filled rather than extended, whatever
        // index was asked for; the mixer already has that input.
        if (old is [null])
        {
            old[0] = state;
            Connect(0);
            return 0;
        }
        if (index < 0) index = old.Length;
        // Inserting moves the states behind it to other inputs, so all are disconnected and
        // connected afresh. Putting X at 1 in [A, B] gives [A, X, B], and B goes from input 1 to 2
        // along with its weight.
        _playable!.DisconnectInputs();
        _playable.SetInputCount(old.Length + 1);
        _states = [.. old[..index], state, .. old[index..]];
        for (int i = 0; i < _states.Length; i++) Connect(i);
        return index;
    }

    public void RemoveState(string name) => _RemoveState(_GetStateIndex(name));
    public void RemoveState(int index) => _RemoveState(index);

    /// <summary>Its place stays empty, so that the others keep theirs.</summary>
    public void _RemoveState(int index)
    {
        if (_GetState(index) is not { } state) return;
        if (HasGraph) _playable!.DisconnectInput(index);
        // Whoever still holds the state can no longer move the node through it; SetStateTime then
        // sets only the field.
        state.clipPlayable = null;
        _states![index] = null;
    }

    public void Play(string name) => Play(_GetStateIndex(name));

    /// <summary>Shows one state alone, from where its time stands.</summary>
    public void Play(int index)
    {
        if (!IsStateIndexValid(index)) return;
        // The first start also ties the graph to the animator, without which nothing would be
        // shown.
        if (!IsPlaying()) Play();
        CurStateIndex = index;
        for (int i = 0; i < _states!.Length; i++)
        {
            if (_states[i] is not { } state) continue;
            state.SetEnable(i == index, true);
            state.SetWeight(i == index ? 1 : 0, true);
            state.ResetFade();
        }
    }

    public void CrossFade(string name, float fadeTime) => CrossFade(_GetStateIndex(name), fadeTime);

    public void CrossFade(int index, float fadeTime)
    {
        if (!IsStateIndexValid(index)) return;
        if (!IsPlaying()) Play();
        CurStateIndex = index;
        // Must precede the loop, which skips states that are not enabled. From A at 1 to B at 0 in
        // 0.5 s, both weights then move by 2 a second and add up to 1 on the way.
        _states![index]?.SetEnable(true, true);
        for (int i = 0; i < _states.Length; i++)
            if (_states[i] is { enable: true } state) state.SetFade(i == index ? 1 : 0, fadeTime);
    }

    public void Blend(string name, float targetWeight, float fadeTime) => Blend(_GetStateIndex(name), targetWeight, fadeTime);

    /// <summary>Fades one state and leaves the others as they are.</summary>
    public void Blend(int index, float targetWeight, float fadeTime)
    {
        // Unlike CrossFade, this neither changes CurStateIndex nor starts the graph.
        if (_GetState(index) is not { } state) return;
        if (!state.enable) state.SetEnable(true, true);
        state.SetFade(targetWeight, fadeTime);
    }

    public void Stop(string name) => Stop(_GetStateIndex(name));

    public void Stop(int index)
    {
        if (_GetState(index) is not { } state) return;
        // Keeps the time, so a later Play goes on from there, whereas a fade to 0 rewinds the
        // state.
        state.SetWeight(0, true);
        state.SetEnable(false, true);
        state.ResetFade();
    }

    public void SetTime(float time)
    {
        foreach (AnimationState? state in _states ?? []) state?.SetStateTime(time);
    }

    public void Rewind() => SetTime(0);
    public void Rewind(string name) => Rewind(_GetStateIndex(name));
    public void Rewind(int stateIndex) => _GetState(stateIndex)?.SetStateTime(0);

    protected override void FrameStep()
    {
        if (!HasGraph) return;
        // An endCallback may add a state and so replace _states; the loop stays on the array it
        // began with. A null list makes the condition false at once.
        AnimationState?[]? states = _states;
        for (int i = 0; i < states?.Length; i++)
            if (states[i] is { clipPlayable: { } clip } state) Advance(state, clip, i);
    }

    private void _InitStates()
    {
        if (_states is null) return;
        _playable!.SetInputCount(_states.Length);
        for (int i = 0; i < _states.Length; i++)
        {
            // The first state alone starts enabled and at full weight, in agreement with
            // CurStateIndex, which begins at 0.
            _states[i]?.Init(_graph, enable: i == 0, weight: i == 0 ? 1 : 0);
            Connect(i);
        }
    }

    private void Connect(int index)
    {
        AnimationState? state = _states![index];
        if (state?.clipPlayable is { } clip) _playable!.ConnectInput(index, clip);
        // An empty place gets weight 0, so no weight of an earlier state lingers on that input.
        _playable!.SetInputWeight(index, state?.weight ?? 0);
    }

    private void Advance(AnimationState state, ClipNode clip, int index)
    {
        if (state.fading)
        {
            // Fades follow the game's time: at speed 2 and a frame of 0.1 s, a weight of 1 falls
            // to 0.8. The step stops at the target, so the comparison below becomes true exactly.
            state.SetWeight(Maths.MoveTowards(state.weight, state.targetWeight, Time.Delta * state.fadeSpeed), true);
            if (state.weight == state.targetWeight)
            {
                state.ResetFade();
                if (state.targetWeight == 0)
                {
                    // A state that has faded out stops and is rewound, so that it starts from the
                    // beginning when next used.
                    state.SetEnable(false, true);
                    state.SetStateTime(0);
                }
            }
        }
        // These come after the fade, so that what it changed reaches the graph in the same frame,
        // before the flags are cleared.
        if (state.enableDirty) clip.IsPlaying = state.enable;
        if (state.weightDirty) _playable!.SetInputWeight(index, state.weight);
        if (state.speedDirty) clip.Speed = state.speed;
        state.enableDirty = state.weightDirty = state.speedDirty = false;
        if (!state.enable) return;
        state.time = clip.Time;
        // With a duration of 1.5, a time of 1.5 counts as the end. The state stays enabled, so the
        // steps below can come again in the next frame.
        if (state.duration > state.time || state.isLooping) return;
        // Hidden before the callback, which can therefore show the object again.
        if (DeactivateOnEnd) SceneObject.SetActive(false);
        state.endCallback?.Invoke();
    }
}
