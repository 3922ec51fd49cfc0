namespace Engine;

public sealed partial class Animator
{
    public int LayerCount
    {
        get
        {
            SetUp();
            return _layers.Length;
        }
    }

    /// <summary>-1 when there is none of that name.</summary>
    public int GetLayerIndex(string name)
    {
        SetUp();
        return Array.FindIndex(_layers, layer => layer.Name == name);
    }

    public float GetLayerWeight(int layer) => LayerAt(layer)?.Weight ?? 0;

    public void SetLayerWeight(int layer, float weight)
    {
        if (LayerAt(layer) is { } found) found.Weight = weight;
    }

    /// <summary>During a cross-fade still the old state.</summary>
    public StateInfo GetCurrentState(int layer) => LayerAt(layer)?.Current ?? default;

    /// <summary>The state that is being faded in; all zero when there is none.</summary>
    public StateInfo GetNextState(int layer) => LayerAt(layer)?.Next ?? default;
    public bool IsInTransition(int layer) => LayerAt(layer) is { IsInTransition: true };

    /// <summary>The running cross-fade does not belong to the state that it leaves.</summary>
    public bool IsAnyStateTransition(int layer) => LayerAt(layer) is { IsFromAny: true };
    public bool HasState(int layer, int hash) => LayerAt(layer) is { } found && found.StateOf(hash) >= 0;

    /// <summary>Fills the list with the clips of the current state and their shares.</summary>
    public void GetCurrentClips(int layer, List<ClipInfo> clips)
    {
        clips.Clear();
        LayerAt(layer)?.ListClips(clips, ofNext: false);
    }

    public void GetNextClips(int layer, List<ClipInfo> clips)
    {
        clips.Clear();
        LayerAt(layer)?.ListClips(clips, ofNext: true);
    }

    /// <summary>Goes to a state without a cross-fade when the animator next works.</summary>
    /// <param name="normalizedTime">in passes of the state</param>
    public void Play(int stateHash, int layer = 0, float normalizedTime = 0)
    {
        if (StateIn(layer, stateHash) is >= 0 and var state) _layers[layer].Play(state, normalizedTime);
    }

    public void Play(string state, int layer = 0, float normalizedTime = 0) => Play(StringToHash(state), layer, normalizedTime);

    /// <summary>Fades to a state when the animator next works.</summary>
    /// <param name="normalizedTime">where in the state to begin, in passes</param>
    /// <param name="progress">how much of the cross-fade, 0 to 1, counts as done</param>
    public void CrossFade(int stateHash, float seconds, int layer = 0, float normalizedTime = 0, float progress = 0)
    {
        if (StateIn(layer, stateHash) is >= 0 and var state) _layers[layer].CrossFade(state, seconds, normalizedTime, progress);
    }

    public void CrossFade(string state, float seconds, int layer = 0, float normalizedTime = 0, float progress = 0) =>
        CrossFade(StringToHash(state), seconds, layer, normalizedTime, progress);

    /// <summary>This animator's own behaviours of a class, state by state.</summary>
    public T[] GetBehaviours<T>() where T : StateBehaviour
    {
        SetUp();
        return [.. _layers.SelectMany(static layer => layer.Behaviours).SelectMany(static state => state).OfType<T>()];
    }

    private LayerPlay? LayerAt(int layer)
    {
        SetUp();
        return layer >= 0 && layer < _layers.Length ? _layers[layer] : null;
    }

    private int StateIn(int layer, int hash)
    {
        int state = LayerAt(layer)?.StateOf(hash) ?? -1;
        if (state < 0) Log.Warning($"The animator of \"{Name}\" has no state {hash:X8} on layer {layer}.");
        return state;
    }
}
