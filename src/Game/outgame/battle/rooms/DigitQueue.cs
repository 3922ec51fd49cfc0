namespace Main.Battle;

/// <summary>The places of a number pad. A digit comes in from the right, and the oldest one drops out.</summary>
internal sealed class DigitQueue
{
    private readonly Queue<string> m_places = [];

    public string Text => string.Concat(m_places);
    public bool IsFull => !m_places.Contains("");

    /// <param name="digits">typed into the empty places</param>
    public void Reset(int length, string digits)
    {
        m_places.Clear();
        for (int place = 0; place < length; place++) m_places.Enqueue("");
        foreach (char digit in digits) Push($"{digit}");
    }

    public void Type(int digit) => Push($"{digit}");

    public void ShowOn(TextLabel[] labels)
    {
        foreach ((TextLabel label, string digit) in labels.Zip(m_places)) label.Text = digit;
    }

    private void Push(string digit)
    {
        if (m_places.TryDequeue(out _)) m_places.Enqueue(digit);
    }
}
