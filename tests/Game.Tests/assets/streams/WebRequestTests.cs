/*
 * Sends requests through ObservableEngineWebRequest to the simulated web of a ContentStage, where
 * a test places files by address, queues failures or holds answers back. Run subscribes and steps
 * frames until the stream ends, and ErrorOf builds on it for transfers that must fail. Tests about
 * timing or leaving use Ask and Step themselves, since there the exact frame matters. Each test
 * gets its own stage, so request counts start from nothing and the stage must be disposed
 * afterwards.
 */
using System.Text;

namespace Game.Tests;

/// <summary>Transfers as streams, and what callers learn about those that fail.</summary>
public sealed class WebRequestTests
{
    private const string Url = "http://test/file";
    private ContentStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ContentStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Ask subscribes, but the transfer moves on only while frames are stepped, so the loop has to
    /// run before the answer is read. It ends on an error as well as on success.
    /// </summary>
    private Answer<T> Run<T>(IObservable<T> stream)
    {
        Answer<T> answer = _stage.Ask(stream);
        _stage.Stage.Until(() => answer.IsOver, "the transfer has ended");
        return answer;
    }

    /// <summary>
    /// Each request to Url uses up one entry, and once the queue is empty the file is served. A
    /// string is a broken connection with that text, a number is the server's status code. A second
    /// call replaces the queue.
    /// </summary>
    private void Fail(params object[] failures) => _stage.Web.Failures[Url] = new Queue<object>(failures);

    /// <summary>
    /// Checks that no value came before the error. If the stream succeeds without a value, the cast
    /// lets null through and the caller fails on its first use of the result.
    /// </summary>
    private EngineWebRequestException ErrorOf<T>(IObservable<T> stream)
    {
        Answer<T> answer = Run(stream);
        Assert.That(answer.Values, Is.Empty);
        return (EngineWebRequestException)answer.Error!;
    }

    [Test]
    public void Good_answers_come_whole_and_past_all_caches()
    {
        // Three bytes of UTF-8 byte order mark and two characters of three bytes each make 9
        // bytes. GetText drops the mark, while GetBytes hands over all 9.
        _stage.Web.Files[Url] = [0xEF, 0xBB, 0xBF, .. Encoding.UTF8.GetBytes("勝利")];
        Assert.That(Run(ObservableEngineWebRequest.GetText(Url + "?a=1", true)).Values, Is.EqualTo(["勝利"]));
        Assert.That(Run(ObservableEngineWebRequest.GetBytes(Url, false)).Values.Single(), Has.Length.EqualTo(9));
        Assert.That(Run(ObservableEngineWebRequest.PutBytes(Url, [7])).Values.Single(), Has.Length.EqualTo(9));
        // The file is found although its key has no query. Passing true puts a number of 18 digits
        // behind the address, so that a cache in between sees an address it does not know.
        Assert.That(_stage.Web.Requests[0].Url, Does.Match(@"^http://test/file\?a=1\?t=\d{18}$"));
        Assert.That(_stage.Web.Requests.Select(static r => $"{r.Method} {r.Headers["cache-control"]} {r.Headers["Pragma"]} {r.Headers["Expires"]}"),
            Is.EqualTo(new[] { "GET", "GET", "PUT" }.Select(static method => method
                + " max-age=0, no-cache, no-store, must-revalidate no-cache 0")));
    }

    [Test]
    public void A_refusal_names_the_server_s_code()
    {
        // No file is placed at Url, so the web answers 404. GetText reports it in the general form
        // with address and code, GetBytes in a short form of its own, and callers that show
        // Message see the difference.
        EngineWebRequestException text = ErrorOf(ObservableEngineWebRequest.GetText(Url, false)),
            bytes = ErrorOf(ObservableEngineWebRequest.GetBytes(Url, false));
        Assert.That((text.Message, bytes.Message), Is.EqualTo(($"Server Error, Url:{Url}, Response Code:404", "Server error (404)")));
        Assert.That((text.ErrorCode, text.IsHttpError, text.IsNetworkError, text.HttpResponseCode, text.Url),
            Is.EqualTo((4, true, false, 404L, Url)));
    }

    /// <summary>
    /// The error text decides the code, and a text that is not recognised gives 0. The words after
    /// the colon in the first case do not matter: the same text without them also gives 2 in
    /// Attempts.
    /// </summary>
    [TestCase("Unable to write data: the disk is full", 2)]
    [TestCase("Received no data in response", 3)]
    [TestCase("Cannot resolve destination host", 5)]
    [TestCase("Something else", 0)]
    public void A_broken_transfer_says_why(string error, int code)
    {
        Fail(error);
        EngineWebRequestException e = ErrorOf(ObservableEngineWebRequest.GetBytes(Url, false));
        // The response code is 0 because the connection broke before any status arrived.
        Assert.That((e.ErrorCode, e.IsNetworkError, e.ErrorMessage, e.Message),
            Is.EqualTo((code, true, error, $"{error}, Url:{Url}, Response Code:0")));
    }

    [Test]
    public void An_answer_that_stalls_is_given_up_after_half_a_minute_and_a_slow_one_is_not()
    {
        _stage.Web.Holds = static _ => true;
        Answer<byte[]> answer = _stage.Ask(ObservableEngineWebRequest.GetBytes(Url, false));
        // At 30 frames a second, each round waits 20 seconds and then reports one more kilobyte.
        // The six rounds take 120 seconds, far beyond the limit of 30, so the transfer survives
        // only because each report starts the wait anew.
        for (int kilobytes = 1; kilobytes <= 6; kilobytes++)
        {
            _stage.Step(600);
            _stage.Web.Held("file").Report(kilobytes << 10, 1 << 20);
        }
        // 890 frames are 29.7 seconds without news, just below the limit. The next 320 frames
        // carry the wait past it, with room for a check that does not run in each frame.
        _stage.Step(890);
        Assert.That(answer.IsOver, Is.False);
        _stage.Step(320);
        Assert.That((answer.Error as EngineWebRequestException)?.ErrorMessage, Is.EqualTo("Received no data in response for 30 seconds"));
    }

