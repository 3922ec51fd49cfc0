namespace Vandrix;

/// <summary>Words that must not be shown in what players write.</summary>
public sealed class KyMasterDataNgword : Singleton<KyMasterDataNgword>
{
    /// <summary>Whether the text passed. It comes back masked if it did not.</summary>
    public bool CheckWord(ref string str, bool isCheckInvalidChar) => throw new NotSupportedException();
}
