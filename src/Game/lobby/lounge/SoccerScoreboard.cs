/*
 * Reads the score from the first football among the movable objects in each frame and writes it to
 * the two labels. While there is no ball, the labels keep their last text.
 */
using System.Globalization;

namespace Vandrix;

/// <summary>Shows how often each team has scored.</summary>
public sealed class SoccerScoreboard : Component
{
    [TemplateField(Required = true)] public TextLabel Blue { get; set; } = null!;
    [TemplateField(Required = true)] public TextLabel Red { get; set; } = null!;

    /// <summary>
    /// No score is -1, so even a 0 is written the first time; after that only changes are.
    /// </summary>
    private int m_blue = -1, m_red = -1;

    protected override void FrameStep()
    {
        foreach (KyLobbyMovableObject thing in KyLobbyMovableObjectManager.GetMovableObjects())
        {
            if (thing is not KyLobbyMovableObjectSoccerBall ball) continue;
            Show(Blue, ref m_blue, ball.BlueScore);
            Show(Red, ref m_red, ball.RedScore);
            return;
        }
    }

    private static void Show(TextLabel label, ref int shown, int score)
    {
        if (shown != score) label.Text = score.ToString(CultureInfo.InvariantCulture);
        shown = score;
    }
}
