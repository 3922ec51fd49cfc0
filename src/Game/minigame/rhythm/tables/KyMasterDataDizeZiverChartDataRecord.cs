using static Vandrix.MASTER_DIZEZIVER_ID;

namespace Vandrix;

/// <summary>A command of a chart. What its numbers mean is told by the classes below, one for each command.</summary>
public class KyMasterDataDizeZiverChartDataRecord : MasterRecord
{
    public int command, param1, param2, param3;

    public KyMasterDataDizeZiverChartDataRecord() { }

    protected KyMasterDataDizeZiverChartDataRecord(KyMasterDataDizeZiverChartDataRecord from) =>
        (param1, param2, param3) = (from.param1, from.param2, from.param3);

    public MASTER_DIZEZIVER_ID GetCommand() => (MASTER_DIZEZIVER_ID)command;
}

public sealed class KyMasterDataDizeZiverChartDataRecordChartInfo(KyMasterDataDizeZiverChartDataRecord from)
    : KyMasterDataDizeZiverChartDataRecord(from)
{
    public int MusicId => param1;
    public MASTER_DIZEZIVER_ID Difficulty => (MASTER_DIZEZIVER_ID)param2;

    /// <summary>The song begins so much after its chart.</summary>
    public int MusicStartOffsetMs => param3;

    public KyMasterDataDizeZiverMusicRecord? GetMusicRecord() => KyMasterDataDizeZiverMusic.Instance.GetbyId(MusicId);
}

public sealed class KyMasterDataDizeZiverChartDataRecordChartSettings(KyMasterDataDizeZiverChartDataRecord from)
    : KyMasterDataDizeZiverChartDataRecord(from)
{
    public int NotesSpeed => param1;
}

public sealed class KyMasterDataDizeZiverChartDataRecordBar(KyMasterDataDizeZiverChartDataRecord from)
    : KyMasterDataDizeZiverChartDataRecord(from);

/// <summary>One of the even parts of a bar: a note, or a rest.</summary>
public sealed class KyMasterDataDizeZiverChartDataRecordNote(KyMasterDataDizeZiverChartDataRecord from)
    : KyMasterDataDizeZiverChartDataRecord(from)
{
    public MASTER_DIZEZIVER_ID NoteB => Type(param1);
    public MASTER_DIZEZIVER_ID NoteA => Type(param2);
    public bool IsDouble => param1 != 0 && param1 == param2;

    private static MASTER_DIZEZIVER_ID Type(int value) => value == 0 ? NOTE_BTN_REST : (MASTER_DIZEZIVER_ID)value;
}

public sealed class KyMasterDataDizeZiverChartDataRecordSetBeat(KyMasterDataDizeZiverChartDataRecord from)
    : KyMasterDataDizeZiverChartDataRecord(from)
{
    /// <summary>Four quarters are 4 and 4.</summary>
    public (int, int) Beat => (param1, param2);

    /// <summary>In seconds, as is a quarter of it.</summary>
    public float GetIntervalPerBar(int bpm) => 60f / bpm * ((float)param1 / param2 * 4);
    public float GetIntervalPerBeat(int bpm) => 60f / bpm * ((float)param1 / param2);
}

public sealed class KyMasterDataDizeZiverChartDataRecordSetBpm(KyMasterDataDizeZiverChartDataRecord from)
    : KyMasterDataDizeZiverChartDataRecord(from)
{
    /// <summary>Quarters a minute.</summary>
    public int Bpm => param1;
}
