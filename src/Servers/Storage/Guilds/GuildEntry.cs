using structure;

namespace Servers.Storage;

/// <summary>A guild as it is stored. Who is in it stands in <see cref="GuildTies"/>.</summary>
internal sealed record GuildEntry
{
    public int Id { get; init; }
    public required string Name { get; init; }
    public required string ShortName { get; init; }
    public required string Description { get; init; }
    public required string Notice { get; init; }
    public required int IconId { get; init; }
    public required Guild.JoinType JoinType { get; init; }

    /// <summary>The lowest rank that may join.</summary>
    public required BattleRank JoinRank { get; init; }
    public required bool HidesMembers { get; init; }
    public required int Master { get; init; }
    public required int Founded { get; init; }

    /// <summary>It stays stored, so that whoever still asks for it can be told.</summary>
    public bool IsDissolved { get; init; }
}
