using Boot;
using Engine;
using Engine.Ui;
using Vandrix;

namespace Game.Tests;

/// <summary>The player alone in a public lounge, in the real scene and without a window.</summary>
internal static class LoungeStage
{
    private const int LongestLoad = 60;

    public static BattleStage Enter()
    {
        var stage = new BattleStage();
        try
        {
            var servers = new SceneObject("Servers");
            servers.AddComponent<ServerSteps>().Stage = stage;
            servers.KeepAcrossScenes();
            DirectLounge.Start();
            stage.Until(static () => KyLobbyMain.IsValid && KyLobbyMain.Instance.IsReadyLobbySystem, "the player is in the lounge", LongestLoad);
            stage.Wait(1);
            return stage;
        }
        catch
        {
            stage.Dispose();
            throw;
        }
    }

    public static void Tap(this BattleStage stage, Component widget)
    {
        stage.Stage.Tap(ScreenPoint.AreaOf((RectTransform)widget.Transform).Center);
        stage.Step(8);
    }

    /// <summary>Lets the servers' time pass with that of the game.</summary>
    private sealed class ServerSteps : Component
    {
        [NotInTemplate] public BattleStage Stage = null!;

        protected internal override void FrameStep()
        {
            Stage.Calendar.Ahead += TimeSpan.FromSeconds(Time.UnscaledDelta);
            Stage.Network.Advance(Time.UnscaledDelta);
            Stage.Servers.Game.Tick();
            Stage.Lounges.Tick(TimeSpan.FromSeconds(Stage.Network.Seconds));
        }
    }
}
