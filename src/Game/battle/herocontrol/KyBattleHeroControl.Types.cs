namespace Vandrix;

public partial class KyBattleHeroControl
{
    /// <summary>Why the ring of the attack range is not shown.</summary>
    [Flags]
    public enum HideTargetUIFlag { None = 0, Remote = 1, Dead = 2, Dash = 4, State = 8, DisableAttack = 16 }

    /// <summary>The two everyday weapons of the hero who changes between three.</summary>
    public enum VezodidaType { AS, SG }

    /// <summary>Which part of a searched area lies at the hero's feet.</summary>
    public enum Pivot { Bottom, Center, Top }

    /// <summary>A moment of a clip at which a normal or dash attack strikes.</summary>
    /// <param name="_anim">the clip that must be played to its end after this strike, or empty</param>
    public readonly record struct AttackRate(float _rate, int _attr, string? _anim);

    /// <summary>A hit made while time stood still, which the other clients are told of afterwards.</summary>
    public readonly record struct ForceAttackInfo(KyBattleObject? attackTarget, int targetGenerateCount, float power, ATK_ATTR attr);

    /// <summary>A push that waits for the next fixed step.</summary>
    /// <param name="push_vec">a change of velocity: in each second while the timer runs, at once without one</param>
    /// <param name="isResetTimer">ends the push early when it answers true</param>
    public readonly record struct PushWork(
        Vector3 push_vec, float timer, bool isIgnoreState, bool isGuarded, bool isOverride, bool isIgnorePushGuardBuff,
        Func<bool>? isResetTimer);

    /// <summary>A steady displacement that a skill lays on the hero.</summary>
    public sealed class MoveSlideInfo
    {
        /// <summary>Who has added the slide, and may take it away.</summary>
        public object? owner;
        public bool useTimer;
        public float timer;
        public Vector3 speed;

        /// <summary>A push or a pull ends the slide.</summary>
        public bool cancelable;
        public Action<MoveSlideInfo, float>? onUpdate;
    }
}
