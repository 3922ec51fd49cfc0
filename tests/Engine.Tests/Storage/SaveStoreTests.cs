namespace Engine.Tests;

public sealed class SaveStoreTests
{
    private string _root = null!;
    private SaveStore _store = null!;

    private string[] Files => Directory.GetFiles(_root, "*", SearchOption.AllDirectories);

    [SetUp]
    public void Begin()
    {
        _root = Directory.CreateTempSubdirectory("store-").FullName;
        _store = new SaveStore(Path.Combine(_root, "deep", "save"));
    }

    [TearDown]
    public void End() => Directory.Delete(_root, recursive: true);

    [Test]
    public void Every_kind_of_value_comes_back_unchanged()
    {
        Keeps(true);
        Keeps(int.MinValue);
        Keeps(long.MaxValue);
        Keeps(float.NaN);
        Keeps("兩行\n\"😀\"\0");
        Keeps<string?>(null);
        Keeps(new byte[] { 0, 255 });
        Keeps(Array.Empty<int>());
        Keeps(new[,] { { 1, 2, 3 }, { 4, 5, 6 } });
        Keeps(new string[9, 0]);
        Keeps(new List<bool> { true, false });
        Keeps(new List<string?> { "", null, "a" });
        Keeps(new Dictionary<int, long> { [-1] = 1L << 40 });
        Keeps(new Dictionary<string, int> { ["a"] = 1, ["A"] = 2 });

        void Keeps<T>(T value)
        {
            _store.Save("Entry", value);
            Assert.That(_store.Load<T>("Entry"), Is.EqualTo(value));
        }
    }

    [Test]
    public void Absent_entry_and_value_of_another_kind_are_told_apart()
    {
        Assert.Throws<KeyNotFoundException>(() => _store.Load<int>("Entry"));
        _store.Save("Entry", 1);
        Assert.Throws<InvalidDataException>(() => _store.Load<long>("Entry"));
        Assert.Throws<InvalidDataException>(() => _store.Load<List<int>>("Entry"));
        _store.Save("Entry", new List<int> { 1 });
        Assert.Throws<InvalidDataException>(() => _store.Load<List<bool>>("Entry"));
        _store.Save<string?>("Entry", null);
        Assert.Throws<InvalidDataException>(() => _store.Load<int>("Entry"));
    }

    [Test]
    public void Group_exists_while_it_holds_anything_and_is_deleted_as_a_whole()
    {
        string[] keys = ["G", "G?tag=A", "G?tag=B", "G2?tag=A"];
        foreach (string key in keys[1..]) _store.Save(key, key);
        _store.Delete("G?tag=A");
        Assert.That(keys.Where(_store.Exists), Is.EqualTo(new[] { "G", "G?tag=B", "G2?tag=A" }));
        _store.Save("G?tag=A", "again");
        _store.Delete("G");
        Assert.That(keys.Where(_store.Exists), Is.EqualTo(new[] { "G2?tag=A" }));
    }

    [Test]
    public void No_key_leads_out_of_the_folder_or_to_another_entry()
    {
        string[] keys =
        [
            "", ".", "..", "../../out", "..\\out", Path.Combine(_root, "out"), "..?tag=..", "G?tag=../../../out", "G?tag=", "?tag=?tag=", "a\0b", "a_b", "a/b", "A/B", "NUL", "*", "名字",
            new string('x', 1000), new string('x', 1001),
        ];
        foreach (string key in keys) _store.Save(key, key);
        Assert.That(keys.Select(_store.Load<string>), Is.EqualTo(keys));
        Assert.That(Files, Has.All.StartsWith(Path.Combine(_root, "deep", "save") + Path.DirectorySeparatorChar));
        Assert.That(Files.Distinct(StringComparer.OrdinalIgnoreCase).Count(), Is.EqualTo(keys.Length),
            "some disks do not tell upper case from lower");
    }

    [Test]
    public void Any_damage_is_noticed_and_costs_only_its_entry()
    {
        _store.Save("G?tag=Hurt", new List<int> { 5, 6 });
        _store.Save("G?tag=Other", new List<int> { 7 });
        string file = _store.PathOf("G?tag=Hurt");
        byte[] whole = File.ReadAllBytes(file);
        List<byte[]> damaged = [[.. whole, 0], new byte[whole.Length], new byte[4], File.ReadAllBytes(_store.PathOf("G?tag=Other"))];
        foreach (int at in Enumerable.Range(0, 48).Concat(Enumerable.Range(whole.Length - 8, 8)))
            damaged.AddRange(whole[..at], [.. whole[..at], (byte)(whole[at] ^ 1), .. whole[(at + 1)..]]);
        foreach (byte[] bytes in damaged)
        {
            File.WriteAllBytes(file, bytes);
            Assert.Throws<InvalidDataException>(() => _store.Load<List<int>>("G?tag=Hurt"), Convert.ToHexString(bytes));
        }
        Assert.That(_store.Load<List<int>>("G?tag=Other"), Is.EqualTo(new[] { 7 }));
    }

    [Test, Platform("Linux")]
    public void Full_disk_leaves_the_old_value_or_none_and_no_litter()
    {
        _store.Save("Grows", 1);
        _store.Save("Shrinks", new byte[5000]);
        foreach ((string key, int length) in new[] { ("Grows", 5000), ("Shrinks", 1), ("New", 1) })
        {
            // What is written beside the entry goes to the device that is always full.
            File.CreateSymbolicLink($"{_store.PathOf(key)}.{Environment.ProcessId}.new", "/dev/full");
            Assert.Throws<IOException>(() => _store.Save(key, new byte[length]));
        }
        Assert.That((_store.Load<int>("Grows"), _store.Load<byte[]>("Shrinks").Length, _store.Exists("New"), Files.Length),
            Is.EqualTo((1, 5000, false, 2)));
        _store.Save("Shrinks", 3);
        Assert.That(_store.Load<int>("Shrinks"), Is.EqualTo(3));
    }

    [Test]
    public void Value_that_is_saved_already_is_not_written_again()
    {
        var longAgo = new DateTime(2001, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        _store.Save("Entry", 1);
        File.SetLastWriteTimeUtc(_store.PathOf("Entry"), longAgo);
        _store.Save("Entry", 1);
        Assert.That(File.GetLastWriteTimeUtc(_store.PathOf("Entry")), Is.EqualTo(longAgo));
    }

    [Test]
    public void Name_and_layout_of_the_files_stay_as_players_have_them()
    {
        _store.Save("Entry", new Dictionary<string, List<long>> { ["a"] = [258] });
        Assert.That(Convert.ToHexString(File.ReadAllBytes(Path.Combine(_root, "deep", "save", "Entry-eae0b274.sav"))),
            Is.EqualTo("0705000000456E7472790C010000000701000000610B01000000050201000000000000".PadRight(1016, '0') + "AF1ED336"));
    }
}
