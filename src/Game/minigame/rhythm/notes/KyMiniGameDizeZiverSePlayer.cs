using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>Makes notes heard: a stroke for each, and a tone that lasts as long as one is held.</summary>
public sealed class KyMiniGameDizeZiverSePlayer : Component
{
    private const int None = -1;

    public AudioClip? shortA, shortB, shortAB, longA, longB, longAB;
    private int longSeId = None;

    public void PlayShortSe(MASTER_DIZEZIVER_ID button)
    {
        AudioClip? clip = Choose(button, shortA, shortB, shortAB);
        if (clip != null) KyAudioManager.PlaySe(clip, 0, 0, isLoop: false, ignoreLoopFadeIn: false);
    }

    public void PlayLongSe(MASTER_DIZEZIVER_ID button)
    {
        AudioClip? clip = Choose(button, longA, longB, longAB);
        if (clip != null) longSeId = KyAudioManager.PlaySe(clip, 0, 0, isLoop: true, ignoreLoopFadeIn: true);
    }

    public void StopLongSe()
    {
        if (longSeId == None) return;
        KyAudioManager.StopSeById(longSeId);
        longSeId = None;
    }

    public void PlaySe(in NotesParam note)
    {
        if (note.NoteType is not (NOTE_TYPE_LONG_START or NOTE_TYPE_SHORT)) return;
        if (note.NoteType == NOTE_TYPE_LONG_START) StopLongSe();
        PlayShortSe(note.Button);
        if (note.NoteType == NOTE_TYPE_LONG_START) PlayLongSe(note.Button);
    }

    public void EndLongSe(in NotesParam note)
    {
        StopLongSe();
        PlayShortSe(note.Button);
    }

    private static AudioClip? Choose(MASTER_DIZEZIVER_ID button, AudioClip? a, AudioClip? b, AudioClip? both) => button switch
    {
        NOTE_BTN_A => a,
        NOTE_BTN_B => b,
        NOTE_BTN_AB => both,
        _ => null,
    };
}
