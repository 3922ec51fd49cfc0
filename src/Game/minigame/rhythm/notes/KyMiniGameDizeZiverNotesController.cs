using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>Moves the notes over the lane to the point where they are hit, and judges what the player does.</summary>
public sealed partial class KyMiniGameDizeZiverNotesController : Component
{
    public const int MaxNotesCount = 20;

    public RectTransform notesParent = null!;

    /// <summary>Places on the lane, from left to right.</summary>
    public RectTransform spawnPoint = null!, judgePoint = null!, deletePoint = null!;

    /// <summary>Notes are drawn behind those that came before them: right after this object.</summary>
    public RectTransform notesSiblingIdxStart = null!;
    public KyMiniGameDizeZiverNoteObject notePrefab = null!;
    public KyMiniGameDizeZiverNoteEffectController effectController = null!;
    public KyMiniGameDizeZiverSePlayer sePlayer = null!;

    private readonly List<KyMiniGameDizeZiverNoteObject> noteObjects = [];
    private readonly List<NotesParam> noteParams = [];
    private Signal<Judge>? notesJudgedSubject;

    public float NotesSpeed { get; private set; }
    public KyMiniGameDizeZiverSePlayer SePlayer => sePlayer;
    public float SpawnPosition => spawnPoint.LocalPosition.X;
    public float JudgePosition => judgePoint.LocalPosition.X;
    public float DeletePosition => deletePoint.LocalPosition.X;
    public float NoteLaneLength => MathF.Abs(SpawnPosition - JudgePosition);

    /// <summary>Seconds from a note's appearance to its moment.</summary>
    public float NotesWillReachJudgeLineTime => NoteLaneLength / NotesSpeed;

    /// <summary>One value for each note that was judged.</summary>
    public IObservable<Judge> OnNoteJudged => notesJudgedSubject!;

    public void Initialize(KyMiniGameDizeZiver.IButtonController controller)
    {
        notesJudgedSubject = new Signal<Judge>();
        noteParams.Clear();
        targetNoteIdx = 0;
        buttonController = controller;
        while (noteObjects.Count < MaxNotesCount) noteObjects.Add(Copy(notePrefab, notesParent));
        foreach (KyMiniGameDizeZiverNoteObject note in noteObjects) note.Initialize();
    }

    public void OnFinish()
    {
        notesJudgedSubject?.OnCompleted();
        notesJudgedSubject = null;
    }

    public void SetNoteObjectParams(ref KyMiniGameDizeZiverChartData data)
    {
        NotesSpeed = data.NotesSpeed;
        float lead = NotesWillReachJudgeLineTime;
        foreach (NoteData note in data.Notes)
            noteParams.Add(new NotesParam
            {
                Position = SpawnPosition - NotesSpeed * note.SpawnTime,
                Time = note.SpawnTime + lead,
                JudgeType = Judge.None,
                Button = note.Button,
                NoteType = note.NoteType,
            });
        PairLongNotes();
    }

    /// <summary>One step of the game, at this time of the chart.</summary>
    public void UpdateNotes(float currentTime)
    {
        UpdateInput(currentTime);
        MoveNotes(NotesSpeed * Time.FixedStep);
        RefreshObjects();
    }

    /// <summary>The end of a held note stands right behind its start.</summary>
    private void PairLongNotes()
    {
        for (int i = 0; i < noteParams.Count - 1; i++)
        {
            NotesParam start = noteParams[i], end = noteParams[i + 1];
            if (start.NoteType != NOTE_TYPE_LONG_START) continue;
            if (end.NoteType != NOTE_TYPE_LONG_END) return;
            start.TimeLongEnd = end.Time;
            start.Length = MathF.Abs(start.Position - end.Position);
            noteParams[i] = start;
        }
    }

    private void MoveNotes(float way)
    {
        float spawn = SpawnPosition;
        for (int i = 0; i < noteParams.Count; i++)
        {
            NotesParam note = noteParams[i];
            note.Position += way;
            if (!note.HasActivated && note.Position >= spawn && note.NoteType != NOTE_TYPE_LONG_END)
            {
                note.HasActivated = true;
                ShowNote(i, note);
            }
            noteParams[i] = note;
        }
    }

    /// <summary>A note for which no object is free is not seen, and judged all the same.</summary>
    private void ShowNote(int index, in NotesParam note)
    {
        foreach (KyMiniGameDizeZiverNoteObject free in noteObjects)
        {
            if (free.IsActiveSelf) continue;
            free.SetParam(index, note, notesSiblingIdxStart.SiblingIndex + 1);
            free.SetActive(true);
            return;
        }
    }

    private void RefreshObjects()
    {
        float delete = DeletePosition;
        foreach (KyMiniGameDizeZiverNoteObject shown in noteObjects)
        {
            if (!shown.IsActiveSelf) continue;
            NotesParam note = noteParams[shown.NoteIndex];
            shown.SetPosition(new Vector3(note.Position, 0, 0));
            if (note.PlaysEffect) effectController.SetEffect(note.JudgeType);
            bool isPast = note.JudgeType != Judge.None
                && note.Position >= delete + (note.NoteType == NOTE_TYPE_LONG_START ? note.Length : 0);
            if (note.ShouldDelete || isPast) shown.SetActive(false);
        }
    }
}
