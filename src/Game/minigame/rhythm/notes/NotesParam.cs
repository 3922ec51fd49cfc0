using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>A note on its way over the lane, and what the player has done to it. Times are in seconds of the chart.</summary>
public struct NotesParam
{
    public float Position;

    /// <summary>When it has to be hit, and let go if it is held.</summary>
    public float Time, TimeLongEnd;

    /// <summary>How long its button has been held.</summary>
    public float CurrentPressTime;
    public bool TrigOnA, TrigOnB, TrigOffA, TrigOffB;

    /// <summary>Of a note that is held, on the lane.</summary>
    public float Length;

    /// <summary>It has come onto the lane.</summary>
    public bool HasActivated;

    /// <summary>Its picture goes at the end of this step.</summary>
    public bool ShouldDelete;
    public bool PlaysEffect;
    public Judge JudgeType;

    /// <summary>Read by nobody.</summary>
    public bool SeHasPlayed;
    public MASTER_DIZEZIVER_ID Button, NoteType;

    public readonly float ReqiredPressTime => TimeLongEnd - Time;
    public readonly bool IsPressing => CurrentPressTime > 0;
    public readonly bool CompletedInput => Both(TrigOnA, TrigOnB);
    public readonly bool CompletedRelease => Both(TrigOffA, TrigOffB);

    private readonly bool Both(bool a, bool b) => Button switch
    {
        NOTE_BTN_AB => a && b,
        NOTE_BTN_B => b,
        NOTE_BTN_A => a,
        _ => false,
    };
}
