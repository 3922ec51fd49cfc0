using System.Reactive;

namespace Game.Tests;

/// <summary>The download ahead of play.</summary>
public sealed class DownloadTests
{
    private const YbAssetBundleLoaderEx.TargetAssetType Usual = YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly,
        StageMaker = YbAssetBundleLoaderEx.TargetAssetType.StageMakerAssetOnly;
    private ContentStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ContentStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private Answer<Unit> Download(YbAssetBundleLoaderEx.TargetAssetType type = Usual, Action<long, long>? progress = null) =>
        _stage.Ask(_stage.Loader.DownloadAllChangedAssetsAsObservableInternal(progress, type));

    private void Finish(Answer<Unit> answer) => _stage.Stage.Until(() => answer.IsOver, "the download has ended");

    private long ChangedSize(YbAssetBundleLoaderEx.TargetAssetType type = Usual)
    {
        Answer<long> size = _stage.Ask(_stage.Loader.GetChangedAssetsTotalSize(type));
        _stage.Stage.Until(() => size.IsOver, "the size is known");
        return size.Values.Single();
    }

    private string[] Fetched() => [.. _stage.Web.Names.Where(static name => !name.Contains('.'))];

    [TestCase(false, 5)]
    [TestCase(true, 1)]
    public void Bundles_come_in_batches(bool isSlow, int atOnce)
    {
        KySave.SaveHomeValue(ESaveId.IsSlowDownload, isSlow);
        _stage.Publish([.. Enumerable.Range(0, 12).Select(static i => ContentStage.Bundle($"b{i}", $"a{i}"))]);
        _stage.Web.Holds = static address => address.Contains("/b");
        long received = 0, all = 0;
        Answer<Unit> download = Download(progress: (now, total) => (received, all) = (now, total));
        _stage.Step(10);
        Assert.That((Fetched().Length, _stage.Loader.IsAllAssetDownloading.Value, Application.Machine.KeepsAwake),
            Is.EqualTo((atOnce, true, true)));
        _stage.Web.Release();
        Finish(download);
        Assert.That((download.Values.Count, Fetched().Length), Is.EqualTo((1, 12)));
        Assert.That((received == all, all),
            Is.EqualTo((true, _stage.Web.Files.Where(static f => f.Key.Contains("/b")).Sum(static f => f.Value.Length))));
        Assert.That((_stage.Loader.IsAllAssetDownloading.Value, Application.Machine.KeepsAwake, ChangedSize()),
            Is.EqualTo((false, false, 0L)));
        Assert.That(Enumerable.Range(0, 12).Select(i => _stage.Loader.GetAssetItem($"a{i}")!.AssetBundleData),
            Has.All.Matches<YbAssetBundleLoaderEx.AssetBundleWrapper>(static w => w.AssetBundle == null));
    }

    [Test]
    public void Only_what_has_changed_is_fetched_also_after_a_restart()
    {
        PackedBundle rare = ContentStage.Bundle("rare", "r") with { IsOnDemand = true };
        _stage.Publish(ContentStage.Bundle("one", "a"), ContentStage.Bundle("two", "b"), rare);
        Finish(Download());
        Assert.That(Fetched(), Is.EquivalentTo(["one", "two"]));
        _stage.Restart();
        _stage.Publish(ContentStage.Bundle("one", "a"), ContentStage.Bundle("two", "b", "new"), rare);
        Assert.That(ChangedSize(), Is.EqualTo(_stage.Web.Files[ContentStage.Platform + "two"].Length));
        Finish(Download());
        Assert.That(Fetched(), Is.EqualTo(["two"]));
        Finish(Download());
        Assert.That(Fetched(), Is.EqualTo(["two"]));
    }

