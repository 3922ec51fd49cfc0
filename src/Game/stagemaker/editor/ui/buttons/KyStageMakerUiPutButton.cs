/*
 * Passes a click on to the hero, unless the carried piece is the eraser.
 */
namespace Vandrix;

/// <summary>Puts the piece that the builder carries.</summary>
public sealed class KyStageMakerUiPutButton : Singleton<KyStageMakerUiPutButton>
{
    private const float DebugHeight = 900;

    [TemplateField(Required = true)] public Button m_btnPut = null!;
    private ScreenCorner m_anchorPreset = ScreenCorner.BottomRight;

    public void DebugChangeSide() => m_anchorPreset = m_anchorPreset.Switch((RectTransform)Transform, DebugHeight);

    protected override void StartStep() => m_btnPut.Click.AsObservable().Subscribe(static _ => Put()).BindTo(this);

    private static void Put()
    {
        // PutStageItem would erase with the eraser in hand, so this button does nothing then. With
        // nothing carried the call still goes to the hero.
        KyStageMakerStageItemBase? carried = KyStageMakerActiveStageItem.Instance.SelectedObject;
        if (carried == null || !carried.isEraser) StageMakerBuilder.PutStageItem();
    }
}
