using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Boot;

/// <summary>
/// The picked hero, with others behind it, as a picture for the interface. It has a texture of its own: the lower quality levels draw
/// scenes too coarsely for a portrait.
/// </summary>
public sealed class HeroStage : Component
{
    public Camera m_camera = null!;
    public RawImage m_picture = null!;

    /// <summary>The first one is the picked hero's.</summary>
    public Transform[] m_places = [];
    public Color m_teamColor = Color.White;
    private readonly List<SceneObject> m_figures = [];
    private readonly SerialDisposable m_load = new();

    /// <summary>The first heroes are there, or cannot be had.</summary>
    public bool IsReady { get; private set; }

    /// <summary>All change places at once, when the last one is loaded.</summary>
    public void Show(KyMasterDataHeroRecord picked, int costume)
    {
        IEnumerable<string> others = KyMasterDataHero.GetRecordList()
            .Where(hero => hero.id != picked.id)
            .Select(static hero => hero.HeroHome(0));
        IEnumerable<string> paths = others.Prepend(picked.HeroHome(costume)).Take(m_places.Length);
        m_load.Disposable = paths.Select(static path => YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(path, true))
            .Zip()
            .Subscribe(Place);
    }

    /// <summary>In small windows the texture has twice their pixels each way, which smooths the edges.</summary>
    protected override void AfterFrameStep()
    {
        Vector2 seen = ScreenPoint.AreaOf(m_picture.RectTransform).Size;
        Vector2 size = Vector2.Round(Vector2.Clamp(m_picture.RectTransform.SizeDelta, seen, seen * 2));
        RenderTexture? before = m_camera.TargetTexture;
        if (before != null && size == new Vector2(before.Width, before.Height)) return;
        m_picture.Texture = m_camera.TargetTexture = new RenderTexture((int)size.X, (int)size.Y);
        Destroy(before);
    }

    protected override void DestructionStep()
    {
        m_load.Dispose();
        Destroy(m_camera.TargetTexture);
    }

    private void Place(IList<SceneObject?> templates)
    {
        m_figures.ForEach(static figure => Destroy(figure));
        m_figures.Clear();
        foreach ((SceneObject? template, Transform place) in templates.Zip(m_places))
        {
            if (template == null) continue;
            SceneObject figure = Copy(template, place);
            foreach (Renderer skin in figure.GetComponentsInChildren<Renderer>()) skin.Tint = m_teamColor;
            m_figures.Add(figure);
        }
        if (IsReady && templates[0] != null) m_figures[0].GetComponentInChildren<Animator>()!.SetTrigger("TrgSelected");
        IsReady = true;
    }
}
