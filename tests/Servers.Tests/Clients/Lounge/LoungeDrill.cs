/*
 * Tries one hero after another in a lounge with two clients. Try equips the player, sends him out
 * and in again, lets him run and play motions, and compares what he and the watcher see. It
 * returns the first problem as text, so a caller can go on with the next hero; waits that run out
 * are left to Party.
 */
using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>
/// One player comes to a lounge with one hero after another, runs, dashes, acts and plays all motions, while a second one watches.
/// </summary>
internal sealed class LoungeDrill(Party party, Client player, Client watcher)
{
    private const float LeastWay = 1, MostGap = 1;
    private static readonly int[] s_motions = [0, 10, 20, 30, 40];

    private const string Exercise = """
        key W 30
        key D 20
        key Space 45
        wait 120
        """;

    /// <returns>what went wrong; none if nothing did</returns>
    public string? Try(int heroId)
    {
        party.Equip(player, heroId);
        player.Do(static () => LoungeGame.EnterAgain());
        // The old lounge has to be gone first, or the next wait would be met at once by the lounge
        // he is leaving.
        party.UntilAll([player], static () => !LoungeGame.IsThere, "the lounge is left", 60);
        party.UntilAll([player], static () => LoungeGame.IsThere, "the lounge is there again", 60);
        int userId = player.UserId;
        party.Until(() => watcher.Ask(userId, static id => LoungeGame.HeroOf(id)) == heroId, "the watcher sees the hero", 60);
        party.Step(30);

        Vector3 start = Party.PlaceOf(player, player);
        party.Walk(player, Exercise);
        float way = Vector3.Distance(start, Party.PlaceOf(player, player));
        bool tauntsByCompanion = heroId == (int)MASTER_HERO_ID.TB00;
        // For TB00 the first motion is left out, so 10 to 40 remain.
        foreach (int motion in tauntsByCompanion ? s_motions[1..] : s_motions)
        {
            player.Do(motion, static motion => LoungeGame.Own.PlayLobbyMotion((ELobbyMotion)motion, EAttributeType.Fire));
            // After 20 steps both clients must show the motion; the 70 below let it end, so that
            // it isn't taken for the next one.
            party.Step(20);
            if (!player.Ask(static () => LoungeGame.IsActing(Seat.UserId))) return $"does not play motion {motion}";
            if (!watcher.Ask(userId, static id => LoungeGame.IsActing(id))) return $"is not seen to play motion {motion}";
            party.Step(70);
        }
        party.Step(90);
        // Both places are of the same hero, once in his own game and once in the watcher's.
        float gap = Vector3.Distance(Party.PlaceOf(player, player), Party.PlaceOf(watcher, player));
        if (way < LeastWay) return $"has moved {way:0.0} m";
        if (gap > MostGap) return $"is seen {gap:0.0} m off";
        return player.Ask(static () => LoungeGame.IsActing(Seat.UserId)) ? "does not come to rest" : null;
    }
}
