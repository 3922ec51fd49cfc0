/*
 * Chooses the dancers for a song and turns elapsed time into a beat count for them and for outside
 * subscribers. Initialize creates the counter, so it comes before LoadCharacter, before
 * StartCounting and before anyone reads OnBeatCountChangedAsObservable. FrameStep then raises the
 * count and SwitchSprite passes it to the current dancers.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace minigame.dizeZiver;

/// <summary>Brings the song's dancers onto the stage and counts the beat for them.</summary>
public sealed class KyMiniGameDizeZiverCharacterController : Component
{
    /// <summary>For all songs.</summary>
    public KyMiniGameDizeZiverCharacterBase[] characters = [];

    private int musicId;
    private MASTER_DIZEZIVER_ID difficulty;
    private KyMiniGameDizeZiverCharacterBase? currentCharacter;

    /// <summary>In seconds.</summary>
    private float currentTime, intervalPerBeat;
    private bool isCounting;
    /// <summary>
    /// Null before Initialize and after OnFinish; its value is the number of beats counted so far.
    /// </summary>
    private ReactiveProperty<int>? beatCount;
    private CompositeDisposable disposables = [];

    public IObservable<int> OnBeatCountChangedAsObservable => beatCount!;

    public IObservable<Unit> LoadCharacters() => Streams.WhenAll(characters.Select(static character => character.LoadSprites())).AsUnit();

    public void Initialize()
    {
        // Drops the counter and subscriptions of an earlier song before new ones are made.
        OnFinish();
        isCounting = false;
        currentCharacter = null;
        currentTime = intervalPerBeat = 0;
        beatCount = new ReactiveProperty<int>();
        foreach (KyMiniGameDizeZiverCharacterBase character in characters) character.SceneObject.SetActive(false);
        // Subscribing sends 0 at once, which SwitchSprite ignores because no beat has passed yet.
        disposables.Add(beatCount.Subscribe(SwitchSprite));
    }

    /// <summary>Fails when nobody dances to the song.</summary>
    public IObservable<Unit> LoadCharacter(int musicId, MASTER_DIZEZIVER_ID difficulty)
    {
        (this.musicId, this.difficulty) = (musicId, difficulty);
        currentCharacter = Array.Find(characters, character => character.MusicId == musicId);
        if (currentCharacter == null) return Observable.Throw<Unit>(new InvalidOperationException($"character not found {musicId}"));
        currentCharacter!.SceneObject.SetActive(true);
        currentCharacter.Initialize(difficulty);
        return Observable.Return(Unit.Default);
    }

    public void SetInterval(float interval) => intervalPerBeat = interval;
    public void StartCounting() => isCounting = true;
    /// <summary>
    /// Time and count are kept, so StartCounting carries on from where it stopped.
    /// </summary>
    public void EndCounting() => isCounting = false;

    public void AddFeverRate(float rate)
    {
        if (currentCharacter != null) currentCharacter!.AddFeverRate(rate);
    }

    public void OnFinish()
    {
        disposables.Dispose();
        // A disposed CompositeDisposable disposes whatever is added to it at once, so the next
        // song needs a new one.
        disposables = [];
        beatCount?.Dispose();
        beatCount = null;
        isCounting = false;
    }

    /// <summary>At most one beat a frame; those that were missed follow.</summary>
    protected override void FrameStep()
    {
        if (!isCounting || beatCount is null) return;
        // Measured from the start, so rounding to frames does not add up. With 0.5 seconds a beat
        // and a count of 1, a jump to 1.6 gives 2 in this frame and 3 in the next, then waits for
        // 2.0. The interval must be set before counting: at 0 the test holds in every frame.
        if (currentTime - intervalPerBeat * beatCount.Value >= intervalPerBeat) beatCount.Value++;
        currentTime += Time.Delta;
    }

    protected override void DestructionStep() => OnFinish();

    private void SwitchSprite(int count)
    {
        if (count != 0 && currentCharacter != null) currentCharacter!.SwitchSprite(count);
    }
}
