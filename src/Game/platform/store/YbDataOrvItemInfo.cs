namespace Vandrix;

/// <summary>A delivered item, apart from the records of the platform and of the protocol.</summary>
public sealed class YbDataOrvItemInfo
{
    public string ItemId { get; set; } = "";
    public long ItemSequence { get; set; }
    public int Quantity { get; set; }
}

/// <summary>A player's points at the platform, of which the game knows nothing.</summary>
public sealed class YbDataPossessionPoint;
