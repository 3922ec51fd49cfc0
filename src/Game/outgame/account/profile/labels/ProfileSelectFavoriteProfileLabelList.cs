/*
 * Lists the labels of one large category that the player may use, then measures itself in the next
 * frame and reports to the caller. The group's panel takes its content height from that measure.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.Profile;

/// <summary>The labels of one group.</summary>
public sealed class ProfileSelectFavoriteProfileLabelList
    : CustomTileView<ProfileSelectFavoriteProfileLabelComponent, ProfileSelectFavoriteProfileLabelItem>
{
    /// <summary>Of all the group's labels.</summary>
    public float m_cardInfoSizeHeight { get; private set; }

    /// <param name="finishHandler">called a frame later, when the height is known</param>
    public void SetData(
        int[] selectedProfileLabelNoList,
        ProfileSelectFavoriteProfileLabelView view,
        int largeCategoryNo,
        Action<ProfileSelectFavoriteProfileLabelList> finishHandler)
    {
        HashSet<int> owned = [.. ObservableUserData.ProfileLabel.List()];
        // A label belongs here through its middle category; if that record is missing, the
        // comparison with null fails and the label is left out. Labels are ordered by middle
        // category and then by id: ids 5 in category 2, and 9 and 7 in category 1, come out as 7,
        // 9, 5.
        DataSource.Refill(KyMasterDataExItemProfileLabel.GetList()
            .Where(label => KyMasterDataExItemProfileLabelM.GetById(label.category_m)?.category_l == largeCategoryNo)
            .Where(label => label.dist_type == (int)MASTER_EXITEM_ID.PROFILE_LABEL_DIST_INIT || owned.Contains(label.id))
            .OrderBy(static label => label.category_m)
            .ThenBy(static label => label.id)
            .Select(label => new ProfileSelectFavoriteProfileLabelItem(label, selectedProfileLabelNoList.Contains(label.id), view)));
        Streams.NextFrame().Subscribe(_ =>
        {
            // Read a frame after the refill, so that the new cells have been laid out.
            m_cardInfoSizeHeight = ((RectTransform)Transform).Rect.Height;
            finishHandler(this);
        }).BindTo(this);
    }
}
