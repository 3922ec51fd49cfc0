using minigame;
using minigame.dizeZiver;
using static Vandrix.MASTER_DIZEZIVER_ID;
using Cassette = Vandrix.KyMiniGameDizeZiver;

namespace Game.Tests;

/// <summary>The rhythm game, played by one who hits each note as late as the test wants.</summary>
public sealed class RhythmTests
{
    private ConsoleStage _stage = null!;
    private Cassette _game = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ConsoleStage();
        _game = _stage.Play<Cassette>("DizeZiver");
        _stage.Stage.Until(() => _game.m_title.State == Cassette.TitleTask.TASK_STATE.PRESSKEY_WAIT, "the title waits", 300);
    }

    [TearDown] public void End() => _stage.Dispose();

    [Test]
    public void Who_presses_exactly_gets_every_note_perfect_and_who_is_late_does_not()
    {
        ResultParam exact = Play(song: 0, late: 0);
        Assert.That((exact.GreatCnt, exact.MissCnt, exact.ClearType), Is.EqualTo((0, 0, ClearType.FullCombo)));
        Assert.That((exact.Score, exact.ComboCnt), Is.EqualTo((300000, exact.PerfectCnt)));
        Assert.That(_game.m_game.m_chartManager.resultController.SceneObject.ActiveInHierarchy);
        Finish();

        ResultParam late = Play(song: 0, late: 0.08f);
        Assert.That((late.PerfectCnt, late.MissCnt), Is.EqualTo((0, 0)));
        Finish();

        ResultParam never = Play(song: 0, late: float.PositiveInfinity);
        Assert.That((never.PerfectCnt + never.GreatCnt, never.ClearType), Is.EqualTo((0, ClearType.Fail)));
        ScoreData best = KySave.LoadMiniGameDizeZiverScore().GetScoreData(1, "EASY");
        Assert.That((best.Score, best.Cleared), Is.EqualTo((300000, true)), "the best run stays");
    }

    [Test]
    public void All_notes_of_all_charts_fall_on_the_beat_up_to_the_end_and_can_be_played()
    {
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (KyMasterDataDizeZiverMusicRecord song in KyMasterDataDizeZiverMusic.Instance.GetRecordList())
        {
            int notesBefore = 0;
            foreach (string level in song.difficult.Split(','))
            {
                KyMiniGameDizeZiverChartData chart = Chart(song.id, level);
                string name = $"{song.chart_name} {level}";
                float sixteenth = 60f / chart.Bpm / 4;
                AudioClip? clip = null;
                YbAssetBundleLoaderEx.LoadAssetAsObservable<AudioClip>(Cassette.DIZEZIVER_MUSIC_PATH + song.music_file_name, true).Subscribe(loaded => clip = loaded);
                _stage.Stage.Until(() => clip != null, "the song is there");
                foreach (NoteData note in chart.Notes)
                {
                    float slots = (note.SpawnTime + 1 / 60f) / sixteenth;
                    Assert.That(MathF.Abs(slots - MathF.Round(slots)) * sixteenth, Is.LessThan(0.004f), $"{name}, bar {note.BarIdx}");
                }
                for (int i = 1; i < chart.Notes.Count; i++)
                    Assert.That(chart.Notes[i].SpawnTime - chart.Notes[i - 1].SpawnTime, Is.GreaterThan(0.09f),
                        $"{name}, bar {chart.Notes[i].BarIdx}");
                // The last bars are silent.
                Assert.That(clip!.Length - chart.LastNoteSpawnTime, Is.InRange(1, 12 * 60f / chart.Bpm + 0.1f),
                    $"{name} ends with its song");
                Assert.That(chart.TotalNotes, Is.GreaterThan(notesBefore * 1.2f), $"{name} is harder than the one before");
                notesBefore = chart.TotalNotes;
                TestContext.Out.WriteLine($"{name}: {chart.TotalNotes} notes in {clip.Length:0} s");
            }
        }
    }

    [Test]
    public void A_song_counts_from_the_moment_its_result_is_shown()
    {
        Play(song: 0, late: 0);
        ScoreData best = KySave.LoadMiniGameDizeZiverScore().GetScoreData(1, "EASY");
        Assert.That((best.Score, best.Cleared), Is.EqualTo((300000, true)));
    }

    [Test]
    public void Leaving_a_song_leaves_nothing_behind_but_its_score()
    {
        Choose(0);
        _stage.Stage.Until(() => _game.m_game.State == Cassette.GameTask.GameState.Playing, "the song begins", 600);
        _stage.Stage.Step(300);
        Assert.That(_game.m_game.m_chartManager.bgmSource.IsPlaying);
        _stage.Stage.Step(30);
        long cost = _stage.GarbageOfAFrame();
        Assert.That(cost, Is.Zero, "bytes a frame");

        _game.m_game.m_chartManager.OnNotesJudge(Judge.Perfect);
        ConsoleStage.Console.SceneObject.SetActive(false);
        _stage.Stage.Step(5);
        Assert.That(_game.m_game.m_chartManager.bgmSource.IsPlaying, Is.False);
        Assert.That(KySave.LoadMiniGameDizeZiverScore().GetScoreData(1, "EASY").Score, Is.GreaterThan(0), "the score so far is kept");
        ConsoleStage.Console.SceneObject.SetActive(true);
        _stage.Stage.Until(() => _game.CurrentState == Cassette.STATE.ENDING, "the song is over", 120);
        _stage.Leave();
        List<AudioSource> sources = SceneObject.FindAll<AudioSource>();
        IEnumerable<string> playing = sources.Where(static source => source.IsPlaying).Select(static source => source.Name);
        Assert.That(playing, Is.EqualTo(new[] { "bgm01" }), "the home's music");
    }

    [Test]
    public void A_song_is_in_time_with_its_notes_though_it_begins_within_a_slow_picture()
    {
        const float Picture = 0.9f;
        Choose(0);
        KyMiniGameDizeZiverChartManager manager = _game.m_game.m_chartManager;
        _stage.Stage.Until(() => _game.m_game.State == Cassette.GameTask.GameState.Playing, "the song begins", 900);
        float start = manager.notesController.NotesWillReachJudgeLineTime
            + KyMasterDataDizeZiverChartData.Instance.GetChartData().MusicStartOffsetMs * 0.001f;

        // Its loudness tells how far it is.
        float[] rising = [.. Enumerable.Range(0, Mixer.Rate * 5).Select(static i => i / (Mixer.Rate * 5f))];
        manager.bgmSource.Clip = new AudioClip(rising, 1, Mixer.Rate);
        float[] heard = new float[(int)(Mixer.Rate * Picture) * 2];
        Mixer.Main.HasOutput = true;
        (_stage.Stage.FrameSeconds, _stage.Stage.LivesInParts) = (Picture, true);
        float now = 0;
        do
        {
            Mixer.Main.Render(heard);                   // the device goes on while the picture is drawn
            _stage.Stage.Step();
            now += Picture;
        }
        while (!manager.bgmSource.IsPlaying);
        Mixer.Main.Render(heard);
        Mixer.Main.HasOutput = false;
        float volume = manager.bgmSource.Volume * manager.bgmSource.Output!.Volume;
        Assert.That(heard[0] / volume * 5, Is.EqualTo(now - start).Within(2 * Stage.Frame));
    }

    [Test]
    public void A_song_that_arrives_after_the_console_has_closed_silences_nothing()
    {
        Choose(0);
        Assert.That(_game.m_game.State, Is.EqualTo(Cassette.GameTask.GameState.Loading));
        ConsoleStage.Console.SceneObject.SetActive(false);
        _stage.Stage.Step(60);
        Assert.That(KyAudioManager.HasBgm, "the home's music");
    }

    private KyMiniGameDizeZiverChartData Chart(int song, string level)
    {
        bool isThere = false;
        KyMasterDataDizeZiverChartData.Instance.LoadChart(song, level).Subscribe(_ => isThere = true);
        _stage.Stage.Until(() => isThere, "the chart is there");
        Assert.That(KyMasterDataDizeZiverChartData.Instance.IsReady(), $"song {song} has a chart for {level}");
        return KyMasterDataDizeZiverChartData.Instance.GetChartData();
    }

    /// <summary>From the title to the first difficulty of a song.</summary>
    private void Choose(int song)
    {
        _stage.Press(BTN_FLG.A);
        for (; song > 0; song--) _stage.Press(BTN_FLG.SELECT);
        _stage.Press(BTN_FLG.A);
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Until(() => _game.CurrentState == Cassette.STATE.GAME, "the song is loaded", 300);
    }

    /// <summary>From the title to the result.</summary>
    private ResultParam Play(int song, float late)
    {
        Choose(song);
        KyMiniGameDizeZiverChartManager manager = _game.m_game.m_chartManager;
        _stage.Stage.Until(() => _game.m_game.State == Cassette.GameTask.GameState.Playing, "the song begins", 900);
        float lead = manager.notesController.NotesWillReachJudgeLineTime, step = Time.FixedStep, now = 0;
        // Each button goes down at the step next to its note, and up at the end of a held one or a moment later.
        var moves = new List<(float At, int Button, bool IsDown)>();
        List<NoteData> notes = KyMasterDataDizeZiverChartData.Instance.GetChartData().Notes;
        for (int i = 0; i < notes.Count; i++)
        {
            NoteData note = notes[i];
            if (note.NoteType == NOTE_TYPE_LONG_END) continue;
            float up = note.NoteType == NOTE_TYPE_LONG_START ? notes[i + 1].SpawnTime : note.SpawnTime + 0.04f;
            foreach (int button in new[] { 2, 3 })
            {
                if (note.Button != NOTE_BTN_AB && note.Button != (button == 2 ? NOTE_BTN_A : NOTE_BTN_B)) continue;
                moves.Add((note.SpawnTime + lead + late, button, true));
                moves.Add((up + lead + late, button, false));
            }
        }
        moves.Sort(static (a, b) => a.At.CompareTo(b.At));
        for (int next = 0; !manager.FinishedChart; now += step)
        {
            for (; next < moves.Count && moves[next].At < now + step / 2; next++)
            {
                if (moves[next].IsDown) ConsoleStage.Body.OnPressButton(moves[next].Button);
                else ConsoleStage.Body.OnReleaseButton(moves[next].Button);
            }
            _stage.Stage.Step();
        }
        return manager.GetResult();
    }

    /// <summary>Through the result and the scene after it, back to the title.</summary>
    private void Finish()
    {
        _stage.Stage.Step(90);
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Until(() => _game.CurrentState == Cassette.STATE.ENDING, "the scene begins", 120);
        for (int i = 0; i < 200 && _game.CurrentState == Cassette.STATE.ENDING; i++)
        {
            _stage.Stage.Step(20);
            _stage.Press(BTN_FLG.A);
        }
        Assert.That(_game.CurrentState, Is.EqualTo(Cassette.STATE.TITLE), "the scene ends");
        _stage.Stage.Until(() => _game.m_title.State == Cassette.TitleTask.TASK_STATE.PRESSKEY_WAIT, "the title waits", 300);
    }
}
