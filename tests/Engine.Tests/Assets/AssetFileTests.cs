/*
 * Checks that meshes, clips, record lists and pictures survive being written and read back, that
 * equal content gives equal bytes, and that damaged bytes end in an expected exception. Mesh, Clip
 * and Rows build small samples, which s_files encodes once together with a PNG. The tests pick
 * them by position, 0 mesh, 1 clip, 2 records, so a change to the order or to a sample must be
 * matched in the assertions.
 */
using System.Diagnostics;

namespace Engine.Tests;

internal enum Grade { None, Good = 5 }

[TemplateRecord]
internal sealed class Row
{
    public int id;
    public string text_name = "";
    public float rate;
    public bool flag;
    public Grade grade;
    public Color color;
    public List<long> days = [];
    public string missing = "default";
}

internal sealed class RowList : RecordAsset
{
    public List<Row> recordList = [];
}

public sealed class AssetFileTests
{
    private static Mesh Mesh()
    {
        var mesh = new Mesh();
        mesh.Set([new MeshVertex { Position = new Vector3(1, 2, 3) }, default, default], [0, 1, 2], [new SubMesh(0, 3)]);
        mesh.SetBones(["Hips"], [Matrix4x4.CreateTranslation(1, 2, 3)]);
        return mesh;
    }

    private static AnimationClip Clip() => new()
    {
        FrameRate = 24,
        Length = 1.5f,
        IsLooping = true,
        Transforms = [new TransformTrack("Hips/Head", [Vector3.One, default], [Quaternion.Identity, Maths.Euler(10, 20, 30)], null)],
        Values = [new ValueTrack("", "Image", "Color.A", AnimationCurve.Linear(0, 0, 1, 1))],
        Events = [new ClipEvent(0.5f, "Hit", 3), new ClipEvent(1, "Say", "x"), new ClipEvent(1.2f, "Stop")],
    };

    private static RowList Rows()
    {
        var list = RecordAsset.Create<RowList>();
        // The remainder is taken before the text is joined, so rows 0 and 2 share "name 0". Row 2
        // has id -2 and the days 2 and long.MinValue, which the round trip checks.
        for (int i = 0; i < 3; i++)
            list.recordList.Add(new Row { id = -i, text_name = "name " + i % 2, rate = 0.5f, flag = i > 0, grade = Grade.Good, color = Color.Red, days = [i, long.MinValue] });
        return list;
    }

    private static readonly (AssetFormat Format, byte[] Bytes)[] s_files =
    [
        (new MeshFormat(), MeshFormat.Encode(Mesh())), (new ClipFormat(), ClipFormat.Encode(Clip())), (new RecordFormat(),
            RecordFormat.Encode(Rows())),
        (new PictureFormat(), new Texture2D(8, 8).EncodePng()),
    ];

    [Test]
    public void What_is_written_comes_back()
    {
        var mesh = (Mesh)s_files[0].Format.Decode("", s_files[0].Bytes);
        // CreateTranslation puts its offset into the fourth row, so M42 is the y of (1, 2, 3).
        Assert.That((mesh.Corners[0].Position, mesh.Indices.Length, mesh.Parts[0], mesh.BoneNames[0], mesh.BindPoses[0].M42),
            Is.EqualTo((new Vector3(1, 2, 3), 3, new SubMesh(0, 3), "Hips", 2f)));

        var clip = (AnimationClip)s_files[1].Format.Decode("", s_files[1].Bytes);
        Assert.That((clip.FrameRate, clip.Length, clip.IsLooping, clip.Transforms[0].Path, clip.Transforms[0].Scales),
            Is.EqualTo((24f, 1.5f, true, "Hips/Head", (Vector3[]?)null)));
        // The dot product of two equal unit quaternions is 1, so small rounding in the file is
        // accepted.
        Assert.That(Quaternion.Dot(clip.Transforms[0].Rotations![1], Maths.Euler(10, 20, 30)), Is.EqualTo(1).Within(1e-5));
        Assert.That(clip.Events, Is.EqualTo(Clip().Events));
        Assert.That(clip.Values[0].Curve.Evaluate(0.25f), Is.EqualTo(0.25f).Within(1e-5));

        Row row = ((RowList)s_files[2].Format.Decode("", s_files[2].Bytes)).recordList[2];
        Assert.That((row.id, row.text_name, row.rate, row.flag, row.grade, row.color),
            Is.EqualTo((-2, "name 0", 0.5f, true, Grade.Good, Color.Red)));
        Assert.That(row.days, Is.EqualTo([2, long.MinValue]));
    }

    [Test]
    public void The_same_asset_gives_the_same_bytes()
    {
        Assert.That(RecordFormat.Encode(Rows()), Is.EqualTo(s_files[2].Bytes));
        // The same two files are handed over in opposite order, so the bytes of a pack may not
        // depend on it.
        Assert.That(AssetBundle.Write("a/", [("a/y.bytes", [1]), ("a/x.bytes", new byte[99])]),
            Is.EqualTo(AssetBundle.Write("a/", [("a/x.bytes", new byte[99]), ("a/y.bytes", [1])])));
    }

    /// <summary>Whatever a download or a disk makes of a file: an error at worst, soon and without filling the memory.</summary>
    [Test]
    public void Broken_bytes_are_an_error_and_nothing_worse()
    {
        var random = new Random(7);
        byte[] pack = AssetBundle.Write("a/", [("a/x.txt", new byte[999]), ("a/y.bytes", [1, 2])]);
        foreach ((AssetFormat? format, byte[] bytes) in s_files.Select(static f => ((AssetFormat?)f.Format, f.Bytes)).Append((null, pack)))
        {
            var clock = Stopwatch.StartNew();
            long before = GC.GetAllocatedBytesForCurrentThread();
            int broken = 0;
            for (int i = 0; i < 2000; i++)
            {
                // Even rounds cut the file to a random shorter length, possibly zero; odd rounds
                // take a full copy, so that the shared bytes stay whole.
                byte[] bad = i % 2 == 0 ? bytes[..random.Next(bytes.Length)] : [.. bytes];
                // Up to four bytes are overwritten, none when i is a multiple of 5, so rounds 5,
                // 15 and so on decode an intact copy. An empty array has no index to write to.
                for (int k = 0; k < i % 5 && bad.Length > 0; k++) bad[random.Next(bad.Length)] = (byte)random.Next(256);
                try
                {
                    if (format is not null) _ = format.Decode("", bad);
                    else
                    {
                        var files = new PackFiles(bad);
                        foreach (string path in files.Paths) _ = files.Read(path);
                    }
                }
                catch (Exception e) when (e is InvalidDataException or IOException or FormatException) { broken++; }
            }
            string name = format?.GetType().Name ?? "pack";
            // The 1000 shortened rounds set the scale for this limit, as intact copies decode and
            // a changed byte need not be noticed. An exception of another kind is not caught above
            // and fails the test.
            Assert.That(broken, Is.GreaterThan(900), name);
            // The average round must allocate less than 1 MiB, its own copy of the bytes included,
            // so a damaged length may not lead to a huge array.
            Assert.That((GC.GetAllocatedBytesForCurrentThread() - before) / 2000, Is.LessThan(1 << 20), name);
            Assert.That(clock.Elapsed.TotalSeconds, Is.LessThan(20), name);
        }
    }
}
