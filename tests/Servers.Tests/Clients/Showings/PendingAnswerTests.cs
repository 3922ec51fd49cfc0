using Main.CacheData;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>
/// Each button of each screen and window is pressed while the server is silent. Until the player has been told, nothing may close what he
/// has pressed: it could be opened for somebody else meanwhile, and the answer would be taken for his. Then he can try again, or leave.
/// </summary>
public sealed class PendingAnswerTests
{
    /// <summary>The screen from which all others are opened.</summary>
    private const string Start = "AccountView (AccountView)";
    private const int FramesToOpen = 24, FramesToAsk = 15, FramesOfPatience = 40, FramesToLeave = 800, FramesBetweenKeys = 10;
    private const int SecondsToTell = 30, SecondsToReturn = 600;

    /// <summary>They lead into battles, draws and other scenes.</summary>
    private static readonly string[] s_waysOut = ["Play", "Start", "Trial", "Watch", "Build"];

    /// <summary>What cannot be undone is asked once an opening.</summary>
    private static readonly string[] s_askingOnce = ["GuildConfirmDissolve"];

    private readonly List<string> _faults = [], _waited = [];

    [Test]
    public void Whoever_waits_for_an_answer_stays_where_he_is_until_he_is_told_and_can_go_on()
    {
        using var party = new Party(hasVeterans: true);
        Client client = party.Start("Mira")[0];
        party.Servers.Game.Run(call => SecondShowingTests.Furnish(call, client.UserId, "Mira"));
        client.Do(static () =>
        {
            ObservableUserData.GetGuildList().Subscribe();
            ObservableUserData.GetHero(useCache: true).Subscribe();
            ObservableUserData.GetCard(useCache: true).Subscribe();
            ObservableUserData.GetDeck(useCache: true).Subscribe();
        });
        party.Step(FramesToOpen);
        party.OnError = static _ => { };            // what the samples ask for is often refused
        foreach (string name in client.Ask(static () => Showings.All()))
        {
            int button = 0;
            while (Press(party, client, name, button)) button++;
        }
        Assert.That(_faults, Is.Empty);
        Assert.That(_waited, Is.Not.Empty);
    }

    /// <returns>whether there is such a button</returns>
    private bool Press(Party party, Client client, string name, int index)
    {
        GoToStart(party, client, name);
        client.Do(name, static name => Showings.Open(name, isSecond: false));
        party.Step(FramesToOpen);
        if (client.Ask(index, static index => Showings.NameOfPress(index)) is not { } button) return false;
        if (Array.Exists(s_waysOut, way => button.Split('/')[^1].StartsWith(way, StringComparison.Ordinal))) return true;
        party.Servers.Sockets.LosesAnswers = true;
        client.Do(index, static index => Showings.Press(index));
        party.Step(FramesToAsk);
        if (client.Ask(static () => ObservableSocket.Connecting.Value)) Wait(party, client, name, button);
        party.Servers.Sockets.LosesAnswers = false;
        return true;
    }

    private void Wait(Party party, Client client, string name, string button)
    {
        _waited.Add($"{name}: {button}");
        bool wasOpen = client.Ask(static () => Showings.IsOpen());
        if (client.Ask(name, static name => Showings.IsWindow(name))) client.Do(static () => Showings.PressAll());
        bool hasLeft = GoesBack(party, client, FramesOfPatience);
        if (hasLeft || client.Ask(static () => Showings.IsOpen()) != wasOpen) _faults.Add($"{name} does not wait for {button}");
        party.Until(() => client.Ask(static () => ObservableSocket.IsOpenedModalDialog()), $"{name} tells of {button}", SecondsToTell);

        party.Servers.Sockets.LosesAnswers = false;
        party.Step(FramesToOpen);
        PressBackKey(client);
        party.Step(FramesOfPatience);
        bool isOff = client.Ask(static () => Showings.IsOpen()) && !client.Ask(button, static button => Showings.CanPress(button));
        if (isOff && !Array.Exists(s_askingOnce, name.StartsWith)) _faults.Add($"{name} leaves {button} off");
        if (!GoesBack(party, client, FramesToLeave)) _faults.Add($"{name} does not let go after {button}");
    }

    private static bool GoesBack(Party party, Client client, int frames)
    {
        for (int frame = 0; frame < frames; frame++)
        {
            if (client.Ask(static () => Showings.IsOn(Start) || Showings.IsHome)) return true;
            if (frame % FramesBetweenKeys == 0) PressBackKey(client);
            party.Step();
        }
        return false;
    }

    /// <summary>A few windows have no way back: whatever they offer has to be taken.</summary>
    private static void GoToStart(Party party, Client client, string from)
    {
        int frame = 0;
        if (!GoesBack(party, client, FramesOfPatience))
            party.Until(() =>
            {
                if (frame++ % FramesBetweenKeys == 0) client.Do(static () => Showings.Leave());
                return client.Ask(static () =>
                    Showings.IsOn(Start) || Showings.IsHome || (!Main.MainControl.IsValid && WayFinder.HasComeHome()));
            }, $"{from} is left", SecondsToReturn);
        if (client.Ask(static () => Showings.IsOn(Start))) return;
        client.Do(static () => Showings.Open(Start, isSecond: false));
        party.Until(() => client.Ask(static () => Showings.IsOn(Start)), $"after {from} other screens open", SecondsToTell);
    }

    private static void PressBackKey(Client client) => client.Do(static () => Seat.BeginWalk("key Escape"));
}
