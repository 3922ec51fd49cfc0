namespace Servers.Tests.Clients;

// A whole game that goes everywhere, again and again.
internal sealed partial class Party
{
    private const int SecondsOfBattle = 20, SecondsInLounge = 5;

    private const string PutTwoPieces = """
        wait 30
        touch 270 640
        move 270 620
        move 270 560
        wait 70
        lift
        tap Slots/Plate
        tap PutButton
        wait 20
        tap PutButton
        wait 20
        """;

    /// <summary>Back from wherever the game is.</summary>
    public void FindHome(Client client) =>
        UntilAll([client], static () => WayFinder.HasComeHome(), "home is found", LongestWalk);

    /// <summary>From the home onto a new stage, in place of one that was not finished.</summary>
    public void EnterWorkshop(Client client) => UntilAll([client], static () => WayFinder.HasCome(
        "TopTools/MenuButton", "ButtonOk", "Stages/Ground", "Draft/Open", "StageMakerMenu/Build", "SNSMenu/StageMaker"), "the workshop is open", LongestLoad);

    /// <summary>From the home through a battle, the lounge and the stage maker, back to the home.</summary>
    public void PlayRound(Client client)
    {
        Fight([client], SecondsOfBattle);
        PlayToEnd(client);
        FindHome(client);
        EnterLounge(client);
        client.Do(static () => Seat.Playing = LoungeGame.RunInCircles);
        Step(SecondsInLounge * 30);
        client.Do(static () => Seat.Playing = null);
        FindHome(client);
        EnterWorkshop(client);
        Walk(client, PutTwoPieces);
        FindHome(client);
    }
}
