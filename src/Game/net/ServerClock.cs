/*
 * Polls ServerDateTime each frame and rewrites the label when the second changes.
 */
namespace Network.WebSocket;

/// <summary>Shows the time on the server.</summary>
public sealed class ServerClock : Component
{
    public TextLabel clock = null!;
    private long m_shownSecond;

    protected override void FrameStep()
    {
        DateTime now = ServerDateTime.Now();
        long second = now.Ticks / TimeSpan.TicksPerSecond;
        // Tests for inequality, so a clock set back shows too.
        if (second == m_shownSecond) return;
        m_shownSecond = second;
        clock.Text = now.Format07();
    }
}
