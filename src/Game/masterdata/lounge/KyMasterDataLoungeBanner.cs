using System.Reactive;

namespace Vandrix;

/// <summary>Banners of the lounge. The server sends them.</summary>
public sealed class KyMasterDataLoungeBanner : MasterTable<KyMasterDataLoungeBanner, KyMasterDataLoungeBannerList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Lounge_Banner";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataLoungeBannerList : MasterList<KyMasterDataLoungeBannerRecord>;

public sealed class KyMasterDataLoungeBannerRecord : MasterRecord
{
    [Id] public int id;
}
