/*
 * Tests the web windows, copied from their real templates, against pages served by a simulated
 * web. Open puts HTML under one address, loads it and steps until it is laid out, and the tests
 * then read the page's labels, the input block and the requests made. Browser calls end in
 * NoMachine, which only keeps the address. Further tests hold back answers, close during a load or
 * serve pages up to the size limit.
 */
using System.Text;
using Main.Common;
using Main.Windows;

namespace Game.Tests;

/// <summary>The web windows with their real templates, and pages that are good, broken, huge or hostile.</summary>
public sealed class WebWindowTests
{
    private const string Site = "http://pages.test/", Address = Site + "page.html";

    private ContentStage _content = null!;
    private Transform _windows = null!;
    private SimpleHtmlWindow _window = null!;

    private static bool IsBlocked => MainContentViewManager.Instance.BlockInput.IsBlocking();
    private static string? Browsed => ((NoMachine)Application.Machine).OpenedAddress;
    /// <summary>
    /// Searched anew at each read, because opening a page changes the labels. Those of the window's
    /// frame, such as the error text, are left out.
    /// </summary>
    private TextLabel[] Labels => [.. _windows.SceneObject.GetComponentsInChildren<TextLabel>().Where(IsOfPage)];
    private string Shown => string.Join("|", Labels.Select(static label => label.Text));

    [SetUp]
    public void Begin()
    {
        _content = new ContentStage();
        // Set anew for each test, so that Browsed starts as null.
        Application.Machine = new NoMachine();
        _windows = EngineObject.Copy(Resources.Load<SceneObject>("ui/system/Interface")!).Transform.Find("Windows")!;
        _window = Place<SimpleHtmlWindow>();
    }

    [TearDown]
    public void End() => _content.Dispose();

    /// <summary>
    /// Tags and line breaks split the text into labels, and spaces at the edges go. Unclosed items
    /// and cells end where the next begins, so the list still counts 1 and 2. Of the two articles
    /// in different languages only the first is shown, while the words outside them stay.
    /// </summary>
    [TestCase("<h1>A &amp; B</h1><p>one\n <b>two</b><br>three", "A & B|one|two|three")]
    [TestCase("<ol><li>a<li><p>b</p></ol><table><tr><th>c<td>d</table>", "1.|a|2.|b|c|d")]
    [TestCase("<title>t</title><style>p{}</style><script>if (a<b) go('</p>')</script>text", "text")]
    [TestCase("all<article lang=ko>first</article><article lang=fr>second</article>", "all|first")]
    [TestCase("</ul></b><td>cut <a href=", "cut")]
    [TestCase("&lt;size=900&gt;big", "<size=900>big")]
    public void A_page_shows_its_words_and_nothing_else(string html, string shown)
    {
        Open(html);
        Assert.That((Shown, IsBlocked, _window.txtErrorRes.Text), Is.EqualTo((shown, false, "")));
    }

    /// <summary>
    /// A space is escaped and a path is resolved against the site. Other schemes and a broken
    /// address open nothing, which is null.
    /// </summary>
    [TestCase("https://example.org/a b", "https://example.org/a%20b")]
    [TestCase("/help.html", Site + "help.html")]
    [TestCase("javascript:alert(1)", null)]
    [TestCase("file:///etc/passwd", null)]
    [TestCase("httpx://example.org", null)]
    [TestCase("http://[broken", null)]
    public void A_link_opens_nothing_but_a_web_address(string link, string? browsed)
    {
        Open($"<a href='{link}'>link</a>");
        TextLabel label = Labels.Single();
        Vector3 middle =
            label.Transform.TransformPoint(new Vector3(label.RectTransform.Rect.Position + label.RectTransform.Rect.Size / 2, 0));
        var messages = new List<string>();
        _window.webView.OnJavaScript.Raised += messages.Add;
        _content.Stage.Tap(new Vector2(middle.X, middle.Y));
        _content.Step(3);
        // One message arrives in each case, so a null address means that the link was refused and
        // not that the tap missed.
        Assert.That((messages.Count, Browsed), Is.EqualTo((1, browsed)));
    }

    /// <summary>
    /// The last column counts requests: web addresses are asked for and then fail, the others are
    /// refused before any request.
    /// </summary>
    [TestCase(Site + "missing.html", 1)]
    [TestCase(Address, 1)]
    [TestCase("file:///etc/passwd", 0)]
    [TestCase("httpx://pages.test/", 0)]
    public void A_missing_huge_or_local_page_is_an_error_and_can_be_closed(string url, int requests)
    {
        // One byte over the limit, since "a" takes one byte. Only the case with this address loads
        // it.
        _content.Web.Files[Address] = Encoding.UTF8.GetBytes(new string('a', WebView.LargestPage + 1));
        int before = _content.Web.Requests.Count;
        _window.OpenBannerView(url);
        _content.Step(5);
        Assert.That(_window.txtErrorRes.Text, Is.Not.Empty);
        Assert.That((Shown, IsBlocked, _window.btnClose!.Interactable), Is.EqualTo(("", false, true)));
        Assert.That(_content.Web.Requests, Has.Count.EqualTo(before + requests));
    }

