using battle;

namespace Vandrix;

/// <summary>The connection of a battle's clients.</summary>
public sealed class KyNetworkController : Singleton<KyNetworkController>
{
    /// <summary>The battle runs over the relay.</summary>
    public static bool IsServer() => IsValid ? throw new NotSupportedException() : false;

    public static bool IsOnline() => IsValid ? throw new NotSupportedException() : false;

    /// <summary>Answers that still come reach nobody.</summary>
    public static void ClearCallbacks()
    {
        if (IsValid) throw new NotSupportedException();
    }

    /// <summary>To every player of the battle.</summary>
    public static void SendMltCheckArrivalTime(MltCheckArrivalTime aData, int aUserId)
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void SendNtfReceiveArrivalTime(NtfReceiveArrivalTime aData, int aToId)
    {
        if (IsValid) throw new NotSupportedException();
    }
}
