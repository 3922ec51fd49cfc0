using System.Reactive;
using common;

namespace Vandrix;

// Talking to the lounge, moving to another lobby server, and holding everything while the lounge changes.
public static partial class KyLobbyNetworkUtility
{
    public static bool IsPauseNetwork { get; set; }

    /// <summary>Gives one value: whether the server has taken the line. Soon after another one it is not even sent.</summary>
    public static IObservable<bool> SendChat(MessageType aMessageType, string aChatMessage, int aStampId) => throw new NotSupportedException();

    /// <summary>Gives one value when the lobby channel leads to that server.</summary>
    public static IObservable<Unit> ChangeChatServerIfNeeded(int aServerId) => throw new NotSupportedException();

    /// <summary>The relay, the pushes and the heartbeat stand still until <see cref="ResumeNetwork"/>, however often it is called.</summary>
    public static void PauseNetwork() => throw new NotSupportedException();
    public static void ResumeNetwork() => throw new NotSupportedException();
}
