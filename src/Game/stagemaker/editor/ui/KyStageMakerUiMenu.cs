namespace Vandrix;

/// <summary>Leads from the editor to its settings and to the backgrounds.</summary>
public sealed class KyStageMakerUiMenu : Component
{
    [TemplateField(Required = true)] public Button m_btnMenu = null!, m_btnMaterial = null!;

    protected override void StartStep()
    {
        m_btnMenu.OnClickUniqueAsObservable().Subscribe(static _ => KyConfigMenueWindow.Open()).BindTo(this);
        m_btnMaterial.OnClickUniqueAsObservable().Subscribe(static _ => KyStageMakerUiStageItemWindow.Instance.Open()).BindTo(this);
    }

    protected override void FrameStep()
    {
        if (KyConfigMenueWindow.IsOpen() && Bindings.Take(Command.Back)) KyConfigMenueWindow.Close();
    }
}
