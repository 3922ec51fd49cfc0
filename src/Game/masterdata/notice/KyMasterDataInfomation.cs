using System.Reactive;

namespace Vandrix;

/// <summary>News. The server sends them.</summary>
public sealed class KyMasterDataInfomation : MasterTable<KyMasterDataInfomation, KyMasterDataInfomationList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Infomation";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataInfomationList : MasterList<KyMasterDataInfomationRecord>;

public sealed class KyMasterDataInfomationRecord : MasterRecord
{
    [Id] public int id;
}
