namespace Servers.Tests.Clients;

// Whole games in a lounge.
internal sealed partial class Party
{
    /// <summary>From the home into a public lounge, until each sees all who are there.</summary>
    public void EnterLounge(params Client[] clients)
    {
        foreach (Client client in clients) client.Do(static () => LoungeGame.Enter());
        UntilAll(clients, static () => LoungeGame.IsThere, "all are in the lounge", LongestLoad);
    }
}
