using Protocol;

namespace Vandrix;

/// <summary>What no battle's datagram exceeds. The relay and the clients drop what does, before any handler sees it.</summary>
public static class SoundDatagrams
{
    private const int LongestList = 128;

    /// <summary>Some actions carry 32 flags in a float.</summary>
    private const float LargestFloat = uint.MaxValue;

    /// <summary>Who takes a hero over counts on from its player's ids, and must have room to.</summary>
    private const int HighestPacketId = 1 << 30;

    /// <summary>The same for a returning player, who counts on from what the host says.</summary>
    public static bool AllowReturn(battle.ResPlayerReturn welcome) =>
        Math.Max(welcome.packetIndex, welcome.guaranteePacketIndex) <= HighestPacketId / 2;

    public static bool Allow(WireExtent extent, int packetId) =>
        extent is { LargestFloat: <= LargestFloat, LongestList: <= LongestList } && packetId is >= 0 and <= HighestPacketId;
}
