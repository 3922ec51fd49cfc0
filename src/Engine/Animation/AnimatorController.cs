namespace Engine;

/// <summary>
/// The states of an animated figure, and its clips. A copy shares the states and can be given other clips of the same
/// names.
/// </summary>
public sealed class AnimatorController : Asset
{
    private AnimatorGraph _graph;
    private AnimationClip?[] _clips;

    private AnimatorController() : this(new AnimatorGraph([], [], [])) { }

    private AnimatorController(AnimatorGraph graph) => (_graph, _clips) = (graph, new AnimationClip?[graph.ClipNames.Length]);

    public IReadOnlyList<AnimatorParameter> Parameters => _graph.Parameters;
    public IReadOnlyList<AnimatorLayer> Layers => _graph.Layers;

    /// <summary>The names by which the states ask for clips.</summary>
    public IReadOnlyList<string> ClipNames => _graph.ClipNames;

    /// <summary>Those that are there.</summary>
    public IReadOnlyList<AnimationClip> Clips =>
        [.. _clips.Where(static clip => clip is not null && !clip.IsDestroyed).Select(static clip => clip!)];

    internal AnimatorGraph Graph => _graph;

    /// <summary>Reads the text form that <c>docs/animators.md</c> describes.</summary>
    /// <param name="file">the name that errors bear</param>
    /// <exception cref="FormatException">everything that is wrong, an error a line</exception>
    public static AnimatorController Parse(string text, string file) =>
        new(new AnimatorReader(file).Read(text)) { Name = Path.GetFileNameWithoutExtension(file) };

    /// <summary>Gives a clip to the states that ask for its name; others do not take it.</summary>
    public void SetClip(AnimationClip clip) => SetClip(clip.Name, clip);

    /// <summary>The states that ask for the name play this clip from now on, or none.</summary>
    public void SetClip(string name, AnimationClip? clip)
    {
        int index = Array.IndexOf(_graph.ClipNames, name);
        if (index < 0 || ReferenceEquals(_clips[index], clip)) return;
        _clips[index] = clip;
        MarkChanged();
    }

    /// <param name="index">the place in <see cref="ClipNames"/></param>
    internal AnimationClip? ClipAt(int index) => _clips[index];

    private protected override void CopyFrom(Asset source)
    {
        var controller = (AnimatorController)source;
        (_graph, _clips) = (controller._graph, [.. controller._clips]);
        MarkChanged();
    }
}
