/*
 * Acts on text commands sent through SendCustom: "pull" strikes each target with a pulling attack,
 * "lock" pins them to the drag point, "hide" makes them unseen, and "kill" pins them once more and
 * shows them. SetUp has to come first, since it supplies the owner, the pull values and the
 * targets that the commands work on. While the lock is on, FrameStep warps the targets back each
 * frame. Release, reached from SetUp, from the result cut and from disabling, undoes both the
 * hiding and the holding.
 */
using battle;

namespace Vandrix;

/// <summary>The crate that carries caught heroes away: it draws them in, holds them, and hides them until it bursts.</summary>
public sealed class KyBattleSkillVuvudiruRocket : Component
{
    /// <summary>Where they are held.</summary>
    [TemplateField(Required = true)] public Transform m_dragPoint = null!;

    private readonly List<TargetProperty> m_targetList = [];
    private KyBattleHeroControl m_owner = null!;
    private List<float> m_pullParamBuffer = [];
    private bool m_isPositionLock, m_isHiding;

    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, List<KyBattleHeroControl> targetList)
    {
        // Earlier targets are let go before new ones are wrapped. A wrapper reads the hero's step
        // height when it is made, so a hero still held from before would otherwise have 0.1
        // remembered as its normal value.
        Release();
        m_owner = owner;
        m_targetList.AddRange(targetList.Select(static hero => new TargetProperty(hero)));
        m_pullParamBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_PULL, skillParamGrowth.SkillParamLink!.id, 1);
    }

    public void SendCustom(string[] aStringParams, int[] aIntParams, float[] aFloatParams)
    {
        switch (aStringParams.FirstOrDefault())
        {
            case "pull":
                PositionPull();
                break;
            case "lock":
                m_isPositionLock = true;
                PositionLock();
                break;
            case "hide":
                Hide();
                break;
            case "kill":
                // The warp comes before the showing, so that the heroes reappear at the drag
                // point. The lock flag stays as it was until EndSkill.
                PositionLock();
                Show();
                break;
        }
    }

    public void PositionPull()
    {
        foreach (TargetProperty target in m_targetList)
        {
            KyBattleHero body = target.HeroControl.Hero;
            // The pull is an attack, not a move made here: it runs from the drag point to the
            // body, and the body itself is named as sender.
            var pull = new AttackParam { owner = m_owner.Hero, sender = body, attr = ATK_ATTR.SPECIAL, param = m_pullParamBuffer };
            pull.attr2 = ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_MUTEKI;
            (pull.from_pos, pull.to_pos) = (m_dragPoint.Position, body.Transform.Position);
            KyBattleController.NotifyAttack(m_owner, body, ref pull, null);
            body.SetRotation(Transform.Rotation);
        }
    }

    public void PositionLock()
    {
        foreach (TargetProperty target in m_targetList) target.SetPosition(m_dragPoint.Position);
    }

    public void Hide()
    {
        // Refused outside a running game and during the result cut, while Show has no such
        // condition, so heroes can be brought back at any time.
        if (KyBattleController.IsGameRunning && !KyBattleController.IsGameResultCutting) SetHiding(true);
    }

    public void Show() => SetHiding(false);

    /// <summary>
    /// Does not make anyone visible. Whoever calls it must call Show before, because the list that
    /// Show walks is emptied here.
    /// </summary>
    public void EndSkill()
    {
        m_isPositionLock = false;
        foreach (TargetProperty target in m_targetList) target.Dispose();
        m_targetList.Clear();
    }

    protected override void FrameStep()
    {
        if (KyBattleController.IsGameResultCutting) Release();
        else if (m_isPositionLock) PositionLock();
    }

    protected override void DisablingStep() => Release();

    /// <summary>However the crate ends, nobody stays in the air or unseen.</summary>
    private void Release()
    {
        Show();
        EndSkill();
    }

    private void SetHiding(bool isHiding)
    {
        // Repeated calls with the same state stop here, so renderers are touched only on a change.
        if (isHiding == m_isHiding) return;
        m_isHiding = isHiding;
        foreach (TargetProperty target in m_targetList) target.SetVisible(!isHiding);
    }

    /// <summary>One caught hero, with its second body if it has one.</summary>
    private sealed class TargetProperty(KyBattleHeroControl hero)
    {
        private const float HeldMaxStep = 0.1f;

        /// <summary>
        /// Read at construction, before SetPosition lowers the step to 0.1, so that Dispose can put
        /// it back.
        /// </summary>
        private readonly float initValueMaxStep = hero.Grounder != null ? hero.Grounder.MaximumStep : 0;

        public KyBattleHeroControl HeroControl => hero;

        public void SetPosition(Vector3 position)
        {
            if (hero == null) return;
            hero.Hero.IgnoreGravity = true;
            if (hero.Grounder != null) hero.Grounder.MaximumStep = HeldMaxStep;
            hero.Warp(position, updateTargetPosition: false, isResetMove: true);
            if (hero.VarideControl != null) hero.VarideControl.LockPosition(true, position);
        }

        public void SetVisible(bool isVisible)
        {
            if (hero == null) return;
            YbUtility.SetRendererEnable(hero.SceneObject, isVisible);
            if (hero.VarideControl != null) hero.VarideControl.SetRendererEnable(isVisible);
        }

        public void Dispose()
        {
            if (hero == null) return;
            hero.Hero.IgnoreGravity = false;
            if (hero.Grounder != null) hero.Grounder.MaximumStep = initValueMaxStep;
            hero.DisposeMaxStep();
            if (hero.VarideControl != null) hero.VarideControl.LockPosition(false, Vector3.Zero);
        }
    }
}
