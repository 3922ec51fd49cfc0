using common;

namespace Vandrix;

/// <summary>What is said in the lounge: the last lines, or all of them.</summary>
public sealed class KyLobbyGuiChatLog : Component
{
    public void SetChatMessage(List<ChatMessage> aChatMessageList) => throw new NotSupportedException();
    public void AddChatMsg(ChatMessage aChatMessage) => throw new NotSupportedException();
    public void AddSystemMessage(string aSystemMessage) => throw new NotSupportedException();
    public void RemoveData(int userId) => throw new NotSupportedException();
}
