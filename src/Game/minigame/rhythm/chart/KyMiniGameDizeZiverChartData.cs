using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>A chart as it is played: its notes in time.</summary>
public sealed class KyMiniGameDizeZiverChartData
{
    /// <summary>Bars begin half a step of the game early, so that the steps lie evenly round each beat.</summary>
    private const float Early = 1 / 60f;

    private readonly List<KyMasterDataDizeZiverChartDataRecordNote> m_pending = [];

    public string Title { get; set; } = "";
    public string MusicFileName { get; set; } = "";
    public MASTER_DIZEZIVER_ID Difficulty { get; set; }

    /// <summary>Quarters a minute; after the chart has been read, those of its end.</summary>
    public int Bpm { get; set; }
    public int MusicStartOffsetMs { get; set; }

    /// <summary>Units of the lane a second.</summary>
    public int NotesSpeed { get; set; }
    public List<NoteData> Notes { get; set; } = [];

    /// <summary>How many bar marks the chart has: the last one only ends it.</summary>
    public int TotalBars { get; set; }
    public float TotalTime { get; set; }
    public KyMasterDataDizeZiverChartDataRecordSetBeat? beatSetting { get; set; }

    /// <summary>In seconds; 0 until the chart tells its beat.</summary>
    public float intervalPerBar { get; set; }

    public float LastNoteSpawnTime => Notes.Count > 0 ? Notes[^1].SpawnTime : 0;

    /// <summary>A note that is held counts once.</summary>
    public int TotalNotes => Notes.Count(static note => note.NoteType != NOTE_TYPE_LONG_END);

    public void CreateChartData(ref List<KyMasterDataDizeZiverChartDataRecord> records)
    {
        if (records.Find(static record => record.GetCommand() == SET_CHART_INFO) is { } info)
            SetChartInfo(new KyMasterDataDizeZiverChartDataRecordChartInfo(info));
        if (records.Find(static record => record.GetCommand() == SET_CHART_SETTINGS) is { } settings)
            SetChartSettings(new KyMasterDataDizeZiverChartDataRecordChartSettings(settings));
        m_pending.Clear();
        foreach (KyMasterDataDizeZiverChartDataRecord record in records)
        {
            switch (record.GetCommand())
            {
                case SET_BAR:
                    if (TotalBars > 0) AddBar(TotalBars, m_pending);
                    TotalBars++;
                    m_pending.Clear();
                    break;
                case SET_NOTE: m_pending.Add(new KyMasterDataDizeZiverChartDataRecordNote(record)); break;
                case SET_BEAT: SetBeat(new KyMasterDataDizeZiverChartDataRecordSetBeat(record)); break;
                case SET_BPM: SetBpm(new KyMasterDataDizeZiverChartDataRecordSetBpm(record)); break;
            }
        }
    }

    public void SetChartInfo(KyMasterDataDizeZiverChartDataRecordChartInfo? info)
    {
        if (info is null) return;
        if (info.GetMusicRecord() is { } song)
        {
            Title = KyMasterDataText.GetText(TEXT_GROUP_INDEX.LIVE_ARENA, song.name_key);
            MusicFileName = song.music_file_name;
        }
        Difficulty = info.Difficulty;
        MusicStartOffsetMs = info.MusicStartOffsetMs;
    }

    public void SetChartSettings(KyMasterDataDizeZiverChartDataRecordChartSettings? settings)
    {
        if (settings is not null) NotesSpeed = settings.NotesSpeed;
    }

    public void SetBeat(KyMasterDataDizeZiverChartDataRecordSetBeat? beat)
    {
        if (beat is null) return;
        beatSetting = beat;
        intervalPerBar = beat.GetIntervalPerBar(Bpm);
    }

    public void SetBpm(KyMasterDataDizeZiverChartDataRecordSetBpm? tempo)
    {
        if (tempo is null) return;
        Bpm = tempo.Bpm;
        if (beatSetting is not null) intervalPerBar = beatSetting.GetIntervalPerBar(Bpm);
    }

    /// <summary>The notes and rests share the bar evenly.</summary>
    public void AddBar(int idx, List<KyMasterDataDizeZiverChartDataRecordNote> notes)
    {
        float barTime = TotalTime - Early;
        TotalTime += intervalPerBar;
        for (int i = 0; i < notes.Count; i++)
        {
            KyMasterDataDizeZiverChartDataRecordNote note = notes[i];
            (MASTER_DIZEZIVER_ID button, MASTER_DIZEZIVER_ID type) =
                note.IsDouble ? (NOTE_BTN_AB, note.NoteA)
                : note.NoteA != NOTE_BTN_REST ? (NOTE_BTN_A, note.NoteA)
                : (NOTE_BTN_B, note.NoteB);
            if (type != NOTE_BTN_REST) Notes.Add(new NoteData(idx, barTime, intervalPerBar / notes.Count * i, button, type));
        }
    }
}
