using Main.CacheData;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>
/// Each button of each window is pressed while the server is silent. Until the answer is there nothing may close the window: it could be
/// opened for somebody else meanwhile, and the answer would be taken for his.
/// </summary>
public sealed class PendingAnswerTests
{
    private const int FramesToOpen = 24, FramesOfPatience = 15;

    [Test]
    public void A_window_that_waits_for_an_answer_stays_open_whatever_is_pressed()
    {
        using var party = new Party(hasVeterans: true);
        Client client = party.Start("Mira")[0];
        party.Servers.Game.Run(call => GuildScreenTests.Found(call, client.UserId, "Harbour Choir"));
        client.Do(static () =>
        {
            ObservableUserData.GetGuildList().Subscribe();
            ObservableUserData.GetHero(useCache: true).Subscribe();
            ObservableUserData.GetCard(useCache: true).Subscribe();
            ObservableUserData.GetDeck(useCache: true).Subscribe();
        });
        party.Step(FramesToOpen);
        party.OnError = static _ => { };            // what the samples ask for is often refused
        List<string> faults = [], waited = [];
        foreach (string name in client.Ask(static () => Showings.All().Where(Showings.IsWindow).ToArray()))
        {
            for (int press = 0; ; press++)
            {
                client.Do(name, static name => Showings.Open(name, isSecond: false));
                party.Step(FramesToOpen);
                party.Servers.Sockets.LosesAnswers = true;
                string? pressed = client.Ask(press, static press => Showings.Press(press));
                party.Step(FramesOfPatience);
                if (client.Ask(static () => ObservableSocket.Connecting.Value && Showings.IsOpen()))
                {
                    client.Do(static () => Showings.PressAll());
                    party.Step(FramesToOpen);
                    bool isOpen = client.Ask(static () => Showings.IsOpen());
                    (isOpen ? waited : faults).Add($"{name}: {pressed}");
                }
                party.Servers.Sockets.LosesAnswers = false;
                client.Do(static () => ObservableSocket.ClearRequest());
                int frames = 0;
                party.Until(() =>
                {
                    if (frames++ % 8 == 0) client.Do(static () => Showings.Leave());
                    return client.Ask(static () => Showings.IsHome);
                }, $"{name} is left after {pressed}", 20);
                if (pressed is null) break;
            }
        }
        Assert.That(faults, Is.Empty);
        Assert.That(waited, Is.Not.Empty);
    }
}
