namespace Vandrix;

/// <summary>
/// A keyboard on the screen: whoever holds a gamepad writes with it, where the system has none of its own. It comes with the field
/// that he opens, shows what stands there, and goes with it, or when somebody types on a real one.
/// </summary>
public sealed class ScreenKeyboard : Component
{
    private const int SignsPage = 2;

    /// <summary>A key for each character, row by row: small letters, capitals, signs.</summary>
    private static readonly string[] s_pages =
    [
        "1234567890qwertyuiopasdfghjkl'zxcvbnm,.-",
        "1234567890QWERTYUIOPASDFGHJKL\"ZXCVBNM!?_",
        "1234567890@#$%&*+=/\\()[]{}<>~^!?.,:;'\"-_",
    ];

    public SceneObject m_board = null!;

    /// <summary>Each holds ten keys.</summary>
    public Transform[] m_rows = [];
    public Button m_shift = null!, m_signs = null!, m_space = null!, m_line = null!, m_erase = null!, m_done = null!;
    public TextLabel m_text = null!, m_signsText = null!;
    public KeyPress[] m_buttons = [];

    private readonly List<TextLabel> m_keys = [];
    private InputField? m_field;
    private int m_page;

    protected override void CreationStep()
    {
        foreach (Transform row in m_rows)
            foreach (Button key in row.SceneObject.GetComponentsInChildren<Button>(includeInactive: true))
            {
                var label = key.GetComponentsInChildren<TextLabel>(includeInactive: true)[0];
                m_keys.Add(label);
                key.Click.Add(() => Type(label.Text));
            }
        m_shift.Click.Add(() => ShowPage(m_page == 1 ? 0 : 1));
        m_signs.Click.Add(() => ShowPage(m_page == SignsPage ? 0 : SignsPage));
        m_space.Click.Add(() => Type(" "));
        m_line.Click.Add(() => Type("\n"));
        m_erase.Click.Add(() => Edit(static field => field.Erase()));
        m_done.Click.Add(() => Edit(static field => field.Deactivate()));
        ShowPage(0);
        m_board.SetActive(false);
    }

    protected override void FrameStep()
    {
        InputField? field = InputField.Focused;
        bool isAsked = field == m_field || (Input.Device == InputDevice.Gamepad && !Application.Machine.HasScreenKeyboard);
        bool isWanted = field != null && isAsked && Input.Text.Length == 0;
        if (isWanted != m_board.ActiveSelf) Open(isWanted ? field : null);
        if (m_field == null) return;
        foreach (KeyPress button in m_buttons) button.Update();
        ShowText(m_field.Text);
    }

    protected override void DisablingStep() => Open(null);

    private void Open(InputField? field)
    {
        m_field = field;
        InputField.Keyboard = field == null ? null : Transform;
        m_board.SetActive(field != null);
        foreach (KeyPress button in m_buttons) button.Cancel();
        if (field == null) return;
        m_line.SceneObject.SetActive(field.MultiLine);
        ShowPage(0);
    }

    private void ShowPage(int page)
    {
        m_page = page;
        for (int i = 0; i < m_keys.Count; i++) m_keys[i].Text = s_pages[page][i].ToString();
        m_signsText.Text = page == SignsPage ? "abc" : "#+=";
    }

    private void Edit(Action<InputField> change)
    {
        if (m_field != null) change(m_field);
    }

    /// <summary>A capital is wanted once, as a rule.</summary>
    private void Type(string text)
    {
        Edit(field => field.Write(text));
        if (m_page == 1) ShowPage(0);
    }

    /// <summary>The last line, and of a long one its end.</summary>
    private void ShowText(string text)
    {
        string line = text[(text.LastIndexOf('\n') + 1)..];
        if (m_text.Text == line) return;
        m_text.Text = line;
        m_text.Align = m_text.PreferredWidth > m_text.RectTransform.Rect.Width ? TextAlign.MiddleRight : TextAlign.MiddleLeft;
    }
}
