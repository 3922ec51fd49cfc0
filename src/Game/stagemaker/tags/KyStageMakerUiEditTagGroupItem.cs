/*
 * Carries what a category panel needs to fill its list: the category record, the view that taps go
 * to, and the ids chosen at that moment.
 */
namespace Vandrix;

/// <summary>A category of tags.</summary>
public sealed class KyStageMakerUiEditTagGroupItem(
    KyMasterDataStageMakerTagCategoryLRecord tagCategoryLRecord, KyStageMakerUiEditTagView editTagView, int[] selectedTagIds)
{
    public KyMasterDataStageMakerTagCategoryLRecord TagCategoryLRecord { get; } = tagCategoryLRecord;
    public KyStageMakerUiEditTagView EditTagView { get; } = editTagView;
    public int[] SelectedTagIds { get; } = selectedTagIds;
}
