namespace Boot;

/// <summary>
/// For the scenes to try things in: opens the picture, and leads back to the boot scene by its button and by the back key.
/// </summary>
public sealed class WayBack : Component
{
    public Button m_button = null!;

    protected override void StartStep()
    {
        m_button.Click.Add(Leave);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
    }

    protected override void FrameStep()
    {
        if (Bindings.Take(Command.Back) && m_button.IsInteractable) Leave();
    }

    private void Leave()
    {
        m_button.Interactable = false;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Boot, isShowTips: false);
    }
}
