namespace Main.Account.Phrase;

/// <summary>A phrase that the player can choose.</summary>
public sealed class PhraseItem
{
    public KyMasterDataExItemMessageRecord record = null!;

    /// <summary>The player does not have it yet, and has it in use.</summary>
    public bool isLocked, isUsing;
}
