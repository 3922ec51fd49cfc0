namespace Vandrix;

/// <summary>A volume that weakens the enemy attacks which pass through it. The rules find it by its tag.</summary>
public sealed class KyBattleSkillAttackReduceObj : Component
{
    public const string Tag = "BattleArea/ReduceObj";

    private float reduceRate = 1, activeTimer;
    private Action<Vector3>? reduceAction;
    private KyBattleHeroControl? owner;

    /// <param name="reduceCallback">told where an attack has met it</param>
    public void Setup(KyBattleHeroControl heroControl, float rate, Action<Vector3>? reduceCallback)
    {
        owner = heroControl;
        reduceRate = rate;
        reduceAction = reduceCallback;
    }

    /// <summary>Just after it has gone up it lets everything through.</summary>
    public float GetReduceRate() => activeTimer < KyBattleController.ReduceStartDelay ? 1 : reduceRate;

    public bool IsValidReduceAttack(KyBattleObject? sender, int skillID)
    {
        if (owner == null || sender == null) return true;
        bool isOwnHook = skillID == (int)MASTER_CARD_ID.HR_ACTION61 && sender.m_Id == owner.Hero.m_Id;
        return sender.GroupId != owner.Hero.GroupId && !isOwnHook;
    }

    public void InvokeReduceAction(Vector3 point) => reduceAction?.Invoke(point);

    protected override void CreationStep()
    {
        SceneObject.Layer = LayerId.BattleArea;
        SceneObject.Tag = Tag;
        var reduceCollider = GetComponent<Collider>();
        if (reduceCollider != null) reduceCollider.IsTrigger = true;
    }

    protected override void EnablingStep() => activeTimer = 0;

    protected override void FrameStep() => activeTimer += owner != null ? owner.Hero.deltaTime : KyGameTimer.Game.deltaTime;
}
