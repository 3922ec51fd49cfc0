/*
 * Turns a held and released button into orders for the flyer. StartInternal clears the charge and
 * the mark, UpdateInternal charges and then marks the nearest candidate anew each time, and
 * EndInternal passes the mark to the flyer's SetEnemy before CancelInternal wipes it. Charging and
 * marking run for the local player; the copies get the enemy through the flyer's sync record.
 */
namespace Vandrix;

/// <summary>Sends the hero's flyer at the nearest enemy. A release that finds nobody calls it back.</summary>
public sealed class KyHeroActionEagleControl : MarkingAction
{
    private readonly KySkillParamGrowth m_Dummy = NewAimDisplay();
    private readonly float m_ChargeTime;
    private float m_CurrentChargeTime;
    private bool m_IsCharged;

    public KyHeroActionEagleControl(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth)
    {
        m_ChargeTime = skillParamGrowth.Skill01Param02;
        // The effect may come without a flyer, so Eagle can be null and the other members check
        // for it.
        Eagle = SkillFx.At(owner.Transform.Position, Quaternion.Identity, "fx_eg00_eagle_01", selfManage: true).Part<KyHeroActionEagle>();
        if (Eagle != null) Eagle.Setup(owner, skillParamGrowth);
    }

    public KyHeroActionEagle? Eagle { get; }
    public Transform? EagleTransform => Eagle != null ? Eagle.Transform : null;
    public override bool IsChargeComplete => IsStarted && m_CurrentChargeTime >= m_ChargeTime;

    /// <summary>None for a hero without such a flyer.</summary>
    public static KyHeroActionEagle? EagleOf(KyBattleHeroControl? hero) =>
        hero != null ? hero.FindHeroAction<KyHeroActionEagleControl>()?.Eagle : null;

    /// <summary>Whether the flyer helps with a blow at this target: it is upon it, or was after it when the special began.</summary>
    public bool IsHunting(KyBattleObject target, bool isSpecial) =>
        Eagle != null
        && ((Eagle.IsAttacking() && Eagle.Enemy != null && Eagle.Enemy.Hero == target)
            || (isSpecial && Eagle.TargetAsOfSpecialSkill == target));

    public override void Dispose()
    {
        base.Dispose();
        if (Eagle == null) return;
        Eagle.Dispose();
        EngineObject.Destroy(Eagle.SceneObject);
    }

    protected override void StartInternal()
    {
        m_CurrentChargeTime = 0;
        m_IsCharged = false;
        m_SkillTarget = null;
        ShowAim(m_Dummy, true);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        // On a copy the charge stays at zero, so a release there sends nothing.
        if (!heroControl.IsLocalPlayer) return;
        m_CurrentChargeTime += elapsedTime;
        m_IsCharged = m_CurrentChargeTime >= m_ChargeTime;
        if (!m_IsCharged) return;
        List<KyBattleObject> candidates = FindAtAnyHeight();
        candidates.RemoveAll(static found => found.IsInvisible() || KyBattleHeroControl.IsRemoveToTargetList(found));
        // With no candidate left the mark becomes null, so a target that has slipped away is not
        // sent after.
        Mark(NearestOf(candidates));
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        KyBattleHeroControl? enemy = Companion.ControlOf(m_SkillTarget);
        // A release counts as a use if it marks someone or if there is a hunt to call off. With
        // neither, or before the charge is full, it just cancels.
        if (m_IsCharged && Eagle != null && (enemy != null || Eagle.Enemy != null))
        {
            SetHeroDirection(toPosition);
            Hero.HeroActionAfter();
            CountUse();
            Eagle.SetEnemy(enemy, allowRemoteUpdate: false);
            TellCopies(Vector3.Zero, Vector3.Zero, 0, 0);
        }
        CancelInternal();
    }

    /// <summary>The copies see the hero send it, too.</summary>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        Hero.HeroActionAfter();

    protected override void CancelInternal()
    {
        ShowAim(m_Dummy, false);
        // Clears the mark on the side that set it.
        if (heroControl.IsLocalPlayer) Mark(null);
    }
}
