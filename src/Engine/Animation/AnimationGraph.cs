namespace Engine;

/// <summary>Clips that code mixes as it likes, without states, and an animator that shows them.</summary>
/// <remarks>Nodes lead into one another. While the graph plays, it takes the place of the animator's controller.</remarks>
public sealed class AnimationGraph
{
    private readonly Pose _result = new(), _mix = new();
    private GraphNode? _source;
    private Animator? _animator;

    /// <summary>False once it has been destroyed; it then does nothing.</summary>
    public bool IsValid { get; private set; } = true;
    public bool IsPlaying { get; private set; }

    /// <summary>Makes a node of code's own and tells its behaviour.</summary>
    public GraphNode Add(NodeBehaviour behaviour, int inputs)
    {
        var node = new GraphNode(this) { InputCount = inputs };
        behaviour.NodeCreated(node);
        return node;
    }

    /// <summary>The animator shows what comes out of the node.</summary>
    public void SetOutput(Animator animator, GraphNode source)
    {
        if (!IsValid) return;
        Release();
        (_animator, _source, animator.Graph) = (animator, source, this);
    }

    public void Play() => IsPlaying = IsValid;

    /// <summary>The figure keeps its pose, unless its animator has a controller, which then goes on.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Shows the clips at their times now.</summary>
    public void Evaluate()
    {
        if (!IsValid || _source is null || _animator == null) return;
        AnimatedTree tree = _animator!.Tree;
        _source.Bind(tree);
        _mix.Clear(tree);
        _source.Mix(_mix, tree, 1);
        _mix.Finish(tree, asChange: false);
        _result.SetToRest(tree);
        _result.Cover(_mix, 1, null, false);
        tree.Write(_result, _animator.ApplyRootMotion);
    }

    public void Destroy()
    {
        Release();
        IsValid = false;
        IsPlaying = false;
        _source = null;
    }

    internal void Advance(float seconds)
    {
        _source?.Advance(seconds);
        Evaluate();
    }

    private void Release()
    {
        if (_animator is not null && ReferenceEquals(_animator.Graph, this)) _animator.Graph = null;
        _animator = null;
    }
}
