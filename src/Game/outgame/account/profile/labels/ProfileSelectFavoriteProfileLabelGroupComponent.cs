/*
 * Fills one foldable panel with a heading and the labels of its group. The list reports back a
 * frame later, and only then can the panel set its content height.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>A group of labels that unfolds below its heading.</summary>
public sealed class ProfileSelectFavoriteProfileLabelGroupComponent : FoldingGroup
{
    public ProfileSelectFavoriteProfileLabelList profileSelectFavoriteProfileLabelList = null!;
    public FlowLayout labelListLayout = null!;

    public ProfileSelectFavoriteProfileLabelGroupItem Item { get; private set; } = null!;

    /// <param name="finishHandler">called when the group has its size</param>
    public void SetData(
        ProfileSelectFavoriteProfileLabelGroupItem item, Action<ProfileSelectFavoriteProfileLabelGroupComponent> finishHandler)
    {
        Item = item;
        labelText.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.EXITEM, item.ProfileLabelL.text_id);
        // Only is_one_line 1 gives the fixed column rule; other values let the columns adapt.
        labelListLayout.CompactRule = item.ProfileLabelL.is_one_line == 1 ? CompactRule.MaxColumnCount : CompactRule.Flexible;
        profileSelectFavoriteProfileLabelList.SetData(item.SelectedProfileLabelNoList, item.View, item.ProfileLabelL.id, list =>
        {
            SetContentHeight(list.m_cardInfoSizeHeight);
            finishHandler(this);
            // An empty group is hidden only after finishHandler has run, so it too is counted by
            // the group list, which waits for all groups.
            SceneObject.SetActive(list.DataSource.Count > 0);
        });
    }
}
