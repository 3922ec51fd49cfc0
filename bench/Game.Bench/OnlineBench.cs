using System.Numerics;
using Engine;
using Servers.Tests.Clients;
using Vandrix;

namespace Game.Bench;

/// <summary>Whole matches of six whole clients on auto-play over a bad network, one after another in the same six worlds.</summary>
internal static class OnlineBench
{
    private const int DeckSize = 4;

    private static readonly string[] s_names = ["Anna", "Ben", "Cleo", "Dan", "Eve", "Finn"];

    public static void Run(Arguments arguments)
    {
        int count = arguments.Number("count", 1), seed = arguments.Number("seed", 1), seconds = arguments.Number("seconds", 180);
        int errors = 0, disagreements = 0;
        using var party = new Party(seed);
        party.OnError = error => Console.WriteLine($"  error {++errors}: {error}");
        Client[] clients = party.Start(s_names);
        party.SpoilNetwork(arguments.Number("loss", 10) / 100.0);
        var chance = new Random(seed);
        for (int number = 0; number < count; number++)
        {
            Equip(party, clients, chance);
            party.Fight(clients, seconds);
            string[] outcomes = party.PlayToEnd(clients);
            Console.WriteLine($"match {number + 1}: {string.Join("\n  but: ", outcomes.Distinct())}");
            if (outcomes.Distinct().Count() > 1) disagreements++;
            party.GoHome(clients);
        }
        Console.WriteLine($"matches={count} errors={errors} disagreements={disagreements}");
    }

    private static void Equip(Party party, Client[] clients, Random chance)
    {
        int[] heroes = clients[0].Ask(static () => KyMasterDataHero.GetRecordList().Select(static row => row.id).ToArray());
        int[] cards = clients[0].Ask(static () => KyMasterDataCard.Instance.GetCardIdList().ToArray());
        foreach (Client client in clients)
        {
            chance.Shuffle(cards);
            party.Equip(client, heroes[chance.Next(heroes.Length)], cards[..DeckSize]);
        }
    }
}
