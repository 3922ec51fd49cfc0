/*
 * Pairs a tag record with the view that handles its taps and a chosen flag, which the row updates
 * when marked.
 */
namespace Vandrix;

/// <summary>A tag that can be chosen.</summary>
public sealed class KyStageMakerUiEditTagItem(KyMasterDataStageMakerTagRecord tagRecord, bool isSelected, KyStageMakerUiEditTagView view)
{
    public KyMasterDataStageMakerTagRecord TagRecord { get; } = tagRecord;
    public bool IsSelected { get; set; } = isSelected;
    public KyStageMakerUiEditTagView View { get; } = view;
}
