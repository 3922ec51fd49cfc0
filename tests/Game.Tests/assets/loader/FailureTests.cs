using System.Reactive;

namespace Game.Tests;

/// <summary>What the player sees of downloads, and of those that fail.</summary>
public sealed class FailureTests
{
    private const string Bundle = ContentStage.Platform + "heroes";
    private ContentStage _stage = null!;
    private SceneObject _dialogs = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ContentStage();
        _dialogs = EngineObject.Copy(Resources.Load<SceneObject>("ui/system/CommonDialogs")!);
        _stage.Publish(ContentStage.Bundle("heroes", "a"));
        _stage.Step();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private CommonDialog? Dialog => _dialogs.GetComponentInChildren<CommonDialog>();

    private void Fail(params object[] failures) => _stage.Web.Failures[Bundle] = new Queue<object>(failures);

    private void TapRetry()
    {
        Vector3 place = Array.Find(Dialog!.GetComponentsInChildren<TextLabel>(), static l => l.Text == SystemTextMaster.GetText(SystemTextMaster.SystemTextId.Retry))!.Transform.Position;
        _stage.Stage.Tap(new Vector2(place.X, place.Y));
    }

    [Test]
    public void A_bundle_that_fails_beside_running_ones_stops_the_bulk_download_until_the_player_retries()
    {
        _stage.Publish(ContentStage.Bundle("early", "b"), ContentStage.Bundle("heroes", "a"), ContentStage.Bundle("late", "c"));
        _stage.Web.Holds = static address => address.EndsWith("/early", StringComparison.Ordinal)
            || address.EndsWith("/late", StringComparison.Ordinal);
        Fail(500);
        var all = YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly;
        Answer<System.Reactive.Unit> download = _stage.Ask(_stage.Loader.DownloadAllChangedAssetsAsObservableInternal(null, all));
        _stage.Step(60);
        Assert.That(Dialog, Is.Not.Null);
        Assert.That(_stage.Web.Names.Count(static name => name == "heroes"), Is.EqualTo(1));

        _stage.Web.Release();
        TapRetry();
        _stage.Step(80);
        Assert.That(download.IsOver, Is.False, "three seconds have not passed");
        _stage.Step(40);
        Assert.That((download.Values.Count, download.Error), Is.EqualTo((1, (Exception?)null)));
    }

    [Test]
    public void A_failed_load_asks_the_player_and_begins_anew()
    {
        Fail(404, 500);
        Answer<TextAsset?> load = _stage.Load("a"), other = _stage.Load("a");
        _stage.Step(20);
        Assert.That(Dialog!.BodyText, Does.EndWith("14"));
        Assert.That(_dialogs.GetComponentsInChildren<CommonDialog>(), Has.Length.EqualTo(1), "both wait for one answer");
        int requests = _stage.Web.Requests.Count;
        TapRetry();
        _stage.Step(85);
        Assert.That((_stage.Web.Requests.Count, load.IsOver), Is.EqualTo((requests, false)), "not before three seconds have passed");
        _stage.Step(30);
        Assert.That(Dialog!.BodyText, Does.EndWith("14"), "it has failed again");
        TapRetry();
        _stage.Step(100);
        Assert.That((load.Values.Single()!.Text, other.Values.Single()!.Text), Is.EqualTo(("a of heroes", "a of heroes")));
    }

    [Test]
    public void A_failure_that_many_loads_share_is_reported_once()
    {
        ISocketTransport before = WebSocket.Transport;
        var server = new ScriptedSockets();
        WebSocket.Transport = server;
        try
        {
            new SceneObject("Status").AddComponent<KyGameStatus>();
            Fail(404);
            for (int i = 0; i < 3; i++) _stage.Load("a");
            _stage.Step(20);
            TapRetry();
            _stage.Step(30 * 25);        // each report that gets no answer makes way for the next after ten seconds
            Assert.That(server.Got.Select(static packet => packet.rpc!.reqRecordResourceStatus!.httpResponseCode),
                Is.EqualTo(new[] { 404 }));
        }
        finally { WebSocket.Transport = before; }
    }

    [Test]
    public void A_load_goes_on_when_its_dialog_went_with_the_scene()
    {
        Fail(404);
        Answer<TextAsset?> load = _stage.Load("a");
        _stage.Step(20);
        EngineObject.DestroyNow(_dialogs);
        _stage.Step(10);
        Assert.That(load.Values.Single()!.Text, Is.EqualTo("a of heroes"));
    }

