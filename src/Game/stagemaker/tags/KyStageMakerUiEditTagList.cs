using Main.Common;

namespace Vandrix;

/// <summary>The tags of one category.</summary>
public sealed class KyStageMakerUiEditTagList : CustomTileView<KyStageMakerUiEditTagComponent, KyStageMakerUiEditTagItem>
{
    /// <summary>Of all the category's tags.</summary>
    public float m_cardInfoSizeHeight { get; private set; }

    /// <param name="finishHandler">called a frame later, when the height is known</param>
    public void SetData(
        int[] selectedTagIds,
        KyStageMakerUiEditTagView view,
        KyMasterDataStageMakerTagCategoryLRecord largeCategory,
        Action<KyStageMakerUiEditTagList> finishHandler)
    {
        DataSource.Refill(KyMasterDataStageMakerTag.Instance.GetList()
            .Where(tag => tag.Cost == largeCategory.cost)
            .OrderBy(static tag => tag.display_order)
            .Select(tag => new KyStageMakerUiEditTagItem(tag, selectedTagIds.Contains(tag.id), view)));
        Streams.NextFrame().Subscribe(_ =>
        {
            Canvas.LayOutNow();         // the first time the tags have only just been made
            m_cardInfoSizeHeight = ((RectTransform)Transform).Rect.Height;
            finishHandler(this);
        }).BindTo(this);
    }
}
