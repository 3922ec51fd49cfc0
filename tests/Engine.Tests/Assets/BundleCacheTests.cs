/*
 * Checks which bundles the cache keeps, how it tells names and versions apart, how it is cleared,
 * and the checksum used with it. BundleCache is static, so Begin sets up a TemporaryData for each
 * test and End restores the size limit before disposing of it. Keep stores zero bytes of a chosen
 * length, and by that length a test recognises the entry it reads back.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class BundleCacheTests
{
    private TemporaryData _data = null!;

    [SetUp]
    public void Begin() => _data = new TemporaryData();

    [TearDown]
    public void End()
    {
        BundleCache.MaximumSize = long.MaxValue;
        _data.Dispose();
    }

    private static void Keep(string name, int size, UInt128 version = default) =>
        BundleCache.Keep(name, version, Crc32.Of(new byte[size]), new byte[size]);

    [Test]
    public void The_longest_unused_bundles_give_way()
    {
        BundleCache.MaximumSize = 100;
        Keep("a", 40);
        Keep("b", 40);
        // Without this mark a, stored first, would be the one to go when c raises the total from
        // 80 to 120.
        BundleCache.MarkUsed("a", 0);
        Keep("c", 40);
        Assert.That(BundleCache.Names, Is.EquivalentTo(["a", "c"]));
        Keep("large", 200);
        Assert.That(BundleCache.Names, Is.EqualTo(["large"]), "what is needed now is kept all the same");
    }

    [Test]
    public void Names_and_versions_never_meet()
    {
        string[] names = ["a", "A", "a/b", "a%2fb", "..", "ü", "con", ""];
        // Sizes run from 1 to 8 by position, so two names that shared a place would show as a
        // wrong length below.
        foreach (string name in names) Keep(name, 1 + Array.IndexOf(names, name));
        // A second version of a adds no second name and leaves version 0 at its length of 1.
        Keep("a", 50, 7);
        string folder = Application.DataFolder;
        Application.DataFolder = folder + "/elsewhere";
        Assert.That(BundleCache.Names, Is.Empty);
        Application.DataFolder = folder;
        Assert.That(BundleCache.Names, Is.EquivalentTo(names), "found again after a restart");
        Assert.That(names.Select(static name => BundleCache.Read(name, 0, 0, out _)!.Length),
            Is.EqualTo(Enumerable.Range(1, names.Length)));
        // Version 8 was not stored and 123 is not the checksum of the content, so both give null.
        Assert.That((BundleCache.Read("a", 7, 0, out _)!.Length, BundleCache.Read("a", 8, 0, out _), BundleCache.Read("a", 0, 123, out _)),
            Is.EqualTo((50, (byte[]?)null, (byte[]?)null)));
    }

    [Test]
    public void It_is_ready_soon_and_empty_after_clearing()
    {
        using var stage = new Stage();
        Keep("a", 1);
        stage.Until(static () => BundleCache.IsReady, "the folder has been looked through");
        Assert.That((BundleCache.Clear(), BundleCache.Names.Count, Directory.Exists(BundleCache.Folder)), Is.EqualTo((true, 0, false)));
    }

    [TestCase("", 0u)]
    [TestCase("123456789", 0xCBF43926u)]
    [TestCase("The quick brown fox jumps over the lazy dog", 0x414FA339u)]
    public void Check_sums_are_those_of_zip_files(string text, uint expected) =>
        Assert.That(Crc32.Of(System.Text.Encoding.ASCII.GetBytes(text)), Is.EqualTo(expected));
}
