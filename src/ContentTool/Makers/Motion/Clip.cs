namespace Vandrix.ContentTool;

/// <summary>A clip as key poses. Frames are thirtieths of a second.</summary>
public sealed class Clip(string name, int frames, bool loops, float speed)
{
    public string Name => name;
    public int Frames => frames;
    public bool Loops => loops;

    /// <summary>Metres per second that the hero moves ahead meanwhile; cloth flies by it.</summary>
    public float Speed => speed;

    /// <summary>The same to its left.</summary>
    public float Side { get; init; }

    /// <summary>Where it is written.</summary>
    public string File { get; init; } = "";
    public int Line { get; init; }

    /// <summary>In ascending frames; the sign tells how the pose is reached.</summary>
    public List<(int Frame, char Ease, Pose Pose)> Keys { get; } = [];
    public List<Mark> Marks { get; } = [];

    /// <summary>All that its motion is made from.</summary>
    public string Text =>
        $"{name} {frames} {loops} {speed} {Side} {string.Join(' ', Keys.Select(static key => $"{key.Frame}{key.Ease}{string.Join(',', key.Pose.Values)}"))}";

    /// <summary>Whether the clip is on its way into a strike or an impact.</summary>
    public bool Strikes(float frame) => Keys.Find(key => key.Frame >= frame).Ease == '!';

    /// <param name="foot">"lf" or "rf"</param>
    public bool Stands(string foot, int frame) => At(frame)[foot, 2] < 0.001f;

    /// <summary>The pose at a frame. Chest, hands and weapon trail behind the hips by the lags of their groups.</summary>
    public Pose At(float frame)
    {
        var pose = new Pose();
        int first = 0;
        bool strikes = Strikes(frame);                  // then all arrives at once
        foreach ((string group, int count, float lag) in Pose.Groups)
        {
            (Pose a, Pose b, float t) = Between(strikes ? frame : frame - lag);
            for (int i = first; i < first + count; i++)
                pose.Values[i] = group == "mood" ? (t < 1 ? a : b).Values[i] : float.Lerp(a.Values[i], b.Values[i], t);
            first += count;
        }
        return pose;
    }

    private (Pose A, Pose B, float T) Between(float frame)
    {
        if (loops) frame = (frame % frames + frames) % frames;
        int next = Keys.FindIndex(key => key.Frame > frame);
        if (next == 0) return (Keys[0].Pose, Keys[0].Pose, 0);
        if (next < 0 && !loops) return (Keys[^1].Pose, Keys[^1].Pose, 1);
        (int Frame, char Ease, Pose Pose) from = Keys[next < 0 ? Keys.Count - 1 : next - 1], to = Keys[Math.Max(next, 0)];
        float t = (frame - from.Frame) / ((next < 0 ? frames : to.Frame) - from.Frame);
        return (from.Pose, to.Pose, to.Ease switch
        {
            '!' or '-' => t,                                                    // a strike, or a foot that the ground carries
            '>' => t * t,                                                       // gathers speed
            '<' => 1 - (1 - t) * (1 - t),                                       // arrives gently
            '~' => 1 + 2.6f * MathF.Pow(t - 1, 3) + 1.6f * (t - 1) * (t - 1),   // goes beyond and settles
            _ => t * t * (3 - 2 * t),
        });
    }
}
