namespace Vandrix;

/// <summary>A hero's move that is held and released. It runs on every client; the hero control drives it.</summary>
public abstract partial class KyHeroAction
{
    protected KyBattleHeroControl heroControl = null!;

    private readonly List<SceneObject> chargeFxList = [];
    private bool isStarted, m_invalidHeroAction;
    private float localTotalElapsedTime;

    /// <summary>Its slot in the action's row, from 1. Clip events and messages name the action by it.</summary>
    public int ActionTypeNumber { get; private set; }

    public bool IsStarted => isStarted;

    /// <summary>Seconds that it has been held.</summary>
    public float LocalTotalElapsedTime => localTotalElapsedTime;

    /// <summary>While set, the action stands still.</summary>
    public bool InvalidHeroAction
    {
        get => m_invalidHeroAction;
        set => m_invalidHeroAction = value;
    }

    public virtual bool IsChargeComplete => false;

    protected KyBattleHero Hero => heroControl.Hero;

    /// <summary>The values of the hero's action row.</summary>
    protected KySkillParamGrowth Growth => heroControl.HeroReal.HeroActionParamGrowth;

    protected KyMasterDataCardSkillRecord Record => Growth.SkillParamLink!;

    private bool IsRunning => !m_invalidHeroAction && isStarted && !Hero.IsFreezeDebuff(false);

    /// <summary>Called once, when the action knows its hero and its number.</summary>
    public virtual void Initialize() { }

    public void Start()
    {
        if (isStarted) return;
        localTotalElapsedTime = 0;
        StartInternal();
        isStarted = true;
    }

    public virtual void Update(float elapsedTime)
    {
        if (!IsRunning) return;
        localTotalElapsedTime += elapsedTime;
        UpdateInternal(elapsedTime);
    }

    public virtual void FixedUpdate(float elapsedTime)
    {
        if (IsRunning) FixedUpdateInternal(elapsedTime);
    }

    /// <summary>The release. A copy follows its owner's message even when it has not seen the action start.</summary>
    public virtual void End(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        bool isLocal = heroControl.IsLocalPlayer;
        if (isLocal && !isStarted) return;
        EndInternal(totalElapsedTime, fromPosition, toPosition);
        if (isLocal) isStarted = false;
    }

    public virtual void Cancel()
    {
        if (!isStarted) return;
        CancelInternal();
        isStarted = false;
        localTotalElapsedTime = 0;
    }

    /// <summary>Takes away what the action has made for itself. It is cancelled first.</summary>
    public virtual void Dispose()
    {
        foreach (SceneObject effect in chargeFxList) EngineObject.Destroy(effect);
        chargeFxList.Clear();
    }

    public void ResetTimer() => localTotalElapsedTime = 0;

    /// <summary>A skill event of the hero's clip.</summary>
    /// <param name="attribute">flags of <see cref="battle.ATK_ATTR"/></param>
    public void SendSkill(int index, float attackRate, int attribute)
    {
        if (Hero.IsHpZero() || Hero.IsDeadReserve()) return;
        SendSkillInternal(index, attackRate, attribute);
        if (index == ActionTypeNumber) SendSkillInternal(attackRate, attribute);
    }

    /// <summary>Carries out what the owner's client has decided.</summary>
    public virtual void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) { }

    protected abstract void StartInternal();
    protected abstract void UpdateInternal(float elapsedTime);
    protected virtual void FixedUpdateInternal(float elapsedTime) { }
    protected abstract void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition);
    protected abstract void CancelInternal();

    /// <summary>Gets every skill event.</summary>
    protected virtual void SendSkillInternal(int index, float attackRate, int attribute) { }

    /// <summary>Gets the skill events that bear this action's number.</summary>
    protected virtual void SendSkillInternal(float attackRate, int attribute) { }
}
