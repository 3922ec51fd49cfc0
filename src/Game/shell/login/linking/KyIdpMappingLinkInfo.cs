namespace Vandrix;

/// <summary>One of the two accounts between which the player chooses.</summary>
public sealed class KyIdpMappingLinkInfo
{
    public string Name { get; init; } = "";
    public common.BattleRank Rank { get; init; }

    /// <summary>Of the linked account only.</summary>
    public DateTime LastLoginDate { get; init; }
}
