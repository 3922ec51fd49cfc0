namespace Vandrix.ContentTool;

/// <summary>A clip of a thing, as keys. A key keeps from the one before it what it does not tell.</summary>
public sealed class ThingClip(RecipeLine head, List<Bone> bones)
{
    private const float FramesASecond = 30;

    /// <summary>Yaw, pitch and roll; metres to the left, up and ahead; the size.</summary>
    private static readonly float[] s_rest = [0, 0, 0, 0, 0, 0, 1];

    private readonly List<Key> _keys = [];
    private readonly List<ClipEvent> _events = [];

    private sealed record Key(int Frame, bool IsEven, float[][] Bones);

    public string Name => head.Style;
    public int Frames { get; } = Math.Max(1, (int)head.Number("frames", FramesASecond));
    public bool Loops { get; } = head.Number("loop", 0) > 0;

    public void Add(RecipeLine line)
    {
        int frame = (int)line.Number("at", 0);
        if (frame < 0 || frame > Frames) line.Mistake("at", $"the clip has the frames 0 to {Frames}");
        if (line.Part == "event")
        {
            string value = line.Text("value", "");
            object? argument = value == "" ? null : char.IsLetter(value[0]) ? value : line.Number("value", 0);
            _events.Add(new ClipEvent(frame / FramesASecond, line.Style, argument));
        }
        else if (_keys.Count > 0 && frame <= _keys[^1].Frame) line.Mistake("at", "keys follow each other in time");
        else _keys.Add(new Key(frame, line.Style == "even", [.. bones.Select((_, bone) => Read(line, bone))]));
    }

    /// <summary>What carries each bone's points at a frame.</summary>
    public Matrix4x4[] Matrices(int frame)
    {
        var world = new Matrix4x4[bones.Count];
        for (int bone = 0; bone < world.Length; bone++)
        {
            (Vector3 place, Quaternion turn, Vector3 size) = At(frame, bone);
            world[bone] = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(place);
            if (bones[bone].Parent >= 0) world[bone] *= world[bones[bone].Parent];
        }
        return [.. world.Select((matrix, bone) => Matrix4x4.CreateTranslation(-bones[bone].Position) * matrix)];
    }

    public AnimationClip ToClip() => new()
    {
        Name = Name,
        Length = Frames / FramesASecond,
        IsLooping = Loops,
        Transforms = [.. Enumerable.Range(0, bones.Count).Where(IsMoved).Select(Track)],
        Events = [.. _events.OrderBy(static what => what.Time)],
    };

    private bool IsMoved(int bone) => _keys.Exists(key => !key.Bones[bone].SequenceEqual(s_rest));

    private float[] Read(RecipeLine line, int bone)
    {
        string name = bones[bone].Name;
        float[] values = [.. _keys.Count > 0 ? _keys[^1].Bones[bone] : s_rest];
        float[] told = line.List(name, values[0]);
        if (told.Length > values.Length) line.Mistake(name, $"a bone has {values.Length} numbers, not {told.Length}");
        else told.CopyTo(values, 0);
        return values;
    }

    private TransformTrack Track(int bone)
    {
        var frames = Enumerable.Range(0, Frames + 1).Select(frame => At(frame, bone)).ToArray();
        bool isSized = _keys.Exists(key => key.Bones[bone][^1] != 1);
        return new TransformTrack(
            PathOf(bone),
            [.. frames.Select(static frame => Handover.Mirrored(frame.Place))],
            [.. frames.Select(static frame => Handover.Mirrored(frame.Turn))],
            isSized ? [.. frames.Select(static frame => frame.Size)] : null);
    }

    private string PathOf(int bone) => bones[bone].Parent < 0 ? bones[bone].Name : $"{PathOf(bones[bone].Parent)}/{bones[bone].Name}";

    private (Vector3 Place, Quaternion Turn, Vector3 Size) At(int frame, int bone)
    {
        float[] v = Values(frame, bone);
        Vector3 rest = bones[bone].Position - (bones[bone].Parent < 0 ? default : bones[bones[bone].Parent].Position);
        return (rest + new Vector3(v[3], v[4], v[5]), Turn(v[0], v[1], v[2]), new Vector3(v[6]));
    }

    /// <summary>After its last key a loop goes back to its first.</summary>
    private float[] Values(int frame, int bone)
    {
        if (_keys.Count == 0) return s_rest;
        Key from = _keys.FindLast(key => key.Frame <= frame) ?? _keys[0];
        Key to = _keys.Find(key => key.Frame > frame) ?? (Loops ? _keys[0] with { Frame = Frames } : from);
        if (to.Frame <= from.Frame) return from.Bones[bone];
        float share = to.IsEven ? (float)(frame - from.Frame) / (to.Frame - from.Frame) : Smooth(from.Frame, to.Frame, frame);
        return [.. from.Bones[bone].Zip(to.Bones[bone], (a, b) => float.Lerp(a, b, share))];
    }
}
