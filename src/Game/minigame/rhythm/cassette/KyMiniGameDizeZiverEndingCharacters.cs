using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Puts the first pictures of some packages onto the card at the end.</summary>
public sealed class KyMiniGameDizeZiverEndingCharacters : Component
{
    public Image[] m_CharacterImages = [];

    /// <summary>One for each image.</summary>
    public string[] m_ImageNames = [];

    public IObservable<Unit> LoadCharacterImages() => m_ImageNames
        .Select((name, i) => YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<Sprite>(KyMiniGameDizeZiver.MINIGAME_DIZEZIVER_PATH + name, useMemoryCache: true)
            .Do(sprites =>
            {
                if (sprites is { Length: > 0 }) m_CharacterImages[i].Sprite = sprites[0];
            }))
        .Concat()
        .IgnoreElements()
        .AsUnit()
        .Concat(Observable.Return(Unit.Default));
}
