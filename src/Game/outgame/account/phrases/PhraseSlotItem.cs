namespace Main.Account.Phrase;

/// <summary>One of the phrases that the player can say in battle.</summary>
public sealed class PhraseSlotItem
{
    /// <summary>The number that is shown, and the place among all of the player's phrases.</summary>
    public int displayIdx, slotIdx;
    public KyMasterDataExItemMessageRecord? record;
}
