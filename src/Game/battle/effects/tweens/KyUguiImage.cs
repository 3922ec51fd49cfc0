namespace Vandrix;

/// <summary>An image that gets its picture by name.</summary>
[TemplateRecord]
public sealed class KyUguiImage : YbDisposable
{
    public Image? ImageLink;
    private ELoadState m_loadState;

    /// <param name="aCallback">called when the picture is there, also when there is none of the name</param>
    /// <returns>false for no image, no name, or while it loads</returns>
    public bool LoadAsync(string aPath, Action<KyUguiImage>? aCallback)
    {
        if (!IsValid() || string.IsNullOrEmpty(aPath) || IsLoading()) return false;
        m_loadState = ELoadState.Loading;
        YbAssetBundleLoaderEx.LoadAssetAsObservable(aPath, true).Subscribe(asset =>
        {
            SetSprite(KyGameUtility.GetSprite(asset));
            try { aCallback?.Invoke(this); }
            finally { m_loadState = ELoadState.Complete; }
        }, _ => m_loadState = ELoadState.Failed);
        return true;
    }

    public bool IsValid() => ImageLink != null;
    public bool IsLoading() => m_loadState == ELoadState.Loading;
    public bool IsLoadComplete() => m_loadState == ELoadState.Complete;

    public void SetIsEnable(bool aIsEnable)
    {
        if (ImageLink != null) ImageLink.Enabled = aIsEnable;
    }

    public void SetColor(Color aColor)
    {
        if (ImageLink != null) ImageLink.Color = aColor;
    }

    public void SetSprite(Sprite? aSprite)
    {
        if (ImageLink != null) ImageLink.Sprite = aSprite;
    }

    public void SetIsSceneObjectActive(bool aIsActive)
    {
        if (ImageLink != null) ImageLink.SceneObject.SetActive(aIsActive);
    }
}
