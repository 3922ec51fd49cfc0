/*
 * Follows the loader's preparation, in which it reads a small checksum file and fetches the list
 * of bundles only if that is new, forced or unusable on disk. Prepare subscribes without stepping
 * a frame and Finish steps until the answer is over, so a test can act in between. SetDirty marks
 * what is known as due for another look; without it or force, a finished preparation answers at
 * once. The requests on the stage's web show which files were really fetched.
 */
using System.Reactive;
using System.Text;

namespace Game.Tests;

/// <summary>How the loader finds out what the server has.</summary>
public sealed class PreparationTests
{
    private const string Manifest = ContentStage.Platform + ContentPack.Manifest, Metadata = ContentStage.Platform + ContentPack.Metadata;
    private ContentStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ContentStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Begins the preparation but lets no frame pass, which is how a test can tell an immediate
    /// answer from one that needs requests.
    /// </summary>
    private Answer<Unit> Prepare(bool isForce = false) => _stage.Ask(_stage.Loader.PrepareAsObservable(isForce));

    /// <summary>
    /// An answer is over after an error too, so a failed preparation also gets past this line.
    /// </summary>
    private void Finish(Answer<Unit> answer) => _stage.Stage.Until(() => answer.IsOver, "the preparation has ended");

    [Test]
    public void Nothing_is_asked_before_the_game_is_ready_or_while_it_works_offline()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        _stage.Loader.IsApplicationReady = false;
        Answer<Unit> waiting = Prepare();
        _stage.Step(10);
        // Ten frames without an answer and without a request: the preparation waits and does not
        // fail.
        Assert.That((waiting.IsOver, _stage.Web.Requests.Count), Is.EqualTo((false, 0)));
        (_stage.Loader.IsApplicationReady, _stage.Loader.IsForceUseCache) = (true, true);
        // Ready and bound to the cache, it answers within one frame and still asks the web for
        // nothing.
        _stage.Step();
        Assert.That((waiting.Values.Count, _stage.Web.Requests.Count), Is.EqualTo((1, 0)));
    }

    /// <summary>
    /// The first listener leaves while the request is held. The work goes on for the second, and
    /// both together cause one pair of requests.
    /// </summary>
    [Test]
    public void All_who_ask_meanwhile_share_an_answer_and_the_first_may_leave()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        _stage.Web.Holds = static _ => true;
        Answer<Unit> first = Prepare(), second = Prepare();
        _stage.Step(5);
        first.Dispose();
        _stage.Web.Release();
        Finish(second);
        Assert.That((first.Values.Count, second.Values.Count), Is.EqualTo((0, 1)));
        Assert.That(_stage.Web.Names, Is.EqualTo(["manifest_crc.txt", "metadata.cbin"]));
        Assert.That(Prepare().IsOver, "what is known is answered at once");
    }

    /// <summary>
    /// The requests add up: 2 for the first run, 1 for the checksum alone when nothing has changed,
    /// which makes 3, and 2 more when forced, which makes 5. Only runs that fetch the list raise
    /// the count of news.
    /// </summary>
    [Test]
    public void Only_news_is_fetched()
    {
        int news = 0;
        _stage.Loader.OnManifestReloaded.Subscribe(_ => news++);
        _stage.Publish(ContentStage.Bundle("one", "a"));
        Finish(Prepare());
        _stage.Loader.SetDirty(false);
        Finish(Prepare());
        Assert.That((news, _stage.Web.Requests.Count), Is.EqualTo((1, 3)), "the same again");
        Finish(Prepare(isForce: true));
        Assert.That((news, _stage.Web.Requests.Count), Is.EqualTo((2, 5)), "forced");
        _stage.Publish(ContentStage.Bundle("one", "a", "b"));
        _stage.Loader.SetDirty(false);
        Assert.That((_stage.TextOf("b"), news), Is.EqualTo(("b of one", 3)));
    }

    /// <summary>
    /// The running preparation still answers its own listener, but what it brings may be out of
    /// date. The two forced ones wait for a second run and share it, hence four requests and not
    /// six.
    /// </summary>
    [Test]
    public void A_mark_that_is_set_while_it_runs_leads_to_another_one()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        _stage.Web.Holds = static _ => true;
        var ended = new List<string>();
        _stage.Loader.PrepareAsObservable(false).Subscribe(_ => ended.Add("running"));
        _stage.Step(5);
        _stage.Loader.SetDirty(false);
        _stage.Loader.PrepareAsObservable(true).Subscribe(_ => ended.Add("forced"));
        _stage.Loader.PrepareAsObservable(true).Subscribe(_ => ended.Add("also forced"));
        _stage.Web.Release();
        _stage.Step(5);
        Assert.That(ended, Is.EqualTo(["running", "forced", "also forced"]));
        Assert.That(_stage.Web.Names, Is.EqualTo(["manifest_crc.txt", "metadata.cbin", "manifest_crc.txt", "metadata.cbin"]));
    }

    [Test]
    public void A_list_that_is_not_the_announced_one_changes_nothing()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        Finish(Prepare());
        byte[] good = File.ReadAllBytes(_stage.Loader.MasterDataCachePath);
        _stage.Publish(ContentStage.Bundle("two", "b"));
        byte[] metadata = _stage.Web.Files[Metadata];
        // One byte is cut off, so the list no longer fits the checksum that was announced for it.
        _stage.Web.Files[Metadata] = metadata[..^1];
        _stage.Loader.SetDirty(false);
        Answer<Unit> failed = Prepare();
        Finish(failed);
        Assert.That(failed.Error, Is.TypeOf<YbAssetBundleLoaderEx.AssetBundleInvalidHashException>());
        // The refused list must not reach the disk, and the old one goes on answering for "a".
        Assert.That(File.ReadAllBytes(_stage.Loader.MasterDataCachePath), Is.EqualTo(good));
        Assert.That(_stage.Loader.GetAssetItem("a"), Is.Not.Null);

        // No SetDirty is needed here: a failed run leaves the mark in place, so the next
        // preparation asks again.
        _stage.Web.Files[Metadata] = metadata;
        Finish(Prepare());
        Assert.That((_stage.Loader.GetAssetItem("a") is null, _stage.Loader.GetAssetItem("b") is null), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_damaged_list_on_this_machine_is_fetched_again()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        Finish(Prepare());
        // The web still has the same list as before, so only the broken copy on disk can be the
        // reason for fetching it again.
        File.WriteAllBytes(_stage.Loader.MasterDataCachePath, [1, 2, 3]);
        _stage.Restart();
        Assert.That(_stage.TextOf("a"), Is.EqualTo("a of one"), "without a dialog it is tried again in the next frame");
        Assert.That(_stage.Web.Names, Does.Contain("metadata.cbin"));
    }

    /// <summary>
    /// "Assets/Game/Resources/" and the last extension are dropped, so both bundles offer
    /// "Hero/icon.x" and the one published first wins. A path outside that folder keeps its
    /// folders, and a scene keeps only its bare name.
    /// </summary>
    [Test]
    public void Names_leave_out_common_folders_and_extensions_and_the_first_one_counts()
    {
        _stage.Publish(new PackedBundle("one", [("Assets/Game/Resources/Hero/icon.x.txt", "first"u8.ToArray()), ("Assets/Other/mat.txt", [])]),
            new PackedBundle("two",
                [("Assets/Game/Resources/Hero/icon.x.json", "second"u8.ToArray()), ("Assets/Game/Scenes/Stage/st01.scene", [])]));
        Assert.That(_stage.TextOf("Hero/icon.x"), Is.EqualTo("first"));
        Assert.That(new[] { "Assets/Other/mat", "st01" }.Select(_stage.Loader.GetAssetItem), Has.All.Not.Null);
        Assert.That(_stage.Loader.GetAssetItem("mat"), Is.Null);
    }

    [Test]
    public void Clearing_the_cache_begins_from_nothing()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        _stage.TextOf("a");
        Assert.That(_stage.Loader.ClearAssetCache());
        // Only files are looked for; empty folders may remain.
        Assert.That(Directory.EnumerateFiles(Application.DataFolder, "*", SearchOption.AllDirectories), Is.Empty);
        // Forgets the earlier requests, so that the names below are those of the new start alone.
        _stage.Web.Requests.Clear();
        Assert.That(_stage.TextOf("a", useMemoryCache: false), Is.EqualTo("a of one"));
        Assert.That(_stage.Web.Names, Is.EqualTo(["manifest_crc.txt", "metadata.cbin", "one"]));
    }

    /// <summary>
    /// The refused address leaves the former one in force and logs a single error instead of
    /// throwing.
    /// </summary>
    [Test]
    public void Only_an_address_of_the_web_is_taken()
    {
        _stage.Loader.ServerBaseUrl = "file:///etc";
        Assert.That(_stage.Loader.ServerBaseUrl, Is.EqualTo(ContentStage.Server));
        Assert.That(_stage.Stage.TakeErrors(), Has.Length.EqualTo(1));
    }

    [Test]
    public void Revisions_are_texts_for_people()
    {
        // The space and the line break around the number are there to be trimmed. The master
        // revision is not published at all.
        _stage.Web.Files[ContentStage.Platform + "svn-revision.txt"] = Encoding.UTF8.GetBytes(" 1234\n");
        Answer<string> revision = _stage.Ask(_stage.Loader.GetRevisionAsObservable()),
            none = _stage.Ask(_stage.Loader.GetMasterRevisionAsObservable());
        _stage.Step(3);
        Assert.That(revision.Values, Is.EqualTo(["1234"]));
        // A missing revision arrives as an ordinary value whose text describes the failure, so a
        // caller needs no handling of errors. What follows "?t=" is left out of the comparison.
        Assert.That(none.Values.Single(),
            Does.StartWith("Server Error, Url:" + ContentStage.Platform + "svn-master-revision.txt?t=").And.EndWith(", Response Code:404"));
    }
}
