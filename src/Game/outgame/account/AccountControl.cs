using Main.Common;

namespace Main.Account;

/// <summary>Knows the screens about the player's own things.</summary>
public sealed class AccountControl : Singleton<AccountControl>
{
    /// <summary>Where he chooses his chat phrases.</summary>
    public MainContentView phraseSlotView = null!;
}
