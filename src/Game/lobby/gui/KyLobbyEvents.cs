using common;

namespace Lobby;

/// <summary>What the lounge's parts tell each other. The messages are shared objects: read them while they are delivered.</summary>
public static class KyLobbyEvents
{
    /// <summary>The host wants another password for the lounge.</summary>
    public sealed class RequestChangePassword : RxMessage<RequestChangePassword>;

    /// <summary>What some players do has changed.</summary>
    public sealed class UpdatePlayerStatuses : RxMessage<UpdatePlayerStatuses, List<LobbyPlayerStatusInfo>>
    {
        public List<LobbyPlayerStatusInfo> Infos => param1;
    }

    /// <summary>The player may not write again yet, or may again.</summary>
    public sealed class UpdateChatSendRestrict : RxMessage<UpdateChatSendRestrict, bool>
    {
        public bool IsRestrict => param1;
    }

    /// <summary>The same for stamps and fixed phrases.</summary>
    public sealed class UpdateStampAndFixPhraseSendRestrict : RxMessage<UpdateStampAndFixPhraseSendRestrict, bool>
    {
        public bool IsRestrict => param1;
    }
}
