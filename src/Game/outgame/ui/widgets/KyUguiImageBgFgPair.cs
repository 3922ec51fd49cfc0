namespace Vandrix;

/// <summary>A picture on a plate of one colour.</summary>
[TemplateRecord]
public class KyUguiImageBgFgPair : YbDisposable
{
    public Image? m_imgBg;
    public KyUguiImage m_uimgFg = new();

    public Sprite? SpriteBg => m_imgBg == null ? null : m_imgBg.Sprite;
    public Sprite? SpriteFg => m_uimgFg.ImageLink == null ? null : m_uimgFg.ImageLink.Sprite;

    /// <summary>A black plate without a picture.</summary>
    public void Clear()
    {
        SetBgColor(Color.Black);
        SetFgSprite(null);
        m_uimgFg.SetIsSceneObjectActive(false);
    }

    public void Clear(Color aBgColor, Color aFgColor)
    {
        Clear();
        SetBgColor(aBgColor);
        SetFgColor(aFgColor);
    }

    public void SetBgColor(Color aColor)
    {
        if (m_imgBg != null) m_imgBg.Color = aColor;
    }

    public void SetFgColor(Color aColor) => m_uimgFg.SetColor(aColor);
    public void SetFgSprite(Sprite? aSprite) => m_uimgFg.SetSprite(aSprite);
    public bool IsLoadComplete() => m_uimgFg.IsLoadComplete();

    /// <param name="aResourcePath">empty: a black plate, and no call back</param>
    /// <param name="aIsActiveSceneObject">shows the picture when it is there</param>
    public virtual void LoadAsync(
        string aResourcePath, Color aBgColor, Color aFgColor, bool aIsActiveSceneObject, Action<KyUguiImage>? aCallback)
    {
        SetBgColor(aBgColor);
        if (string.IsNullOrEmpty(aResourcePath))
        {
            Clear();
            return;
        }
        m_uimgFg.LoadAsync(aResourcePath, image =>
        {
            SetFgColor(aFgColor);
            if (aIsActiveSceneObject) image.SetIsSceneObjectActive(true);
            aCallback?.Invoke(image);
        });
    }

    protected override void _onDisposeManaged()
    {
        base._onDisposeManaged();
        m_imgBg = null;
        m_uimgFg.Dispose();
    }
}
