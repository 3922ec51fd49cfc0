/*
 * Lets callers set and read an Animator's parameters through typed members instead of strings. The
 * names are hashed once, when the class is initialised, and the properties and trigger methods
 * pass those hashes to the one animator in the field. That field has no value until someone
 * assigns it, so assign it before using a property or a trigger method.
 */
namespace AnimatorParameter;

/// <summary>The parameters and states of a land's key, by their names.</summary>
public sealed class st_00_n_Base_01
{
    public static readonly int trg_captureHash = Animator.StringToHash("trg_capture");
    public static readonly int bool_onHash = Animator.StringToHash("bool_on");
    public static readonly int bool_cooldownHash = Animator.StringToHash("bool_cooldown");
    public static readonly int bool_capturingHash = Animator.StringToHash("bool_capturing");
    public static readonly int trg_capture_firstHash = Animator.StringToHash("trg_capture_first");

    /// <summary>
    /// No member here passes these to the animator; they are for callers that compare or play
    /// states. A hash depends on the exact spelling, so changing a letter breaks the match.
    /// </summary>
    public static readonly int GameStartHash = Animator.StringToHash("GameStart");
    public static readonly int CaptureSucsessHash = Animator.StringToHash("CaptureSucsess");
    public static readonly int OnHash = Animator.StringToHash("On");
    public static readonly int OffHash = Animator.StringToHash("Off");
    public static readonly int CoolDownHash = Animator.StringToHash("CoolDown");
    public static readonly int CaptureWaitHash = Animator.StringToHash("CaptureWait");
    public static readonly int CaptureSucsessFirstHash = Animator.StringToHash("CaptureSucsessFirst");

    public Animator animator = null!;

    public bool bool_on { get => animator.GetBool(bool_onHash); set => animator.SetBool(bool_onHash, value); }
    public bool bool_cooldown { get => animator.GetBool(bool_cooldownHash); set => animator.SetBool(bool_cooldownHash, value); }
    public bool bool_capturing { get => animator.GetBool(bool_capturingHash); set => animator.SetBool(bool_capturingHash, value); }

    public void trg_capture() => animator.SetTrigger(trg_captureHash);
    /// <summary>
    /// Withdraws a trigger that was set but that no transition has used yet.
    /// </summary>
    public void Resettrg_capture() => animator.ResetTrigger(trg_captureHash);
    public void trg_capture_first() => animator.SetTrigger(trg_capture_firstHash);
    public void Resettrg_capture_first() => animator.ResetTrigger(trg_capture_firstHash);
}
