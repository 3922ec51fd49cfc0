using System.Reactive;
using System.Reactive.Linq;

namespace Main.Competition;

/// <summary>The sprites of a competition's room, kept while it is open.</summary>
public sealed class CompeResourceCache : Singleton<CompeResourceCache>
{
    private const int Digits = 6;

    private readonly Dictionary<string, Sprite> m_dictSprite = [];

    /// <summary>One value when the digits of the battle logs are there.</summary>
    public IObservable<Unit> PreLoadAsObservable() => Observable.Defer(() =>
        Streams.WhenAll(Enumerable.Range(0, Digits).Select(digit => _loadSprite(KyMasterDataUtility.GetNumPath(digit)))).AsUnit());

    public IObservable<Sprite> GetSpriteAsObservable(string aSpritePath) =>
        m_dictSprite.TryGetValue(aSpritePath, out Sprite? sprite) ? Observable.Return(sprite) : _loadSprite(aSpritePath);

    public void Clear() => m_dictSprite.Clear();

    private IObservable<Sprite> _loadSprite(string path) => YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(path, true)
        .Where(static sprite => sprite != null)
        .Select(sprite => m_dictSprite[path] = sprite!);
}
