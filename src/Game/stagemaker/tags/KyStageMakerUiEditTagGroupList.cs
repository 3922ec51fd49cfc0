/*
 * Spreads the tag categories, in display order, over the panels found below it at creation, and
 * hides the panels left over. Each panel reports back once its height is known. One frame after
 * the last report a search unfolds the panels, the first time only, while an edit leaves them as
 * they are.
 */
namespace Vandrix;

/// <summary>All categories of tags. Its template has as many panels as there can be categories.</summary>
public sealed class KyStageMakerUiEditTagGroupList : Component
{
    /// <summary>Those on the objects below.</summary>
    [NotInTemplate] public KyStageMakerUiEditTagGroupComponent[] groupComponents = [];

    /// <summary>Who searches for the first time sees all tags.</summary>
    private bool m_isInitialOpened;

    public void SetData(int[] selectedTagIds, KyStageMakerUiEditTagView view)
    {
        KyMasterDataStageMakerTagCategoryLRecord[] categories =
            [.. KyMasterDataStageMakerTagCategoryL.Instance.GetList().OrderBy(static category => category.display_order)];
        // Reports still due. This relies on a panel for each category: with 5 categories and 4
        // panels it would stop at 1, and nothing would unfold.
        int waiting = categories.Length;
        foreach ((int index, KyStageMakerUiEditTagGroupComponent panel) in groupComponents.Index())
        {
            panel.SceneObject.SetActive(index < categories.Length);
            if (index >= categories.Length) continue;
            panel.SetData(new(categories[index], view, selectedTagIds), _ =>
            {
                if (--waiting == 0) Streams.NextFrame().Subscribe(_ => OpenForSearch(view)).BindTo(this);
            });
        }
    }

    protected override void CreationStep() =>
        groupComponents = GetComponentsInChildren<KyStageMakerUiEditTagGroupComponent>(includeInactive: true);

    private void OpenForSearch(KyStageMakerUiEditTagView view)
    {
        // Only a search sets the flag, so an edit that comes first does not use up the unfolding.
        if (m_isInitialOpened || view.ViewMode != KyStageMakerUiEditTagView.Mode.Search) return;
        m_isInitialOpened = true;
        foreach (KyStageMakerUiEditTagGroupComponent panel in groupComponents) panel.OpenCategory();
    }
}
