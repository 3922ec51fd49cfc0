using System.Reactive;
using System.Reactive.Linq;

namespace minigame.dizeZiver;

/// <summary>Who dances to a song: figures that show their next picture with each beat.</summary>
public abstract class KyMiniGameDizeZiverCharacterBase : Component
{
    public int musicId;

    /// <summary>Packages of pictures, one for each figure.</summary>
    public string[] characterFileName = [];
    protected readonly List<Sprite[]?> characterSpritesList = [];
    protected MASTER_DIZEZIVER_ID difficulty;

    public int MusicId => musicId;

    public IObservable<Unit> LoadSprites() => Observable.Defer(() =>
    {
        characterSpritesList.Clear();
        return characterFileName.Select(LoadPackage).Concat()
            .Do(characterSpritesList.Add)
            .IgnoreElements().AsUnit()
            .Catch((Exception e) =>
            {
                Log.Uncaught(e);
                return Observable.Empty<Unit>();
            })
            .Concat(Observable.Defer(() =>
            {
                OnSpritesLoaded();
                return Observable.Return(Unit.Default);
            }));
    });

    public virtual void Initialize(MASTER_DIZEZIVER_ID difficulty) => this.difficulty = difficulty;
    protected virtual void OnSpritesLoaded() { }

    /// <param name="count">of the beats since the song's start</param>
    public virtual void SwitchSprite(int count) { }

    /// <summary>The player does well, or badly.</summary>
    public virtual void AddFeverRate(float rate) { }

    internal static IObservable<Sprite[]?> LoadPackage(string name) =>
        YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<Sprite>(KyMiniGameDizeZiver.MINIGAME_DIZEZIVER_PATH + name,
            useMemoryCache: true);
}
