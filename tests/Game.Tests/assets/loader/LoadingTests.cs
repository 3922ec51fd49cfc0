/*
 * Drives the asset bundle loader through a ContentStage that is made anew for each test. A test
 * publishes bundles to the stage's web, asks the loader for something, steps frames until the
 * answer is over and then compares the values, the names of the requests and the state of the
 * loader's wrappers. Where the middle of a load matters, Web.Holds keeps chosen requests
 * unanswered until Web.Release, so that a test can look at reference counts, leave a load or clear
 * bundles meanwhile. Publishing comes before the first load, because the loader learns from the
 * published list which bundle has an asset.
 */
namespace Game.Tests;

/// <summary>Single assets, packages and scenes out of bundles.</summary>
public sealed class LoadingTests
{
    /// <summary>
    /// NUnit by default runs the tests of a class on one instance, so Begin has to replace this
    /// before each test; otherwise requests and cached files of one test would count in the next.
    /// </summary>
    private ContentStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ContentStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Finds the bundle's state by way of one of its assets; assets of the same bundle lead to
    /// shared counts, as "a" and "b" of "heroes" do below. The loader must already know the asset,
    /// or the lookup gives null and this throws.
    /// </summary>
    private YbAssetBundleLoaderEx.AssetBundleWrapper Wrapper(string asset) => _stage.Loader.GetAssetItem(asset)!.AssetBundleData;

    /// <summary>
    /// Runs twice, with the argument of Publish false and true, while the bundle itself is marked
    /// as encrypted in both runs.
    /// </summary>
    [Test]
    public void An_asset_comes_by_its_name_and_then_out_of_memory([Values] bool isEncrypted)
    {
        _stage.Publish(isEncrypted, ContentStage.Bundle("heroes", "Hero/an00", "Hero/gu00") with { IsEncrypted = true });
        Assert.That(_stage.TextOf("Hero/an00"), Is.EqualTo("Hero/an00 of heroes"));
        // Three requests in a fixed order: first the checksum of the list, then the list, then the
        // bundle that the list names.
        Assert.That(_stage.Web.Names, Is.EqualTo(["manifest_crc.txt", "metadata.cbin", "heroes"]));
        Assert.That(Wrapper("Hero/an00").AssetBundle == null, "nobody reads from it any more");

        // No frame is stepped between these loads and the checks, so their values can only come
        // from memory. Both get the very same object.
        Answer<TextAsset?> first = _stage.Load("Hero/an00"), second = _stage.Load("Hero/an00");
        Assert.That(first.Values.Single()!.Text, Is.EqualTo("Hero/an00 of heroes"), "in the same frame");
        Assert.That(second.Values.Single(), Is.SameAs(first.Values.Single()));
        // The name is in memory as a TextAsset, so asking for a Texture gives a single null at
        // once instead of another download; the count of requests stays at three.
        Assert.That(_stage.Ask(YbAssetBundleLoaderEx.LoadAssetAsObservable<Texture>("Hero/an00", true)).Values,
            Is.EqualTo([(Texture?)null]), "kept as something else");
        Assert.That(_stage.Web.Requests, Has.Count.EqualTo(3));

        // The pattern "Hero/an" is only the beginning of "Hero/an00" and still removes it. The
        // next load then has no value within the same frame.
        _stage.Loader.ClearMemoryCacheByPattern("Hero/an");
        Assert.That(_stage.Load("Hero/an00").Values, Is.Empty, "it is read anew");
    }

    [Test]
    public void What_the_server_does_not_have_is_none_and_no_error()
    {
        _stage.Publish(ContentStage.Bundle("heroes", "Hero/an00"));
        Assert.That(_stage.TextOf("Hero/nobody"), Is.Null);
        // TextOf has already brought in the list, so names that are not on it are answered without
        // a further frame: the package with one null, the scene with one plain value.
        Answer<TextAsset[]?> package = _stage.Ask(YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<TextAsset>("Fx/none", true));
        Answer<System.Reactive.Unit> scene = _stage.Ask(YbAssetBundleLoaderEx.LoadSceneAsObservable("none", LoadSceneMode.Additive));
        Assert.That((package.Values.Single(), scene.Values.Count), Is.EqualTo(((TextAsset[]?)null, 1)));

        // This asset does exist, so the mismatch of its type only shows once the bundle has been
        // read. That is why frames must pass here, unlike for the unknown names above.
        Answer<Texture?> otherType = _stage.Ask(YbAssetBundleLoaderEx.LoadAssetAsObservable<Texture>("Hero/an00", true));
        _stage.Stage.Until(() => otherType.IsOver, "an asset of another type ends as none");
        Assert.That(otherType.Values.Single(), Is.Null);
    }

