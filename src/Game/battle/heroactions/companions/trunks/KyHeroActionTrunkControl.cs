/*
 * Charges while the action is held, marks the nearest friend who can be guarded, and lends a guard
 * on release. On the owner's client, UpdateInternal charges and marks, EndInternal plays the
 * send-off and keeps the friend in m_skillTargetBuffer, and SendSkillInternal then sends the
 * guard. Update also checks the guards, calls them home when the hero or the guard can do no more,
 * and switches the passive. Copies make none of these choices. Initialize must come first, as it
 * creates the guards that the rest works on.
 */
namespace Vandrix;

/// <summary>Lends one of the hero's two guards to a friend, a part of whose damage the hero then takes.</summary>
public sealed class KyHeroActionTrunkControl(KySkillParamGrowth skillParamGrowth) : MarkingAction
{
    public const int TrunkMax = 2;

    private readonly KySkillParamGrowth m_dummy = NewAimDisplay();
    private readonly List<KyHeroActionTrunk> m_trunks = [];
    /// <summary>
    /// Holds the friend between release and SendSkillInternal, because EndInternal clears the mark
    /// before the guard is really sent.
    /// </summary>
    private KyBattleHeroControl? m_skillTargetBuffer;
    private SceneObject? m_chargeEffect;
    private float m_currentChargeTime;
    private bool m_isCharged;
    /// <summary>
    /// The last index counts from 1 and is 0 until a guard has been sent. The other field is the
    /// number of lent guards at the last change of the passive.
    /// </summary>
    private int m_lastTrunkIndex, m_passiceSkillWorkTrunkCount;

    public List<KyHeroActionTrunk> Trunks => m_trunks;
    public KyHeroActionTrunk? Trunk1 => m_trunks.ElementAtOrDefault(0);
    public KyHeroActionTrunk? Trunk2 => m_trunks.ElementAtOrDefault(1);
    public KyBattleHeroControl Owner => heroControl;

    /// <summary>The share of the hero's life that a guard can take before it comes home.</summary>
    public float ProtectDamageRate => skillParamGrowth.Skill01Param01;
    public float CharageTime => skillParamGrowth.Skill01Param02;

    /// <summary>With a smaller share of its life, the hero guards nobody.</summary>
    public float ProtectDamageLimitOwner => skillParamGrowth.Skill01Param03;

    /// <summary>How much is left of the hero's life above that reserve, from 0 to 1.</summary>
    public float GetRatioHp => Maths.InverseLerp(ProtectDamageLimitOwner, 1, Hero.GetRatioHp());

    public override bool IsChargeComplete => IsStarted && m_currentChargeTime >= CharageTime;

    /// <summary>
    /// Asked while marking and again on release, since the hero's life or a guard's rest may have
    /// changed in between.
    /// </summary>
    private bool CanLend => IsProtectedEnable() && IsFreeTrunk();

    public override void Initialize()
    {
        for (int index = 0; index < TrunkMax; index++)
        {
            string name = $"fx_tm00_trunk_0{index + 1}";
            var trunk = SkillFx.At(Position, Quaternion.Identity, name, selfManage: true).Part<KyHeroActionTrunk>();
            // Stops instead of skipping, so that a guard's place in the list stays equal to the
            // index given to Setup.
            if (trunk == null) break;
            trunk.Setup(this, heroControl, skillParamGrowth, index);
            m_trunks.Add(trunk);
        }
        m_chargeEffect = SkillFx.Under(heroControl.Transform, "fx_tm00_HA_charge");
        if (m_chargeEffect != null) m_chargeEffect.SendTeamColor((EGroupId)Hero.GroupColorId, heroControl.UserId);
        ShowAfterEffect(false);
    }

    public override void Update(float elapsedTime)
    {
        base.Update(elapsedTime);
        UpdateTrunkCheck();
    }

    public override void Dispose()
    {
        base.Dispose();
        EngineObject.Destroy(m_chargeEffect);
        foreach (KyHeroActionTrunk trunk in m_trunks)
        {
            // A guard may already have been destroyed with its scene, which the engine's
            // comparison reports as null.
            if (trunk == null) continue;
            trunk.Dispose();
            EngineObject.Destroy(trunk.SceneObject);
        }
        m_trunks.Clear();
    }

    public bool IsFreeTrunk() => m_trunks.Exists(IsRested);
    /// <summary>
    /// The limit itself still counts: with a limit of 0.3, a hero at exactly 0.3 of its life can
    /// guard.
    /// </summary>
    public bool IsProtectedEnable() => Hero.GetRatioHp() >= ProtectDamageLimitOwner;

