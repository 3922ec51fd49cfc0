namespace minigame.dizeZiver;

/// <summary>A note of a chart.</summary>
/// <param name="BarIdx">from 1</param>
/// <param name="BarTime">when its bar begins, in seconds</param>
/// <param name="Time">seconds since then</param>
public readonly record struct NoteData(int BarIdx, float BarTime, float Time, MASTER_DIZEZIVER_ID Button, MASTER_DIZEZIVER_ID NoteType)
{
    public float SpawnTime => BarTime + Time;
}
