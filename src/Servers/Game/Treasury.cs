using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game;

/// <summary>Changes what one player owns, and writes each change into the ledger: a balance is always the sum of its lines.</summary>
internal sealed class Treasury(Account owner, Ledger ledger, string reason, int now)
{
    private const int PlainCostume = 0;

    /// <summary>The plain one, whose count also stands in the player's record.</summary>
    private const int HeroTicket = 1;
    private const string SeasonTickets = "season tickets";

    /// <summary>Refuses the request when the player has less.</summary>
    public void TakePaidMoney(int amount)
    {
        Refuse.Unless(amount >= 0);
        Refuse.Unless(owner.User.moneyCharge >= amount, Result.ERROR_MONEY_INSUFFICIENT);
        owner.User.moneyCharge -= amount;
        Note(Goods.PaidMoney, 0, -amount);
    }

    /// <summary>Free money goes first. Refuses the request when the player has less.</summary>
    public void TakeMoney(int amount)
    {
        Refuse.Unless(amount >= 0);
        int free = Math.Min(amount, owner.User.moneyFree);
        TakePaidMoney(amount - free);
        owner.User.moneyFree -= free;
        Note(Goods.FreeMoney, 0, -free);
    }

    public void GivePaidMoney(int amount)
    {
        owner.User.moneyCharge += amount;
        Note(Goods.PaidMoney, 0, amount);
    }

    public void GiveFreeMoney(int amount)
    {
        owner.User.moneyFree += amount;
        Note(Goods.FreeMoney, 0, amount);
    }

    /// <summary>Refuses the request when the player has less.</summary>
    public void TakeEnergy(int amount)
    {
        Refuse.Unless(amount >= 0 && amount <= owner.User.battleExp);
        GiveEnergy(-amount);
    }

    /// <summary>Refuses the request unless the player keeps a copy.</summary>
    public CardInfo TakeCard(int cardId, int copies)
    {
        Refuse.Unless(copies >= 0 && copies < owner.Cards.Find(cardId)?.count);
        return GiveCard(cardId, -copies);
    }

    /// <summary>Refuses the request when the player has none.</summary>
    public void TakeMedal(int heroId)
    {
        Refuse.Unless(owner.Medals.Find(heroId) is { count: > 0 });
        GiveMedals(heroId, -1);
    }

    /// <summary>What cards grow by.</summary>
    public void GiveEnergy(int amount)
    {
        owner.User.battleExp += amount;
        Note(Goods.Energy, 0, amount);
    }

    /// <returns>the levels that the player has reached by it</returns>
    public List<KyMasterDataAccountRecord> GiveExperience(int amount, KyMasterDataAccountList levels)
    {
        User user = owner.User;
        user.exp += amount;
        Note(Goods.Experience, 0, amount);
        List<KyMasterDataAccountRecord> reached = levels.recordList.FindAll(row => row.level > user.level && row.exp <= user.exp);
        if (reached.Count > 0) user.level = reached[^1].level;
        return reached;
    }

    public CardInfo GiveCard(int cardId, int copies = 1)
    {
        CardInfo card = owner.Cards.Find(cardId) ?? new CardInfo { cardId = cardId, acquisitionDate = now };
        card.count += copies;
        owner.Cards.Put(card);
        Note(Goods.Card, cardId, copies);
        return card;
    }

    /// <summary>Nobody has a hero twice.</summary>
    public void GiveHero(int heroId)
    {
        if (owner.Heroes.Find(heroId) is not null) return;
        owner.Heroes.Put(new HeroInfo { heroId = heroId, costumeNo = PlainCostume, costumeList = { PlainCostume } });
        Note(Goods.Hero, heroId, 1);
    }

    /// <summary>With the hero, for a player who lacks it.</summary>
    public HeroInfo GiveCostume(int heroId, int costume)
    {
        GiveHero(heroId);
        HeroInfo hero = owner.Heroes.Find(heroId)!;
        if (!hero.costumeList.Contains(costume)) hero.costumeList.Add(costume);
        owner.Heroes.Put(hero);
        return hero;
    }

    public TicketInfo GiveTickets(int ticketId, int amount)
    {
        TicketInfo tickets = owner.Tickets.Find(ticketId) ?? new TicketInfo { id = ticketId };
        tickets.count += amount;
        owner.Tickets.Put(tickets);
        if (ticketId == HeroTicket) owner.User.ticketHeroGacha = tickets.count;
        Note(Goods.Ticket, ticketId, amount);
        return tickets;
    }

    /// <summary>Refuses the request when the player has fewer.</summary>
    /// <returns>those that are left</returns>
    public TicketInfo TakeTickets(int ticketId, int amount)
    {
        Refuse.Unless(amount >= 0);
        Refuse.Unless(owner.Tickets.Find(ticketId)?.count >= amount, Result.ERROR_MONEY_INSUFFICIENT);
        return GiveTickets(ticketId, -amount);
    }

    /// <param name="heroId">0 for the medals that fit every hero</param>
    public UserMedalInfo GiveMedals(int heroId, int amount)
    {
        UserMedalInfo medals = owner.Medals.Find(heroId) ?? new UserMedalInfo { medalType = heroId };
        medals.count += amount;
        owner.Medals.Put(medals);
        Note(Goods.Medal, heroId, amount);
        return medals;
    }

    public int SeasonTicketCount => (int)owner.Counters[SeasonTickets];

    /// <summary>Refuses the request when the player has fewer.</summary>
    public void TakeSeasonTickets(int amount)
    {
        Refuse.Unless(amount >= 0);
        Refuse.Unless(SeasonTicketCount >= amount, Result.ERROR_SEASON_SHOP_TICKET_SHORTAGE);
        owner.Counters[SeasonTickets] -= amount;
        Note(Goods.SeasonTicket, 0, -amount);
    }

    public SeasonTicketInfo GiveSeasonTickets(int amount)
    {
        Note(Goods.SeasonTicket, 0, amount);
        return new SeasonTicketInfo { count = (int)(owner.Counters[SeasonTickets] += amount) };
    }

    private void Note(Goods goods, int id, long amount)
    {
        if (amount != 0) ledger.Add(owner.Id, goods, id, amount, reason, now);
    }
}
