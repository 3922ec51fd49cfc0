using Main.Common;

namespace Vandrix;

/// <summary>A category of tags that unfolds below its heading.</summary>
public sealed class KyStageMakerUiEditTagGroupComponent : FoldingGroup
{
    public KyStageMakerUiEditTagList editTagList = null!;

    public KyStageMakerUiEditTagGroupItem Item { get; private set; } = null!;

    /// <param name="finishHandler">called when the group has its size</param>
    public void SetData(KyStageMakerUiEditTagGroupItem item, Action<KyStageMakerUiEditTagGroupComponent> finishHandler)
    {
        Item = item;
        labelText.Text = item.TagCategoryLRecord.Text;
        editTagList.SetData(item.SelectedTagIds, item.EditTagView, item.TagCategoryLRecord, list =>
        {
            SetContentHeight(list.m_cardInfoSizeHeight);
            finishHandler(this);
            SceneObject.SetActive(list.DataSource.Count > 0);
        });
    }
}
