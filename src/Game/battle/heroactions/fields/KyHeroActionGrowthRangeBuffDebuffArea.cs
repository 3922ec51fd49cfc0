/*
 * Places one buff or debuff area once the hold has outlasted the charge time, and widens it until
 * the hold ends. The owner's client creates the area, scales it, and ends it at the next hold or
 * after too long an absence. It sends scale, area id and a rising counter when the area is made
 * and when the hold ends, and the hero's record repeats them. Copies look the area up by that id
 * and ease towards the scale they were told.
 */
namespace Vandrix;

/// <summary>Spreads an area that grows while it is held, and stays until the next one or until the hero has long been away.</summary>
/// <param name="areaOutDestroyTime">the seconds that the hero may stay outside; 0 for any</param>
public sealed class KyHeroActionGrowthRangeBuffDebuffArea(float chargeTime, float growthTime, float maxScale, float areaOutDestroyTime)
    : KyHeroAction, ISynchronizableHeroComponent
{
    /// <summary>The share of the gap to its owner's size that a copy closes in a frame.</summary>
    private const float Easing = 0.05f;

    /// <summary>
    /// The largest scale is at least 1, so growth from 1 can never shrink the area.
    /// </summary>
    private readonly float m_chargeTime = chargeTime, m_growthTime = growthTime, m_maxScale = MathF.Max(1, maxScale);
    private readonly float m_areaOutDestroyTime = areaOutDestroyTime;
    private float m_currentChargeTime, m_currentScale = 1, m_AreaOutTimer, m_syncScale;
    private bool m_isCharged, m_isSkillEnd;
    /// <summary>
    /// An id of 0 means that there is no area.
    /// </summary>
    private int m_skillRangeObjId, m_syncSkillRangeObjId, m_syncCounter;
    private KyBattleSkillRange? m_skillRange;

    public override bool IsChargeComplete => IsStarted;

    public override void Initialize() => heroControl.Equipment.Synchronize(this);

    public override void Update(float elapsedTime)
    {
        if (heroControl.IsLocalPlayer) UpdateAreaOutCheck(elapsedTime);
        else UpdateSyncRange();
        base.Update(elapsedTime);
    }

    public override void Dispose()
    {
        heroControl.Equipment.Unsynchronize(this);
        if (m_skillRange != null) m_skillRange.SkillEndForcibly();
        m_skillRange = null;
        base.Dispose();
    }

    /// <summary>A copy takes its owner's state, unless it knows a newer one.</summary>
    public void SyncGrowthSkill(float skillScaleRate, int syncCounter, int objId)
    {
        // An equal counter passes, since records sent while the area grows carry new scales under
        // the same number.
        if (heroControl.IsLocalPlayer || syncCounter < m_syncCounter || !float.IsFinite(skillScaleRate)) return;
        m_syncScale = MathF.Min(skillScaleRate, m_maxScale);
        m_syncCounter = syncCounter;
        // Another id means another area. The scale must go back to 1, because UpdateSyncRange only
        // ever raises it.
        if (objId != m_syncSkillRangeObjId)
        {
            m_skillRange = null;
            m_currentScale = 1;
        }
        // Should this client take the hero over, it goes on with the same area.
        m_skillRangeObjId = m_syncSkillRangeObjId = objId;
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.vuvudiruHA =
        new structure.VuvudiruHA { id = Hero.Id, scale = m_currentScale, syncCounter = m_syncCounter, objId = m_skillRangeObjId };

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.vuvudiruHA is { } told && told.id == Hero.Id) SyncGrowthSkill(told.scale, told.syncCounter, told.objId);
    }

    public void ShowActionRangeByOverride() => ShowActionRangeByOverride(m_currentScale * Growth.AreaRange, 0, 0);

    protected override void StartInternal()
    {
        m_currentChargeTime = 0;
        m_isCharged = m_isSkillEnd = false;
        DestroySkillArea();
        // DestroySkillArea does nothing on a copy, so the copy lets go of its reference here.
        m_skillRange = null;
        if (heroControl.IsLocalPlayer) m_currentScale = 1;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        // A copy is still started after the release, and must not outgrow its owner.
        if (m_isSkillEnd) return;
        m_currentChargeTime += elapsedTime;
        if (!m_isCharged && m_currentChargeTime > m_chargeTime)
        {
            m_isCharged = true;
            CreateSkillRangeArea();
        }
        if (m_isCharged) UpdateRangeScale(elapsedTime);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) => CancelInternal();

    protected override void CancelInternal()
    {
        HideActionRange();
        // Release and cancel both only stop the growth. The area stays, and the message that
        // follows carries its final scale.
        m_isSkillEnd = true;
        SendSyncGrowthSkill();
    }

    private void CreateSkillRangeArea()
    {
        if (!heroControl.IsLocalPlayer) return;
        AttackParam attack = NewAttack(battle.ATK_ATTR.NONE, []);
        m_skillRange = new SceneObject("HeroAction").AddComponent<KyBattleSkillRange>();
        m_skillRangeObjId = heroControl.GetSkillRangeObjectId();
        m_skillRange.Setup(heroControl, ref attack, Growth, Growth.EffectAt(ActionTypeNumber), m_skillRangeObjId, 0, Hero);
        m_AreaOutTimer = 0;
        // Sent only now, so that the message carries the new id.
        SendSyncGrowthSkill();
        // The use is counted when the area appears, so a hold that ends before the charge is
        // complete costs none.
        CountUse();
    }

    private void DestroySkillArea()
    {
        if (!heroControl.IsLocalPlayer) return;
        if (m_skillRange != null) m_skillRange.SkillEnd();
        m_skillRange = null;
        // No message is sent from here; copies learn of the 0 from the next message or record.
        m_skillRangeObjId = 0;
    }

    private void UpdateRangeScale(float elapsedTime)
    {
        // With a largest scale of 3 and a growth time of 2, a step of 0.5 seconds adds 2 * 0.25 =
        // 0.5. Without a growth time the first step goes to the full size.
        float share = m_growthTime > 0 ? elapsedTime / m_growthTime : 1;
        if (m_skillRange != null) m_currentScale = MathF.Min(m_maxScale, m_currentScale + (m_maxScale - 1) * share);
        ShowActionRangeByOverride();
        ApplyScale();
    }

    private void ApplyScale()
    {
        if (m_skillRange != null) m_skillRange.UpdateRangeScale(m_currentScale, Maths.InverseLerp(1, m_maxScale, m_currentScale));
    }

    private void UpdateAreaOutCheck(float dt)
    {
        if (m_skillRange == null || m_areaOutDestroyTime <= 0) return;
        // Only one unbroken absence counts: with a limit of 5, a hero who returns after 4 seconds
        // starts again from 0.
        m_AreaOutTimer = m_skillRange.Area.IsEntered(Hero) ? 0 : m_AreaOutTimer + dt;
        if (m_AreaOutTimer > m_areaOutDestroyTime) DestroySkillArea();
    }

    private void UpdateSyncRange()
    {
        // From 1 towards 2 the steps give 1.05, then 1.0975.
        if (m_currentScale < m_syncScale) m_currentScale = Maths.Lerp(m_currentScale, m_syncScale, Easing);
        if (m_syncSkillRangeObjId != 0 && m_skillRange == null)
        {
            KyBattleSkillRange? named = KyBattleController.GetSkillRangeObject(m_syncSkillRangeObjId);
            // The id alone is not enough: the area must belong to this hero and to this skill's
            // record. Until one fits, the lookup is repeated in each update.
            if (named != null && named.HeroControl == heroControl && named.SkillParam.SkillParamLink!.id == Record.id) m_skillRange = named;
        }
        ApplyScale();
    }

    private void SendSyncGrowthSkill()
    {
        if (!heroControl.IsLocalPlayer) return;
        KyNetworkControllerHub.SendActionSendVuvudiruHA(
            heroControl.UserId, ActionTypeNumber, m_currentScale, ++m_syncCounter, m_skillRangeObjId, 0);
    }
}
