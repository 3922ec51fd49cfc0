/*
 * Queues the items it is given and shows them once the icon requests started at creation have each
 * ended, well or badly. SetItemList fills the queue, FrameStep waits for the icons, and
 * ShowStackedItems fills the slots, picks the gauge slot and empties the queue, so a list is laid
 * out once. SetGaugeValue then feeds the slot picked last.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>A row of slots for items' icons. The first slot without one shows a gauge.</summary>
public sealed class KyBattleGuiAlchemyItemView : Component
{
    private const int NoSlot = -1;

    private static readonly (MASTER_CARD_ID Item, string Icon)[] ICON_DATA_NAME_PARAMS =
    [
        (HR_ACTION60_1, "ui_Icon_Item_Rado_00"), (HR_ACTION60_2, "ui_Icon_Item_Rado_01"),
        (HR_ACTION60_3, "ui_Icon_Item_Rado_02"), (HR_ACTION60_4, "ui_Icon_Item_Rado_03"),
    ];

    public List<KyBattleGuiAlchemyItemContent> contents = [];

    private readonly Dictionary<MASTER_CARD_ID, Sprite?> cacheSprite = [];
    private readonly List<MASTER_CARD_ID> stackItemList = [];
    private int gaugeSetIndex = NoSlot;

    private bool isLoaded => cacheSprite.Count == ICON_DATA_NAME_PARAMS.Length;

    /// <summary>They show as soon as the icons are there.</summary>
    public void SetItemList(List<MASTER_CARD_ID> itemList)
    {
        stackItemList.Clear();
        stackItemList.AddRange(itemList);
        // An empty list never passes FrameStep's count test, so it is laid out here; it needs no
        // icons to wait for.
        if (itemList.Count == 0) ShowStackedItems();
    }

    public void SetGaugeValue(float value)
    {
        if (gaugeSetIndex != NoSlot) contents[gaugeSetIndex].SetGaugeValue(value);
    }

    public void SetContentActive(bool isActive)
    {
        foreach (KyBattleGuiAlchemyItemContent slot in contents) slot.SceneObject.SetActive(isActive);
    }

    protected override void CreationStep()
    {
        foreach ((MASTER_CARD_ID item, string icon) in ICON_DATA_NAME_PARAMS)
        {
            // A failed load is stored as null because isLoaded counts entries; without that, one
            // missing icon would hold the lists back for good.
            YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>("Battle/UI/Icon/" + icon, true)
                .Subscribe(sprite => cacheSprite[item] = sprite, _ => cacheSprite[item] = null)
                .BindTo(this);
        }
    }

    protected override void FrameStep()
    {
        if (isLoaded && stackItemList.Count > 0) ShowStackedItems();
    }

    private void ShowStackedItems()
    {
        gaugeSetIndex = NoSlot;
        for (int i = 0; i < contents.Count; i++)
        {
            // Two items in four slots: 0 and 1 get icons, 2 and 3 are emptied, and 2 takes the
            // gauge. An item whose icon failed counts as an empty slot.
            Sprite? icon = i < stackItemList.Count ? cacheSprite.GetValueOrDefault(stackItemList[i]) : null;
            contents[i].SetSprite(icon);
            if (icon != null) continue;
            contents[i].SetGaugeValue(0);
            if (gaugeSetIndex == NoSlot) gaugeSetIndex = i;
        }
        stackItemList.Clear();
    }
}
