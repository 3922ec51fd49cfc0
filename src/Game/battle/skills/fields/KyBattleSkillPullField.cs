namespace Vandrix;

/// <summary>Makes its object a belt that draws enemies to its middle for a while.</summary>
public sealed class KyBattleSkillPullField : Component
{
    private SceneObject? m_FieldObject;
    private CapsuleCollider? m_Collider;
    private KyBeltConveyor? m_BeltConveyor;
    private float m_TimerCount, m_TimerCountLimit;

    /// <summary>The field of a hero skill, around its hero.</summary>
    public void Begin(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth)
    {
        KyBattleHero hero = heroControl.Hero;
        Begin(hero.Transform.Position, 2 * hero.Height, hero.GroupId, skillParamGrowth, PULL_PRIORITY.HERO_SKILL,
            isCustomCollider: false, isIgnoreCounterMuteki: false);
    }

    /// <summary>Begun again, it has its full time at the new place; all else stays as the first call has made it.</summary>
    /// <param name="group">whose field it is</param>
    /// <param name="isCustomCollider">the object brings a trigger of its own</param>
    public void Begin(Vector3 position, float height, int group, KySkillParamGrowth skillParamGrowth, PULL_PRIORITY priority,
        bool isCustomCollider, bool isIgnoreCounterMuteki)
    {
        if (m_FieldObject == null) Build(skillParamGrowth, priority, isCustomCollider, isIgnoreCounterMuteki);
        m_TimerCount = m_TimerCountLimit;
        if (!isCustomCollider && m_Collider != null) m_Collider.Height = height;
        m_BeltConveyor!.targetGroupId = KyBattleUtility.GetGroupIdInverse((EGroupId)group);
        Transform.Position = position;
        SceneObject.SetActive(true);
        Enabled = true;
    }

    public void SetCanCapture(bool canCapture)
    {
        if (m_BeltConveyor != null) m_BeltConveyor.m_canCapture = canCapture;
    }

    protected override void FrameStep()
    {
        if (m_FieldObject == null) return;
        m_TimerCount -= KyGameTimer.Game.deltaTime;
        if (m_TimerCount > 0) return;
        m_FieldObject.SetActive(false);
        Enabled = false;
    }

    protected override void DestructionStep() => Destroy(m_FieldObject);

    private void Build(KySkillParamGrowth skill, PULL_PRIORITY priority, bool isCustomCollider, bool isIgnoreCounterMuteki)
    {
        KySkillParamGrowth.Parameter pull = Enumerable.Range(0, KyGameDefine.SKILL_TYPE_MAX).Select(skill.EffectAt)
            .FirstOrDefault(static effect => effect.skillType == (int)MASTER_CARD_ID.SKILL_HERO_PULL_FIELD);
        m_TimerCountLimit = pull.param1;
        m_FieldObject = SceneObject;
        m_FieldObject.Tag = KyBeltConveyor.BeltTag;
        if (!isCustomCollider)
        {
            m_Collider = SceneObject.GetOrAddComponent<CapsuleCollider>();
            m_Collider.IsTrigger = true;
            m_Collider.Center = Vector3.Zero;
            m_Collider.Radius = pull.param2;
        }
        m_BeltConveyor = SceneObject.GetOrAddComponent<KyBeltConveyor>();
        m_BeltConveyor.m_scrollDirection = KyBeltConveyor.ScrollDirection.Center;
        m_BeltConveyor.m_moveSpeed = pull.param3;
        m_BeltConveyor.m_priority = priority;
        m_BeltConveyor.m_isIgonoreCounterMuteki = isIgnoreCounterMuteki;
    }
}
