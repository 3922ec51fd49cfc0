/*
 * Handles a button whose put and erase faces take turns at the front, with m_currentActionItem
 * naming the front one. One finger owns the button from press to release: moved far enough it
 * turns the button once, otherwise its release taps the front face. Turning to erase remembers the
 * piece under the slot cursor, and turning back looks for that piece in the slots to take it
 * again. OnSelectItem keeps the faces in line with selections reported from elsewhere.
 */
namespace Vandrix;

/// <summary>A button with two faces: a tap puts or erases, a drag off the button turns it round.</summary>
public sealed class KyStageMakerUiActionButton : Singleton<KyStageMakerUiActionButton>, IPointerDown, IPointerUp, IDrag
{
    private const float DebugLeft = -725, DebugRight = -5;

    /// <summary>In pixels.</summary>
    private const float TurnDistance = 30;

    [TemplateField(Required = true)] public Button m_btnAction = null!;
    [TemplateField(Required = true)] public KyStageMakerUiActionButtonItem m_itemPut = null!, m_itemErase = null!;

    private KyStageMakerUiActionButtonItem m_currentActionItem = null!;
    /// <summary>
    /// Null while no finger is on the button; other fingers are ignored until this one is lifted.
    /// </summary>
    private int? m_firstPointerDownId;
    private bool m_isDrag, m_isDebugPosLeft;
    private int m_lastSelectedItemId;

    public enum ActionType { Put, Erase }

    private static KyStageMakerUiUseStageItemWindow Slots => KyStageMakerUiUseStageItemWindow.Instance;

    /// <param name="stageItemMastId">0: the builder has laid the piece down</param>
    public void OnSelectItem(int stageItemMastId)
    {
        if (stageItemMastId != 0)
        {
            m_itemPut.SetEnable(true);
            // Taking a piece while the erase face is in front brings the put face forward.
            if (m_currentActionItem == m_itemErase) Turn(m_itemPut, m_itemErase);
        }
        else if (m_currentActionItem == m_itemPut) m_itemPut.SetEnable(false);
    }

    public void Enable()
    {
        bool isCarrying = KyStageMakerActiveStageItem.Instance.SelectedObject != null;
        // Behind the erase face the put face is always lit; in front it needs something in the
        // hand.
        m_itemPut.SetEnable(m_currentActionItem == m_itemErase || isCarrying);
        m_itemErase.SetEnable(true);
        m_btnAction.Interactable = true;
    }

    public void Disable()
    {
        m_itemPut.SetEnable(false);
        m_itemErase.SetEnable(false);
        m_btnAction.Interactable = false;
    }

    public void DebugChangeSide()
    {
        m_isDebugPosLeft = !m_isDebugPosLeft;
        ((RectTransform)Transform).HangAtLowerRight(m_isDebugPosLeft ? DebugLeft : DebugRight);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (m_firstPointerDownId is null && m_btnAction.Interactable) m_firstPointerDownId = e.PointerId;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (m_firstPointerDownId != e.PointerId) return;
        // A press that has turned the button must not also put or erase when it ends.
        if (!m_isDrag) m_currentActionItem.Tap();
        m_firstPointerDownId = null;
        m_isDrag = false;
    }

    public void OnDrag(PointerEvent e)
    {
        // Measured from where the press began: 30 pixels do nothing, 31 turn the button. Once
        // m_isDrag is set, further movement of the same press does not turn it back.
        if (m_firstPointerDownId != e.PointerId || m_isDrag || Vector2.Distance(e.Position, e.PressPosition) <= TurnDistance) return;
        if (m_currentActionItem == m_itemErase) TurnToPut();
        else TurnToErase();
        m_isDrag = true;
    }

    protected override void StartStep()
    {
        // Nothing is carried at the start, so the put face lies in front but does nothing until a
        // piece is taken.
        m_itemPut.SetEnable(false);
        m_itemErase.SetEnable(true);
        Turn(m_itemPut, m_itemErase);
    }

    private void Turn(KyStageMakerUiActionButtonItem front, KyStageMakerUiActionButtonItem back)
    {
        front.ToFront();
        back.ToBack();
        m_currentActionItem = front;
    }

    private void TurnToPut()
    {
        Turn(m_itemPut, m_itemErase);
        KyStageMakerUiUseStageItemItem? slot = Slots.GetAllSlotInfo().Find(known => known.Holds(m_lastSelectedItemId));
        // The remembered piece may have been swapped out of the slots meanwhile; then there is
        // nothing to put.
        m_itemPut.SetEnable(slot is not null);
        if (slot is not null) Slots.SelectSlot(slot);
        else if (m_lastSelectedItemId == 0) KyStageMakerActiveStageItem.Instance.DeselectStageItem();
        else m_lastSelectedItemId = 0;
    }

    private void TurnToErase()
    {
        Turn(m_itemErase, m_itemPut);
        m_itemPut.SetEnable(true);
        // Read before the eraser is taken and the cursor cleared, because the cursor is what tells
        // which piece was in use. 0 stands for no piece.
        m_lastSelectedItemId = Slots.GetTargetSlotInfo()?.StageItemRecord?.id ?? 0;
        KyStageMakerUiFooterMainMenu.TakeEraser();
        Slots.ClearTargetCursor();
    }
}
