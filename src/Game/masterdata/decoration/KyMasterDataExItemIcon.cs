using System.Reactive;

namespace Vandrix;

/// <summary>The icons that players can wear.</summary>
public sealed class KyMasterDataExItemIcon : MasterTable<KyMasterDataExItemIcon, KyMasterDataExItemIconList>
{
    public static KyMasterDataExItemIconRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public List<KyMasterDataExItemIconRecord> GetRecordList() => Rows.recordList;

    /// <summary>"" for an unknown icon.</summary>
    public string Path(int aId) => GetRecordById(aId)?.Path() ?? "";

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_Icon";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemIconList : MasterList<KyMasterDataExItemIconRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemIconRecord> m_byId = new(static row => row.id);

    public KyMasterDataExItemIconRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataExItemIconRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>Everybody has the icon from the start.</summary>
    [Flag] public int init;

    /// <summary>Only those who have the icon see it in lists.</summary>
    [Flag] public int hide;

    [Asset("Profile/Icon/{file}")] public string file = "";

    public string Path() => "Profile/Icon/" + file;
}
