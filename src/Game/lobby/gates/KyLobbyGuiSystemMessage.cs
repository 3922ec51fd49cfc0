namespace Vandrix;

/// <summary>The strip that tells of recruitments, famous arrivals and a new host, one after another.</summary>
public sealed class KyLobbyGuiSystemMessage : Singleton<KyLobbyGuiSystemMessage>
{
    /// <summary>Of more news than that the oldest are forgotten: nobody can fill the strip for minutes.</summary>
    private const int MostWaiting = 5;

    public Animator m_animSystemMessage = null!;
    public TextLabel m_txtSystemMessage = null!;

    private readonly Queue<string> m_queueMessage = new();

    public void SetSystemMessage(string aMessage)
    {
        if (aMessage.Length == 0) return;
        if (m_queueMessage.Count == MostWaiting) m_queueMessage.Dequeue();
        m_queueMessage.Enqueue(aMessage);
    }

    protected override void FrameStep()
    {
        if (m_queueMessage.Count == 0 || m_animSystemMessage.GetCurrentState(0).NormalizedTime < 1) return;
        m_txtSystemMessage.Text = LoungeNotice.Read(m_queueMessage.Dequeue());
        m_animSystemMessage.SetTrigger("PlaySystemMessage");
    }
}
