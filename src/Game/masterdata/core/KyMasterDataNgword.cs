using Main;

namespace Vandrix;

/// <summary>Words that must not be shown in what players write.</summary>
public sealed class KyMasterDataNgword : MasterTable<KyMasterDataNgword, KyMasterDataNgwordList>
{
    /// <summary>
    /// Whether the text passed: an empty one does not, nor one with a banned word. Such a text comes back masked and without
    /// its spaces, which cannot hide a word.
    /// </summary>
    /// <param name="isCheckInvalidChar">also takes out characters that players' texts must not hold</param>
    public bool CheckWord(ref string str, bool isCheckInvalidChar)
    {
        if (string.IsNullOrEmpty(str)) return false;
        if (isCheckInvalidChar) MainUtility.ExcludeInvalidChar(ref str);
        return Rows.CheckWord(ref str);
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Ngword";
}

public sealed class KyMasterDataNgwordList : MasterList<KyMasterDataNgwordRecord>
{
    /// <summary>Whether the text shows anything and holds no banned word. Otherwise it comes back masked.</summary>
    public bool CheckWord(ref string str)
    {
        string text = MainUtility.IsBlank(str) ? "" : string.Concat(str.Where(static c => !char.IsWhiteSpace(c)));
        bool isClean = text.Length > 0;
        foreach (KyMasterDataNgwordRecord row in recordList)
        {
            if (row.word.Length == 0 || !text.Contains(row.word, StringComparison.Ordinal)) continue;
            text = text.Replace(row.word, "*", StringComparison.Ordinal);
            isClean = false;
        }
        if (!isClean) str = text;
        return isClean;
    }
}

public sealed class KyMasterDataNgwordRecord : MasterRecord
{
    /// <summary>Capital letters count, and spaces are taken out of the text before it is compared.</summary>
    [Id] public string word = "";
}
