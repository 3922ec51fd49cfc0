/*
 * Draws one slot of the bar as either a piece or the action. SetData shows the half that fits the
 * slot's type, hides the other, sets the size and hands the data on. CancelDrag and IsFlicking go
 * to the flick button of the half in use, so they rely on the Item that SetData keeps.
 */
using Main.Common;
using static Vandrix.KyStageMakerUiUseStageItemItem;

namespace Vandrix;

/// <summary>A slot of the bar, which shows a piece or the action.</summary>
public sealed class KyStageMakerUiUseStageItemComponent : FixedListPanelComponent<KyStageMakerUiUseStageItemItem>
{
    [TemplateField(Required = true)] public LayoutElement m_layout = null!;
    public float m_materialItemSize = 180, m_actionItemSize = 280;
    [TemplateField(Required = true)] public KyStageMakerUiUseStageItemMaterial m_itemMaterial = null!;
    [TemplateField(Required = true)] public KyStageMakerUiUseStageItemAction m_itemAction = null!;

    /// <summary>On a slot with a piece.</summary>
    [TemplateField(Required = true)] public KeyCap m_keyCap = null!;

    /// <summary>They point to where the slot can be flicked.</summary>
    public Tweener[] m_arrowTweeners = [];

    private KyStageMakerUiUpDownFlickButton FlickButton =>
        Item.Type == ButtonType.Material ? m_itemMaterial.FlickButton : m_itemAction.FlickButton;

    public override void SetData(KyStageMakerUiUseStageItemItem item)
    {
        Item = item;
        KyGameUtility.PlayTweenListBegining(m_arrowTweeners, true);
        bool isMaterial = item.Type == ButtonType.Material;
        m_itemMaterial.SceneObject.SetActive(isMaterial);
        m_itemAction.SceneObject.SetActive(!isMaterial);
        m_layout.MinWidth = m_layout.MinHeight = isMaterial ? m_materialItemSize : m_actionItemSize;
        // Commands follow the slot number: slot 0 gets Card1, slot 2 the value two after it. The
        // command values for the slots must therefore stand in a row.
        if (isMaterial) m_keyCap.m_command = Command.Card1 + item.SlotIndex;
        if (isMaterial) m_itemMaterial.SetData(item, disposables);
        else m_itemAction.SetData(item);
    }

    public void CancelDrag() => FlickButton.CancelDrag();

    /// <summary>
    /// None and Select both count as not flicking, so a slot in the Select state does not hold up
    /// onSelect of the pieces.
    /// </summary>
    public bool IsFlicking()
    {
        KyGuiUpDownFlickHelper tracker = FlickButton.FlickHelper;
        return !tracker.IsMatchFlickState(KyGuiUpDownFlickHelper.FlickState.None)
            && !tracker.IsMatchFlickState(KyGuiUpDownFlickHelper.FlickState.Select);
    }
}
