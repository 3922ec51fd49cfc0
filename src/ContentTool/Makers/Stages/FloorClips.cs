namespace Vandrix.ContentTool;

/// <summary>Makes the clips of falling floors: how the pieces of both sides go, one after another, and come back.</summary>
internal static class FloorClips
{
    private const int FramesASecond = 30, Pace = 15, Sinking = 12, Rise = 30;
    private const float Depth = 4;

    public static IEnumerable<MadeFile> Make() =>
    [
        Of("floor_rest", FramesASecond, static (_, _) => 0, []),
        Of("floor_open", Pace * Arena.FloorPieces + Sinking, Falling,
            [.. Enumerable.Range(0, Arena.FloorPieces + 1).Select(static i => new ClipEvent(i * Pace / (float)FramesASecond, "OpenEvent", i))]),
        Of("floor_gone", FramesASecond, static (_, _) => Depth, []),
        Of("floor_close", Pace * Arena.FloorPieces + Sinking, Rising, [.. Enumerable.Range(0, Arena.FloorPieces)
            .Select(static i => new ClipEvent((i + 1) * Pace / (float)FramesASecond, "CloseEvent", Arena.FloorPieces - i))]),
    ];

    /// <summary>It trembles, and sinks when the next one begins to tremble.</summary>
    private static float Falling(int piece, int frame)
    {
        int since = frame - piece * Pace;
        if (since < 0) return 0;
        return since < Pace ? 0.05f + 0.05f * (since % 2) : Depth * Smooth(Pace, Pace + Sinking, since);
    }

    /// <summary>The last to go is the first to come back, and bobs once.</summary>
    private static float Rising(int piece, int frame)
    {
        int since = frame - (Arena.FloorPieces - 1 - piece) * Pace;
        return since < 0
            ? Depth
            : Depth * (1 - Smooth(0, Pace, since)) - 0.12f * MathF.Sin(Math.Clamp((since - Pace) / (float)Sinking, 0, 1) * MathF.PI);
    }

    private static MadeFile Of(string name, int frames, Func<int, int, float> depthAt, ClipEvent[] events)
    {
        var tracks = new List<TransformTrack>();
        foreach (string side in (ReadOnlySpan<string>)["Blue", "Red"])
            for (int piece = 0; piece < Arena.FloorPieces; piece++)
            {
                float[] depths = [.. Enumerable.Range(0, frames + 1).Select(frame => depthAt(piece, frame))];
                float lean = piece % 2 == 0 ? 9 : -7;
                tracks.Add(new TransformTrack($"{side}{piece + 1}/Plate", [.. depths.Select(static depth => new Vector3(0, -depth, 0))],
                    [.. depths.Select(depth => Maths.Euler(depth * lean, 0, depth * 5))], null));
            }
        var clip = new AnimationClip { Length = frames / (float)FramesASecond, Transforms = [.. tracks], Events = events };
        return new MadeFile($"clips/{name}.clip", ClipFormat.Encode(clip));
    }
}
