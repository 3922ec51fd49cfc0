using Main.Common;

namespace Vandrix;

/// <summary>The tags of a stage, side by side in two lines.</summary>
public sealed class KyStageMakerUiTagList : CustomTileView<KyStageMakerUiTagComponent, KyStageMakerUiTagItem>
{
    /// <summary>Hidden while there is nothing to show.</summary>
    public SceneObject? emptyHiddenObject;

    /// <summary>Empty places are shown too.</summary>
    public bool isFillInEmpty;

    public static bool CanAddItem(KyMasterDataStageMakerTagRecord? tagRecord, bool isFillInEmpty) => tagRecord is not null || isFillInEmpty;

    /// <param name="tagIds">0 for an empty place</param>
    /// <param name="onClickItem">gets the place; none: the tags are only looked at</param>
    public void SetData(int[] tagIds, Action<int>? onClickItem)
    {
        if (emptyHiddenObject != null) emptyHiddenObject.SetActive(isFillInEmpty || Array.Exists(tagIds, static id => id > 0));
        List<KyStageMakerUiTagItem> items = [];
        int cost = 0;
        foreach ((int place, int id) in tagIds.Index())
        {
            KyMasterDataStageMakerTagRecord? tag = KyMasterDataStageMakerTag.Instance.GetRecordById(id);
            if (!CanAddItem(tag, isFillInEmpty)) continue;
            items.Add(new(tag, onClickItem, place, isHide: cost >= KyStageMakerDefine.TAG_MAX_COST));
            cost += tag?.Cost ?? 1;
        }
        DataSource.Refill(items);
    }

    /// <summary>The same places with other tags.</summary>
    public void UpdateData(int[] selectedTagIds)
    {
        int cost = 0;
        for (int place = 0; place < DataSource.Count; place++)
        {
            KyStageMakerUiTagItem item = DataSource[place];
            item.TagRecord = KyMasterDataStageMakerTag.Instance.GetRecordById(selectedTagIds[place]);
            cost += item.TagRecord?.Cost ?? 1;
            item.IsHide = cost > KyStageMakerDefine.TAG_MAX_COST;
        }
        UpdateItems();
    }
}
