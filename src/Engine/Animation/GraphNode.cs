namespace Engine;

/// <summary>Mixes what its inputs show, by their weights as they are: what lacks to 1 is filled up with the pose at rest.</summary>
public class GraphNode(AnimationGraph graph)
{
    private GraphNode?[] _inputs = [];
    private float[] _weights = [];

    public AnimationGraph Graph => graph;

    /// <summary>In seconds; it grows on past the end of what plays.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>Its time goes on.</summary>
    public bool IsPlaying { get; set; } = true;

    public int InputCount
    {
        get => _inputs.Length;
        set
        {
            Array.Resize(ref _inputs, value);
            Array.Resize(ref _weights, value);
        }
    }

    /// <summary>Null: there is none.</summary>
    public GraphNode? GetInput(int index) => index >= 0 && index < _inputs.Length ? _inputs[index] : null;
    public void SetInputWeight(int index, float weight) => _weights[index] = weight;
    public void Connect(int index, GraphNode node) => _inputs[index] = node;
    public void Disconnect(int index) => _inputs[index] = null;

    internal void Advance(float seconds)
    {
        if (IsPlaying) Time += seconds * Speed;
        foreach (GraphNode? input in _inputs) input?.Advance(seconds);
    }

    internal virtual void Bind(AnimatedTree tree)
    {
        foreach (GraphNode? input in _inputs) input?.Bind(tree);
    }

    internal virtual void Mix(Pose pose, AnimatedTree tree, float weight)
    {
        for (int i = 0; i < _inputs.Length; i++)
            if (_weights[i] * weight > 0.0001f) _inputs[i]?.Mix(pose, tree, weight * _weights[i]);
    }
}
