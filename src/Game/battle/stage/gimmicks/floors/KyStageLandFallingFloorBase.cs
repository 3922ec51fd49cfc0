/*
 * Gives a falling floor its two animator flags and the hashes of its four states. The flags are
 * kept in the animator alone: the getters read them there and the setters write through Tell.
 * Without an animator both read false and a write is dropped.
 */
namespace Vandrix;

/// <summary>What a falling floor asks of its animator, whose states the host also tells the others.</summary>
public abstract class KyStageLandFallingFloorBase : KyBattleObject
{
    /// <summary>
    /// The names must match the parameters and states of the animator. Equal names give equal
    /// hashes, so a hash from the host can be compared directly.
    /// </summary>
    public static readonly int bool_fallingFloor_openHash = Animator.StringToHash("bool_fallingFloor_open");
    public static readonly int bool_fallingFloor_closeHash = Animator.StringToHash("bool_fallingFloor_close");
    public static readonly int CloseLoopHash = Animator.StringToHash("CloseLoop");
    public static readonly int CloseHash = Animator.StringToHash("Close");
    public static readonly int OpenHash = Animator.StringToHash("Open");
    public static readonly int OpenLoopHash = Animator.StringToHash("OpenLoop");

    public bool bool_fallingFloor_open
    {
        get => animator != null && animator.GetBool(bool_fallingFloor_openHash);
        set => Tell(bool_fallingFloor_openHash, value);
    }

    public bool bool_fallingFloor_close
    {
        get => animator != null && animator.GetBool(bool_fallingFloor_closeHash);
        set => Tell(bool_fallingFloor_closeHash, value);
    }

    private void Tell(int flag, bool value)
    {
        if (animator != null) animator.SetBool(flag, value);
    }
}
