/*
 * Switches the erase button on and off and passes an erase on to the hero.
 */
namespace Vandrix;

/// <summary>Takes away what the eraser points at.</summary>
public sealed class KyStageMakerUiEraseButton : Singleton<KyStageMakerUiEraseButton>
{
    private const float DebugHeight = 700;

    [TemplateField(Required = true)] public Button m_btnErase = null!;
    private ScreenCorner m_anchorPreset = ScreenCorner.BottomRight;

    public void SetEnable(bool isEnable) => m_btnErase.Interactable = isEnable;
    /// <summary>
    /// Erasing takes the same road as putting: with the eraser carried, the hero's PutStageItem
    /// takes away.
    /// </summary>
    public void Erase() => StageMakerBuilder.PutStageItem();
    public void DebugChangeSide() => m_anchorPreset = m_anchorPreset.Switch((RectTransform)Transform, DebugHeight);
}