    /// <summary>1 or 2: the first that is rested, or else the one that was not sent last.</summary>
    public int GetNextTrunk()
    {
        // If some guard is rested and it is not the first, it must be the second. With none
        // rested, the last index decides: 1 gives 2, while 2, or 0 before any loan, gives 1.
        if (IsFreeTrunk()) return IsRested(m_trunks[0]) ? 1 : 2;
        return m_lastTrunkIndex == 1 ? 2 : 1;
    }

    /// <summary>The other guard comes home.</summary>
    /// <param name="index">1 or 2</param>
    public void SetTarget(KyBattleHeroControl target, int index)
    {
        // An index without a guard, such as 2 when only one could be created, ends the call before
        // anything has changed.
        if (m_trunks.ElementAtOrDefault(index - 1) is var sent && sent == null) return;
        sent.SetTarget(target);
        // The refill is needed, because a guard that was worn out or never sent has 0 life and
        // UpdateTrunkCheck would call it straight back. The cast drops the fraction: 0.25 of 5010
        // is 1252.5 and gives 1252.
        sent.SetHp((int)(ProtectDamageRate * Hero.MaxHp));
        foreach (KyHeroActionTrunk trunk in m_trunks)
            if (trunk != sent) trunk.SetTarget(heroControl);
        m_lastTrunkIndex = index;
        // Asks for a sync now, as copies learn the new target and life only from the guards'
        // records.
        heroControl.SetNeedSyncNow();
    }

    /// <param name="trunkNumver">from 0</param>
    public KyBattleObject? GetTrunkTarget(int trunkNumver) => trunkNumver < m_trunks.Count ? m_trunks[trunkNumver].Target.Hero : null;

    public void HeroAction(bool heroActionEnabled)
    {
        foreach (KyHeroActionTrunk trunk in m_trunks) trunk.HeroAction(heroActionEnabled);
    }

    /// <summary>
    /// Guards are matched by whom they follow. One at home follows the hero, so passing the hero
    /// itself would hit the guards at home.
    /// </summary>
    public void ProtectedDamage(KyBattleObject protectTarget, int damage, int attackerUserId, Vector3 fromPos)
    {
        foreach (KyHeroActionTrunk trunk in m_trunks)
            if (trunk.Target.Hero == protectTarget) trunk.Damage(damage, attackerUserId, fromPos);
    }

    /// <summary>Lays the special's field on a guard, where it waits for <see cref="StartTrunkHeroSkillLoop"/>.</summary>
    /// <param name="trunkNumver">from 0</param>
    public void StartTrunkHeroSkill(int trunkNumver)
    {
        if (trunkNumver >= m_trunks.Count) return;
        KyHeroActionTrunk trunk = m_trunks[trunkNumver];
        KySkillParamGrowth special = heroControl.HeroReal.HeroSpecialParamGrowth;
        int objectId = heroControl.IncreaseAttackCount();
        AttackParam attack = KyBattleUtility.CreateAttackParamFromSkillParam(heroControl, special, objectId, null, 1);
        attack.attr |= ATK_ATTR.SPECIAL;
        for (int i = 0; i < attack.GetParamNum(); i++)
        {
            if (attack.GetSkillId(i) != (int)MASTER_CARD_ID.SKILL_TRUNK_DAMAGE_FIELD) continue;
            // Removed at once and not at the end of the frame, so that StartTrunkHeroSkillLoop
            // cannot find an old field in place of the new one.
            EngineObject.DestroyNow(trunk.GetComponent<KyBattleSkillTrunkDamageField>());
            trunk.SceneObject.AddComponent<KyBattleSkillTrunkDamageField>()
                .Setup(heroControl, special, attack.GetSkillParameter(i), ref attack, trunk);
            trunk.SpecialSkill(loopTime: special.Skill02Param01, loopRange: special.Skill02Param02);
        }
    }

    public void StartTrunkHeroSkillLoop()
    {
        foreach (KyHeroActionTrunk trunk in m_trunks)
        {
            // Only the end of its field stops a guard circling.
            if (!trunk.SceneObject.TryGetComponent(out KyBattleSkillTrunkDamageField? field)) continue;
            field.StartTimer();
            trunk.StartSpecialSkill();
        }
    }

    /// <summary>A copy only plays the send-off; whom a guard goes to, it learns from the sync record.</summary>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        HeroActionAfter();

