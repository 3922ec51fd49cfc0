namespace AnimatorParameter;

/// <summary>The parameters and states of the signal beside a falling floor, by their names.</summary>
public sealed class st_11_SignalCtrl
{
    public static readonly int bool_signal_passableHash = Animator.StringToHash("bool_signal_passable");
    public static readonly int PassableHash = Animator.StringToHash("Passable");
    public static readonly int CountDownHash = Animator.StringToHash("CountDown");
    public static readonly int FallingHash = Animator.StringToHash("Falling");

    public Animator animator = null!;

    public bool bool_signal_passable
    {
        get => animator.GetBool(bool_signal_passableHash);
        set => animator.SetBool(bool_signal_passableHash, value);
    }
}