    /// <summary>
    /// The package is asked for by the name of one asset, and the answer holds what shares its
    /// folder "Fx".
    /// </summary>
    [Test]
    public void A_package_is_all_that_lies_beside_an_asset()
    {
        _stage.Publish(ContentStage.Bundle("fx", "Fx/fx_an00_pack", "Fx/fire", "Fx/ice"));
        Answer<TextAsset[]?> package = _stage.Ask(YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<TextAsset>("Fx/fx_an00_pack", true));
        _stage.Stage.Until(() => package.IsOver, "the package is there");
        // Names come without their folder and in alphabetical order, not in the order of
        // publishing: "fire" before "fx_an00_pack", because "i" comes before "x".
        Assert.That(package.Values.Single()!.Select(static asset => asset.Name), Is.EqualTo(["fire", "fx_an00_pack", "ice"]));
        // Gives the loaded assets themselves, whatever its name says; they are compared with the
        // objects of the first answer.
        Assert.That(YbAssetBundleLoaderEx.GetAssetNamesInLoadedPackage("Fx/fx_an00_pack"), Is.EqualTo(package.Values.Single()));
        // Asked a second time, the package is there without a step, so it comes out of memory.
        Assert.That(_stage.Ask(YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<TextAsset>("Fx/fx_an00_pack", true)).Values.Single(),
            Has.Length.EqualTo(3));
    }

    [Test]
    public void A_scene_comes_out_of_its_bundle_by_its_bare_name()
    {
        // Inside the bundle the scene has its whole path, yet it is asked for as "st01". Each line
        // of its text becomes an object, the first of which is looked up as "/Stage" below.
        _stage.Publish(new PackedBundle("stage", [("Assets/Game/Scenes/Stage/st01.scene", "Stage\nLight"u8.ToArray())]));
        Answer<System.Reactive.Unit> load = _stage.Ask(YbAssetBundleLoaderEx.LoadSceneAsObservable("st01", LoadSceneMode.Additive));
        _stage.Stage.Until(() => load.IsOver, "the scene is loaded");
        Assert.That(SceneObject.Find("/Stage"), Is.Not.Null);
        // A scene lets go of its bundle once it is loaded, just as a single asset does.
        Assert.That(Wrapper("st01").AssetBundle == null);
    }

    /// <summary>
    /// "hero" needs "body" and "face", and "f" out of "face" is also asked for on its own, so one
    /// bundle serves two loads at the same time.
    /// </summary>
    [Test]
    public void Bundles_come_together_with_those_that_they_need()
    {
        _stage.Publish(ContentStage.Bundle("hero", "Hero/a") with { Dependencies = ["body", "face"] }, ContentStage.Bundle("body", "b"),
            ContentStage.Bundle("face", "f"));
        // Only "face" is held back. "hero" and "body" may arrive, which shows that a load waits
        // for the last bundle it needs.
        _stage.Web.Holds = static address => address.EndsWith("/face", StringComparison.Ordinal);
        Answer<TextAsset?> hero = _stage.Load("Hero/a"), face = _stage.Load("f");
        _stage.Step(10);
        // The first two requests are those for the list and its checksum. The order of the other
        // three does not matter, only that "face" is not fetched twice.
        Assert.That(_stage.Web.Names.Skip(2), Is.EquivalentTo(["hero", "body", "face"]), "all at once, and each one once");
        // "face" counts 2, once for the hero that needs it and once for the load of "f"; "body"
        // counts 1, for the hero alone.
        Assert.That((hero.IsOver, Wrapper("f").ReferenceCount, Wrapper("b").ReferenceCount), Is.EqualTo((false, 2, 1)));
        _stage.Web.Release();
        _stage.Stage.Until(() => hero.IsOver && face.IsOver, "both are there");
        Assert.That((hero.Values.Single()!.Text, face.Values.Single()!.Text), Is.EqualTo(("Hero/a of hero", "f of face")));
        // Each load gives back what it took, also for the bundles it merely needed. At a count of
        // 0 the bundle is let go.
        foreach (string asset in (string[])["Hero/a", "b", "f"])
            Assert.That((Wrapper(asset).ReferenceCount, Wrapper(asset).AssetBundle == null), Is.EqualTo((0, true)));
    }

