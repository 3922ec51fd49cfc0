/*
 * Tests the step that packs built content into bundles, on a small made-up content folder that is
 * written afresh before each test. The rules in bundles.csv decide which asset lies in which
 * bundle, and the trees refer to each other across bundles. Pack runs the step and reads back its
 * compressed list, so the tests can compare that list with the files on disk. They cover
 * repacking, dependencies, checksums and refusals. Resources.Folders is static, so it is
 * remembered and put back after each test.
 */
using System.IO.Compression;
using Engine;
using Protocol;
using structure;

namespace Vandrix.ContentTool.Tests.Build;

public sealed class BundleBuildTests
{
    private readonly IReadOnlyList<string> _folders = Resources.Folders;
    private SmallContent _content = null!;

    [SetUp]
    public void Begin()
    {
        _content = new SmallContent();
        _content.Write("bundles.csv", """
            bundle,assets,package,flags
            hero_{hero},Hero/*{hero}*,,
            fx_{name},Fx/*_pack,Fx/{name}_all,ondemand encrypted
            stage,Scenes/*,,
            rest,*/*_x,,
            hero_xx00,,,stagemaker
            """);
        // The chain Hero/ui_xx00, Parts/arm_x, Fx/fire_pack crosses three bundles: hero_xx00, rest
        // and fx_fire_pack.
        _content.Write("Hero/ui_xx00.tree", "Hero\n  < Parts/arm_x");
        _content.Write("Parts/arm_x.tree", "Arm\n  < Fx/fire_pack");
        _content.Write("Fx/fire_pack.tree", "Fire");
        _content.Write("Scenes/Stage/st01.tree", "Stage");
        // No pattern fits this one, so it lies in no bundle and ships with the program.
        _content.Write("Free/plate.tree", "Plate");
    }

    [TearDown]
    public void End()
    {
        Resources.Folders = _folders;
        _content.Dispose();
    }

    [Test]
    public void Only_bundles_that_changed_or_were_damaged_are_packed_again()
    {
        Pack();
        DateTime Written(string bundle) => File.GetLastWriteTimeUtc(Path.Combine(Packed, bundle));
        DateTime before = Written("hero_xx00");
        _content.Write("Fx/fire_pack.tree", "Flames");
        // The content of this bundle is unchanged, so the step has to look at the packed file
        // itself to notice the damage.
        File.WriteAllText(Path.Combine(Packed, "stage"), "damaged");
        AssetBundleMetadata[] bundles = Pack();
        // The hero's bundle needs the changed effect, but its own bytes stay the same, so it must
        // not be written again.
        Assert.That(Written("hero_xx00"), Is.EqualTo(before));
        Assert.That(new PackFiles(File.ReadAllBytes(Path.Combine(Packed, "fx_fire_pack"))).Read(ContentPack.Root + "Fx/fire_pack.tree"),
            Is.EqualTo("Flames"u8.ToArray()));
        Assert.That(File.ReadAllText(Path.Combine(Packed, "stage")), Is.Not.EqualTo("damaged"));
        foreach (AssetBundleMetadata bundle in bundles)
            Assert.That(Crc32.Of(File.ReadAllBytes(Path.Combine(Packed, bundle.Name))), Is.EqualTo(bundle.CRC), bundle.Name);
    }

    private string Packed => _content.Built + "-bundles";

    /// <summary>
    /// Fails on any mistake, so callers can rely on a finished pack. The list is a bare deflate
    /// stream and is unpacked whole, because the decoder takes an array.
    /// </summary>
    private AssetBundleMetadata[] Pack()
    {
        Assert.That(new BundleBuild(_content.Authored, _content.Built, Packed).Run(), Is.Empty);
        using var list = new DeflateStream(File.OpenRead(Path.Combine(Packed, ContentPack.Metadata)), CompressionMode.Decompress);
        var bytes = new MemoryStream();
        list.CopyTo(bytes);
        return [.. VdxSerializer.Decode<AssetBundleMetadataStorage>(bytes.ToArray()).items];
    }

    [Test]
    public void Bundles_name_all_that_they_need()
    {
        AssetBundleMetadata[] bundles = Pack();
        // Dependencies reach through others: the hero names rest directly and fx_fire_pack by way
        // of rest.
        Assert.That(bundles.Select(static b => $"{b.Name}: {string.Join(' ', b.Dependencies)}"),
            Is.EqualTo(["fx_fire_pack: ", "hero_xx00: fx_fire_pack rest", "rest: fx_fire_pack", "stage: "]));
        Assert.That(bundles.SelectMany(static b => b.Assets), Is.EqualTo([
            "Assets/Game/Resources/Fx/fire_pack.tree", "Assets/Game/Resources/Fx/fire_pack_all.txt", "Assets/Game/Resources/Hero/ui_xx00.tree", "Assets/Game/Resources/Parts/arm_x.tree", "Assets/Game/Scenes/Stage/st01.scene"]));
        Assert.That((bundles[0].DownloadWhenNeedOnly, bundles[0].IsEncrypted, bundles[1].UseStageMaker), Is.EqualTo((true, false, true)),
            "development builds leave encryption off");
        foreach (AssetBundleMetadata bundle in bundles)
        {
            byte[] file = File.ReadAllBytes(Path.Combine(Packed, bundle.Name));
            Assert.That((bundle.Size, bundle.CRC), Is.EqualTo((file.Length, Crc32.Of(file))));
        }
        Assert.That(File.ReadAllLines(Packed + ".txt"), Does.Contain("Hero/ui_xx00.tree").And.No.Member("Free/plate.tree"));
    }

    [Test]
    public void Only_what_changed_gets_another_version()
    {
        uint[] before = [.. Pack().Select(static b => b.CRC)];
        _content.Write("Scenes/Stage/st01.tree", "Stage\n  Light");
        File.Delete(Path.Combine(_content.Authored, "Free/plate.tree"));
        // The order is fx_fire_pack, hero_xx00, rest, stage. Deleting the unbundled plate changes
        // none of them.
        Assert.That(Pack().Select(static b => b.CRC).Zip(before, static (now, then) => now == then), Is.EqualTo([true, true, true, false]));
    }

    [Test]
    public void What_ships_needs_no_bundle()
    {
        _content.Write("Free/plate.tree", "Plate\n  < Hero/ui_xx00");
        _content.Write("bundles.csv", _content.Read("bundles.csv") + "\nother,Other/*,,ondemnad");
        Assert.That(new BundleBuild(_content.Authored, _content.Built, Packed).Run().Select(static m => m.ToString()), Is.EqualTo([
            "Free/plate.tree: it ships with the program and needs \"Hero/ui_xx00.tree\", which lies in the bundle hero_xx00",
            "bundles.csv:7: 16: there is no flag \"ondemnad\" (ondemand?)"]));
        // Mistakes stop the step before it makes its folder.
        Assert.That(Directory.Exists(Packed), Is.False);
    }
}
