using Main.Windows;

namespace Lobby.Windows;

/// <summary>Invites to the lounge by a post on the time line or in a guild.</summary>
public sealed class InviteLobby : BaseWindow<InviteLobby.Argument>
{
    /// <param name="message">stands in the field at first</param>
    public sealed class Argument(string message)
    {
        public string Message { get; } = message;
    }
}
