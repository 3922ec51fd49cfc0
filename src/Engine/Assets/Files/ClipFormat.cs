namespace Engine;

/// <summary>Motions, their rotations in half the size that they have in memory.</summary>
internal sealed class ClipFormat() : AssetFormat(typeof(AnimationClip), "clips", ".clip")
{
    private const uint Mark = 0x31504C43;               // "CLP1"

    private enum ArgumentKind : byte { None, Number, Whole, Text }

    public override object Decode(string file, byte[] bytes)
    {
        using var reader = new AssetReader(bytes, Mark);
        return new AnimationClip
        {
            FrameRate = reader.ReadSingle(),
            Length = reader.ReadSingle(),
            IsLooping = reader.ReadBoolean(),
            Transforms = List(reader, () => new TransformTrack(reader.ReadString(), Some(reader.Array<Vector3>()), Some(Unpack(reader.Array<short>())), Some(reader.Array<Vector3>()))),
            Values = List(reader, () => new ValueTrack(reader.ReadString(), reader.ReadString(), reader.ReadString(), new AnimationCurve(reader.Array<Keyframe>()))),
            Events = List(reader, () => new ClipEvent(reader.ReadSingle(), reader.ReadString(), Argument(reader))),
        };
    }

    public static byte[] Encode(AnimationClip clip) => AssetReader.Write(Mark, writer =>
    {
        writer.Write(clip.FrameRate);
        writer.Write(clip.Length);
        writer.Write(clip.IsLooping);
        writer.Write(clip.Transforms.Length);
        foreach (TransformTrack track in clip.Transforms)
        {
            writer.Write(track.Path);
            AssetReader.Write<Vector3>(writer, track.Positions);
            AssetReader.Write<short>(writer, Pack(track.Rotations));
            AssetReader.Write<Vector3>(writer, track.Scales);
        }
        writer.Write(clip.Values.Length);
        foreach (ValueTrack track in clip.Values)
        {
            writer.Write(track.Path);
            writer.Write(track.Component);
            writer.Write(track.Member);
            AssetReader.Write<Keyframe>(writer, track.Curve.Keys);
        }
        writer.Write(clip.Events.Length);
        foreach (ClipEvent e in clip.Events)
        {
            writer.Write(e.Time);
            writer.Write(e.Method);
            Write(writer, e.Argument);
        }
    });

    private static T[] List<T>(AssetReader reader, Func<T> read)
    {
        var items = new T[reader.Count()];
        for (int i = 0; i < items.Length; i++) items[i] = read();
        return items;
    }

    private static T[]? Some<T>(T[] values) => values.Length == 0 ? null : values;

    private static short[] Pack(Quaternion[]? turns)
    {
        var packed = new short[(turns?.Length ?? 0) * 4];
        for (int i = 0; i < packed.Length; i++) packed[i] = (short)MathF.Round(Math.Clamp(turns![i / 4][i % 4], -1, 1) * short.MaxValue);
        return packed;
    }

    private static Quaternion[] Unpack(short[] packed)
    {
        var turns = new Quaternion[packed.Length / 4];
        for (int i = 0; i < turns.Length; i++)
            turns[i] = Quaternion.Normalize(new Quaternion(packed[i * 4], packed[i * 4 + 1], packed[i * 4 + 2], packed[i * 4 + 3]));
        return turns;
    }

    private static object? Argument(AssetReader reader) => (ArgumentKind)reader.ReadByte() switch
    {
        ArgumentKind.None => null,
        ArgumentKind.Number => reader.ReadSingle(),
        ArgumentKind.Whole => reader.ReadInt32(),
        ArgumentKind.Text => reader.ReadString(),
        _ => throw new InvalidDataException("an event has an argument of an unknown kind"),
    };

    private static void Write(BinaryWriter writer, object? argument)
    {
        writer.Write((byte)(argument switch { null => ArgumentKind.None, float => ArgumentKind.Number, int => ArgumentKind.Whole, _ => ArgumentKind.Text }));
        if (argument is float number) writer.Write(number);
        else if (argument is int whole) writer.Write(whole);
        else if (argument is not null) writer.Write((string)argument);
    }
}
