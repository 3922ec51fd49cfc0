/*
 * Holds the competition gem campaigns as rows parsed from JSON and finds one by its id. The static
 * lookup on the table passes to the list, which asks an index keyed by id, so callers need only
 * the table class.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The campaigns that give gems for competitions.</summary>
public sealed class KyMasterDataBmCompetition : MasterTable<KyMasterDataBmCompetition, KyMasterDataBmCompetitionList>
{
    public static KyMasterDataBmCompetitionRecord? GetRecordById(int id) => Rows.GetRecordById(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_BmCompetition";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataBmCompetitionList : MasterList<KyMasterDataBmCompetitionRecord>
{
    private readonly RowIndex<int, KyMasterDataBmCompetitionRecord> m_byId = new(static row => row.id);

    /// <summary>
    /// The current recordList goes along with each lookup, since the index itself is given only the
    /// way to read a key. The result can be null, so callers must check it.
    /// </summary>
    public KyMasterDataBmCompetitionRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataBmCompetitionRecord : MasterRecord
{
    [Id] public int id;
    [Names(typeof(MASTER_BMCOMPETITION_ID), "TYPE_")] public int type;

    /// <summary>The gems of the whole campaign.</summary>
    public long bm;

    /// <summary>Read by nobody.</summary>
    public int lottery_id, timezone_id;
    [Date] public long start_date, end_date;
    public int text;

    /// <summary>The web address of the banner.</summary>
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int image;
}
