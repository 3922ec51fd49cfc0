using Main.CacheData;

namespace Vandrix;

/// <summary>The protocol has two records for a card.</summary>
public static class CardInfo_Extensions
{
    public static common.CardInfo ToCommon(this structure.CardInfo card) => new()
    {
        acquisitionDate = card.acquisitionDate,
        cardId = card.cardId,
        count = card.count,
        exp = card.exp,
        limitBreak = card.limitBreak,
    };

    public static structure.CardInfo ToStructure(this common.CardInfo card) => new()
    {
        acquisitionDate = card.acquisitionDate,
        cardId = card.cardId,
        count = card.count,
        exp = card.exp,
        limitBreak = card.limitBreak,
    };
}

/// <summary>A battle's deck as a row of slots.</summary>
public static class BattleDeckInfo_Extensions
{
    public static structure.CardInfo?[] ToArrayCards(this structure.BattleDeckInfo self) =>
        [self.card1, self.card2, self.card3, self.card4];
}

/// <summary>Decks open with the player's level.</summary>
public static class DeckInfo_Extensions
{
    public static bool IsLock(this structure.DeckInfo info) =>
        info.index >= KyMasterDataAccount.Instance.DeckSlot(ObservableUserData.User!);
}
