namespace Vandrix;

/// <summary>A phrase that can be said with one tap.</summary>
public sealed class KyLobbyGuiFixPhraseItem
{
    public string FixPhrase { get; init; } = "";

    /// <summary>The text's number, by which the phrase travels.</summary>
    public string FixPhraseId { get; init; } = "";

    /// <summary>The player has just said something.</summary>
    public bool IsRestrict { get; set; }
}
