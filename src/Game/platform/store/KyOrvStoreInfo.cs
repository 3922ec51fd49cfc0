namespace Vandrix;

/// <summary>Asks the store about its products.</summary>
public sealed class KyOrvStoreInfo : Singleton<KyOrvStoreInfo>
{
    public static void LoadGoogleProductInfo(List<string> productIdList, Action<List<GoogleProductInfo>> callback) =>
        throw new NotSupportedException();
}
