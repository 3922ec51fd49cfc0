/*
 * Wraps the animator parameters that drive a titan, with their names hashed once, and does nothing
 * while there is no animator. KyStageTitanController uses it to start titans and choose their
 * motion, KyStageTitan to end them.
 */
namespace Vandrix;

/// <summary>What titans ask of their animators.</summary>
public abstract class KyStageTitanBase : KyBattleObject
{
    public static readonly int trg_startHash = Animator.StringToHash("trg_start");
    public static readonly int trg_endHash = Animator.StringToHash("trg_end");
    public static readonly int int_motionHash = Animator.StringToHash("int_motion");

    public int int_motion
    {
        // Without an animator this reads 0, so 0 alone does not prove that a motion 0 was set.
        get => animator == null ? 0 : animator.GetInteger(int_motionHash);
        set
        {
            if (animator != null) animator.SetInteger(int_motionHash, value);
        }
    }

    public void trg_start() => Fire(trg_startHash, true);
    public void Resettrg_start() => Fire(trg_startHash, false);
    public void trg_end() => Fire(trg_endHash, true);
    public void Resettrg_end() => Fire(trg_endHash, false);

    private void Fire(int trigger, bool isSet)
    {
        if (animator == null) return;
        if (isSet) animator.SetTrigger(trigger);
        else animator.ResetTrigger(trigger);
    }
}
