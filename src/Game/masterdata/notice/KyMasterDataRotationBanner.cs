using System.Reactive;

namespace Vandrix;

/// <summary>The home screen's changing banners. The server sends them.</summary>
public sealed class KyMasterDataRotationBanner : MasterTable<KyMasterDataRotationBanner, KyMasterDataRotationBannerList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Rotation_Banner";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRotationBannerList : MasterList<KyMasterDataRotationBannerRecord>;

public sealed class KyMasterDataRotationBannerRecord : MasterRecord
{
    [Id] public int id;
}
