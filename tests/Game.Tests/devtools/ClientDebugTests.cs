/*
 * Opens the debug panel of a client that has signed in and compares its texts with the state of
 * the socket. It then fills and clears the message log through the panel's buttons and picks
 * another server from its list.
 */
using Engine;
using Engine.Ui;
using Network.WebSocket;
using Vandrix;

namespace Game.Tests;

public sealed class ClientDebugTests
{
    [Test]
    public void The_panel_tells_of_the_channel_shows_its_log_and_moves_it_to_another_server()
    {
        using var world = new BattleStage();
        Scenes.Load(KySceneNameDefine.Boot);
        world.Wait(4);
        bool isSignedIn = false;
        // Signing in sends requests, which is what makes the sent count positive below.
        Boot.BootLogin.SignIn().Subscribe(_ => isSignedIn = true);
        world.Until(() => isSignedIn, "some requests have been answered");
        // The panel starts inactive, so the search has to include inactive objects.
        List<ClientDebug> found = SceneObject.FindAll<ClientDebug>(includeInactive: true);
        ClientDebug panel = found.Single();
        Assert.That(panel.SceneObject.ActiveSelf, Is.False);

        panel.SetVisible(false);
        Assert.That((panel.SceneObject.ActiveSelf, panel.url.Text), Is.EqualTo((true, ObservableSocket.GetUrl())));
        Assert.That(int.Parse(panel.tcpSndCnt.Text), Is.Positive);

        // Added straight to the socket's own list; the panel shows the newest message first.
        ObservableSocket.LogMessage().AddRange(["older", "newer"]);
        panel.showLogButton.Click.Raise();
        Assert.That(panel.logMessageScrollContent.GetComponentsInChildren<TextLabel>().Select(static row => row.Text),
            Is.EqualTo((string[])["newer", "older"]));
        panel.clearLogMessageButton.Click.Raise();
        // The cleared rows leave the scene with the next step.
        world.Step();
        Assert.That(panel.logMessageScrollContent.GetComponentsInChildren<TextLabel>(), Is.Empty);
        Assert.That(ObservableSocket.LogMessage(), Is.Empty);

        panel.iplist.SelectedIndex = 1;
        Assert.That($"{KyGameStatus.Instance.HostName}:{KyGameStatus.Instance.WebSocketPort}", Is.EqualTo(panel.iplist.SelectedItem));
    }
}
