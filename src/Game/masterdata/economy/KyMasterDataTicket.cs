using System.Reactive;

namespace Vandrix;

/// <summary>The kinds of tickets that heroes and cards are drawn for.</summary>
public sealed class KyMasterDataTicket : MasterTable<KyMasterDataTicket, KyMasterDataTicketList>
{
    public static KyMasterDataTicketRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public static List<KyMasterDataTicketRecord> GetAllRecords() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Ticket";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataTicketList : MasterList<KyMasterDataTicketRecord>
{
    private readonly RowIndex<int, KyMasterDataTicketRecord> m_byId = new(static row => row.ticket_id);

    public KyMasterDataTicketRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataTicketRecord : MasterRecord
{
    [Id] public int ticket_id;
    [Names("30 hero, 40 card")] public int ticket_type;

    /// <summary>The picture's name below Icon.</summary>
    [Asset("Icon/{image}")] public string image = "";

    /// <summary>The ticket's name.</summary>
    [TextOf(TEXT_GROUP_INDEX.COMMON)] public int txt_info;

    /// <summary>Lists show it also to players who have none.</summary>
    [Flag] public int display;

    public string Image() => "Icon/" + image;
}
