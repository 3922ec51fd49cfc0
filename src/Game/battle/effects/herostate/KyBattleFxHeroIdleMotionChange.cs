/*
 * Drives the animator's "param_idle_weight" to 1 while the hero has an enabled buff whose SkillId
 * is TargetWorkRecordId, and back to 0 otherwise. The buff events only update isWorkEnabled
 * through CheckWork; FrameStep moves the weight towards it.
 */
namespace Vandrix;

/// <summary>Blends a hero into another way of standing while it holds a buff of one skill.</summary>
public sealed class KyBattleFxHeroIdleMotionChange : Component, IHeroComponent
{
    private static readonly int animatorVariableHash = Animator.StringToHash("param_idle_weight");

    public int TargetWorkRecordId;

    /// <summary>In seconds; without any it changes at once.</summary>
    public float TransitionDuration;

    private KyBattleHero? battleHero;
    private bool isWorkEnabled;

    public void Initialize(int heroId, int heroVariation)
    {
        battleHero = GetComponentInChildren<KyBattleHero>();
        if (battleHero == null) return;
        battleHero.onBuffDebuffAddedSubject.Subscribe(_ => CheckWork()).BindTo(this);
        battleHero.onBuffDebuffDestroyedSubject.Subscribe(_ => CheckWork()).BindTo(this);
        battleHero.onBuffDebuffEnabledSubject.Subscribe(_ => CheckWork()).BindTo(this);
        battleHero.onBuffDebuffRemovedSubject.Subscribe(_ => CheckWork()).BindTo(this);
    }

    protected override void FrameStep()
    {
        if (battleHero == null || !battleHero.IsReady()) return;
        float weight = battleHero.GetAnimatorFloatVariable(animatorVariableHash), goal = isWorkEnabled ? 1 : 0;
        // The exact comparison works because MoveTowards stops on the goal and does not pass it.
        if (weight == goal) return;
        // The step is a share of the whole way from 0 to 1: with 0.5 seconds and a frame of 0.1 it
        // is 0.2, so five frames. A step of 1 gets there in one frame.
        float step = TransitionDuration > 0 ? battleHero.deltaTime / TransitionDuration : 1;
        battleHero.SetAnimatorFloatVariable(animatorVariableHash, Maths.MoveTowards(weight, goal, step));
    }

    /// <summary>
    /// Called only from the subscriptions, which are made after the hero was found, so battleHero
    /// is not null here.
    /// </summary>
    private void CheckWork() =>
        isWorkEnabled = battleHero!.GetBuffDebuffList().Exists(buff => buff.IsEnable && buff.SkillId == TargetWorkRecordId);
}
