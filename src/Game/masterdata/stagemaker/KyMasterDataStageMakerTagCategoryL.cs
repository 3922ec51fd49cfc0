/*
 * Loads the headings for groups of stage tags, which belong to their tags by an equal cost and not
 * by id, though nothing here joins the two.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The groups of stage tags: each has the tags of one width.</summary>
public sealed class KyMasterDataStageMakerTagCategoryL
    : MasterTable<KyMasterDataStageMakerTagCategoryL, KyMasterDataStageMakerTagCategoryLList>
{
    /// <summary>
    /// The rows as they are in the table; display_order is not applied.
    /// </summary>
    public List<KyMasterDataStageMakerTagCategoryLRecord> GetList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_StageMaker_TagCategoryL";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataStageMakerTagCategoryLList : MasterList<KyMasterDataStageMakerTagCategoryLRecord>;

public sealed class KyMasterDataStageMakerTagCategoryLRecord : MasterRecord
{
    [Id] public int id;
    public int display_order;

    /// <summary>The width of the group's tags.</summary>
    public int cost;

    [TextOf(TEXT_GROUP_INDEX.STAGEMAKER)] public int text;

    /// <summary>
    /// Looked up at each read, so it needs no Initialize as the tags' own texts do.
    /// </summary>
    public string Text => KyMasterDataText.GetText(TEXT_GROUP_INDEX.STAGEMAKER, text);
}
