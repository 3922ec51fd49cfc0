/*
 * Holds the tags of posts and tells those for searching from those for writing. GetFilterRecords
 * returns the table's own list, while GetSelectableRecords builds a new one at each call. Lookups
 * by id go through the index of the list class.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The tags of posts.</summary>
public sealed class KyMasterDataExItemTweetTag : MasterTable<KyMasterDataExItemTweetTag, KyMasterDataExItemTweetTagList>
{
    /// <summary>What posts can be searched by: all tags.</summary>
    public List<KyMasterDataExItemTweetTagRecord> GetFilterRecords() => Rows.recordList;

    /// <summary>What players can give their posts.</summary>
    public List<KyMasterDataExItemTweetTagRecord> GetSelectableRecords() => Rows.recordList.FindAll(static row => row.IsSelectable);

    /// <summary>
    /// Searches all tags, so a post can still show one that is no longer selectable.
    /// </summary>
    public KyMasterDataExItemTweetTagRecord? GetRecordById(int id) => Rows.Find(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_Tweet_Tag";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemTweetTagList : MasterList<KyMasterDataExItemTweetTagRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemTweetTagRecord> m_byId = new(static row => row.id);

    public KyMasterDataExItemTweetTagRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataExItemTweetTagRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_EXITEM_ID), "TWEET_TAG_ID_")] public int id;
    [Flag] public int selectable;
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int text_id;

    public bool IsSelectable => selectable != 0;
    /// <summary>
    /// Looked up at each read and not kept, because text groups can be released and loaded again.
    /// ViewText passes it to TX_TWEET_TAG_FORMAT as argument {0}.
    /// </summary>
    public string Text => KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, text_id);

    /// <summary>As it stands in a post.</summary>
    public string ViewText => string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TWEET_TAG_FORMAT), Text);
}
