using Main.Common;

namespace Main.Events;

/// <summary>A link has invited the player into a room.</summary>
public sealed class DetectionInviteBattle : RxMessage<DetectionInviteBattle, RankMatchMode, int, int, BattleViewMode>
{
    public RankMatchMode RankMatchMode => param1;
    public int RoomId => param2;
    public int ArenaId => param3;
    public BattleViewMode BattleViewMode => param4;
}

/// <summary>A link has named a published stage.</summary>
public sealed class DetectionInviteStageMaker : RxMessage<DetectionInviteStageMaker, int>
{
    public int StageId => param1;
}

/// <summary>A link has asked the player to come back.</summary>
public sealed class DetectionInviteComebackCampaign : RxMessage<DetectionInviteComebackCampaign, string>
{
    /// <summary>Of the one who asks.</summary>
    public string CharacterCode => param1;
}

/// <summary>The linking of a broadcasting account has ended.</summary>
public sealed class PeluPeluIdLinkageCompletedMessage
    : RxMessage<PeluPeluIdLinkageCompletedMessage, PeluPeluIdLinkageCompletedMessageData>
{
    public int Result => param1.resultCode;
    public string Message => param1.message;
}

public sealed record PeluPeluIdLinkageCompletedMessageData(int resultCode, string message);
