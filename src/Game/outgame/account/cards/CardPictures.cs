using System.Reactive.Disposables;
using System.Runtime.CompilerServices;

namespace Main.Account;

/// <summary>Puts a card's picture and stars on two images.</summary>
public static class CardPictures
{
    // PERF: what a row has loaded once is shown again without a path or a stream being made. It goes with the table's rows.
    private static readonly ConditionalWeakTable<KyMasterDataCardRecord, Loaded> s_loaded = [];

    /// <param name="loads">gets what is still on its way; until then the images show nothing</param>
    public static void Show(KyMasterDataCardRecord card, Image picture, Image stars, CompositeDisposable loads)
    {
        Loaded loaded = s_loaded.GetOrCreateValue(card);
        Put(picture, loaded.Picture);
        Put(stars, loaded.Stars);
        if (loaded.Picture == null || loaded.Stars == null) Load(card, loaded, picture, stars, loads);
    }

    private static void Load(KyMasterDataCardRecord card, Loaded loaded, Image picture, Image stars, CompositeDisposable loads)
    {
        loads.Add(SpriteAt(card.DeckImage()).Subscribe(sprite => Put(picture, loaded.Picture = sprite)));
        loads.Add(SpriteAt(card.ImageRarity()).Subscribe(sprite => Put(stars, loaded.Stars = sprite)));
    }

    private static IObservable<Sprite?> SpriteAt(string path) => YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(path, true);

    private static void Put(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Enabled = sprite != null;
    }

    private sealed class Loaded
    {
        public Sprite? Picture, Stars;
    }
}