    /// <summary>
    /// Two halves: first one of two listeners leaves and the request has to live on, then the only
    /// listener leaves and the request has to be aborted.
    /// </summary>
    [Test]
    public void Who_leaves_a_shared_load_does_not_end_it_for_the_others()
    {
        _stage.Publish(ContentStage.Bundle("heroes", "a", "b"));
        _stage.Web.Holds = static address => address.EndsWith("/heroes", StringComparison.Ordinal);
        Answer<TextAsset?> first = _stage.Load("a"), second = _stage.Load("b");
        _stage.Step(10);
        first.Dispose();
        Assert.That(_stage.Web.Held("heroes").Aborted.IsCancellationRequested, Is.False);
        _stage.Web.Release();
        _stage.Stage.Until(() => second.IsOver, "the other one is there");
        Assert.That((first.Values.Count, second.Values.Single()!.Text), Is.EqualTo((0, "b of heroes")));

        // Without clearing, "a" could come from memory or disk, and there would be no request to
        // abort.
        _stage.Loader.ClearAssetCache();
        _stage.Web.Holds = static address => address.EndsWith("/heroes", StringComparison.Ordinal);
        Answer<TextAsset?> alone = _stage.Load("a");
        _stage.Step(10);
        // Taken before the load is left, because its abort mark is read afterwards.
        WebRequest request = _stage.Web.Held("heroes");
        alone.Dispose();
        Assert.That((request.Aborted.IsCancellationRequested, Wrapper("a").IsLoading, Wrapper("a").ReferenceCount),
            Is.EqualTo((true, false, 0)));
    }

    /// <summary>
    /// The hero's text refers to "Parts/arm", which lies in the bundle "body". All bundles are
    /// cleared at the moment when the hero's bundle has come but its content is still to be read;
    /// the part must be found nevertheless.
    /// </summary>
    [Test]
    public void What_is_being_read_gets_all_its_parts_though_its_bundles_are_put_to_sleep()
    {
        var body = new PackedBundle("body", [("Assets/Game/Resources/Parts/arm.tree", "Arm"u8.ToArray())]);
        _stage.Publish(
            body,
            new PackedBundle("hero", [("Assets/Game/Resources/Hero/a.tree", "Hero\n  < Parts/arm"u8.ToArray())]) { Dependencies = ["body"] });
        _stage.Web.Holds = static address => address.EndsWith("/hero", StringComparison.Ordinal);
        Answer<SceneObject?> hero = _stage.Ask(YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>("Hero/a", true));
        _stage.Step(10);
        // Only "hero" is held, so after ten frames "body" is already open. The reference is kept
        // to see later that this very bundle was closed.
        AssetBundle open = Wrapper("Parts/arm").AssetBundle!;
        // The third handler runs on completion, which puts the clearing exactly between the
        // arrival of the bundle and the end of the load.
        Wrapper("Hero/a").LoadingSubject!.Subscribe(static _ => { }, static _ => { }, _stage.Loader.ClearAssetBundleDatas);
        _stage.Web.Release();
        _stage.Stage.Until(() => hero.IsOver, "it has been read");
        // The one child is the arm; if "body" had closed too early, it would be missing.
        Assert.That(hero.Values.Single()!.Transform.ChildCount, Is.EqualTo(1));
        Assert.That(open.IsDestroyed, "and then they close");
    }

    /// <summary>
    /// Both loads wait for the same bundle, and it is cleared between the moments when the first
    /// and the second hear of its arrival. The second then has to begin again by itself.
    /// </summary>
    [Test]
    public void Who_finds_a_bundle_asleep_that_has_just_come_asks_for_it_again()
    {
        _stage.Publish(ContentStage.Bundle("heroes", "a", "b"));
        _stage.Web.Holds = static address => address.EndsWith("/heroes", StringComparison.Ordinal);
        Answer<TextAsset?> first = _stage.Load("a");
        _stage.Step(10);
        // The place of this line matters: subscribed after the first load and before the second,
        // it clears the bundles before the later listener gets its turn.
        Wrapper("a").LoadingSubject!.Subscribe(static _ => { }, static _ => { }, _stage.Loader.ClearAssetBundleDatas);
        Answer<TextAsset?> second = _stage.Load("b");
        _stage.Step(10);
        var failures = new List<string>();
        // Collects whatever is logged, of any kind, so even a mere notice during the repeated load
        // would make the test fail.
        void Listen(string text, string stack, LogKind kind) => failures.Add(text);
        Log.Written += Listen;
        _stage.Web.Release();
        _stage.Stage.Until(() => first.IsOver && second.IsOver, "both are there");
        Log.Written -= Listen;
        Assert.That((first.Values.Single()!.Text, second.Values.Single()!.Text), Is.EqualTo(("a of heroes", "b of heroes")));
        Assert.That(failures, Is.Empty, "the player would have been asked whether to try again");
    }

