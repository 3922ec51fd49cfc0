/*
 * Loads pictures through a WebTextureCache component and checks where each came from: memory, a
 * file in the banner folder or the web. Begin sets up a fresh stage with two pictures and Add
 * creates the component, which a test repeats after Restart to play the next run of the game. Load
 * steps frames until the stream has ended. The pictures differ in width, so a width tells which
 * one was delivered, and the request count tells whether the web was asked.
 */
namespace Game.Tests;

/// <summary>Pictures from the web.</summary>
public sealed class WebTextureCacheTests
{
    private const string Url = "http://news.test/a/banner.png?size=2";
    private ContentStage _stage = null!;
    private WebTextureCache _cache = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ContentStage();
        Add();
        // Both addresses end in the same file name, so a cache that used only that name would mix
        // up the widths 3 and 5. The keys have no query, although Url does.
        foreach ((string url, int width) in ((string, int)[])[("http://news.test/a/banner.png", 3), ("http://news.test/b/banner.png", 5)])
            _stage.Web.Files[url] = new Texture2D(width, 1).EncodePng();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// The lifetime has to be set before the component exists, and the step lets the component
    /// start before it is used.
    /// </summary>
    private void Add()
    {
        TableStage.Parameter("HOME_BANNER_CACHE_LIFETIME", 24);
        _cache = new SceneObject("Pictures").AddComponent<WebTextureCache>();
        _stage.Step();
    }

    private static string Folder => Path.Combine(Application.TemporaryFolder, "banner");

    /// <summary>
    /// Returns the ended answer, whether it holds a picture, a null or an error, so the caller has
    /// to check which.
    /// </summary>
    private Answer<Texture?> Load(string url, bool isForced = false)
    {
        Answer<Texture?> answer = _stage.Ask(_cache.LoadTextureAsObservable(url, isForced));
        _stage.Stage.Until(() => answer.IsOver, "the picture is there");
        return answer;
    }

    [Test]
    public void A_picture_is_fetched_once_and_kept_for_the_next_run()
    {
        Texture first = Load(Url).Values.Single()!;
        // The same object comes back, so the second load is served from memory and not decoded
        // again.
        Assert.That(Load(Url).Values.Single(), Is.SameAs(first));
        Assert.That(Load("http://news.test/b/banner.png").Values.Single()!.Width, Is.EqualTo(5), "another address with the same file name");
        Assert.That(_stage.Web.Requests, Has.Count.EqualTo(2));

        _stage.Restart();
        Add();
        // After the restart memory is empty and the count of requests begins at 0. Width 3 without
        // a request therefore means the picture was read from its file.
        Assert.That((Load(Url).Values.Single()!.Width, _stage.Web.Requests.Count), Is.EqualTo((3, 0)));
        _stage.Web.Files["http://news.test/a/banner.png"] = new Texture2D(7, 1).EncodePng();
        // A forced load goes to the web despite the cache and replaces what was kept, so the plain
        // load after it also gives the new width 7.
        Assert.That((Load(Url, isForced: true).Values.Single()!.Width, Load(Url).Values.Single()!.Width), Is.EqualTo((7, 7)));
        _cache.ClearAllCache();
        Assert.That(Directory.GetFiles(Folder), Is.Empty);
    }

    [Test]
    public void Many_who_want_one_picture_at_once_share_it_and_its_file_stays()
    {
        const int Rows = 40;
        // Subscribes 40 times without a step in between, so all of them wait for the same picture
        // at once.
        List<Answer<Texture?>> Ask(bool isForced) =>
            [.. Enumerable.Range(0, Rows).Select(_ => _stage.Ask(_cache.LoadTextureAsObservable(Url, isForced)))];

        List<Answer<Texture?>> rows = Ask(isForced: false);
        _stage.Stage.Until(() => rows.TrueForAll(static row => row.IsOver), "the pictures are there");
        Assert.That((_stage.Web.Requests.Count, rows.Select(static row => row.Values.Single()).Distinct().Count()), Is.EqualTo((1, 1)));

        rows = Ask(isForced: true);
        _stage.Stage.Until(() => rows.TrueForAll(static row => row.IsOver), "they are fetched again");
        // Loading a different picture after the forced rush shows that writing files still works:
        // two addresses, two files.
        Load("http://news.test/b/banner.png");
        Assert.That(Directory.GetFiles(Folder), Has.Length.EqualTo(2), "files are still kept");
    }

    [Test]
    public void What_is_no_picture_is_an_error_and_nothing_at_all_is_none()
    {
        // An empty address is no error: the stream gives one null and ends.
        Assert.That(Load("").Values, Is.EqualTo([(Texture?)null]));
        Assert.That(Load("http://news.test/none.png").Error, Is.TypeOf<EngineWebRequestException>());
        _stage.Web.Files["http://news.test/text.png"] = "no picture"u8.ToArray();
        Assert.That(Load("http://news.test/text.png").Error,
            Is.TypeOf<ResourceException>().With.Message.EqualTo("LoadTextureAsObservable error LoadImage URL = http://news.test/text.png"));
        // The same address now serves a real picture, and it loads without force. The unreadable
        // bytes were therefore not kept.
        _stage.Web.Files["http://news.test/text.png"] = new Texture2D(2, 1).EncodePng();
        Assert.That(Load("http://news.test/text.png").Values.Single()!.Width, Is.EqualTo(2));
        Assert.That(LoggedErrors.Take(), Is.Not.Empty.And.All.Contains("cannot be read"));
    }

    [Test]
    public void Old_pictures_go_when_the_game_begins()
    {
        Load(Url);
        Load("http://news.test/b/banner.png");
        string[] files = Directory.GetFiles(Folder);
        string foreign = Path.Combine(Folder, "notes.txt");
        File.WriteAllText(foreign, "");
        // The lifetime of 24 lies between the two ages, so the file of 25 hours goes and the one
        // of 23 stays. The text file is older than both but stays, since it is not one of the
        // cache's pictures.
        File.SetLastWriteTimeUtc(files[0], DateTime.UtcNow.AddHours(-25));
        File.SetLastWriteTimeUtc(files[1], DateTime.UtcNow.AddHours(-23));
        File.SetLastWriteTimeUtc(foreign, DateTime.UtcNow.AddHours(-99));
        _cache.ClearOldCache();
        _stage.Step(2);
        Assert.That(Directory.GetFiles(Folder), Is.EquivalentTo([files[1], foreign]));
    }

    [Test]
    public void Without_a_folder_pictures_come_all_the_same()
    {
        // This delete works only on an empty folder, so it has to come before the first load. A
        // file of the same name then keeps the folder from being created.
        Directory.Delete(Folder);
        File.WriteAllText(Folder, "in the way");
        Assert.That((Load(Url).Values.Single()!.Width, Load("http://news.test/b/banner.png").Values.Single()!.Width), Is.EqualTo((3, 5)));
        // Left in place, the file would block the folder for whatever uses the same path next.
        File.Delete(Folder);
    }
}
