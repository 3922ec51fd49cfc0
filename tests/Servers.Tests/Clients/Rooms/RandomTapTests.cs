using Main.Battle.Rank;

namespace Servers.Tests.Clients;

/// <summary>Six whole games open, enter, start and leave rooms and queues in a random order, and the server restarts under them.</summary>
public sealed class RandomTapTests
{
    private const int Steps = 260, SecondsToSettle = 60;

    private static readonly string[] s_answers = ["ButtonOk", "ButtonYes", "ButtonRetry"];

    private static readonly string[] s_buttons =
    [
        "ButtonBattle", "CreateTeam", "CreateRoom", "JoinTeam", "JoinRoom", "JoinRoom", "StageRow", "OpenRoom", "OpenToWatch",
        "ChangeTeam", "AcceptChange", "WithdrawChange", .. s_answers,
    ];

    private static readonly string[] s_starts = ["PlayRanked", "ArenaRoom/Start", "CustomRoom/Start", "StartAnyway"];

    /// <summary>One of them leads on from every screen: the foot's own button of a screen is off while it is shown.</summary>
    private static readonly string[] s_ways = ["ButtonBattle", "ButtonHome", "MenuCloseButtons/ButtonClose"];

    /// <summary>By a place: the button may go away under the finger.</summary>
    private static void TapOneOf(string[] names, int turn)
    {
        if (Seat.IsWalking || Array.FindAll(names, WholeGame.CanTap) is not { Length: > 0 } open) return;
        SceneObject button = Engine.Ui.ShownObjects.Find(open[turn % open.Length], LabelTexts.TextOf)
            .Find(static found => Engine.Ui.ShownObjects.ObstacleOf(found) is null)!;
        System.Numerics.Vector2 place = Engine.Ui.ShownObjects.MiddleOf(button);
        Seat.BeginWalk($"tap {(int)place.X} {Application.Screen.Height - (int)place.Y}\nwait 6");
    }

    private static void Act((int Turn, string Number, bool MayStart) step)
    {
        if (!RoomScreens.IsInHomeScene || Seat.IsWalking) return;
        if (WholeGame.CanTap("RoomNumber/Key0") && step.Turn % 5 != 0)
        {
            foreach (char digit in step.Number)
                Engine.Ui.ShownObjects.Find($"RoomNumber/Key{digit}", LabelTexts.TextOf)[0].GetComponent<Engine.Ui.Button>()!.Click.Raise();
            TapOneOf(["RoomNumber/Enter", "RoomNumber/Enter", "RoomNumber/Watch"], step.Turn);
        }
        else if (step.Turn % 5 == 0 && !WholeGame.CanTap("ButtonBattle")) Seat.BeginWalk("key Escape\nwait 6");
        else TapOneOf(step.MayStart ? [.. s_buttons, .. s_starts] : s_buttons, step.Turn / 5);
    }

    /// <summary>Once a frame: reads the messages, and waits in the queue.</summary>
    private static bool HasSettled()
    {
        if (!RoomScreens.IsInHomeScene) return WholeGame.IsFighting;
        if (Time.FrameCount % 15 != 0) return false;
        TapOneOf(s_answers, 0);
        return !Seat.IsWalking && RoomScreens.Current is not (null or WaitingRankMatch)
            && Array.Exists(s_ways, WholeGame.CanTap);
    }

    [Test]
    public void Each_ends_in_a_battle_or_on_a_screen([Range(1, 3)] int seed)
    {
        var chance = new Random(seed);
        using var party = new Party(seed) { ReusesCode = true };
        Client[] all = party.Start("Anna", "Ben", "Cleo", "Dan", "Eve", "Finn");
        int restart = chance.Next(Steps / 4, Steps / 2), mostInARoom = 0;
        for (int step = 0; step < Steps; step++)
        {
            string[] numbers = [.. all.Select(static client => client.Ask(static () => RoomScreens.Number))
                .Where(static number => number.Length > 0 && number.All(char.IsAsciiDigit))];
            mostInARoom = numbers.CountBy(static number => number).Select(static room => room.Value).Append(mostInARoom).Max();
            foreach (Client client in all.Where(_ => chance.Next(2) == 0))
            {
                string number = numbers.Length > 0 ? numbers[chance.Next(numbers.Length)] : "0001";
                client.Do((chance.Next(1000), number, step > restart && chance.Next(4) == 0), static step => Act(step));
            }
            if (step == restart)
            {
                party.Servers.Stop();
                party.Servers.Start();
            }
            party.Step(chance.Next(1, 12));
        }
        party.UntilAll(all, static () => HasSettled(), "each is in a battle or can go on", SecondsToSettle);
        int fighting = all.Count(static client => client.Ask(static () => !RoomScreens.IsInHomeScene));
        TestContext.Error.WriteLine($"Up to {mostInARoom} were in one room, and {fighting} have ended in a battle.");
        Assert.That(mostInARoom, Is.GreaterThan(1), "some have met");
    }
}
