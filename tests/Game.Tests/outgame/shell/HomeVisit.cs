using Engine;
using Vandrix;

namespace Game.Tests;

/// <summary>
/// The home scene as the program opens it, without a window and against servers in memory. The benchmarks use it as well.
/// </summary>
public sealed class HomeVisit : IDisposable
{
    /// <summary>From the terms to the home, with whatever it shows first.</summary>
    public const string SignUp = """
        tap Agree
        tap LinkAccount/Cancel
        tap NameField
        type Marlo
        tap Submit
        tap SetSail within 1500
        until Header/Marlo
        """;

    /// <summary>Through the rewards and the news that a player's first day opens with.</summary>
    public const string FirstPages = """
        tap LoginRewardGet/Next
        tap LoginRewardGet/Reserve
        tap LoginRewardSerial/Done
        until HighlightView/Tabs
        tap ButtonClose
        wait 60
        """;

    /// <summary>From the home to the last rows of the settings.</summary>
    public const string ToLastSettings = """
        tap Header/Menu
        until ConfigMenu/Close
        wait 20
        touch 270 760
        move 270 600
        move 270 60
        lift
        wait 30
        """;

    private readonly string _firstBefore = Scenes.First;

    /// <param name="prepare">called before the scene opens, with the data folder in place</param>
    /// <param name="world">none: the usual one, in which a new player has had the tutorial</param>
    public HomeVisit(Action? prepare = null, BattleStage? world = null)
    {
        World = world ?? new BattleStage();
        if (!Boot.BootLogin.IsPlayerFromHome) Boot.BootLogin.Leave();       // an earlier test may have played from the boot scene
        prepare?.Invoke();
        Scenes.First = KySceneNameDefine.Main;
        Scenes.Load(KySceneNameDefine.Main);
    }

    public BattleStage World { get; }

    /// <inheritdoc cref="BattleStage.Walk"/>
    public void Walk(string lines) => World.Walk(lines);

    /// <summary>As if the program had been killed and started again: only what was stored is left.</summary>
    public void Restart()
    {
        Main.CacheData.ObservableUserData.Clear();
        Network.WebSocket.ObservableSocket.Destroy();
        KyGameStatus.Instance.ResetUserData();
        KyGameTimer.ResumeTime();
        KySceneManager.Instance.LoadScene(KySceneNameDefine.Main);
        World.Stage.Until(static () => !KySceneManager.Instance.IsLeaving, "the scene has gone");
        World.Step(2);
    }

    public void Dispose()
    {
        Scenes.First = _firstBefore;
        Main.CacheData.ObservableUserData.Clear();
        World.Dispose();
    }
}
