/*
 * Keeps the state of one guard: whom it follows, how much damage it can still take and how long it
 * must rest. Setup has to run first, because the frame steps do nothing without an owner.
 * SetTarget hands the protection over, granting it to the new friend before taking it from the
 * former one. FrameStep counts the rest down, and AfterFrameStep places the guard and then turns
 * it. A copy takes its target through ApplySync, which goes through SetTarget as well.
 */
namespace Vandrix;

/// <summary>One of a hero's two guards. It walks beside its hero, or beside the friend whom it has been lent to.</summary>
public sealed partial class KyHeroActionTrunk : AnimatedCompanion
{
    /// <summary>Seconds for which a guarded player is shown who took the blow.</summary>
    private const float MarkerTime = 1;

    /// <summary>Where its plate hangs.</summary>
    public Vector3 m_guiNamePosOffset = Vector3.UnitY;

    /// <summary>
    /// Filled once in Setup with the effects of slots 1 and 2 and then the skill id;
    /// TargetGrantBuff passes this same list with each grant.
    /// </summary>
    private readonly List<float> m_protectedParamBuffer = [];
    private KyHeroActionTrunkControl m_trunkControl = null!;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private KyBattleHeroControl m_target = null!;
    private KyBattleHeroTargetUITrunk? m_targetUi;
    private int m_index, m_hp;
    private float m_rechargeTimer;

    public enum TrunkIndex { Left, Right }

    public int Index => m_index;
    public int Hp => m_hp;

    /// <summary>Whom it follows: its own hero while it is at home.</summary>
    public KyBattleHeroControl Target => m_target != null ? m_target : Owner;

    /// <summary>At home, or just being sent off.</summary>
    public bool IsFree => Target == Owner || m_transitionAfterAct;
    public bool IsRecharge => m_rechargeTimer > 0;
    /// <summary>
    /// Also true before the first loan, as m_hp starts at 0. That does no harm at home, where a
    /// call to SetTarget with the owner returns at once.
    /// </summary>
    public bool IsDead => m_hp < 1;
    public float ReChargeTime => m_skillParamGrowth.Skill01Param04;
    public int SkillId => m_skillParamGrowth.SkillParamLink!.id;

    /// <summary>
    /// The growth record must be stored before the buffer is filled, because SkillId reads it. A
    /// second call would append the effects again.
    /// </summary>
    public void Setup(KyHeroActionTrunkControl trunkControl, KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, int index)
    {
        JoinOwner(owner);
        m_trunkControl = trunkControl;
        m_skillParamGrowth = skillParamGrowth;
        m_index = index;
        m_target = owner;
        m_remotePosOwnerId = owner.UserId;

        var param = owner.GetComponent<KyHeroActionTrunkControlParam>()!;
        bool isRight = index == (int)TrunkIndex.Right;
        TakePlaces(param, isRight);
        CreateLooks(isRight ? param.m_TemplateTrunk2 : param.m_TemplateTrunk1, isRight);
        m_protectedParamBuffer.AddEffect(skillParamGrowth.EffectAt(1));
        m_protectedParamBuffer.AddEffect(skillParamGrowth.EffectAt(2));
        m_protectedParamBuffer.Add(SkillId);

        m_targetUi = SkillFx.At(Transform.Position, Quaternion.Identity, "fx_tm00_trunk_target_ui", selfManage: true)
            .Part<KyBattleHeroTargetUITrunk>();
        if (m_targetUi != null)
        {
            m_targetUi.SetPivot(SceneObject);
            m_targetUi.SetTarget(owner.Hero, owner.Hero.Radius, TargetPointer.TargetType.Normal);
        }
        if (!KyBattleController.IsLobby()) KyBattleGuiPlayerNameManager.RegistTrunk(trunkControl, this, owner.UserId);
        owner.Companions.Join(this);
    }

