using static Vandrix.MASTER_DIZEZIVER_ID;

namespace Vandrix.ContentTool;

/// <summary>Finds the notes that a player plays among those of a song's voices, so that a chart cannot miss the music.</summary>
/// <param name="voices">groups of voices: each half bar takes the first one that plays there</param>
/// <param name="every">eighths between two notes at least; those of later groups come half as often</param>
/// <param name="hold">notes from so many eighths on are held</param>
/// <param name="both">where this voice strikes, both buttons are pressed</param>
internal sealed class ChartWriter(Score score, string[][] voices, double every, double hold, string both)
{
    private readonly List<ChartNote> _notes = [];
    private float _lastPitch;
    private bool _wasA;

    public List<ChartNote> Write()
    {
        double half = score.Bar / 2.0;
        HashSet<double> accents = [.. Strikes(both).Select(static strike => strike.At)];
        (double At, Tone Tone)[][] groups = [.. voices.Select(group => group.SelectMany(Strikes)
            .OrderBy(static s => s.At)
            .ThenByDescending(static s => s.Tone.Pitch)
            .ToArray())];
        for (double from = 0; from < score.Length; from += half)
            for (int group = 0; group < groups.Length; group++)
            {
                double step = group == 0 ? every : every * 2;
                (double At, Tone Tone)[] here = [.. groups[group].Where(s => s.At >= from && s.At < from + half && s.At % step == 0)];
                if (here.Length == 0) continue;
                foreach ((double at, Tone tone) in here) Add(at, tone, step, accents);
                break;
            }
        return _notes;
    }

    /// <summary>The commands of the chart: each bar in as few even parts as its notes need.</summary>
    public static KyMasterDataDizeZiverChartDataList Record(Score score, List<ChartNote> notes, int song, int level, int speed)
    {
        var list = new KyMasterDataDizeZiverChartDataList();
        void Add(MASTER_DIZEZIVER_ID command, int first = 0, int second = 0, int third = 0) =>
            list.recordList.Add(new() { command = (int)command, param1 = first, param2 = second, param3 = third });
        Add(SET_CHART_INFO, song, level);
        Add(SET_CHART_SETTINGS, speed);
        Add(SET_BPM, (int)score.Tempo);
        Add(SET_BEAT, score.Bar / 2, 4);
        for (int bar = 0; bar < score.Length / score.Bar; bar++)
        {
            Add(SET_BAR);
            var slots = new SortedDictionary<int, (int A, int B)>();
            int parts = score.Bar * 2;
            void Put(double at, ChartNote note, MASTER_DIZEZIVER_ID type)
            {
                int slot = (int)Math.Round((at - bar * score.Bar) * 2);
                if (slot >= 0 && slot < parts) slots[slot] = (note.IsA ? (int)type : 0, note.IsB ? (int)type : 0);
            }
            foreach (ChartNote note in notes)
            {
                Put(note.Start, note, note.IsHeld ? NOTE_TYPE_LONG_START : NOTE_TYPE_SHORT);
                if (note.IsHeld) Put(note.End, note, NOTE_TYPE_LONG_END);
            }
            if (slots.Count == 0) continue;
            int step = Enumerable.Range(1, parts).Last(n => parts % n == 0 && slots.Keys.All(slot => slot % n == 0));
            for (int slot = 0; slot < parts; slot += step)
            {
                (int a, int b) = slots.GetValueOrDefault(slot);
                Add(SET_NOTE, b, a);
            }
        }
        Add(SET_BAR);
        return list;
    }

    /// <summary>A chord is one stroke.</summary>
    private IEnumerable<(double At, Tone Tone)> Strikes(string voice) =>
        score.Voices.Find(known => known.Name == voice)?.Tones.Select(tone => (Math.Round(tone.Start / score.Eighth * 2) / 2, tone)) ?? [];

    private void Add(double at, Tone tone, double step, HashSet<double> accents)
    {
        if (_notes.Count > 0 && at < _notes[^1].End + step) return;
        double length = Math.Floor(tone.Length / score.Eighth + 0.5);
        // Rising notes are played with the right button, falling ones with the left; drums take turns.
        bool isA = tone.Pitch > _lastPitch || (tone.Pitch == _lastPitch && !_wasA);
        bool isHeld = length >= hold, isBoth = !isHeld && accents.Contains(at);
        (_lastPitch, _wasA) = (tone.Pitch, isA);
        _notes.Add(new ChartNote(at, isHeld ? at + length - 1 : at, isA || isBoth, !isA || isBoth));
    }
}
