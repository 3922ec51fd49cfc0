namespace Main.Windows;

/// <summary>Asks the player to choose between two buttons, each of which does something of its own.</summary>
public sealed class ConfirmSelectDialog : BaseWindow<ConfirmSelectDialog.Setting>
{
    public TextLabel m_txtTitle = null!, m_txtMessage = null!, m_txtLeftButton = null!, m_txtRightButton = null!;
    public Button m_btnLeft = null!, m_btnRight = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_btnLeft.Click.Add(() => Choose(item.LeftButtonCallback));
        m_btnRight.Click.Add(() => Choose(item.RightButtonCallback));
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Setting item)
    {
        m_txtTitle.Text = item.Title;
        m_txtMessage.Text = item.Message;
        m_txtLeftButton.Text = item.LeftButtonText;
        m_txtRightButton.Text = item.RightButtonText;
    }

    private void Choose(Action? callback)
    {
        callback?.Invoke();
        Close();
    }

    /// <summary>What the dialog says, and what its buttons do before it closes.</summary>
    public sealed record Setting(string Title, string Message, string LeftButtonText, string RightButtonText)
    {
        public Action? LeftButtonCallback { get; init; }
        public Action? RightButtonCallback { get; init; }
    }
}
