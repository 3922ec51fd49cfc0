namespace Vandrix;

/// <summary>Opens the config menu in a battle, and keeps the chat out of its way.</summary>
public sealed class KyBattleGuiMenuButton : Component
{
    private bool m_isOpen;

    public void OnButtonMenu()
    {
        KyConfigMenueWindow.Open();
        KyBattleGuiChatManager.SetIsShowTriggerAll(false);
        KyBattleGuiChatManager.CloseStampWindow();
        m_isOpen = true;
    }

    protected override void StartStep()
    {
        if (KyBattleController.IsTutorial()) SceneObject.SetActive(false);
    }

    /// <summary>After the frame's steps, in which a dialog over the menu has taken the back key.</summary>
    protected override void AfterFrameStep()
    {
        if (!m_isOpen) return;
        if (!KyConfigMenueWindow.IsOpen())
        {
            KyBattleGuiChatManager.SetIsShowTriggerAll(true);
            m_isOpen = false;
        }
        else if (Bindings.Take(Command.Back) || Bindings.Take(Command.Menu)) KyConfigMenueWindow.Close();
    }
}
