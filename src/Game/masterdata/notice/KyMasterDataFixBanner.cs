using System.Reactive;

namespace Vandrix;

/// <summary>The home screen's fixed banners. The server sends them.</summary>
public sealed class KyMasterDataFixBanner : MasterTable<KyMasterDataFixBanner, KyMasterDataFixBannerList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Fix_Banner";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataFixBannerList : MasterList<KyMasterDataFixBannerRecord>;

public sealed class KyMasterDataFixBannerRecord : MasterRecord
{
    [Id] public int id;
}
