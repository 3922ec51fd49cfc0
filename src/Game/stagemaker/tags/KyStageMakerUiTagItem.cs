namespace Vandrix;

/// <summary>A place in a row of tags.</summary>
public sealed class KyStageMakerUiTagItem(
    KyMasterDataStageMakerTagRecord? tagRecord, Action<int>? onClick, int selectedTagIndex, bool isHide)
{
    /// <summary>None: the place is empty.</summary>
    public KyMasterDataStageMakerTagRecord? TagRecord { get; set; } = tagRecord;

    /// <summary>Gets the place; none: the tags are only looked at.</summary>
    public Action<int>? OnClick { get; } = onClick;

    public int SelectedTagIndex { get; } = selectedTagIndex;

    /// <summary>It lies beyond the last line.</summary>
    public bool IsHide { get; set; } = isHide;
}
