using Main.Common;
using minigame;

namespace Game.Tests;

/// <summary>Reads a story to its end: it takes the choices that it is told, and then always the first one.</summary>
internal sealed class StoryPlayer(ConsoleStage stage, KyMiniGameLoveVandrix game)
{
    private const int LongestStory = 30000;

    /// <summary>The console is hidden for a moment after so many frames, over and over; 0: never.</summary>
    public int HidesEvery { get; init; }

    /// <param name="way">"AB": the first choice, then the second one</param>
    /// <returns>all choices that were taken, and what the story was remembered by</returns>
    public (string Way, string Ending) Play(string way)
    {
        string taken = "";
        bool hasChosen = false;
        HashSet<string> remembered = [];
        for (int frame = 1; frame < LongestStory; frame++)
        {
            if (game.CurrentState == KyMiniGameLoveVandrix.State.End) return (taken, string.Join(",", remembered.Intersect(s_endings)));
            if (taken != "" && game.CurrentState != KyMiniGameLoveVandrix.State.Game) return (taken, "again");
            foreach (string flag in KySave.LoadLoveVandrixFlagList()) remembered.Add(flag);
            if (HidesEvery > 0 && frame % HidesEvery == 0) Hide();
            if (game.m_Choose.IsOpend() && !game.m_Choose.IsSelected())
            {
                if (!hasChosen) taken += taken.Length < way.Length ? way[taken.Length] : 'A';
                hasChosen = true;
                stage.Hold(taken[^1] == 'A' ? BTN_FLG.A : BTN_FLG.B, 2);
            }
            else if (game.m_MessageWindow.IsGaming)
            {
                if (IsHeartThere()) stage.Hold(BTN_FLG.A, 2);
            }
            else if (frame % 6 == 0) stage.Hold(BTN_FLG.START, 2);
            hasChosen &= game.m_Choose.IsStarted();
            stage.Stage.Step();
        }
        throw new TimeoutException($"The story does not end on the way \"{taken}\".");
    }

    private static readonly string[] s_endings = ["horn_duet", "honey_jar", "lamp_asleep", "lamp_dancing"];

    private bool IsHeartThere()
    {
        RectTransform goal = game.m_MessageWindow.m_imageHeartFrame.RectTransform;
        float way = goal.AnchoredPosition.X + goal.Rect.Width / 2 - game.m_MessageWindow.m_imageHeart.RectTransform.AnchoredPosition.X;
        return MathF.Abs(way) < 20;
    }

    private void Hide()
    {
        ConsoleStage.Console.SetVisible(FadeType.FOWARD_OUT, fromBanner: false);
        stage.Stage.Step(8);
        stage.Show(ConsoleStage.Console.Setting);
    }
}
