namespace Main.Battle;

/// <summary>Lets the keyboard press the buttons of a number pad.</summary>
public sealed class NumberPadKeys : Component
{
    private static readonly Key[] s_row = [Key.D0, Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.D6, Key.D7, Key.D8, Key.D9];
    private static readonly Key[] s_keypad =
    [
        Key.Keypad0, Key.Keypad1, Key.Keypad2, Key.Keypad3, Key.Keypad4, Key.Keypad5, Key.Keypad6, Key.Keypad7, Key.Keypad8, Key.Keypad9,
    ];

    /// <summary>By their digits.</summary>
    public Button[] m_digits = [];
    public Button m_clear = null!;

    /// <summary>What Enter presses once all digits are there.</summary>
    public Button m_confirm = null!;

    protected override void FrameStep()
    {
        for (int i = 0; i < Input.Presses.Count; i++)
        {
            Key key = Input.Presses[i];
            int digit = Math.Max(Array.IndexOf(s_row, key), Array.IndexOf(s_keypad, key));
            if (digit >= 0) Focus.Press(m_digits[digit], m_confirm);
            else if (key is Key.Backspace or Key.Delete) Focus.Press(m_clear, m_confirm);
        }
    }
}
