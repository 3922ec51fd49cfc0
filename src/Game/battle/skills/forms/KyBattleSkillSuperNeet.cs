using System.Collections;

namespace Vandrix;

/// <summary>Raises its hero by a level with each use of the hero skill: a buff for good, a taller wig and an effect.</summary>
public sealed class KyBattleSkillSuperNeet : Component
{
    private const float EffectSeconds = 0.5f;

    /// <summary>The one bone that shows at each level; the last one stays.</summary>
    public string[] m_levelSwitchBoneNameList = ["hair1", "hair2", "hair2"];

    /// <summary>The effects from the first level on.</summary>
    public KyBattleBuffDebuffEffectSetting[] m_effLevels = [];

    private readonly List<KyEffectInfo> m_effectList = [];
    private readonly List<KyBattleObjectBuffDebuff> m_buffDebuffWorkList = [];
    private KyBattleHero? m_hero;
    private KyBattleHeroAnimation m_anim = null!;
    private int m_neetLevel, m_preNeetLevel = -1;

    /// <summary>The uses that this client has seen; a copy's level can be ahead of them.</summary>
    private int m_skillCount;
    private bool m_isNeedRebuff;

    public int GetNeetLevel() => m_neetLevel;
    public int GetSkillCount() => m_skillCount;

    public void Init(KyBattleHero aHero, KyBattleHeroAnimation aAnim)
    {
        m_hero = aHero;
        m_anim = aAnim;
        foreach (KyEffectInfo info in m_effectList) Destroy(info.GoEffect);
        m_effectList.Clear();
        foreach (KyBattleBuffDebuffEffectSetting setting in m_effLevels)
        {
            SceneObject? effect = CreateEffect(aHero, setting);
            if (effect != null) m_effectList.Add(new KyEffectInfo(effect, setting.hideType));
        }
        m_skillCount = m_neetLevel = 0;
        m_preNeetLevel = -1;
        ApplyLevel(aHero);
    }

    /// <param name="aSkillParam">its second value is the highest level, its third the factor that each level brings</param>
    public void AddNeetLevel(KySkillParamGrowth aSkillParamGrowth, KySkillParamGrowth.Parameter aSkillParam)
    {
        m_skillCount++;
        if (m_neetLevel < m_skillCount) AddNeetLevelFromSync(aSkillParamGrowth, aSkillParam);
        m_skillCount = m_neetLevel;
        if (m_hero != null) m_hero.SetSpecialSkillIntParam(m_neetLevel);
        if (m_neetLevel == m_preNeetLevel) ShowEffect();
    }

    /// <inheritdoc cref="AddNeetLevel"/>
    public void AddNeetLevelFromSync(KySkillParamGrowth aSkillParamGrowth, KySkillParamGrowth.Parameter aSkillParam)
    {
        m_neetLevel++;
        if (m_hero == null) return;
        KyMasterDataCardSkillRecord record = aSkillParamGrowth.SkillParamLink!;
        // Each client makes its own entries, so these take no id.
        KyBattleObjectBuffDebuff buff = KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(0, aSkillParamGrowth, ref aSkillParam,
            m_hero.Id, EBuffDebuffArea.Personal, record.area_shape, null, record.category, ESkillSourceType.Special, null)!;
        buff.param = aSkillParam.param3;
        m_hero.AddBuffDebuff(buff);
        m_buffDebuffWorkList.Add(buff);
    }

    public void ShowEffect() => EffectOf(m_neetLevel)?.Tween(isIn: true);

    public void HideEffect()
    {
        foreach (KyEffectInfo info in m_effectList) info.Tween(isIn: false);
    }

    protected override IEnumerator StartRoutineStep()
    {
        var hero = GetComponent<KyBattleHero>()!;
        while (m_hero == null && !(hero.IsReady() && hero.HeroPlayer is not null && KyBattleFactory.IsLoadEffect("nt00")))
            yield return null;
        if (m_hero == null) Init(hero, hero.HeroAnimation);
    }

    protected override void FrameStep()
    {
        if (m_hero == null) return;
        bool isDown = m_hero.IsDeading() || m_hero.IsDead();
        if (isDown && !m_isNeedRebuff) HideEffect();
        else if (!isDown && m_isNeedRebuff) Rebuff(m_hero);
        m_isNeedRebuff = isDown;
        ApplyLevel(m_hero);
    }

