using Main.Common;

namespace Vandrix;

/// <summary>Published stages, one below the other.</summary>
public sealed class KyStageMakerUiSelectPublishStageList
    : CustomListViewHeight<KyStageMakerUiSelectPublishStageComponent, KyStageMakerUiSelectPublishStageItem>
{
    /// <summary>Tells that there is none.</summary>
    public SceneObject m_nothing = null!;

    public void SetData(List<KyStageMakerUiSelectPublishStageItem> itemList)
    {
        foreach (KyStageMakerUiSelectPublishStageItem item in itemList)
        {
            item.ParentList = this;
            item.Height = DefaultItem.HeightOf(item);
        }
        DataSource.Refill(itemList);
        m_nothing.SetActive(DataSource.Count == 0);
    }

    /// <summary>The player has deleted the stage, or keeps it no longer. Lists of other players' stages go on showing it.</summary>
    public void syncStageDelete(int stageId)
    {
        DataSource.BeginUpdate();
        for (int i = DataSource.Count - 1; i >= 0; i--)
        {
            KyStageMakerUiSelectPublishStageItem item = DataSource[i];
            bool isOwnList = item.IsOwnStage || item.TransitionSrc == KyStageMakerUiSelectPublishStageItem.TransitionSource.SavedStageList;
            if (item.StageId == stageId && isOwnList && !item.IsDeleted) DataSource.RemoveAt(i);
        }
        DataSource.EndUpdate();
        m_nothing.SetActive(DataSource.Count == 0);
    }

    /// <summary>The stage has other tags, which may take another number of lines.</summary>
    public void onChangeTag(KyStageMakerUiSelectPublishStageItem item)
    {
        DataSource.BeginUpdate();
        item.TagLineCount = -1;
        item.Height = DefaultItem.HeightOf(item);
        UpdateItems();
        DataSource.EndUpdate();
    }

    /// <summary>Items know their heights.</summary>
    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }
}
