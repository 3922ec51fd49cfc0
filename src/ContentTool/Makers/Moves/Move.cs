namespace Vandrix.ContentTool;

/// <summary>One clip of a camera or a thing. A key keeps from the one before it what it does not tell.</summary>
internal sealed class Move(RecipeLine head)
{
    private const float FramesASecond = 30, Near = 0.1f, Far = 700;

    private readonly bool _isCamera = head.Part == "camera", _isLooping = head.Number("loop", 0) > 0;
    private readonly string _moved = head.Text("moves", "");
    private readonly int _frames = (int)head.Number("frames", FramesASecond);
    private readonly List<Key> _keys = [];
    private readonly List<ClipEvent> _events = [];

    /// <summary>Where it is put: under one name or several.</summary>
    public string[] Paths { get; } = head.Style.Split(',');

    public void Add(RecipeLine line)
    {
        int frame = (int)line.Number("at", 0);
        if (frame < 0 || frame > _frames) line.Mistake("at", $"the clip has the frames 0 to {_frames}");
        if (line.Part == "event") AddEvent(line, frame);
        else if (_keys.Count > 0 && frame <= _keys[^1].Frame) line.Mistake("at", "keys follow each other in time");
        else _keys.Add(_isCamera ? CameraKey(line, frame) : ThingKey(line, frame));
    }

    public AnimationClip ToClip()
    {
        Key[] poses = _keys.Count == 0 ? [] : [.. Enumerable.Range(0, _frames + 1).Select(At)];
        var track = new TransformTrack(_moved, [.. poses.Select(static pose => pose.Place)], [.. poses.Select(RotationOf)],
            [.. poses.Select(ScaleOf)]);
        return new AnimationClip
        {
            Length = _frames / FramesASecond,
            IsLooping = _isLooping,
            Transforms = poses.Length == 0 ? [] : [track],
            Events = [.. _events.OrderBy(static what => what.Time)],
        };
    }

    private void AddEvent(RecipeLine line, int frame)
    {
        string value = line.Text("value", "");
        object? argument = value == "" ? null : char.IsLetter(value[0]) ? value : line.Number("value", 0);
        _events.Add(new ClipEvent(frame / FramesASecond, line.Style, argument));
    }

    private Key CameraKey(RecipeLine line, int frame)
    {
        Key last = _keys.Count > 0 ? _keys[^1] : new Key(0, default, Vector3.UnitZ, new Vector3(50, 0, 0), false);
        var lens = new Vector3(line.Number("fov", last.Size.X), line.Number("roll", last.Size.Y), 0);
        return new Key(frame, line.Vector("eye", last.Place), line.Vector("look", last.Aim), lens, line.Style == "cut");
    }

    private Key ThingKey(RecipeLine line, int frame)
    {
        Key last = _keys.Count > 0 ? _keys[^1] : new Key(0, default, default, Vector3.One, false);
        var size = new Vector3(line.Number("scale", last.Size.X));
        return new Key(frame, line.Vector("place", last.Place), line.Vector("turn", last.Aim), size, line.Style == "cut");
    }

    /// <summary>A camera's clip looks backward, and carries its lens in the scale.</summary>
    private Quaternion RotationOf(Key pose) => _isCamera
        ? Maths.LookRotation(pose.Aim - pose.Place) * Maths.Euler(0, 0, pose.Size.Y) * Maths.Euler(0, 180, 0)
        : Maths.Euler(pose.Aim);

    private Vector3 ScaleOf(Key pose) => _isCamera ? new Vector3(Near, Far, pose.Size.X) : pose.Size;

    /// <summary>On a smooth curve through the keys of its shot, which begins and ends in full motion.</summary>
    private Key At(int frame)
    {
        int from = Math.Max(0, _keys.FindLastIndex(key => key.Frame <= frame)), to = from + 1;
        if (to == _keys.Count || _keys[to].IsCut || frame < _keys[from].Frame) return _keys[from];
        float span = _keys[to].Frame - _keys[from].Frame, t = (frame - _keys[from].Frame) / span;
        Vector3 Between(Func<Key, Vector3> value) =>
            Vector3.Lerp(value(_keys[from]), value(_keys[to]), t * t * (3 - 2 * t))
            + (Speed(from, value) * (1 - t) - Speed(to, value) * t) * (t * (1 - t) * span);
        return new Key(frame, Between(static key => key.Place), Between(static key => key.Aim), Between(static key => key.Size), false);
    }

    /// <summary>A frame's way at a key: no more than its slower side allows, so that nothing overshoots.</summary>
    private Vector3 Speed(int at, Func<Key, Vector3> value)
    {
        Vector3? Way(int end) => end < 1 || end == _keys.Count || _keys[end].IsCut
            ? null
            : (value(_keys[end]) - value(_keys[end - 1])) / (_keys[end].Frame - _keys[end - 1].Frame);
        Vector3 before = Way(at) ?? Way(at + 1) ?? default, after = Way(at + 1) ?? before, mean = (before + after) / 2;
        float limit = 2 * MathF.Min(before.Length(), after.Length());
        return mean.Length() > limit ? mean.Normalized() * limit : mean;
    }

    /// <param name="Aim">what a camera looks at; a thing's angles</param>
    /// <param name="Size">a camera's field of view and roll; a thing's scale</param>
    /// <param name="IsCut">a new shot begins here</param>
    private sealed record Key(int Frame, Vector3 Place, Vector3 Aim, Vector3 Size, bool IsCut);
}