    [TestCase("<ul><li><b>x")]
    [TestCase("word ")]
    [TestCase("unbroken")]
    [TestCase("<td>x<tr>")]
    public void The_largest_page_is_set_only_as_far_as_it_is_read(string piece)
    {
        // The division rounds down, so the page comes as near to the limit as whole pieces allow
        // without passing it.
        Open(string.Concat(Enumerable.Repeat(piece, WebView.LargestPage / piece.Length)));
        // The upper bound shows that layout stops early: the largest page holds far more pieces
        // than that.
        Assert.That(Labels, Has.Length.InRange(1, 400));
    }

    [Test]
    public void Pictures_come_from_the_web_alone_and_broken_ones_are_left_out()
    {
        _content.Web.Files[Site + "good.png"] = new Texture2D(4, 2).EncodePng();
        _content.Web.Files[Site + "broken.png"] = [1, 2, 3];
        string local = Path.Combine(TestContext.CurrentContext.WorkDirectory, "local.png");
        // The local file has the same bytes as the good picture, so only its address can be the
        // reason that it is left out.
        File.WriteAllBytes(local, _content.Web.Files[Site + "good.png"]);
        Open($"<img src=good.png><img src=broken.png><img src=gone.png><img src='{new Uri(local).AbsoluteUri}'>end");
        Assert.That((_window.SceneObject.GetComponentsInChildren<RawImage>().Length, Shown), Is.EqualTo((1, "end")));
    }

    [Test]
    public void A_silent_server_holds_input_for_ten_seconds_and_the_next_page_is_reported_again()
    {
        var panel = Place<InMenuHtmlWindow>();
        int reported = 0;
        panel.OnViewCompleted(() => reported++);
        _content.Web.Files[Address] = "late"u8.ToArray();
        _content.Web.Holds = static _ => true;
        panel.Open(Address, true);
        // At 30 frames a second the limit of ten seconds is frame 300. Input is still held after
        // 290 and free after 310.
        _content.Step(290);
        Assert.That(IsBlocked);
        _content.Step(20);
        // The answer arrives after the window has given up. It must neither show its text nor
        // count as a completed page.
        _content.Web.Release();
        _content.Step(5);
        Assert.That((IsBlocked, Shown, reported), Is.EqualTo((false, "", 0)));
        panel.Open(Address, true);
        _content.Step(10);
        // The callback was registered once, before the failed load, and still serves the next
        // page.
        Assert.That((IsBlocked, Shown, reported), Is.EqualTo((false, "late", 1)));
    }

    [Test]
    public void Opening_again_ends_a_closing_and_closing_ends_a_load()
    {
        Open("first");
        _window.Close();
        // One frame only, so the second page opens while the window is still closing. That closing
        // must not hide it afterwards.
        _content.Step();
        Open("second");
        Assert.That((Shown, HtmlWindow.IsAnyVisible), Is.EqualTo(("second", true)));

        _content.Web.Holds = static _ => true;
        _window.OpenBannerView(Address);
        // The answer is still held back here, so it is Close that has to end the load and free the
        // input.
        _window.Close();
        _content.Step(10);
        Assert.That((IsBlocked, HtmlWindow.IsAnyVisible, _window.SceneObject.ActiveSelf), Is.EqualTo((false, false, false)));
    }

    [Test]
    public void An_info_page_leaves_the_slot_its_own_address()
    {
        // The info view loads the address it is given, and the card view opened next must still
        // find this template in the slot. Its marks become 12 and 3, and the space is escaped.
        _window.urlInfo[SimpleHtmlWindow.CARD_GACHA_INDEX].url = Site + "rates of?id={GACHA_ID}&p={PATTERN}";
        _window.OpenCardGachaInfoView(Address);
        Assert.That(_content.Web.Requests[^1].Url, Does.Match(@"page\.html\?time=\d\d?$"));
        _window.OpenCardGachaView(12, 3);
        // The time is added with "&" here because the address already has a query, and with "?"
        // above, where it has none.
        Assert.That(_content.Web.Requests[^1].Url, Does.Match(@"rates%20of\?id=12&p=3&time=\d\d?$"));
    }

    private static bool IsOfPage(TextLabel label) => label.Enabled && label.Transform.Parent!.Name == "Page";

    private T Place<T>() where T : HtmlWindow
    {
        SceneObject made = EngineObject.Copy(Resources.Load<SceneObject>("ui/web/" + typeof(T).Name)!);
        made.Transform.SetParent(_windows, keepWorldPlacement: false);
        // Two frames for the window to start before a test uses it.
        _content.Step(2);
        return made.GetComponent<T>()!;
    }

    private void Open(string html)
    {
        _content.Web.Files[Address] = Encoding.UTF8.GetBytes(html);
        _window.OpenBannerView(Address);
        // Loading and layout are spread over frames, so the page is read only after 20 of them.
        _content.Step(20);
    }
}
