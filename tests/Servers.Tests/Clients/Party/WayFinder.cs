using System.Numerics;
using Engine.Ui;

namespace Servers.Tests.Clients;

/// <summary>
/// Inside a <see cref="Client"/>: a player with sense, who finds the way through whatever windows the game happens to show.
/// </summary>
internal static class WayFinder
{
    private const int FramesPerStep = 30, StepsBeforeGivingIn = 4;
    private const string Home = "SNSMenu/StageMaker";

    /// <summary>What leads out, or out of what is in the way.</summary>
    private static readonly string[] s_exits =
    [
        "ButtonRetry", "ButtonOk", "TutorialWindowTop/Ok", "TutorialWindowCentre/Ok", "ConfigMenu/Leave", "ConfigMenu/Exit", "Results/Next",
        "Results/Home", "Results/Exit", "ChallengeResult/Close", "SkipButton", "ButtonClose", "Header/MenuButton", "TopTools/MenuButton", "WatchTools/MenuButton", "Header/Menu",
    ];

    /// <summary>The same among the home's pages, where the back key does the rest.</summary>
    private static readonly string[] s_pages = ["LoginRewardGet/Reserve", "ButtonHome"];

    private static int s_steps;

    /// <summary>Once a frame: taps what can be tapped, the first before the others, until the goal can be.</summary>
    public static bool HasCome(string goal, params string[] ways)
    {
        if (Time.FrameCount % FramesPerStep != 0 || Seat.IsWalking) return false;
        if (WholeGame.CanTap(goal)) return true;
        if (Array.Find(ways, WholeGame.CanTap) is { } way) Tap(way);
        return false;
    }

    /// <summary>Once a frame: goes a step back from wherever the game is, until it is on the home's first page.</summary>
    public static bool HasComeHome()
    {
        if (Time.FrameCount % FramesPerStep != 0 || Seat.IsWalking) return false;
        bool isAmongPages = Scenes.Active.Name == KySceneNameDefine.Main && ++s_steps % StepsBeforeGivingIn != 0;
        if (HasCome(Home, isAmongPages ? s_pages : s_exits)) return true;
        if (!Seat.IsWalking) Seat.BeginWalk("key Escape");
        return false;
    }

    private static void Tap(string name)
    {
        SceneObject button = ShownObjects.Find(name, LabelTexts.TextOf).Find(static found => ShownObjects.ObstacleOf(found) is null)!;
        Vector2 middle = ShownObjects.MiddleOf(button);
        Seat.BeginWalk($"tap {middle.X:0} {Application.Screen.Height - middle.Y:0}");
    }
}