    [Test]
    public void A_sent_request_waits_ten_seconds()
    {
        _stage.Web.Holds = static _ => true;
        Answer<byte[]> answer = _stage.Ask(ObservableEngineWebRequest.PutBytes(Url, []));
        // 299 frames are just under ten seconds and three more go just beyond. The limit is
        // shorter here than for a download that has begun to report progress.
        _stage.Step(299);
        Assert.That(answer.IsOver, Is.False);
        _stage.Step(3);
        Assert.That(((EngineWebRequestException)answer.Error!).ErrorMessage, Is.EqualTo("Request timeout"));
        // Giving up must also end the request itself, or it would go on after its caller has heard
        // the error.
        Assert.That(_stage.Web.Requests.Single().Aborted.IsCancellationRequested);
    }

    [Test]
    public void Who_leaves_hears_nothing_and_ends_the_transfer()
    {
        _stage.Web.Files[Url] = [1];
        _stage.Web.Holds = static _ => true;
        Answer<byte[]> answer = _stage.Ask(ObservableEngineWebRequest.GetBytes(Url, false));
        // The request has to be on its way before the answer is disposed, otherwise there would be
        // nothing to abort.
        _stage.Step(2);
        answer.Dispose();
        Assert.That(_stage.Web.Requests.Single().Aborted.IsCancellationRequested);
        // Lets the held answer go after the caller has left, to show that it reaches nobody,
        // neither as a value nor as an end.
        _stage.Web.Release();
        _stage.Step(3);
        Assert.That((answer.IsOver, answer.Values.Count), Is.EqualTo((false, 0)));
    }

    /// <summary>
    /// Nine copies are more than the six attempts made at most, so the failures do not run out
    /// before the retries do.
    /// </summary>
    private static object[] Times(int count, object failure) => [.. Enumerable.Repeat(failure, count)];

    /// <summary>
    /// Each case holds the failures, the expected number of requests and the expected error code,
    /// with -1 for success. A full disk or missing data allows six requests, an unknown host three,
    /// and a refusal such as 503 is not repeated. Three failures followed by a good answer make
    /// four requests.
    /// </summary>
    private static IEnumerable<TestCaseData> Attempts()
    {
        yield return new TestCaseData(Times(9, "Unable to write data"), 6, 2).SetArgDisplayNames("the disk is full");
        yield return new TestCaseData(Times(9, "Received no data in response"), 6, 3).SetArgDisplayNames("no data");
        yield return new TestCaseData(Times(9, "Cannot resolve destination host"), 3, 5).SetArgDisplayNames("no host");
        yield return new TestCaseData(Times(9, 503), 1, 4).SetArgDisplayNames("refused");
        yield return new TestCaseData(Times(3, "Received no data in response"), 4, -1).SetArgDisplayNames("it passes");
        yield return new TestCaseData(Array.Empty<object>(), 1, -1).SetArgDisplayNames("no failure");
    }

    [TestCaseSource(nameof(Attempts))]
    public void A_bundle_is_tried_again_when_that_may_help(object[] failures, int attempts, int errorCode)
    {
        byte[] bundle = AssetBundle.Write("", [("a.txt", [1])]);
        _stage.Web.Files[Url] = bundle;
        Fail(failures);
        var progress = new List<float>();
        Answer<AssetBundle> answer = Run(ObservableEngineWebRequest.GetAssetBundle(Url, 0, Crc32.Of(bundle), true, progress.Add));
        Assert.That((_stage.Web.Requests.Count, (answer.Error as EngineWebRequestException)?.ErrorCode ?? -1),
            Is.EqualTo((attempts, errorCode)));
        Assert.That(progress, Has.All.InRange(0, 1));
        // What follows needs a bundle, which only the cases without an error deliver.
        if (errorCode >= 0) return;
        Assert.That((answer.Values.Single().AssetNames.Single(), progress[^1]), Is.EqualTo(("a.txt", 1f)));
        answer.Values.Single().Close(true);
    }

    [Test]
    public void What_is_not_the_wanted_bundle_is_never_used()
    {
        _stage.Web.Files[Url] = AssetBundle.Write("", [("a.txt", [1])]);
        // The checksum does not match, so the bundle is refused although the transfer went well.
        // That explains response code 200 beside error code 1, and the download is repeated up to
        // six requests in all.
        EngineWebRequestException e = ErrorOf(ObservableEngineWebRequest.GetAssetBundle(Url, 0, 12345, false));
        Assert.That((e.ErrorCode, e.Message, _stage.Web.Requests.Count),
            Is.EqualTo((1, $"AssetBundle is null., Url:{Url}, Response Code:200", 6)));
        // A login page served with success is no bundle and ends in the same error. Neither answer
        // may enter the cache, or later loads would find it there.
        _stage.Web.Files[Url] = "<html>Log in to this network</html>"u8.ToArray();
        Assert.That(ErrorOf(ObservableEngineWebRequest.GetAssetBundle(Url, 0, 0, false)).ErrorCode, Is.EqualTo(1));
        Assert.That(BundleCache.Names, Is.Empty);
    }
}