    [Test]
    public void A_load_that_begins_before_any_server_has_answered_waits_in_silence_for_one()
    {
        Fail(500);
        _stage.Loader.BeginEarly();
        Answer<TextAsset?> load = _stage.Load("a");
        _stage.Step(30);
        Assert.That((load.IsOver, Dialog == null), Is.EqualTo((false, true)));
        _stage.Loader.IsApplicationReady = true;
        _stage.Step(20);
        Assert.That(load.Values.Single()!.Text, Is.EqualTo("a of heroes"));
    }

    [Test]
    public void Without_a_server_any_version_that_is_kept_serves_and_what_is_not_kept_is_none()
    {
        _stage.TextOf("a");
        _stage.Publish(ContentStage.Bundle("heroes", "a", "c"), ContentStage.Bundle("late", "b"));
        _stage.Prepare();                               // the new list is here, and none of its bundles
        _stage.Web.Files.Clear();
        _stage.Loader.IsForceUseCache = true;
        Assert.That((_stage.TextOf("a"), _stage.TextOf("b"), Dialog == null), Is.EqualTo(("a of heroes", (string?)null, true)));
    }

    [Test]
    public void Altered_and_foreign_bundles_end_in_the_dialog_and_never_in_the_game()
    {
        _stage.Publish(true, ContentStage.Bundle("heroes", "a") with { IsEncrypted = true });
        byte[] good = _stage.Web.Files[Bundle];
        _stage.Web.Files[Bundle] = [.. good[..^1], (byte)(good[^1] ^ 1)];
        Answer<TextAsset?> load = _stage.Load("a");
        _stage.Step(20);
        Assert.That(Dialog!.BodyText, Does.EndWith("11"));

        // The list of another maker, with another key.
        Dictionary<string,
            byte[]> foreign = ContentPack.Write([ContentStage.Bundle("heroes", "a") with { IsEncrypted = true }], "anotherMakersKey", true);
        foreach ((string name, byte[] bytes) in foreign) _stage.Web.Files[ContentStage.Platform + name] = bytes;
        TapRetry();
        _stage.Step(110);
        Assert.That((Dialog!.BodyText[^1], load.IsOver), Is.EqualTo(('0', false)));

        _stage.Publish(true, ContentStage.Bundle("heroes", "a") with { IsEncrypted = true });
        TapRetry();
        _stage.Step(110);
        Assert.That(load.Values.Single()!.Text, Is.EqualTo("a of heroes"));
    }

    [Test]
    public void A_long_download_shows_how_far_it_is()
    {
        _stage.Web.Holds = static address => address == Bundle;
        Answer<Unit> download =
            _stage.Ask(_stage.Loader.DownloadAllChangedAssetsAsObservable(YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly));
        _stage.Step(6);
        Assert.That(Dialog == null, "what is short shows nothing");
        _stage.Step(10);
        _stage.Web.Held("heroes").Report(455, 1000);
        _stage.Step(2);
        Assert.That(Array.ConvertAll(Dialog!.GetComponentsInChildren<TextLabel>(), static l => l.Text),
            Does.Contain("%").And.Some.Match("^4[0-9]$"));
        _stage.Web.Release();
        _stage.Step(30);
        Assert.That((download.Values.Count, Dialog == null), Is.EqualTo((1, true)));
    }

    [Test]
    public void A_download_that_is_left_closes_its_dialog()
    {
        _stage.Web.Holds = static address => address == Bundle;
        using (_stage.Ask(_stage.Loader.DownloadAllChangedAssetsAsObservable(YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly)))
            _stage.Step(16);
        Assert.That(Dialog != null);
        _stage.Step(30);
        Assert.That(Dialog == null);
    }

    [TestCase(typeof(FileNotFoundException), 2)]
    [TestCase(typeof(YbAssetBundleLoaderEx.AssetBundleInvalidHashException), 3)]
    [TestCase(typeof(FormatException), 0)]
    public void Every_failure_has_a_code(Type error, int code) =>
        Assert.That(YbAssetBundleLoaderEx.GenerateErrorCode((Exception)Activator.CreateInstance(error)!), Is.EqualTo(code));
}