    /// <summary>
    /// Protection outlives the guard unless it is taken back here from a friend who is still
    /// followed. The target display is an object of its own, so it is destroyed separately.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Owner.Companions.Leave(this);
        if (Target != Owner) RemoveBuff(Target);
        if (m_targetUi != null) Destroy(m_targetUi.SceneObject);
        KyBattleGuiPlayerNameManager.UnregistTrunk(this);
    }

    public void SetHp(int hp) => m_hp = hp;

    /// <summary>The protection goes with it. Back at home, it needs a rest.</summary>
    public void SetTarget(KyBattleHeroControl target)
    {
        // The control repeats this call on each update while the hero is dead or too weak. Without
        // the early return, the rest would start over each time.
        if (target == Target) return;
        if (target == Owner)
        {
            // During the special the end trigger is left out, but the rest below starts all the
            // same.
            if (!isSpecialSkill)
            {
                m_animator.SetTrigger(Hash.trg_hero_action_end);
                m_transitionEndAct = true;
            }
            m_rechargeTimer = ReChargeTime;
        }
        else TargetGrantBuff(target);
        // Target is still the former friend here. If m_target were assigned first, the new friend
        // would lose what was just granted.
        if (Target != Owner) RemoveBuff(Target);
        m_target = target;
    }

    /// <param name="userId">the attacker's</param>
    public void Damage(int damage, int userId, Vector3 fromPos)
    {
        if (!isSpecialSkill && !IsInSpecialClip) m_animator.SetTrigger(Hash.trg_hero_action_guard);
        if (m_targetUi != null) m_targetUi.SetDisplayTime(MarkerTime);
        // Never below 0: with 50 left, a blow of 80 leaves 0, and IsDead then makes the owner's
        // client call the guard home. The number shown is still the full 80.
        m_hp = Math.Max(0, m_hp - damage);
        if (KyBattleController.IsManualPlayer(userId))
            KyBattleGuiPlayerDamageManager.EmitDamage(Transform, damage, damage, damage, aIsWeak: false, Target.BattlePlayer.IsOwner(),
                aIsHero: true, aIsHeal: false, isOverrideOffset: true);
        Vector3 way = fromPos - Transform.Position;
        // With X before Z, an angle of 0 looks along +Z. A blow from straight along +X gives
        // Atan2(1, 0), which is 90 degrees.
        m_TargetRotY = MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees;
    }

    /// <summary>
    /// Adds to a list that the other guard and the angle helper also write to, so a reader needs
    /// both id and index to find its record.
    /// </summary>
    public override void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.viruzaTrunks.Add(new structure.ViruzaTrunk
    {
        id = Owner.UserId,
        index = m_index,
        followTarget = KyNetworkUtility.CreateTargetId(Target.Hero),
        rotY = Transform.Rotation.Y,
        posOwnerId = Target.UserId,
        hp = m_hp,
    });

    public override void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        foreach (structure.ViruzaTrunk told in syncInfo.viruzaTrunks)
        {
            if (told.id != Owner.UserId || told.index != m_index) continue;
            KyBattleHeroControl? target = ControlOf(KyBattleController.GetTargetObject(told.followTarget));
            // If the told target cannot be found here, the guard stays with its present one, yet
            // life and position owner are still taken over.
            if (target != null) SetTarget(target);
            m_hp = told.hp;
            m_remotePosOwnerId = told.posOwnerId;
            return;
        }
    }

    protected override void FrameStep()
    {
        if (Owner == null) return;
        float dt = KyGameTimer.Game.deltaTime;
        // Sets the field directly, so the rest and the end trigger of SetTarget do not follow.
        if (Target.IsDead || KyBattleController.IsGameEnded) m_target = Owner;
        if (IsRecharge) m_rechargeTimer -= dt;
        ShowReadiness(m_trunkControl.IsProtectedEnable() && !IsRecharge);
        UpdateAnimator(dt);
    }

    protected override void AfterFrameStep()
    {
        if (Owner == null) return;
        UpdateTrunkPos(KyGameTimer.Game.deltaTime);
        UpdateTrunkRotation();
    }

    /// <summary>
    /// The hero is named as sender, and RemoveBuff looks for exactly that, together with the skill
    /// id, among the attacks still waiting.
    /// </summary>
    private void TargetGrantBuff(KyBattleHeroControl target)
    {
        var protection = new AttackParam
        {
            owner = Owner.Hero,
            sender = Owner.Hero,
            attr = ATK_ATTR.HERO_ACTION,
            from_pos = Owner.Transform.Position,
            to_pos = target.Transform.Position,
            hit_pos = target.Transform.Position,
            param = m_protectedParamBuffer,
        };
        KyBattleController.NotifyAttack(Owner, target.Hero, ref protection, null);
    }

    /// <summary>Protection that is still on its way is taken back too: nothing would end it later.</summary>
    private void RemoveBuff(KyBattleHeroControl target)
    {
        target.Hero.m_receiveAttackList?.RemoveAll(attack => attack.sender == Owner.Hero && attack.GetSkillRecordId() == SkillId);
        // Slots 1 and 2 match those put into the buffer by Setup. An effect added there needs its
        // removal here.
        target.Hero.RemoveBuffDebuff(SkillId, m_skillParamGrowth.GetSkillId(1), Owner.UserId);
        target.Hero.RemoveBuffDebuff(SkillId, m_skillParamGrowth.GetSkillId(2), Owner.UserId);
    }
}
