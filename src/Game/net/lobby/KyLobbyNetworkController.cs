/*
 * Passes calls from the rest of the game to a single relay client held in a static field. The
 * client hands itself over through SetNetwork in its StartStep, so before that the queries answer
 * false or empty and the commands, which mostly go through Tell, are dropped without an error. The
 * request to rejoin takes another way: StartRelogin raises ReloginCallback and does not touch the
 * client. Close drops the subscribers of that event and then closes the client.
 */
using System.Collections;

namespace Vandrix;

/// <summary>
/// What the game sees of the lounge's relay client, <see cref="KyLobbyNetworkManager"/>, where the members of the same names are described.
/// Without a client it is offline and does nothing.
/// </summary>
public static partial class KyLobbyNetworkController
{
    /// <summary>
    /// Close leaves this set, so later queries reach the closed client, which answers that it is
    /// offline.
    /// </summary>
    private static KyLobbyNetworkManager? m_network;

    /// <summary>
    /// Close and Reset drop all subscribers, so whoever needs the event in the next room must
    /// subscribe again.
    /// </summary>
    public static event Action<int>? ReloginCallback;

    /// <summary>
    /// Without a client each call makes a new empty list, so what is added to it is lost.
    /// </summary>
    public static List<int> RealPlayerIds => m_network != null ? m_network.RealPlayerIds : [];

    public static void SetNetwork(KyLobbyNetworkManager aNetwork) => m_network = aNetwork;

    /// <summary>
    /// As an iterator it does nothing until it is run, and looks for the client only then. Without
    /// one it ends at once.
    /// </summary>
    public static IEnumerator Begin(string aRoomId, int aHostId, int aUserId, int aServerId)
    {
        if (m_network != null) yield return m_network.Begin(aRoomId, aHostId, aUserId, aServerId);
    }

    public static void Pause() => Hold(true);
    public static void Resume() => Hold(false);
    public static void Reset() => Close();

    public static void Close()
    {
        ClearCallbacks();
        if (m_network != null) m_network.Close();
    }

    public static void ClearCallbacks() => ReloginCallback = null;

    // What runs

    public static bool IsOnline() => m_network != null && m_network.IsOnline();
    public static bool IsHost() => m_network != null && m_network.IsHost();
    public static bool IsClient() => m_network != null && m_network.IsClient();
    public static bool IsServer() => m_network != null && m_network.IsServer();
    public static string GetRoomId() => m_network != null ? m_network.RoomId : "";
    public static bool IsGameRoomLost() => m_network != null && m_network.IsGameRoomLost();
    public static void SetGameRoomLost(bool isLost) => Tell(client => client.SetGameRoomLost(isLost));

    // The host

    public static bool IsHostUser() => m_network != null && m_network.IsHostUser();
    public static bool IsHostUser(int aHostId) => m_network != null && m_network.IsHostUser(aHostId);
    public static void ChangeHostUser(int aNewHostUserId) => Tell(client => client.ChangeHostUser(aNewHostUserId));

    // Losing the connection, and signs of life

    public static bool IsConnectionLost() => m_network != null && m_network.IsConnectionLost();
    /// <summary>
    /// The client's next frame sees the flag and, in server mode, reopens the socket, then again
    /// every 3 seconds while the flag stays set.
    /// </summary>
    public static void SetConnectionLost() => Tell(static client => client.SetConnectionLost());
    public static bool IsDuringRelogin() => m_network != null && m_network.IsDuringRelogin();
    /// <summary>
    /// IsDuringRelogin is true from here until the client begins anew or closes.
    /// </summary>
    public static void OnPrepareRelogin() => Tell(static client => client.OnPrepareRelogin());
    /// <summary>
    /// Also zeroes the client's wait between sockets, so a lost connection is reopened in its next
    /// frame.
    /// </summary>
    public static void OnStartRelogin() => Tell(static client => client.OnStartRelogin());
    public static void StartRelogin(int aHostUserId) => ReloginCallback?.Invoke(aHostUserId);
    /// <summary>
    /// True after more than 10 unscaled seconds without a datagram handed over; the time grows only
    /// while online.
    /// </summary>
    public static bool IsHeartbeatOver() => m_network != null && m_network.IsHeartbeatOver();
    public static void ResetHeartbeatTimer() => Tell(static client => client.ResetHeartbeatTime());
    public static void StopSendHeartbeat() => Tell(static client => client.StopSendHeartbeat());

    /// <summary>
    /// Closing the client turns this off again, so it has to be set anew for each room.
    /// </summary>
    public static void EnableCountUserHeartbeat() => Tell(static client => client.IsCountUserHeartbeat = true);

    // Packet ids

    public static void InitSendPacketCount(int aSendPacketCount, int aSendGuaranteePacketCount) =>
        Tell(client => client.InitSendPacketCount(aSendPacketCount, aSendGuaranteePacketCount));
    public static void SetReceivedPacketIndex(int aSenderId, int aReceivedPacketIndex, int aReceivedGuaranteePacketIndex) =>
        Tell(client => client.SetReceivedPacketIndex(aSenderId, aReceivedPacketIndex, aReceivedGuaranteePacketIndex));
    public static void ClearReceivedPacketIndex(int aUserId) => Tell(client => client.ClearReceivedPacketIndex(aUserId));
    public static void SetPacketResendTimesLimit(int value) => Tell(client => client.SetPacketResendTimesLimit(value));
    public static void ResetResendPacketCache() => Tell(static client => client.ResetResendPacketCache());
    public static void RemoveSendPacketCacheWithFromId(int aFromUserId) =>
        Tell(client => client.RemoveSendPacketCacheWithFromId(aFromUserId));

    private static void Hold(bool isPaused) => Tell(client => client.IsPause = isPaused);

    private static void Tell(Action<KyLobbyNetworkManager> action)
    {
        if (m_network != null) action(m_network);
    }
}
