/*
 * Spreads the label groups over the panels found below this object, one each in list order, and
 * hides the panels left over. When the last group has reported its height, the canvas is laid out
 * once for all of them.
 */
namespace Main.Account.Profile;

/// <summary>All groups of labels. Its template has as many panels as there can be groups.</summary>
public sealed class ProfileSelectFavoriteProfileLabelGroupList : Component
{
    /// <summary>Those on the objects below.</summary>
    [NotInTemplate] public ProfileSelectFavoriteProfileLabelGroupComponent[] groupComponents = [];

    public void SetData(int[] selectedProfileLabelNoList, ProfileSelectFavoriteProfileLabelView view)
    {
        List<KyMasterDataExItemProfileLabelLRecord> groups = KyMasterDataExItemProfileLabelL.GetList();
        // Counts the groups still to report, so it reaches 0 only if each group has a panel. With
        // 3 groups, the third report takes it from 1 to 0.
        int waiting = groups.Count;
        foreach ((int index, ProfileSelectFavoriteProfileLabelGroupComponent panel) in groupComponents.Index())
        {
            panel.SceneObject.SetActive(index < groups.Count);
            if (index >= groups.Count) continue;
            panel.SetData(new(groups[index], view, selectedProfileLabelNoList), _ =>
            {
                // The reporting panel may still hide itself after this callback, so the layout
                // waits for the next frame.
                if (--waiting == 0) Streams.NextFrame().Subscribe(static _ => Canvas.LayOutNow()).BindTo(view);
            });
        }
    }

    protected override void CreationStep() =>
        groupComponents = GetComponentsInChildren<ProfileSelectFavoriteProfileLabelGroupComponent>(includeInactive: true);
}
