using Main.Common;

namespace Vandrix;

/// <summary>The ranking's stages as the server has ordered them. The first three places have rows of their own.</summary>
public sealed class KyStageMakerUiRankingList : CustomListViewHeight<KyStageMakerUiRankingComponent, KyStageMakerUiRankingItem>
{
    /// <summary>Tells that there is none.</summary>
    public SceneObject m_nothing = null!;

    public void SetData(List<KyStageMakerUiRankingItem> itemList)
    {
        foreach (KyStageMakerUiRankingItem item in itemList) item.Height = DefaultItem.HeightOf(item);
        DataSource.Refill(itemList);
        m_nothing.SetActive(DataSource.Count == 0);
    }

    /// <summary>The player has deleted the stage.</summary>
    public void syncStageDelete(int stageId)
    {
        DataSource.BeginUpdate();
        for (int i = DataSource.Count - 1; i >= 0; i--)
            if (DataSource[i] is { IsOwnStage: true } item && item.RankingInfo.customStageId == stageId) DataSource.RemoveAt(i);
        DataSource.EndUpdate();
        m_nothing.SetActive(DataSource.Count == 0);
    }

    /// <summary>Items know their heights.</summary>
    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }
}