    /// <summary>
    /// SetDirty comes while the request for "heroes" is still held. The load that was already
    /// waiting must start over, and one that is asked for afterwards joins it.
    /// </summary>
    [Test]
    public void Loads_go_on_when_all_bundles_are_put_to_sleep_under_them()
    {
        _stage.Publish(ContentStage.Bundle("heroes", "a", "b"));
        _stage.Web.Holds = static address => address.EndsWith("/heroes", StringComparison.Ordinal);
        Answer<TextAsset?> old = _stage.Load("a");
        _stage.Step(10);
        _stage.Loader.SetDirty(false);
        Answer<TextAsset?> young = _stage.Load("b");
        _stage.Step(10);
        // One count for the restarted load and one for the new one; a count of 1 would mean that
        // the old load had been lost.
        Assert.That(Wrapper("a").ReferenceCount, Is.EqualTo(2), "the old one has begun anew");
        _stage.Web.Release();
        _stage.Stage.Until(() => old.IsOver && young.IsOver, "both are there");
        Assert.That((old.Values.Single()!.Text, young.Values.Single()!.Text), Is.EqualTo(("a of heroes", "b of heroes")));
        Assert.That((Wrapper("a").ReferenceCount, Wrapper("a").AssetBundle == null), Is.EqualTo((0, true)));
    }

    /// <summary>
    /// After a restart only the checksum of the list is asked for, as long as the list and the
    /// bundle on disk are whole.
    /// </summary>
    [Test]
    public void Bundles_survive_a_restart_unless_they_are_damaged()
    {
        _stage.Publish(ContentStage.Bundle("heroes", "a"));
        _stage.TextOf("a");
        _stage.Restart();
        Assert.That(_stage.TextOf("a"), Is.EqualTo("a of heroes"));
        Assert.That(_stage.Web.Names, Is.EqualTo(["manifest_crc.txt"]));

        // The first damage cuts off three bytes, the second flips the lowest bit of the last byte
        // and keeps the length. A check of the size alone would therefore miss the second one.
        foreach (Func<byte[], byte[]> damage in (Func<byte[], byte[]>[])[static b => b[..^3], static b => [.. b[..^1], (byte)(b[^1] ^ 1)]])
        {
            // Files ending in ".bin" are the cache's own records, so the one that remains is the
            // bundle. It is whole again in the second round, because the first round has fetched
            // it anew.
            string file = Directory.EnumerateFiles(BundleCache.Folder, "*", SearchOption.AllDirectories).Single(static path => !path.EndsWith(".bin", StringComparison.Ordinal));
            File.WriteAllBytes(file, damage(File.ReadAllBytes(file)));
            _stage.Restart();
            Assert.That(_stage.TextOf("a"), Is.EqualTo("a of heroes"));
            Assert.That(_stage.Web.Names, Is.EqualTo(["manifest_crc.txt", "heroes"]));
        }
    }

    /// <summary>
    /// Climbing paths, an absolute path, a bare "..", the name of a cache record and signs that
    /// some file systems refuse. Whether the load succeeds is left open; only the places of the
    /// written files count.
    /// </summary>
    [TestCase("../../../evil")]
    [TestCase("/etc/evil")]
    [TestCase("..")]
    [TestCase("crc_cache.bin")]
    [TestCase("A/b:c*")]
    public void A_bundle_s_name_leads_nowhere_out_of_the_cache(string name)
    {
        _stage.Publish(ContentStage.Bundle(name, "a"));
        // A name with a leading slash replaces the whole address when joined. The content is
        // therefore also laid under the bare name, so that a request can be answered there and
        // something is really written.
        _stage.Web.Files[name] = _stage.Web.Files[ContentStage.Platform + name];
        using (Answer<TextAsset?> load = _stage.Load("a")) _stage.Step(20);
        // The folder above the data folder may hold nothing but the data folder itself.
        Assert.That(Directory.GetFileSystemEntries(Path.GetDirectoryName(Application.DataFolder)!), Has.Length.EqualTo(1));
        // Names on disk begin with "b-", so a bundle called "crc_cache.bin" cannot take the place
        // of the record of that name.
        if (Directory.Exists(BundleCache.Folder))
            Assert.That(Directory.GetFileSystemEntries(BundleCache.Folder).Select(Path.GetFileName), Has.All.StartsWith("b-"));
        _stage.Stage.TakeErrors();
    }

    /// <summary>
    /// The list describes the second version while the web delivers the bytes of the first, which
    /// would normally be refused as damaged. The text of "a" is the same in both versions, so the
    /// proof is that it arrives at all.
    /// </summary>
    [Test]
    public void A_bundle_of_any_version_is_taken_without_a_check()
    {
        _stage.Publish(ContentStage.Bundle("old", "a"));
        byte[] old = _stage.Web.Files[ContentStage.Platform + "old"];
        _stage.Publish(ContentStage.Bundle("old", "a", "b"));
        _stage.Web.Files[ContentStage.Platform + "old"] = old;
        // The metadata exists only once the list has been read, so the mark below can be set no
        // earlier than this.
        _stage.Prepare();
        Wrapper("a").Metadata.UseOtherVersionAsset = true;
        Assert.That(_stage.TextOf("a"), Is.EqualTo("a of old"));
    }
}
