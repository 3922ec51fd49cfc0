namespace Engine;

/// <summary>Plays a clip in an <see cref="AnimationGraph"/>.</summary>
public sealed class ClipNode(AnimationGraph graph, AnimationClip clip) : GraphNode(graph)
{
    public AnimationClip Clip => clip;

    /// <summary>Where a clip that does not loop holds its pose, in seconds.</summary>
    public float Duration { get; set; } = float.PositiveInfinity;

    internal override void Bind(AnimatedTree tree)
    {
        if (!clip.IsDestroyed) tree.Bind(clip);
    }

    internal override void Mix(Pose pose, AnimatedTree tree, float weight)
    {
        if (clip.IsDestroyed) return;
        float seconds = clip.IsLooping && clip.Length > 0
            ? Maths.Repeat(Time, clip.Length)
            : Math.Clamp(Time, 0, MathF.Min(Duration, clip.Length));
        pose.Add(clip, tree.Bind(clip), seconds, weight, asChange: false);
    }
}