    protected override void StartInternal()
    {
        m_currentChargeTime = 0;
        m_isCharged = false;
        m_SkillTarget = null;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        // Only the owner's client charges and marks. Elsewhere m_isCharged therefore stays false,
        // and EndInternal does nothing but clean up.
        if (KyBattleController.IsLobby() || !heroControl.IsLocalPlayer) return;
        m_currentChargeTime += elapsedTime;
        m_isCharged = m_currentChargeTime >= CharageTime;
        if (!m_isCharged) return;
        List<KyBattleObject> friends = FindAtAnyHeight();
        // Runs backwards, because RemoveAt moves the later entries down and a forward loop would
        // skip the one after each removal.
        for (int i = friends.Count - 1; i >= 0; i--)
            if (!CanBeGuarded(friends[i])) friends.RemoveAt(i);
        Mark(CanLend ? NearestOf(friends) : null);
        ShowAfterEffect(m_SkillTarget != null);
        ShowAim(m_dummy, m_SkillTarget != null);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        if (m_isCharged && CanLend && m_SkillTarget != null)
        {
            SetHeroDirection(toPosition);
            HeroActionAfter();
            CountUse();
            // Must be stored before CancelInternal below, which takes the mark away.
            m_skillTargetBuffer = Companion.ControlOf(m_SkillTarget);
            // Positions, rate and attribute go out as zeros: SendSkillForSync reads none of its
            // arguments here.
            TellCopies(Vector3.Zero, Vector3.Zero, 0, 0, m_SkillTarget.Id, (int)m_SkillTarget.m_Type);
        }
        CancelInternal();
    }

    protected override void CancelInternal()
    {
        ShowAim(m_dummy, false);
        if (heroControl.IsLocalPlayer) Mark(null);
        ShowAfterEffect(false);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (heroControl.IsLocalPlayer && m_skillTargetBuffer != null) SetTarget(m_skillTargetBuffer, GetNextTrunk());
        // Cleared whether or not a guard was sent, so a further skill event of the same release
        // sends nobody.
        m_skillTargetBuffer = null;
    }

    private static bool IsRested(KyHeroActionTrunk trunk) => trunk.IsFree && !trunk.IsRecharge;

    /// <summary>
    /// A friend whom either guard already follows is left out, so the two never guard the same one.
    /// The hero itself and anybody without life are refused too.
    /// </summary>
    private bool CanBeGuarded(KyBattleObject friend)
    {
        foreach (KyHeroActionTrunk trunk in m_trunks)
            if (trunk.Target.Hero == friend) return false;
        return friend is KyBattleHero && friend != Hero && friend.Hp >= 1;
    }

    private void HeroActionAfter()
    {
        Hero.HeroActionAfter();
        // The check also makes sure that the list is not empty. GetNextTrunk counts from 1, the
        // list from 0.
        if (IsFreeTrunk()) m_trunks[GetNextTrunk() - 1].HeroActionAfter();
    }

    private void ShowAfterEffect(bool show)
    {
        if (m_chargeEffect != null) m_chargeEffect.SetActive(show);
    }

    private void UpdateTrunkCheck()
    {
        bool isDead = heroControl.IsDead;
        int working = 0;
        foreach (KyHeroActionTrunk trunk in m_trunks)
        {
            // Only the owner's client calls guards home; a copy waits for ApplySync. It happens
            // before the count, so a guard just recalled no longer keeps the passive up.
            if (heroControl.IsLocalPlayer && (isDead || !IsProtectedEnable() || trunk.IsDead)) trunk.SetTarget(heroControl);
            if (!trunk.IsFree) working++;
            // Dead and Rebirth run only when the guard's state differs from its hero's, not on
            // each update.
            if (trunk.IsDeathVoxel == isDead) continue;
            if (isDead) trunk.Dead();
            else trunk.Rebirth();
        }
        if (heroControl.IsLocalPlayer) PassiveSkill(working);
    }

    /// <summary>The hero's passive holds while a guard is lent.</summary>
    private void PassiveSkill(int workTrunkCount)
    {
        // Acts on a change of the count alone. From 0 to 1 the passive is switched on unless it
        // already works, and back at 0 it is removed.
        if (workTrunkCount == m_passiceSkillWorkTrunkCount) return;
        m_passiceSkillWorkTrunkCount = workTrunkCount;
        if (workTrunkCount < 1) Hero.RemoveBuffDebuffBySkillId(heroControl.PassiveSkillId);
        else if (!heroControl.Passive.IsAffectingPassiveSkill()) heroControl.Passive.SetEnablePassiveSkill(true);
    }
}
