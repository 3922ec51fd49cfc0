using System.Diagnostics.CodeAnalysis;
using System.Text;
using Engine.Reactive;

namespace Engine.Ui;

/// <summary>Shows a web page in its rectangle. It runs no scripts: a tapped link is the page's message.</summary>
public sealed class WebView : Component
{
    public const int LargestPage = 1 << 20, LargestPicture = 4 << 20;

    private const int StepsPerFrame = 200;
    private const float PictureSeconds = 10, ViewsAhead = 2;

    private readonly List<Texture2D> _pictures = [];
    private ScrollView _scroll = null!;
    private PageLook _look = null!;
    private Uri? _address;
    private IDisposable? _load;
    private List<PageBlock> _blocks = [];
    private PageSetter? _setter;
    private IEnumerator<bool>? _steps;
    private float _setWidth;

    public event Action<string>? MessageSent;

    /// <summary>With the reason. <see cref="Loaded"/> follows all the same.</summary>
    public event Action<string>? Failed;

    /// <summary>With the address.</summary>
    public event Action<string>? Loaded;

    /// <summary>The tag of the reader's language, such as "en": it chooses among a page's articles.</summary>
    public string Language { get; set; } = "";

    /// <summary>A tapped web address goes to the system's browser, and is no message.</summary>
    public bool OpensLinksInBrowser { get; set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>A hidden view without a page.</summary>
    public static WebView Create(string name, Transform parent, PageLook look, bool isTransparent)
    {
        RectTransform frame = AddRectangle(name, parent);
        frame.SceneObject.SetActive(false);
        frame.SceneObject.AddComponent<RectMask>();
        frame.SceneObject.AddComponent<Image>().Color = isTransparent ? default : look.Paper;
        var view = frame.SceneObject.AddComponent<WebView>();
        view._look = look;
        view._scroll = frame.SceneObject.AddComponent<ScrollView>();
        return view;
    }

    /// <summary>Only "http" and "https" addresses are.</summary>
    public static bool IsWebAddress(string text, [NotNullWhen(true)] out Uri? address) =>
        Uri.TryCreate(text, UriKind.Absolute, out address) && address.Scheme is "http" or "https";

    /// <summary>Shows an address in the browser's place, or answers false. For services that are played on this machine.</summary>
    public static Func<Uri, bool>? InsteadOfBrowser { get; set; }

    /// <summary>Anything but a web address is ignored.</summary>
    public static void OpenInBrowser(string text)
    {
        if (!IsWebAddress(text, out Uri? address) || InsteadOfBrowser?.Invoke(address) == true) return;
        Application.Machine.OpenAddress(address.AbsoluteUri);
    }

    public void SetVisibility(bool isVisible) => SceneObject.SetActive(isVisible);

    public void LoadUrl(string url)
    {
        Stop();
        if (!IsWebAddress(url, out _address))
        {
            FailSoon("Only web addresses can be opened.");
            return;
        }
        var request = new WebRequest(_address.AbsoluteUri) { LargestAnswer = LargestPage };
        request.Completed += () =>
        {
            if (request.Error is { } error) Fail(error);
            else Read(request.Text);
        };
        _load = request;
        request.Send();
    }

    public void LoadHtml(string html)
    {
        Stop();
        _address = null;
        if (Encoding.UTF8.GetByteCount(html) > LargestPage) FailSoon(WebRequest.TooLarge);
        else Read(html);
    }

    /// <summary>Empties the view. Nothing more is heard of a page that is on its way.</summary>
    public void Stop()
    {
        _load?.Dispose();
        _blocks = [];
        Clear();
    }

    /// <summary>Has the page send "ua=" and the browser's name.</summary>
    public void AskForUserAgent() => MessageSent?.Invoke($"ua=Vandrix/{Application.Version}");

    internal static RectTransform AddRectangle(string name, Transform parent)
    {
        var made = new SceneObject(name, typeof(RectTransform)) { Layer = parent.SceneObject.Layer };
        made.Transform.SetParent(parent, keepWorldPlacement: false);
        return (RectTransform)made.Transform;
    }

    internal void Follow(string link)
    {
        if (link.StartsWith('/') && _address is not null && Uri.TryCreate(_address, link, out Uri? whole)) link = whole.AbsoluteUri;
        if (OpensLinksInBrowser && IsWebAddress(link, out _)) OpenInBrowser(link);
        else MessageSent?.Invoke(link);
    }

    /// <returns>none unless the source leads to the web</returns>
    internal WebRequest? Fetch(string source)
    {
        if (_address is not null && Uri.TryCreate(_address, source, out Uri? whole)) source = whole.AbsoluteUri;
        if (!IsWebAddress(source, out Uri? address)) return null;
        var request = new WebRequest(address.AbsoluteUri) { LargestAnswer = LargestPicture, Timeout = PictureSeconds };
        request.Send();
        return request;
    }

    /// <summary>The picture lives as long as the page is set. None if it is broken or huge.</summary>
    internal Texture2D? KeepPicture(byte[] file)
    {
        const int LongestSide = 4096, PixelsOfPage = 8 << 20;
        long pixelsLeft = PixelsOfPage - _pictures.Sum(static kept => kept.Width * kept.Height);
        var picture = new Texture2D(1, 1);
        _pictures.Add(picture);
        return picture.TryLoad(file, pixelsLeft) && Math.Max(picture.Width, picture.Height) <= LongestSide ? picture : null;
    }

    /// <summary>The page is set only a little further than it has been read, so a long one costs no more than a short one.</summary>
    protected internal override void FrameStep()
    {
        Rect frame = RectTransform.Rect;
        if (frame.Width <= 0) return;
        if (_setter is null || MathF.Abs(frame.Width - _setWidth) > 1) BeginSetting(frame.Width);
        RectTransform sheet = _scroll.Content!;
        if (_steps is null) return;
        float wanted = sheet.AnchoredPosition.Y + frame.Height * ViewsAhead;
        for (int i = 0; i < StepsPerFrame && _steps is not null && _setter.Height < wanted; i++)
        {
            if (!_steps.MoveNext()) _steps = null;
            else if (!_steps.Current) break;
        }
        sheet.SizeDelta = new Vector2(frame.Width, _setter.Height);
    }

    protected internal override void DestructionStep() => Stop();

    [MemberNotNull(nameof(_setter))]
    private void BeginSetting(float width)
    {
        Clear();
        RectTransform sheet = AddRectangle("Page", Transform);
        sheet.AnchorMin = sheet.AnchorMax = sheet.Pivot = Vector2.UnitY;
        sheet.AnchoredPosition = Vector2.Zero;
        _scroll.Content = sheet;
        _scroll.StopMovement();
        _setWidth = width;
        _setter = new PageSetter(this, sheet, _look, width);
        _steps = _setter.Set(_blocks).GetEnumerator();
    }

    private void Clear()
    {
        _steps?.Dispose();
        _steps = null;
        _setter = null;
        if (_scroll.Content != null) Destroy(_scroll.Content.SceneObject);
        _scroll.Content = null;
        _pictures.ForEach(static picture => Destroy(picture));
        _pictures.Clear();
    }

    private void Read(string html)
    {
        string language = Language;
        _load?.Dispose();
        _load = Streams.OnPool(() => PageReader.Read(html, language)).Subscribe(Take, error => Fail(error.Message));
    }

    private void Take(List<PageBlock> blocks)
    {
        Clear();
        _blocks = blocks;
        Loaded?.Invoke(_address?.AbsoluteUri ?? "");
    }

    private void FailSoon(string reason) => _load = Streams.NextFrame().Subscribe(_ => Fail(reason));

    private void Fail(string reason)
    {
        Failed?.Invoke(reason);
        Take([]);
    }
}
