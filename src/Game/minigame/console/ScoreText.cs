namespace Vandrix;

/// <summary>A number that may change in every frame. Each digit has a label of its own, so that no text is made for it.</summary>
public sealed class ScoreText : Component
{
    private static readonly string[] s_digits = ["0", "1", "2", "3", "4", "5", "6", "7", "8", "9"];

    /// <summary>The last one shows the ones.</summary>
    public TextLabel[] m_digits = [];

    /// <summary>Filled up with zeros to so many.</summary>
    public int m_fewest = 6;

    /// <summary>A longer number shows its front digits as well, as far as there are labels.</summary>
    public bool m_showsAll = true;

    public void Show(int value)
    {
        for (int place = 0; place < m_digits.Length; place++, value /= 10)
        {
            TextLabel label = m_digits[^(place + 1)];
            label.Text = place < m_fewest || (value > 0 && m_showsAll) ? s_digits[value % 10] : "";
        }
    }
}
