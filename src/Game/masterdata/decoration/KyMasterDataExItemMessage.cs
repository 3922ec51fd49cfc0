using System.Reactive;

namespace Vandrix;

/// <summary>The phrases that players can say in battle.</summary>
public sealed class KyMasterDataExItemMessage : MasterTable<KyMasterDataExItemMessage, KyMasterDataExItemMessageList>
{
    public static KyMasterDataExItemMessageRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public List<KyMasterDataExItemMessageRecord> GetRecordList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_Message";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemMessageList : MasterList<KyMasterDataExItemMessageRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemMessageRecord> m_byId = new(static row => row.id);

    public KyMasterDataExItemMessageRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataExItemMessageRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>Everybody has the phrase from the start.</summary>
    [Flag] public int init;

    /// <summary>Only those who have the phrase see it in lists.</summary>
    [Flag] public int hide;

    /// <summary>Whom it addresses.</summary>
    [Names("10 to_all, 20 to_friend, 30 sys_msg")] public int type = (int)MASTER_EXITEM_ID.TO_ALL;

    /// <summary>Read by nobody.</summary>
    public int filter;

    [TextOf(TEXT_GROUP_INDEX.EXITEM)] public int message_id;

    /// <summary>Read by nobody.</summary>
    public string message = "";
}

public static class KyMasterDataExItemMessageRecord_Extensions
{
    public static string message(this KyMasterDataExItemMessageRecord record) =>
        record.message_id == 0 ? "" : KyTextSetter.GetText(TEXT_GROUP_INDEX.EXITEM, record.message_id).Replace('\r', '\n');
}
