using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;

namespace minigame.dizeZiver;

/// <summary>Plays a song with its chart, from the loading to the saved score.</summary>
public sealed partial class KyMiniGameDizeZiverChartManager : Component
{
    public KyMiniGameDizeZiverNotesController notesController = null!;
    public KyMiniGameDizeZiverUIController uiController = null!;
    public KyMiniGameDizeZiverCharacterController characterController = null!;
    public KyMiniGameDizeZiverResultController resultController = null!;
    public AudioSource bgmSource = null!;

    /// <summary>Seconds from the last note to the result.</summary>
    public float waitTimeForResultSec = 2;

    private int musicId;
    private string difficulty = "";

    /// <summary>Seconds of the chart.</summary>
    private float musicStartTime, currentTime, finishTime;
    private bool musicIsPlaying, hasChart;

    /// <summary>The result is shown.</summary>
    public bool FinishedChart { get; private set; }
    public bool Cleared { get; private set; }
    public KyMiniGameDizeZiverSePlayer SePlayer => notesController.SePlayer;

    public IObservable<Unit> LoadCharacterResources() => characterController.LoadCharacters();

    public void Initialize(KyMiniGameDizeZiver.IButtonController controller)
    {
        currentTime = 0;
        musicIsPlaying = FinishedChart = Cleared = hasChart = false;
        ResetScore();
        notesController.Initialize(controller);
        uiController.Initialize();
        characterController.Initialize();
        resultController.Initialize();
        notesController.OnNoteJudged.Subscribe(OnNotesJudge).BindTo(this);
    }

    /// <summary>Fails when the chart, the song or its dancers are not there.</summary>
    public IObservable<Unit> LoadChartAsObservable(int musicId, string difficulty)
    {
        (this.musicId, this.difficulty) = (musicId, difficulty);
        return Observable.Defer(() => Streams.WhenAll(
                ObservableMasterData.Load<KyMasterDataAll>(), KyMasterDataDizeZiverChartData.Instance.LoadChart(musicId, difficulty)))
            .SelectMany(_ => KyMasterDataDizeZiverChartData.Instance.IsReady()
                ? SetChart(KyMasterDataDizeZiverChartData.Instance.GetChartData())
                : Observable.Throw<Unit>(new InvalidOperationException($"There is no chart of song {musicId} for {difficulty}.")))
            .Do(_ => hasChart = true);
    }

    public IObservable<Unit> LoadAudio(string fileName) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<AudioClip>(KyMiniGameDizeZiver.DIZEZIVER_MUSIC_PATH + fileName, useMemoryCache: true)
            .Do(clip => bgmSource.Clip = clip)
            .AsUnit();

    // Called for the steps in which there is nothing to do.
    public void OnLoading() { }
    public void OnReady() { }
    public void OnResult() { }

    /// <summary>One step of the game.</summary>
    public void OnPlaying()
    {
        if (!hasChart) return;
        if (!musicIsPlaying && currentTime >= musicStartTime) StartMusic();
        if (currentTime >= finishTime)
        {
            ResultParam result = GetResult();
            resultController.Show(result);
            Cleared = result.ClearType != ClearType.Fail;
            FinishedChart = true;
            StoreScore();
        }
        notesController.UpdateNotes(currentTime);
        currentTime += Time.FixedStep;
    }

    public void OnFinish()
    {
        StoreScore();
        StopMusic();
        notesController.OnFinish();
        uiController.OnFinish();
        characterController.OnFinish();
        resultController.Close();
    }

    /// <summary>The score so far. Whoever leaves while the chart loads has played nothing.</summary>
    public void StoreScore()
    {
        if (hasChart) SetScoreData(musicId, difficulty, (int)currentScore, CurrentGauageRate);
    }

    /// <summary>Nothing of the song is heard afterwards.</summary>
    public void StopMusic()
    {
        if (bgmSource.IsPlaying) bgmSource.Stop();
        musicIsPlaying = false;
        SePlayer.StopLongSe();
    }

    private IObservable<Unit> SetChart(KyMiniGameDizeZiverChartData chart)
    {
        uiController.SetFixedText(chart.Title, chart.Difficulty);
        uiController.SetBg(chart.Difficulty);
        notesController.SetNoteObjectParams(ref chart);
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_DIZEZIVER_SETTINGS) is { } settings) notesController.SetJudgeRange(settings);
        else notesController.SetJudgeRangeDefault();
        characterController.SetInterval(60f / chart.Bpm);
        float lead = notesController.NotesWillReachJudgeLineTime;
        musicStartTime = lead + chart.MusicStartOffsetMs * 0.001f;
        finishTime = lead + chart.LastNoteSpawnTime + waitTimeForResultSec;
        totalNotes = chart.TotalNotes;
        SetScoreParams(chart.Difficulty, totalNotes);
        highScore = KySave.LoadMiniGameDizeZiverScore().GetScoreData(musicId, difficulty).Score;
        return Streams.WhenAll(LoadAudio(chart.MusicFileName), characterController.LoadCharacter(musicId, chart.Difficulty)).AsUnit();
    }

    private void StartMusic()
    {
        bgmSource.StartAt = currentTime - musicStartTime;
        bgmSource.Volume = KyConfigParam.Sound.BGM.Volume;
        if (KyAudioManager.IsValid) bgmSource.Output = KyAudioManager.Instance.MixerBgmGroup;
        bgmSource.Play();
        musicIsPlaying = true;
        characterController.StartCounting();
    }
}
