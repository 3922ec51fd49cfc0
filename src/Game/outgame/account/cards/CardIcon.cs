namespace Main.Account;

/// <summary>A card as one screen hands it to another. Two of them are equal when they are of the same card.</summary>
public sealed class CardIcon(KyMasterDataCardRecord cardRecord)
{
    public int cardLevel = 1, deckPos;
    public readonly KyMasterDataCardRecord cardRecord = cardRecord;

    public override bool Equals(object? obj) => obj is CardIcon other && other.cardRecord.id == cardRecord.id;
    public override int GetHashCode() => cardRecord.id;
}
