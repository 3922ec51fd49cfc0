/*
 * Turns a land's wishes into parameters of the key's animator, and reads back which state that
 * animator is in. Names are hashed once, and the hashes are shared by all lands. Setting a flag or
 * trigger only asks for a transition, so a caller that must know what is playing compares KeyState
 * with the state hashes.
 */
namespace Vandrix;

/// <summary>What a land asks of the animator of its key.</summary>
public abstract class KyStageLandBase : KyBattleObject
{
    public static readonly int trg_captureHash = Animator.StringToHash("trg_capture");
    public static readonly int bool_onHash = Animator.StringToHash("bool_on");
    public static readonly int bool_cooldownHash = Animator.StringToHash("bool_cooldown");
    public static readonly int bool_capturingHash = Animator.StringToHash("bool_capturing");

    /// <summary>
    /// These name states, not parameters: they are for comparing with KeyState, which gives the
    /// short name's hash from layer 0.
    /// </summary>
    public static readonly int GameStartHash = Animator.StringToHash("GameStart");
    public static readonly int OnHash = Animator.StringToHash("On");
    public static readonly int OffHash = Animator.StringToHash("Off");
    public static readonly int CoolDownHash = Animator.StringToHash("CoolDown");
    public static readonly int CaptureSucsessHash = Animator.StringToHash("CaptureSucsess");
    public static readonly int CaptureWaitHash = Animator.StringToHash("CaptureWait");

    /// <summary>
    /// Unlike KeyState, the flags and triggers need an animator and throw without one.
    /// </summary>
    public bool bool_on { get => animator!.GetBool(bool_onHash); set => animator!.SetBool(bool_onHash, value); }
    public bool bool_cooldown { get => animator!.GetBool(bool_cooldownHash); set => animator!.SetBool(bool_cooldownHash, value); }
    public bool bool_capturing { get => animator!.GetBool(bool_capturingHash); set => animator!.SetBool(bool_capturingHash, value); }

    /// <summary>0 without an animator.</summary>
    protected int KeyState => animator == null ? 0 : animator.GetCurrentState(0).ShortNameHash;

    public void trg_capture() => animator!.SetTrigger(trg_captureHash);
    public void Resettrg_capture() => animator!.ResetTrigger(trg_captureHash);
}
