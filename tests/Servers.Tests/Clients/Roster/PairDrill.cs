namespace Servers.Tests.Clients;

/// <summary>Tries moves in an online match: one client makes them, and a second one, which is the host, runs their target.</summary>
internal sealed class PairDrill : IDrillMatch
{
    private const int Seconds = 3000, LandingFrames = 60;

    private readonly List<string> _errors = [];
    private Party? _party;
    private Client[] _clients = [];
    private Client? _away;

    public void Begin(string hero, int[] cards)
    {
        Dispose();
        _party = new Party { ReusesCode = true, OnError = _errors.Add };
        _clients = _party.Start("Anna", "Ben");
        (Client player, Client host) = (_clients[0], _clients[1]);
        _party.Equip(player, player.Ask(hero, static file => KyMasterDataHero.GetRecordByShortName(file)!.id), cards);
        _party.Equip(host, KyMasterDataHero.FAIL_SAFE_HERO_ID);
        _party.Fight([host, player], Seconds, isAutoPlay: false);
        Tell($"cast {player.UserId} {host.UserId}");
        Step(LandingFrames);
    }

    public string[][] Tell(string order)
    {
        string[][] answers =
            Array.ConvertAll(_clients, client => client.Ask(order, Drill.Do).Split('\n', StringSplitOptions.RemoveEmptyEntries));
        if (order != "complaints") return answers;
        string[] logged = [.. _errors];
        _errors.Clear();
        return [.. answers, logged];
    }

    public void Step(int frames) => _party!.Step(frames);

    public void BreakOff()
    {
        _away = _clients[0];
        _clients = _clients[1..];
        _party!.Frozen.Add(_away);
        Tell("alone");
    }

    public bool Resume()
    {
        (Client player, Client host) = (_away!, _clients[0]);
        int id = player.UserId;
        _party!.Frozen.Clear();
        _party.Until(() => !Runs(host) && Runs(player), "the player has the hero back");
        _clients = [player, host];
        Tell("together");
        return true;

        bool Runs(Client client) => client.Ask(id, static id => KyBattleController.GetPlayerHero(id)!.IsLocalPlayer);
    }

    public void Dispose() => _party?.Dispose();
}
