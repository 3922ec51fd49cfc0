using Main.Battle;

namespace Main.Windows;

/// <summary>A number pad for a password. The answer is its digits; an empty one means none.</summary>
public sealed class InputPassword : BaseWindowCallback<InputPassword.Info, string>
{
    public TextLabel m_txtTitle = null!, m_txtNotice = null!;

    /// <summary>Each lies in a place of its own, which is hidden when the password is shorter.</summary>
    public TextLabel[] m_txtInputPass = [];

    /// <summary>By their digits.</summary>
    public Button[] m_btnInput = [];
    public Button m_btnClear = null!, m_btnSubmit = null!;

    private readonly DigitQueue m_inputPassword = new();

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        foreach ((int digit, Button button) in m_btnInput.Index()) button.Click.Add(() => Type(digit));
        m_btnClear.Click.Add(() => Reset(""));
        m_btnSubmit.Click.Add(Submit);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Info item)
    {
        m_txtTitle.Text = item.Title;
        foreach ((int index, TextLabel digit) in m_txtInputPass.Index())
            digit.Transform.Parent!.SceneObject.SetActive(index < item.NumDigits);
        m_txtNotice.Text = item.Notice ?? "";
        m_txtNotice.SceneObject.SetActive(m_txtNotice.Text.Length > 0);
        Reset(item.Password ?? "");
    }

    private void Reset(string digits)
    {
        m_inputPassword.Reset(item.NumDigits, digits);
        Refresh();
    }

    private void Type(int digit)
    {
        m_inputPassword.Type(digit);
        Refresh();
    }

    private void Refresh()
    {
        m_inputPassword.ShowOn(m_txtInputPass);
        m_btnSubmit.Interactable = m_inputPassword.Text.Length == 0 || m_inputPassword.IsFull || !item.IsNeedAllInput;
    }

    /// <summary>Who waits for the window's end waits for a password that was not given.</summary>
    private void Submit()
    {
        DropCloseDelegate();
        DoSubmitDelegate(m_inputPassword.Text);
        Close();
    }

    /// <summary>What is asked for.</summary>
    /// <param name="password">stands there at first</param>
    /// <param name="title">empty: the usual one</param>
    public sealed class Info(string? password, string? notice, string? title, int numDigits)
    {
        public string? Password { get; } = password;
        public string? Notice { get; } = notice;
        public string Title { get; } =
            string.IsNullOrEmpty(title) ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_INPUT_PASSWORD_TITLE) : title;
        public int NumDigits { get; } = numDigits;
        public bool IsNeedAllInput { get; init; } = true;
    }
}
