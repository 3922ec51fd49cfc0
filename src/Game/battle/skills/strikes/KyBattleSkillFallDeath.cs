/*
 * Keeps a capsule trigger open for a limited time and gives enemy heroes inside it a sinking
 * debuff and a camera override. Begin sizes and places the trigger and starts the countdown, and
 * FrameStep switches the object off when that runs out. Meanwhile TriggerStayStep picks the heroes
 * that qualify and passes them to Give, which builds the debuffs. Begin may be called again on the
 * same component to open the hole anew.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>An open hole: the enemies in it sink through the ground. Each client decides that for the heroes that it runs.</summary>
public sealed class KyBattleSkillFallDeath : Component
{
    /// <summary>Seconds after which a sinking hero is done for, wherever it is.</summary>
    private const float SinkTime = 10;

    private CapsuleCollider? m_Collider;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private int m_targetGroupId, m_ownerUserId;
    private float m_TimerCount, m_TimerCountLimit, m_Height;

    /// <param name="aHeight">how far above and below its middle it reaches</param>
    /// <param name="aGroupId">whose hole it is</param>
    public void Begin(Vector3 aPos, float aHeight, float aCenterY, int aGroupId, KySkillParamGrowth skillParamGrowth, int aOwnerUserId)
    {
        if (m_Collider == null)
        {
            // The hole's own effect gives its open time (param1) and its radius (param2). Both are
            // read only while there is no collider, so a later Begin keeps the first values.
            KySkillParamGrowth.Parameter hole =
                skillParamGrowth.EffectAt(skillParamGrowth.SkillParamLink!.GetSkillIndex(SKILL_HERO_FALL_DEATH) - 1);
            m_TimerCountLimit = hole.param1;
            m_Collider = SceneObject.GetOrAddComponent<CapsuleCollider>();
            m_Collider.IsTrigger = true;
            m_Collider.Radius = hole.param2;
        }
        m_skillParamGrowth = skillParamGrowth;
        m_ownerUserId = aOwnerUserId;
        m_Height = aHeight;
        m_Collider.Center = Vector3.UnitY * aCenterY;
        // Makes room for the round ends: radius 3 and aHeight 5 give 16, of which 10 is the
        // straight part.
        m_Collider.Height = (m_Collider.Radius + aHeight) * 2;
        m_TimerCount = m_TimerCountLimit;
        m_targetGroupId = KyBattleUtility.GetGroupIdInverse(aGroupId);
        Transform.Position = aPos;
        SceneObject.SetActive(true);
        Enabled = true;
    }

    protected override void FrameStep()
    {
        m_TimerCount -= KyGameTimer.Game.deltaTime;
        if (m_TimerCount > 0) return;
        SceneObject.SetActive(false);
        Enabled = false;
    }

    protected override void TriggerStayStep(Collider other)
    {
        if (m_Collider == null || KyBattleController.IsGameEnded) return;
        if (!other.SceneObject.TryGetComponent(out KyBattleHeroControl? control) || !control.IsLocalPlayer) return;
        KyBattleHero hero = control.Hero;
        // The last check keeps a hero that already sinks from getting the debuffs again at each
        // trigger step.
        if (hero.GroupId != m_targetGroupId || hero.IsMuteki(true) || hero.Hp < 1 || hero.IsDeading() || hero.IsFallDeathDebuff) return;
        // The capsule's round ends reach beyond m_Height, so the height is tested separately, from
        // the collider's middle.
        if (MathF.Abs(other.Transform.Position.Y - (Transform.Position.Y + m_Collider.Center.Y)) > m_Height) return;

        Give(control, SKILL_FALL_DEATH_DEBUFF, 0, hero.GetBuffDebuffIndex(), m_ownerUserId);
        Give(control, SKILL_CAMERA_OVERRIDE, (int)MASTER_HERO_ID.CAM_VUZUVIDOV_SP_HIT, 0, control.UserId);
    }

    /// <summary>
    /// Builds the effect in code instead of taking one from the skill: both debuffs last SinkTime,
    /// and only the shape and category come from the skill's record.
    /// </summary>
    private void Give(KyBattleHeroControl control, MASTER_CARD_ID code, float value, int index, int giverId)
    {
        KyMasterDataCardSkillRecord record = m_skillParamGrowth.SkillParamLink!;
        var effect = new KySkillParamGrowth.Parameter { skillType = (int)code, param1 = SinkTime, param2 = value };
        control.Hero.AddBuffDebuff(KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(index, m_skillParamGrowth, ref effect, giverId,
            EBuffDebuffArea.Personal, record.area_shape, null, record.category, ESkillSourceType.Special, null));
    }
}
