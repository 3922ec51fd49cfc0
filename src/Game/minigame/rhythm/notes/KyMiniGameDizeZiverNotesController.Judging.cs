using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

// What the player does to the note whose turn it is.
public sealed partial class KyMiniGameDizeZiverNotesController
{
    private KyMiniGameDizeZiver.IButtonController buttonController = null!;
    private int targetNoteIdx;

    /// <summary>Seconds round a note's moment. What is pressed earlier than the last one does not count for the note.</summary>
    public float perfectRange = 0.05f, greatRange = 0.1f, missRange = 0.2f;

    /// <summary>Read by nobody.</summary>
    public bool autoPlayPerfect, autoPlayGreat;

    public float PerfectRange => perfectRange;
    public float GreatRange => greatRange;
    public float IgnoreRange => missRange;

    /// <summary>Read by nobody.</summary>
    public float Beat4Count { get; set; }

    public void SetJudgeRange(KyMasterDataAllRecord parameter) =>
        (perfectRange, greatRange, missRange) = (parameter.param1, parameter.param2, parameter.param3);

    public void SetJudgeRangeDefault() => (perfectRange, greatRange, missRange) = (0.05f, 0.1f, 0.2f);

    public bool PressInput(in NotesParam note) =>
        Input(note, buttonController.IsPressA, buttonController.IsPressB);

    public bool TrigOnInput(in NotesParam note) =>
        Input(note, buttonController.IsTrigOnA, buttonController.IsTrigOnB);

    public bool TrigOffInput(in NotesParam note) =>
        Input(note, buttonController.IsTrigOffA, buttonController.IsTrigOffB);

    private static bool Input(in NotesParam note, bool a, bool b) => note.Button switch
    {
        NOTE_BTN_A => a,
        NOTE_BTN_B => b,
        NOTE_BTN_AB => a && b,
        _ => false,
    };

    private void UpdateInput(float now)
    {
        if (targetNoteIdx >= noteParams.Count) return;
        int index = targetNoteIdx;
        NotesParam note = noteParams[index];
        if (note.NoteType == NOTE_TYPE_LONG_END) NextIndex();
        else if (note.NoteType == NOTE_TYPE_LONG_START) JudgeLong(ref note, now);
        else JudgeShort(ref note, now);
        noteParams[index] = note;
    }

    private void JudgeShort(ref NotesParam note, float now)
    {
        if (note.Time - now >= IgnoreRange) return;
        note.TrigOnA |= buttonController.IsTrigOnA;
        note.TrigOnB |= buttonController.IsTrigOnB;
        if (note.CompletedInput)
        {
            float apart = MathF.Abs(note.Time - now);
            Judge judge = apart < PerfectRange ? Judge.Perfect : apart < GreatRange ? Judge.Great : Judge.Miss;
            if (judge != Judge.Miss) sePlayer.PlaySe(note);
            Settle(ref note, judge, isTaken: true);
            return;
        }
        bool isNextCloser = false;
        if (targetNoteIdx < noteParams.Count - 1)
        {
            float toNext = MathF.Abs(now - noteParams[targetNoteIdx + 1].Time);
            isNextCloser = toNext < GreatRange && toNext < MathF.Abs(now - note.Time);
        }
        if (isNextCloser || now > note.Time + GreatRange) Settle(ref note, Judge.Miss, isTaken: false);
    }

    private void JudgeLong(ref NotesParam note, float now)
    {
        if (now - note.Time < -IgnoreRange) return;
        if (note.CompletedInput && !note.CompletedRelease)
        {
            note.TrigOffA |= buttonController.IsTrigOffA;
            note.TrigOffB |= buttonController.IsTrigOffB;
        }
        note.TrigOnA |= buttonController.IsTrigOnA;
        note.TrigOnB |= buttonController.IsTrigOnB;
        if (note.CompletedInput && !note.IsPressing)
        {
            if (MathF.Abs(now - note.Time) >= GreatRange)
            {
                Settle(ref note, Judge.Miss, isTaken: true);
                return;
            }
            sePlayer.PlaySe(note);
        }
        else if (note.CompletedRelease)
        {
            JudgeRelease(ref note, now);
            return;
        }
        if (note.CompletedInput && PressInput(note)) note.CurrentPressTime += Time.FixedStep;
        if (now >= note.TimeLongEnd) sePlayer.StopLongSe();
        if (!note.CompletedInput && now > note.Time + 2 * GreatRange)
        {
            sePlayer.StopLongSe();
            Settle(ref note, Judge.Miss, isTaken: true);
        }
        else if (now > note.TimeLongEnd + GreatRange)
        {
            sePlayer.StopLongSe();
            Settle(ref note, Judge.Miss, isTaken: false);
        }
    }

    /// <summary>It has to be let go at its end, after being held as long as it is.</summary>
    private void JudgeRelease(ref NotesParam note, float now)
    {
        float apart = MathF.Abs(now - note.TimeLongEnd), missing = MathF.Abs(note.ReqiredPressTime - note.CurrentPressTime);
        Judge judge = apart < PerfectRange && missing <= 2 * PerfectRange ? Judge.Perfect
            : apart < GreatRange && missing <= 2 * GreatRange ? Judge.Great
            : Judge.Miss;
        if (judge == Judge.Miss) sePlayer.StopLongSe();
        else sePlayer.EndLongSe(note);
        Settle(ref note, judge, isTaken: true);
    }

    /// <param name="isTaken">its picture goes; others scroll on</param>
    private void Settle(ref NotesParam note, Judge judge, bool isTaken)
    {
        note.JudgeType = judge;
        note.PlaysEffect = true;
        note.ShouldDelete = isTaken;
        NextIndex();
        notesJudgedSubject?.OnNext(judge);
    }

    /// <summary>The end of a held note is no note of its own.</summary>
    private void NextIndex()
    {
        targetNoteIdx++;
        if (targetNoteIdx >= noteParams.Count - 1 || noteParams[targetNoteIdx].NoteType != NOTE_TYPE_LONG_END) return;
        sePlayer.StopLongSe();
        targetNoteIdx++;
    }
}
