namespace Vandrix;

/// <summary>The texts that players read.</summary>
public sealed class KyMasterDataText : Singleton<KyMasterDataText>
{
    public static bool IsTextReady(TEXT_GROUP_INDEX aGroupId) => IsValid ? throw new NotSupportedException() : false;

    /// <param name="aTextId">the hash of the text's name</param>
    public static string GetText(TEXT_GROUP_INDEX aGroupId, int aTextId) => IsValid ? throw new NotSupportedException() : "KyTextMaster is not created.";
}
