using System.Collections;
using System.Net;

namespace Vandrix;

/// <summary>
/// What the game sees of the lounge's relay client, <see cref="KyLobbyNetworkManager"/>, where the members of the same names are described.
/// Without a client it is offline and does nothing.
/// </summary>
public static partial class KyLobbyNetworkController
{
    private static KyLobbyNetworkManager? m_network;

    public static event Action<int>? ReloginCallback;

    public static List<int> RealPlayerIds => Client?.RealPlayerIds ?? [];

    private static KyLobbyNetworkManager? Client => m_network != null ? m_network : null;

    public static void SetNetwork(KyLobbyNetworkManager aNetwork) => m_network = aNetwork;

    public static IEnumerator Begin(string aRoomId, int aHostId, int aUserId, int aServerId)
    {
        yield return Client?.Begin(aRoomId, aHostId, aUserId, aServerId);
    }

    public static void Pause() => Hold(true);
    public static void Resume() => Hold(false);
    public static void Reset() => Close();

    public static void Close()
    {
        ClearCallbacks();
        Client?.Close();
    }

    public static void ClearCallbacks() => ReloginCallback = null;

    // What runs

    public static bool IsOnline() => Client?.IsOnline() ?? false;
    public static bool IsHost() => Client?.IsHost() ?? false;
    public static bool IsClient() => Client?.IsClient() ?? false;
    public static bool IsServer() => Client?.IsServer() ?? false;
    public static string GetRoomId() => Client?.RoomId ?? "";
    public static bool IsGameRoomLost() => Client?.IsGameRoomLost() ?? false;
    public static void SetGameRoomLost(bool isLost) => Client?.SetGameRoomLost(isLost);

    // The host

    public static bool IsHostUser() => Client?.IsHostUser() ?? false;
    public static bool IsHostUser(int aHostId) => Client?.IsHostUser(aHostId) ?? false;
    public static void ChangeHostUser(int aNewHostUserId) => Client?.ChangeHostUser(aNewHostUserId);

    // Losing the connection, and signs of life

    public static bool IsConnectionLost() => Client?.IsConnectionLost() ?? false;
    public static void SetConnectionLost() => Client?.SetConnectionLost();
    public static bool IsDuringRelogin() => Client?.IsDuringRelogin() ?? false;
    public static void OnPrepareRelogin() => Client?.OnPrepareRelogin();
    public static void OnStartRelogin() => Client?.OnStartRelogin();
    public static void StartRelogin(int aHostUserId) => ReloginCallback?.Invoke(aHostUserId);
    public static bool IsHeartbeatOver() => Client?.IsHeartbeatOver() ?? false;
    public static void ResetHeartbeatTimer() => Client?.ResetHeartbeatTime();
    public static void StopSendHeartbeat() => Client?.StopSendHeartbeat();

    public static void EnableCountUserHeartbeat()
    {
        if (Client is { } client) client.IsCountUserHeartbeat = true;
    }

    // Packet ids

    public static void InitSendPacketCount(int aSendPacketCount, int aSendGuaranteePacketCount) =>
        Client?.InitSendPacketCount(aSendPacketCount, aSendGuaranteePacketCount);
    public static void SetReceivedPacketIndex(int aSenderId, int aReceivedPacketIndex, int aReceivedGuaranteePacketIndex) =>
        Client?.SetReceivedPacketIndex(aSenderId, aReceivedPacketIndex, aReceivedGuaranteePacketIndex);
    public static void ClearReceivedPacketIndex(int aUserId) => Client?.ClearReceivedPacketIndex(aUserId);
    public static void SetPacketResendTimesLimit(int value) => Client?.SetPacketResendTimesLimit(value);
    public static void ResetResendPacketCache() => Client?.ResetResendPacketCache();
    public static void RemoveSendPacketCacheWithFromId(int aFromUserId) => Client?.RemoveSendPacketCacheWithFromId(aFromUserId);

    /// <summary>Signs of life say nothing to the game.</summary>
    public static void ReceivePacket(lobbydatagram.LbyGame aPacket, IPEndPoint aSender)
    {
        if (aPacket.data?.udpHeartbeat is null) onReceivePacket(aPacket);
    }

    private static void Hold(bool isPaused)
    {
        if (Client is { } client) client.IsPause = isPaused;
    }
}
