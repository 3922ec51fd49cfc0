namespace Vandrix;

/// <summary>Stands for all single-player tables in the scene.</summary>
public sealed class KyMasterDataSingle : Singleton<KyMasterDataSingle>
{
    public bool isLoadOnStart = true;
}
