using System.Numerics;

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

    /// <summary>Where one player sees another one, or himself.</summary>
    public static Vector3 PlaceOf(Client seer, Client seen) => seer.Ask(seen.UserId, static id => LoungeGame.Places()[id]);
}
