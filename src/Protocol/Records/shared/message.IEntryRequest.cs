using packet;
using Protocol;
using structure;

namespace message;

/// <summary>What every way into a battle asks for: a hero with a deck, and how well the player is connected.</summary>
public interface IEntryRequest
{
    int heroId { get; set; }
    int costumeId { get; set; }
    int deckNo { get; set; }

    /// <summary>The average of the ping.</summary>
    float connectionScore { get; set; }
    PingScoreInfo? pingScore { get; set; }

    /// <summary>How fast the device is.</summary>
    float deviceScore { get; set; }
}

/// <inheritdoc cref="IEntryRequest"/>
public interface IEntryRequest<TAnswer> : IEntryRequest, IRequest<Rpc, TAnswer> where TAnswer : Record;

public sealed partial class ReqJoinRankMatching : IEntryRequest<ResJoinRankMatching>;
public sealed partial class ReqCreateArenaRoom : IEntryRequest<ResCreateArenaRoom>;
public sealed partial class ReqJoinArenaRoom : IEntryRequest<ResJoinArenaRoom>;
public sealed partial class ReqCreateCustomRoom : IEntryRequest<ResCreateCustomRoom>;
public sealed partial class ReqJoinCustomRoom : IEntryRequest<ResJoinCustomRoom>;
public sealed partial class ReqEntryCompeBattle : IEntryRequest<ResEntryCompeBattle>;
