namespace Main;

/// <summary>The looks of one of the footer's buttons: chosen, waiting, or locked.</summary>
public sealed class FooterButton : Component
{
    public SceneObject m_chosen = null!, m_lock = null!;
    public CanvasGroup m_face = null!;

    /// <summary>A scene that the button opens, in place of a screen of the home.</summary>
    public string m_scene = "";

    public bool LeadsToScene => m_scene.Length > 0;

    public void Show(bool isChosen, bool leadsOn)
    {
        m_chosen.SetActive(isChosen);
        m_lock.SetActive(!leadsOn);
        m_face.Alpha = leadsOn ? 1 : 0.4f;
    }

    protected override void StartStep()
    {
        if (LeadsToScene) GetComponent<Button>()!.OnClickUnique(_ => OpenScene()).BindTo(this);
    }

    private void OpenScene()
    {
        Common.MainContentViewManager.Instance.SetBlocking(true);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(m_scene, isShowTips: false);
    }
}
