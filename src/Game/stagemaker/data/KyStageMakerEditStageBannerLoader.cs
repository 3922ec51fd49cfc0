using System.Reactive.Disposables;

namespace Vandrix;

/// <summary>Shows the pictures of drafts.</summary>
public sealed class KyStageMakerEditStageBannerLoader : Singleton<KyStageMakerEditStageBannerLoader>
{
    private readonly Dictionary<int, Texture2D> m_dictTextureByEditNo = [];

    public void LoadAndApplyTexture(RawImage image, common.StageMakerClientStageInfo draft, CompositeDisposable? disposables)
    {
        Texture2D? texture = TextureOf(draft);
        if (texture != null) StageBanners.Show(image, texture);
        else disposables.Keep(StageBanners.LoadFallback().Subscribe(fallback => StageBanners.Show(image, fallback)));
    }

    /// <summary>For a slot with another draft.</summary>
    public void RemoveTexture(int editNo)
    {
        if (m_dictTextureByEditNo.Remove(editNo, out Texture2D? texture)) Destroy(texture);
    }

    private Texture2D? TextureOf(common.StageMakerClientStageInfo draft)
    {
        if (draft.stageBanner is not { Length: > 0 } jpg) return null;
        int key = draft.isContinueData ? KyStageMakerDefine.CONTINUE_DATA_EDIT_NO : draft.editNo;
        if (m_dictTextureByEditNo.TryGetValue(key, out Texture2D? texture)) return texture;
        texture = StageBanners.Decode(jpg);
        if (texture != null) m_dictTextureByEditNo.Add(key, texture);
        return texture;
    }

    protected override void DestructionStep()
    {
        foreach (Texture2D texture in m_dictTextureByEditNo.Values) Destroy(texture);
        base.DestructionStep();
    }
}
