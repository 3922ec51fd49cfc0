namespace Vandrix;

/// <summary>
/// Lets keyboard and gamepad work the editor's buttons and slots, with a finger each on what a thumb would use. A slot's key taps it; looking
/// up and down flicks the slot of the piece in the builder's hand.
/// </summary>
[StepOrder(-1)]
public sealed class BuilderKeys : Component
{
    /// <summary>Of a flick, in pixels, and how far the stick goes for it.</summary>
    private const float FlickLength = 64, FlickTilt = 0.7f;

    public KeyPress[] m_buttons = [];
    public KyStageMakerUiUseStageItemList m_slots = null!;

    private readonly KeyFinger m_slotFinger = new();
    private bool m_isTilted;

    protected override void FrameStep()
    {
        m_slotFinger.Lift();
        if (KeyControls.IsCovered || !Application.HasFocus)
        {
            foreach (KeyPress button in m_buttons) button.Cancel();
            return;
        }
        foreach (KeyPress button in m_buttons) button.Update();
        UpdateSlots();
    }

    protected override void DisablingStep()
    {
        m_slotFinger.Cancel();
        foreach (KeyPress button in m_buttons) button.Cancel();
    }

    private void UpdateSlots()
    {
        float tilt = Bindings.Tilt;
        bool isFlick = !m_isTilted && MathF.Abs(tilt) > FlickTilt;
        m_isTilted = MathF.Abs(tilt) > FlickTilt;
        foreach (KyStageMakerUiUseStageItemComponent slot in m_slots.components)
        {
            bool isAction = slot.Item.Type == KyStageMakerUiUseStageItemItem.ButtonType.Action;
            Command key = isAction ? Command.BuildTool : Command.Card1 + slot.Item.SlotIndex;
            if (Bindings.WasPressed(key)) Press(slot, isAction ? FlickLength : 0);
            else if (isFlick && slot.Item.IsTarget) Press(slot, MathF.CopySign(FlickLength, tilt));
        }
    }

    /// <param name="flick">how far the finger moves up; it is lifted in the next frame</param>
    private void Press(KyStageMakerUiUseStageItemComponent slot, float flick)
    {
        if (m_slotFinger.Press(slot.Transform, (RectTransform)slot.Transform) && flick != 0) m_slotFinger.MoveTo(new Vector2(0, flick));
    }
}
