namespace Main;

/// <summary>The looks of one of the footer's buttons: chosen, waiting, or locked.</summary>
public sealed class FooterButton : Component
{
    public SceneObject m_chosen = null!, m_lock = null!;
    public CanvasGroup m_face = null!;

    public void Show(bool isChosen, bool leadsOn)
    {
        m_chosen.SetActive(isChosen);
        m_lock.SetActive(!leadsOn);
        m_face.Alpha = leadsOn ? 1 : 0.4f;
    }
}
