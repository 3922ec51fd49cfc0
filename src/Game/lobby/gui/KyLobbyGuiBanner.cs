/*
 * Shows a default picture on a board and later takes turns through the loaded banners. Two streams
 * start in StartStep: one waits for the texts, asks once for the banners and lets LoadPictures
 * fetch them, the other ticks all the while. They meet only in m_textureList, which grows picture
 * by picture.
 */
using System.Reactive.Linq;
using Main.CacheData;

namespace Vandrix;

/// <summary>A board in the lounge that shows one banner after another.</summary>
public sealed class KyLobbyGuiBanner : Component
{
    private const float SecondsEach = 10;

    public Renderer m_renderer = null!;

    /// <summary>Until there are banners.</summary>
    public Texture m_texDefault = null!;

    /// <summary>In the order in which they have come.</summary>
    private readonly List<Texture> m_textureList = [];

    protected override void StartStep()
    {
        Show(m_texDefault);
        this.EveryFrame()
            .Where(static _ => KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.INFOMATION))
            .Take(1)
            .SelectMany(static _ => ObservableUserData.GetLoungeBanner())
            .Subscribe(_ => LoadPictures(), static _ => { })
            .BindTo(this);
        Streams.Every(SecondsEach).Subscribe(tick =>
        {
            // The default stays while the list is empty, which also keeps the remainder from
            // dividing by zero. With 3 pictures, tick 7 shows index 1.
            if (m_textureList.Count > 0) Show(m_textureList[(int)(tick % m_textureList.Count)]);
        }).BindTo(this);
    }

    private void Show(Texture texture) => m_renderer.Material!.MainTexture = texture;

    private void LoadPictures()
    {
        foreach (KyMasterDataLoungeBannerRecord banner in KyMasterDataLoungeBanner.Instance.GetVisibleRecords())
        {
            if (banner.WebImagePath.Length == 0) continue;
            WebTextureCache.Instance.LoadTextureAsObservable(banner.WebImagePath, false).Subscribe(picture =>
            {
                if (picture != null) m_textureList.Add(picture);
            }, static _ => { }).BindTo(this);
        }
    }
}
