using Main.Common;

namespace Main.Competition;

/// <summary>The room of a competition: players wait for its start there, go to its battles and see its result.</summary>
public sealed class CompeTopView : MainContentView
{
    /// <summary>Seconds in which the picture is covered on the way into the room and out of it.</summary>
    public float TransitionDuration => throw new NotSupportedException();

    public void Ready(int aTargetCompeId, common.CompeUserStatus aUserStatus, bool aIsMoveDirectly, bool aIsReturnFromBattle) =>
        throw new NotSupportedException();

    /// <summary>Stops what would change the room by itself.</summary>
    public void Dispose() => throw new NotSupportedException();

    /// <summary>The room is gone: once the player has read that, he is led out of it.</summary>
    public void ShowInformationAndRemoveAndBack(string aTitle, string aMessage, Action? aOnTap) => throw new NotSupportedException();
    public void ShowInformationAndRemoveAndBack(Exception e, Action? aOnTap) => throw new NotSupportedException();

    public void DebugSetActiveTop(bool aEnable) => throw new NotSupportedException();
    public void DebugPlayStartEffect() => throw new NotSupportedException();
    public void DebugPlayResultEffect() => throw new NotSupportedException();
    public void DebugJoinCompe(int aTeam) => throw new NotSupportedException();
    public void DebugEntryAudienceAnyone() => throw new NotSupportedException();
    public void DebugEntryAudienceRandom() => throw new NotSupportedException();
    public void DebugLeaveAudience() => throw new NotSupportedException();
}
