using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>
/// One player comes to a lounge with one hero after another, runs, dashes, acts and plays all motions, while a second one watches.
/// </summary>
internal sealed class LoungeDrill(Party party, Client player, Client watcher)
{
    private const float LeastWay = 1, MostGap = 1;
    private const string Exercise = """
        key W 30
        key D 20
        hold-dash
        wait 45
        """;

    /// <returns>what went wrong; none if nothing did</returns>
    public string? Try(int heroId)
    {
        party.Equip(player, heroId);
        player.Do(static () => LoungeGame.EnterAgain());
        party.UntilAll([player], static () => !LoungeGame.IsThere, "the lounge is left", 60);
        party.UntilAll([player], static () => LoungeGame.IsThere, "the lounge is there again", 60);
        int userId = player.UserId;
        party.Until(() => watcher.Ask(userId, static id => LoungeGame.HeroOf(id)) == heroId, "the watcher sees the hero", 60);
        party.Step(30);

        Vector3 start = PlaceFor(player);
        party.Walk(player, Exercise.Replace("hold-dash", "key Space 45"));
        float way = Vector3.Distance(start, PlaceFor(player));
        foreach (int motion in (int[])[0, 10, 20, 30, 40])
        {
            player.Do(motion, static motion => LoungeGame.Own.PlayLobbyMotion((ELobbyMotion)motion, EAttributeType.Fire));
            party.Step(20);
            if (!player.Ask(static () => LoungeGame.IsActing(Seat.UserId))) return $"does not play motion {motion}";
            if (!watcher.Ask(userId, static id => LoungeGame.IsActing(id))) return $"is not seen to play motion {motion}";
            party.Step(70);
        }
        party.Step(90);
        float gap = Vector3.Distance(PlaceFor(player), PlaceFor(watcher));
        if (way < LeastWay) return $"has moved {way:0.0} m";
        if (gap > MostGap) return $"is seen {gap:0.0} m off";
        return player.Ask(static () => LoungeGame.IsActing(Seat.UserId)) ? "does not come to rest" : null;
    }

    private Vector3 PlaceFor(Client seer) => seer.Ask(player.UserId, static id => LoungeGame.Places()[id]);
}
