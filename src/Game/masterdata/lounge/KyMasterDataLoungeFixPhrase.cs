/*
 * Parses the fixed lounge phrases from json and offers them only as a whole list, in the order of
 * recordList, with no lookup by id.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The phrases that players can say in a lounge without typing.</summary>
public sealed class KyMasterDataLoungeFixPhrase : MasterTable<KyMasterDataLoungeFixPhrase, KyMasterDataLoungeFixPhraseList>
{
    /// <summary>
    /// Passes on recordList itself, not a copy made here, so callers should only read it.
    /// </summary>
    public List<KyMasterDataLoungeFixPhraseRecord> GetAllRecord() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Lounge_FixPhrase";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataLoungeFixPhraseList : MasterList<KyMasterDataLoungeFixPhraseRecord>;

public sealed class KyMasterDataLoungeFixPhraseRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int fix_phrase;
}
