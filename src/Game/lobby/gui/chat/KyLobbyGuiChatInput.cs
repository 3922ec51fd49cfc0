namespace Vandrix;

/// <summary>The line in which the player types what he says to the lounge.</summary>
public sealed class KyLobbyGuiChatInput : Component
{
    public void Init() => throw new NotSupportedException();
    public void InputFieldActivate() => throw new NotSupportedException();
}
