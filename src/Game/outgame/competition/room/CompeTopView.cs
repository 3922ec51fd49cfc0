using System.Reactive;
using common;
using Main.Common;

namespace Main.Competition;

/// <summary>The room of one competition: its members wait, talk, queue for battles, watch, and see the result.</summary>
public sealed class CompeTopView : MainContentView
{
    /// <summary>Seconds of the cover on the way in and out.</summary>
    public float m_transitionDuration = 0.3f;
    public float TransitionDuration => m_transitionDuration;

    /// <summary>Tells the screen which room it shows. Called before it is shown.</summary>
    public void Ready(int aTargetCompeId, CompeUserStatus aUserStatus, bool aIsMoveDirectly, bool aIsReturnFromBattle) =>
        throw new NotSupportedException();

    public void UpdateView() => throw new NotSupportedException();

    /// <summary>Ends its timers: the scene is about to change, or the room is gone.</summary>
    public void Dispose() => throw new NotSupportedException();

    public void OnServerCancelMatching() => throw new NotSupportedException();

    /// <summary>The show of the result has ended.</summary>
    public void OnFinishResultEffect() => throw new NotSupportedException();

    /// <summary>Tells that the room is gone, forgets it and leaves it.</summary>
    public void ShowInformationAndRemoveAndBack(string title, string message, Action? onTap) => throw new NotSupportedException();
    public void ShowInformationAndRemoveAndBack(Exception error, Action? onTap) => throw new NotSupportedException();

    public IObservable<Unit> OnMoveToOtherView() => throw new NotSupportedException();
    public IObservable<Unit> OnReturnFromOtherView() => throw new NotSupportedException();

    public void DebugSetActiveTop(bool aEnable) => throw new NotSupportedException();
    public void DebugPlayStartEffect() => throw new NotSupportedException();
    public void DebugPlayResultEffect() => throw new NotSupportedException();
    public void DebugPlayViewedResultEffect() => throw new NotSupportedException();
    public void DebugJoinCompe(int aTeam) => throw new NotSupportedException();
    public void DebugEntryAudienceAnyone() => throw new NotSupportedException();
    public void DebugEntryAudienceRandom() => throw new NotSupportedException();
    public void DebugLeaveAudience() => throw new NotSupportedException();
    public bool DebugIsEntryState() => throw new NotSupportedException();
    public void DebugShowOfficialDetail() => throw new NotSupportedException();
}