    private void Rebuff(KyBattleHero hero)
    {
        foreach (KyBattleObjectBuffDebuff buff in m_buffDebuffWorkList)
            if (!hero.GetBuffDebuffList().Contains(buff)) hero.AddBuffDebuff(buff);
        ShowEffect();
    }

    private KyEffectInfo? EffectOf(int level) =>
        level < 1 || m_effectList.Count == 0 ? null : m_effectList[Math.Min(level, m_effectList.Count) - 1];

    private void ApplyLevel(KyBattleHero hero)
    {
        if (m_neetLevel == m_preNeetLevel) return;
        hero.SetSpecialSkillIntParam(m_skillCount < m_neetLevel ? m_neetLevel - 1 : m_neetLevel);
        string[] bones = m_levelSwitchBoneNameList;
        foreach (string bone in bones) m_anim.SetBoneScale(bone, Vector3.Zero);
        if (bones.Length > 0) m_anim.SetBoneScale(bones[Math.Min(m_neetLevel, bones.Length - 1)], Vector3.One);
        if (EffectOf(m_preNeetLevel) != EffectOf(m_neetLevel)) EffectOf(m_preNeetLevel)?.Tween(isIn: false);
        ShowEffect();
        m_preNeetLevel = m_neetLevel;
    }

    private SceneObject? CreateEffect(KyBattleHero hero, KyBattleBuffDebuffEffectSetting setting)
    {
        Transform? parent = setting.IsAttachBone ? m_anim.FindTransform(setting.AttachBone)
            : setting.IsAttachTransform ? hero.Transform.Find(setting.TransformName)
            : null;
        if (parent == null) parent = hero.Transform;
        SceneObject? effect = SkillFx.Under(parent, setting.effectName);
        KyBattleUtility.AdaptTeamColor(effect, hero.GroupColorId);
        if (effect == null || !setting.isFollowBone) return effect;
        var attach = effect.AddComponent<KyAttachPosition>();
        attach.AttachTransform = parent;
        attach.FollowParam = new FollowParam
        {
            followTransform = m_anim.FindTransform(setting.followBone),
            followInter = setting.GetFollowInter((int)MASTER_HERO_ID.AT_NT00),
            flag = setting.followFlag,
            isIgnoreTimeScale = setting.isIgnoreFollowTimeScale,
        };
        return effect;
    }

    /// <summary>The effect of one level, which grows in and shrinks away.</summary>
    private sealed class KyEffectInfo
    {
        public readonly SceneObject GoEffect;

        private readonly KyTweenScale TwScale;
        private readonly Renderer[] Renderers;
        private readonly ParticleSystem[] ParticleSystemList;
        private bool IsEnable;

        public KyEffectInfo(SceneObject effect, BuffDebuffEffectHideType hideType)
        {
            GoEffect = effect;
            var own = effect.GetComponentInChildren<KyTweenScale>(includeInactive: true);
            TwScale = own != null ? own : AddTween(effect);
            TwScale.Transform.LocalScale = Vector3.Zero;
            Renderers = hideType == BuffDebuffEffectHideType.RendererOff ? effect.GetComponentsInChildren<Renderer>(true) : [];
            ParticleSystemList = effect.GetComponentsInChildren<ParticleSystem>(true);
            effect.SetActive(false);
        }

        public void Tween(bool isIn)
        {
            if (GoEffect == null || isIn == IsEnable) return;
            IsEnable = isIn;
            GoEffect.SetActive(true);
            foreach (ParticleSystem particles in ParticleSystemList) particles.Emission = isIn;
            foreach (Renderer renderer in Renderers) renderer.Enabled = isIn;
            TwScale.Play(isIn, isIn ? null : _ => GoEffect.SetActive(false), null);
        }

        private static KyTweenScale AddTween(SceneObject effect)
        {
            var tween = effect.AddComponent<KyTweenScale>();
            tween.Target = effect.Transform;
            tween.To = Vector3.One;
            tween.Duration = EffectSeconds;
            return tween;
        }
    }
}
