using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;

namespace Servers.Game;

/// <summary>Changes what one player owns, and writes each change into the ledger: a balance is always the sum of its lines.</summary>
internal sealed class Treasury(Account owner, Ledger ledger, string reason, int now)
{
    private const int PlainCostume = 0;

    /// <summary>Refuses the request when the player has less.</summary>
    public void TakePaidMoney(int amount)
    {
        Refuse.Unless(amount >= 0);
        Refuse.Unless(owner.User.moneyCharge >= amount, Result.ERROR_MONEY_INSUFFICIENT);
        owner.User.moneyCharge -= amount;
        Note(Goods.PaidMoney, 0, -amount);
    }

    public void GiveCard(int cardId)
    {
        CardInfo card = owner.Cards.Find(cardId) ?? new CardInfo { cardId = cardId, acquisitionDate = now };
        card.count++;
        owner.Cards.Put(card);
        Note(Goods.Card, cardId, 1);
    }

    /// <summary>Nobody has a hero twice.</summary>
    public void GiveHero(int heroId)
    {
        if (owner.Heroes.Find(heroId) is not null) return;
        owner.Heroes.Put(new HeroInfo { heroId = heroId, costumeNo = PlainCostume, costumeList = { PlainCostume } });
        Note(Goods.Hero, heroId, 1);
    }

    private void Note(Goods goods, int id, long amount) => ledger.Add(owner.Id, goods, id, amount, reason, now);
}
