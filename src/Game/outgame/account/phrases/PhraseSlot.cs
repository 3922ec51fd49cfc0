using Main.Common;

namespace Main.Account.Phrase;

/// <summary>The phrases of one kind.</summary>
public sealed class PhraseSlot : NomalListPanel<PhraseSlotComponent, PhraseSlotItem>;
