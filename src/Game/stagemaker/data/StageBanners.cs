using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>What the pictures of drafts and of published stages have in common.</summary>
internal static class StageBanners
{
    /// <returns>null for what is no picture of a stage: another player may have sent it</returns>
    public static Texture2D? Decode(byte[] jpg)
    {
        if (!KyStageMakerUtility.IsBanner(jpg)) return null;
        var texture = new Texture2D(2, 2);
        if (texture.TryLoad(jpg)) return texture;
        EngineObject.Destroy(texture);
        return null;
    }

    /// <summary>The picture of stages without one of their own. It gives nothing when it can't be loaded.</summary>
    public static IObservable<Texture> LoadFallback() =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(KyStageMakerDefine.STAGE_BANNER_WHEN_PREVIEW_ISNOT_DISPLAY, true)
            .SelectMany(static sprite => sprite == null ? Observable.Empty<Texture>() : Observable.Return(sprite.Texture));

    /// <summary>The load ends with the row that wanted it.</summary>
    public static void Keep(this CompositeDisposable? disposables, IDisposable load) => disposables?.Add(load);

    public static void Show(RawImage image, Texture texture)
    {
        if (image != null) (image.Texture, image.Enabled) = (texture, true);
    }
}
