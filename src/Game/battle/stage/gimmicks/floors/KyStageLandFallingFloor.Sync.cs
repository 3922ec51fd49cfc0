/*
 * Compares this floor with the state, clip time, piece index and timer sent by the host, and
 * corrects it only where the two have drifted too far apart. Equal states are checked for drift
 * value by value. Differing states first go to IsTolerated, and the host's state is played only if
 * that refuses. Both sides compare the state given by IsLeaving, which already names the next one
 * once the flags have turned.
 */
namespace Vandrix;

// The host tells how its floor stands; small differences are left alone, since both floors go on by themselves.
public sealed partial class KyStageLandFallingFloor
{
    /// <summary>Seconds, and pieces, by which a client may differ.</summary>
    private const float TimerDrift = 0.5f;
    private const int IndexDrift = 3;

    /// <summary>In parts of the clip.</summary>
    private const float OpeningDrift = 0.2f;

    /// <summary>A floor that is about to leave its rest tells the state to come.</summary>
    public int CurrentAnimatorStateHashForSync => IsLeaving(out int next) ? next : CurrentAnimatorStateHash;
    public float CurrentAnimatorNormalizedTimeForSync => IsLeaving(out _) ? 0 : CurrentAnimatorNormalizedTime;

    public void SyncFallingFloor(int aAnimatorStateHash, float aAnimatorTime, int aScaleIndex, float aFallTimer)
    {
        int own = CurrentAnimatorStateHashForSync, host = aAnimatorStateHash;
        bool isReplayed = false, takesTimer = false, checksIndex;
        if (own == host)
        {
            takesTimer = MathF.Abs(fallTimer - aFallTimer) >= TimerDrift;
            // While the floor closes, the index is not compared. In the other states a gap of 2
            // pieces is left alone and one of 3 is taken over.
            checksIndex = host != CloseHash;
            if (host == OpenHash && MathF.Abs(CurrentAnimatorNormalizedTimeForSync - aAnimatorTime) >= OpeningDrift && animator != null)
            {
                animator.Play(host, 0, aAnimatorTime);
                isReplayed = true;
            }
            else if (host == CloseLoopHash) isReplayed = syncFloorIndex > aScaleIndex;
        }
        else if (IsTolerated(own, host, aAnimatorTime, aFallTimer, out checksIndex)) { }
        else
        {
            if (animator != null) animator.Play(host, 0, aAnimatorTime);
            // The flags must agree with the state just played: in CloseLoop with the close flag
            // unset, IsLeaving would report Open.
            SetFlags(opens: host != CloseHash && host != CloseLoopHash);
            isReplayed = true;
        }
        // A tolerated difference of states keeps the own timer, since neither flag is set on that
        // path.
        if (isReplayed || takesTimer) fallTimer = aFallTimer;
        // FloorEvent stores the host's index and, if there is a fallingFloorObject, also shows
        // that piece and rescales the colliders.
        if (isReplayed || (checksIndex && Math.Abs(aScaleIndex - syncFloorIndex) >= IndexDrift)) FloorEvent(aScaleIndex, EventType.Open);
    }

    /// <summary>Whether one of the two floors will follow the other by itself in a moment.</summary>
    private bool IsTolerated(int own, int host, float hostTime, float hostTimer, out bool checksIndex)
    {
        (bool isTolerated, checksIndex) = (own, host) switch
        {
            _ when own == OpenHash && host == OpenLoopHash => (CurrentAnimatorRestTime < 1.25f, true),
            _ when own == CloseHash && host == CloseLoopHash => (true, true),
            _ when own == OpenHash && host == CloseLoopHash => (hostTimer < 2, true),
            _ when own == CloseHash && host == OpenLoopHash => (hostTimer < 2, false),
            _ when own == CloseLoopHash && host == OpenLoopHash => (hostTimer < 1.5f, false),
            _ when own == OpenLoopHash && host == OpenHash => (hostTime > 0.8f, false),
            _ when own == CloseLoopHash && host == CloseHash => (true, false),
            _ when own == OpenLoopHash && host == CloseHash => (fallTimer < 1.5f, true),
            _ when own == CloseLoopHash && host == OpenHash => (fallTimer < 1.5f, true),
            _ => (false, false),
        };
        // The floor that lags must be near its change. An own OpenLoop with 1.2 seconds left
        // tolerates a host in Close, but with 1.5 it does not; where the host lags, its timer
        // decides.
        return isTolerated;
    }

    /// <summary>
    /// Use next only when this returns true, as it is filled in either way: a floor in Open gets
    /// Close there, though it is not leaving.
    /// </summary>
    private bool IsLeaving(out int next)
    {
        int state = CurrentAnimatorStateHash;
        next = state == CloseLoopHash ? OpenHash : CloseHash;
        return (state == CloseLoopHash && !bool_fallingFloor_close) || (state == OpenLoopHash && !bool_fallingFloor_open);
    }
}
