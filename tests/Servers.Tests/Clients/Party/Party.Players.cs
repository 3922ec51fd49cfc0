using Servers.Game;
using Servers.Storage;

namespace Servers.Tests.Clients;

// Whole games: their players sign up, walk through the screens and fight.
internal sealed partial class Party
{
    private const int LongestWalk = 600, LongestLoad = 120;

    /// <summary>Starts the game for each name, signs a new player up, and closes what the home shows first.</summary>
    public Client[] Start(params string[] names)
    {
        Client[] clients = [.. names.Select(Add)];
        foreach (Client client in clients) client.Do(static () => WholeGame.Open());
        Walk([.. clients.Select(static client => (client, WholeGame.SignUp(client.Name)))]);
        PassPopups(clients);
        return clients;
    }

    public void PassPopups(params Client[] clients) =>
        UntilAll(clients, static () => WholeGame.HasPassedPopups(), "all are at home", LongestLoad);

    /// <summary>Plays the lines of a walk (docs/walks.md) in one client, while the others run on.</summary>
    public void Walk(Client client, string lines) => Walk((client, lines));

    /// <summary>Side by side, until the last has ended.</summary>
    public void Walk(params (Client Client, string Lines)[] walks)
    {
        foreach ((Client client, string lines) in walks) client.Do(lines, static lines => Seat.BeginWalk(lines));
        UntilAll(walks.Select(static walk => walk.Client), static () => !Seat.IsWalking, "the walks have ended", LongestWalk);
    }

    /// <summary>Gives a player a hero and, if they are named, four cards, and chooses them for the next <see cref="Seek"/>.</summary>
    public void Equip(Client client, int heroId, params int[] cards)
    {
        using var store = new Store(Settings.DataFile);
        var accounts = new Accounts(store.Database);
        Account account = accounts.Find(client.UserId)!;
        var treasury = new Treasury(account, store.Ledger, "gift", (int)Clock.Now.ToUnixTimeSeconds());
        treasury.GiveHero(heroId);
        account.User.mainHeroId = heroId;
        foreach (int card in cards) treasury.GiveCard(card);
        if (cards.Length > 0) account.Decks.Put(Decks.Of(account.User.mainDeckNo, cards));
        accounts.SaveChanged();
    }

    /// <summary>All ask for a ranked match. The first becomes its host; computer players take the free places.</summary>
    /// <param name="seconds">how long the game lasts</param>
    public void Seek(Client[] clients, int seconds)
    {
        LimitMatch(seconds, clients);
        foreach (Client client in clients)
        {
            client.Do(static () => WholeGame.SeekMatch());
            Step(4);
        }
    }

    /// <summary>For matches whose rules tell no time. The servers reckon with the same length.</summary>
    public void LimitMatch(int seconds, params Client[] clients)
    {
        Servers.Game.Run(call => call.Tables.Parameter(vdx_Param_All_ID.BT_TIME_PARAM).param2 = seconds);
        foreach (Client client in clients)
            client.Do(seconds, static seconds => KyMasterDataAll.GetRequired(vdx_Param_All_ID.BT_TIME_PARAM).param2 = seconds);
    }

    /// <summary><see cref="Seek"/>, and on to the first frame in which all play.</summary>
    public void Fight(Client[] clients, int seconds, bool isAutoPlay = true)
    {
        Seek(clients, seconds);
        Begin(clients, isAutoPlay);
    }

    public void Begin(Client[] clients, bool isAutoPlay = true)
    {
        UntilAll(clients, static () => WholeGame.IsFighting, "the battle has begun", LongestLoad);
        foreach (Client client in clients) client.Do(isAutoPlay, static isOn => WholeGame.AutoPlay(isOn));
    }

    /// <summary>Until the end has been reported and the winners have been presented.</summary>
    /// <returns><see cref="WholeGame.Outcome"/> of each</returns>
    public string[] PlayToEnd(params Client[] clients)
    {
        UntilAll(clients, static () => KyBattleController.IsGameResultCutEnded, "the winners have been presented", LongestWalk);
        return [.. clients.Select(static client => client.Ask(static () => WholeGame.Outcome))];
    }

    /// <summary>From the winners' poses through all panels of the result.</summary>
    public void GoHome(params Client[] clients)
    {
        UntilAll(clients, static () => WholeGame.HasPassedResults(), "all have left the battle", LongestLoad);
        PassPopups(clients);
    }
}