    [Test]
    public void Who_leaves_a_download_leaves_nothing_behind()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"));
        _stage.Web.Holds = static address => address.EndsWith("/one", StringComparison.Ordinal);
        Answer<Unit> download = Download();
        _stage.Step(10);
        download.Dispose();
        YbAssetBundleLoaderEx.AssetBundleWrapper bundle = _stage.Loader.GetAssetItem("a")!.AssetBundleData;
        Assert.That((_stage.Loader.IsAllAssetDownloading.Value, bundle.IsLoading, bundle.ReferenceCount), Is.EqualTo((false, false, 0)));
        _stage.Web.Release();
        Finish(Download());
        Assert.That(ChangedSize(), Is.Zero);
    }

    [Test]
    public void A_failed_bundle_is_tried_again_and_the_others_are_not()
    {
        _stage.Publish([.. Enumerable.Range(0, 6).Select(static i => ContentStage.Bundle($"b{i}", $"a{i}"))]);
        _stage.Web.Failures[ContentStage.Platform + "b5"] = new Queue<object>([500]);
        Answer<Unit> download = Download();
        Finish(download);
        Assert.That((download.Values.Count, download.Error), Is.EqualTo((1, (Exception?)null)));
        Assert.That(Fetched(), Is.EquivalentTo(["b0", "b1", "b2", "b3", "b4", "b5", "b5"]));
    }

    [Test]
    public void The_stage_maker_works_offline_once_all_that_it_needs_is_here()
    {
        _stage.Publish(ContentStage.Bundle("maker", "m") with { IsForStageMaker = true, IsOnDemand = true, Dependencies = ["blocks"] },
            ContentStage.Bundle("blocks", "b") with { IsOnDemand = true }, ContentStage.Bundle("other", "o"));
        Assert.That(_stage.Loader.IsCachedStageMakerAsset(), Is.False, "nothing is known");
        Answer<Unit> prepared = _stage.Ask(_stage.Loader.PrepareAsObservable(false));
        Finish(prepared);
        Assert.That(_stage.Loader.IsCachedStageMakerAsset(), Is.False);
        Finish(Download(StageMaker));
        Assert.That(Fetched(), Is.EquivalentTo(["maker", "blocks"]));
        _stage.Restart();
        Assert.That(_stage.Loader.IsCachedStageMakerAsset());
        BundleCache.Remove("blocks", 0);
        Assert.That(_stage.Loader.IsCachedStageMakerAsset(), Is.False);
        Finish(Download(StageMaker));
        Assert.That(Fetched(), Is.EquivalentTo(["blocks"]), "the other one comes out of the cache");

        File.WriteAllBytes(_stage.Loader.MasterDataCachePath, [1, 2]);
        Assert.That((_stage.Loader.IsCachedStageMakerAsset(), _stage.Loader.GetAssetItem("m") is null), Is.EqualTo((false, false)),
            "a damaged list changes nothing");
        Assert.That(LoggedErrors.Take(), Has.One.Contains("Hash is not valid"));
    }

    [Test]
    public void The_list_of_fetched_bundles_moves_to_the_bundles_and_forgets_those_that_have_gone()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"), ContentStage.Bundle("two", "b"));
        Finish(Download());
        BundleCache.Remove("two", 0);
        File.Move(_stage.Loader.NewCRCCachePath, _stage.Loader.CRCCachePath);
        _stage.Restart();
        Assert.That(ChangedSize(), Is.EqualTo(_stage.Web.Files[ContentStage.Platform + "two"].Length));
        Assert.That((File.Exists(_stage.Loader.NewCRCCachePath), File.Exists(_stage.Loader.CRCCachePath)), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_damaged_list_of_fetched_bundles_is_read_as_far_as_it_goes()
    {
        _stage.Publish(ContentStage.Bundle("one", "a"), ContentStage.Bundle("two", "b"));
        Finish(Download());
        byte[] list = File.ReadAllBytes(_stage.Loader.NewCRCCachePath);
        _stage.Restart();
        File.WriteAllBytes(_stage.Loader.NewCRCCachePath, list[..^2]);
        Assert.That(ChangedSize(), Is.EqualTo(_stage.Web.Files[ContentStage.Platform + "two"].Length).Or.EqualTo(_stage.Web.Files[ContentStage.Platform + "one"].Length));
        Finish(Download());
        Assert.That((Fetched().Length, ChangedSize()), Is.EqualTo((0, 0L)), "the bundle itself is here");
    }
}
