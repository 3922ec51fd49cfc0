namespace Vandrix.ContentTool;

/// <summary>
/// Fits the steps of a gait to a hero's legs: short legs reach farther, so that a standing foot goes back just as fast as the ground.
/// </summary>
public sealed class Stride
{
    private readonly List<(string Foot, int Axis, float Middle, float Factor)> _feet = [];

    /// <param name="leg">in metres</param>
    public Stride(Clip clip, float leg)
    {
        (int axis, float speed) = clip.Side == 0 ? (1, clip.Speed) : (0, clip.Side);
        if (!clip.Loops || speed == 0) return;
        foreach (string foot in (ReadOnlySpan<string>)["lf", "rf"])
        {
            (float From, float To)[] steps =
                [.. Enumerable.Range(0, clip.Frames)
                    .Where(f => clip.Stands(foot, f) && clip.Stands(foot, f + 1))
                    .Select(f => (clip.At(f)[foot, axis], clip.At(f + 1)[foot, axis]))];
            float told = steps.Length == 0 ? 0 : MathF.Abs(steps.Average(static step => step.To - step.From));
            if (told > 0)
                _feet.Add((foot, axis, steps.Average(static step => (step.From + step.To) / 2), MathF.Abs(speed) / 30 / leg / told));
        }
    }

    /// <summary>Changes the pose itself.</summary>
    public Pose Fit(Pose pose)
    {
        foreach ((string foot, int axis, float middle, float factor) in _feet)
            pose[foot, axis] = middle + (pose[foot, axis] - middle) * factor;
        return pose;
    }
}
