/*
 * Hands each click to the active stage item, which does the turning.
 */
namespace Vandrix;

/// <summary>Turns the piece that the builder carries.</summary>
public sealed class KyStageMakerUiRotateButton : Singleton<KyStageMakerUiRotateButton>
{
    [TemplateField(Required = true)] public Button m_btnRotate = null!;

    public void SetEnable(bool isEnable) => m_btnRotate.Interactable = isEnable;

    protected override void CreationStep()
    {
        base.CreationStep();
        // Done at creation and not in StartStep, so that a SetEnable(true) coming between the two
        // is not undone.
        SetEnable(false);
    }

    protected override void StartStep() =>
        m_btnRotate.Click.AsObservable().Subscribe(static _ => KyStageMakerActiveStageItem.Instance.RotationStageItem()).BindTo(this);
}
