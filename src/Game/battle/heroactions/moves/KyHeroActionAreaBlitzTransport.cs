using System.Collections;

namespace Vandrix;

/// <summary>
/// Rushes at the first enemy in its range and strikes with the row after its own; without an enemy it is only a step.
/// The copies hear of each stage twice, by a message and by the hero's record, and a counter lets them follow once.
/// </summary>
public sealed class KyHeroActionAreaBlitzTransport(KySkillParamGrowth growth)
    : ChargedHeroAction(growth.Skill01Param01), ISynchronizableHeroComponent
{
    private readonly float trigAttackDistance = growth.Skill01Param02, timeOut = growth.Skill01Param04;
    private readonly structure.AreaBlitzStatus m_status = new() { position = new structure.Position() };
    private readonly List<float> endAttackSkillParamBuffer = [];
    private StrikeRow m_strike = null!;
    private Vector3 startPosition;
    private int m_syncCounter;
    private bool m_hasHeardOwner;

    public enum ATTR_AreaBlitz { Move = 0, Attack = 1, Passive = 2 }

    protected override bool HasChargeFx => false;

    /// <summary>The strike carries its row's first effect alone; the others only add to its power.</summary>
    public override void Initialize()
    {
        m_strike = StrikeRow.Of(heroControl, Record.id + 1, lobbySlot: 1);
        endAttackSkillParamBuffer.AddRange(m_strike.Effects.Take(EffectList.ValuesPerEffect * (KyBattleController.IsLobby() ? 2 : 1)));
        endAttackSkillParamBuffer.Add(Record.id + 1);
        heroControl.Equipment.Synchronize(this);
    }

    public override void Dispose()
    {
        base.Dispose();
        heroControl.Equipment.Unsynchronize(this);
    }

    /// <param name="targetId">the counter</param>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        runSync(to, attribute, targetId);

    public void PrepareSync(structure.SyncHeroInfo syncInfo)
    {
        m_status.id = Hero.Id;
        m_status.syncCounter = m_syncCounter;
        syncInfo.areaBlitzStatus = m_status;
    }

    /// <summary>The first record tells of a rush that may be long over.</summary>
    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.areaBlitzStatus is not { } told || told.id != Hero.Id) return;

        if (m_hasHeardOwner) runSync(told.position.ToVector3(), told.status, told.syncCounter);
        else m_syncCounter = Math.Max(m_syncCounter, told.syncCounter);
        m_hasHeardOwner = true;
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        startPosition = Position;
    }

    protected override void RunAttack(Vector3 fromPosition, Vector3 targetPosition) => runBlitzAttack(targetPosition);

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        List<KyBattleObject> targets = GetAffectObjects(
            m_strike.Growth, Hero.Transform.Forward, rangeScale: 1, includeMuteki: true, 0, customHeight: -1, offset: 0);
        foreach (KyBattleObject target in targets)
            if (IsHeroOrInLobby(target) && CanSee(target)) Attack(target);
        if (heroControl.IsLocalPlayer) Announce(ATTR_AreaBlitz.Passive, Vector3.Zero);
    }

    private void runBlitzAttack(Vector3 targetPosition)
    {
        SetHeroDirection(targetPosition);
        CountUse();
        if (!heroControl.IsLocalPlayer) return;

        KyBattleObject? first = GetAffectObjects(rangeScale: 1, includeMuteki: true)
            .Find(found => IsHeroOrInLobby(found) && !found.IsInvisible() && !found.IsHide() && CanSee(found));
        if (first == null) Announce(ATTR_AreaBlitz.Move, Vector3.Zero);
        else Announce(ATTR_AreaBlitz.Attack, first.Transform.Position);
    }

    private void Announce(ATTR_AreaBlitz stage, Vector3 to)
    {
        m_status.status = (int)stage;
        if (stage == ATTR_AreaBlitz.Attack) m_status.position = to.ToPosition();
        TellCopies(stage == ATTR_AreaBlitz.Passive ? Vector3.Zero : Position, to, 0, (int)stage, ++m_syncCounter);
        Enter(stage, to);
    }

    private void runSync(Vector3 to, int attribute, int counter)
    {
        if (heroControl.IsLocalPlayer || counter <= m_syncCounter || !float.IsFinite(to.LengthSquared())) return;

        m_syncCounter = counter;
        Enter((ATTR_AreaBlitz)attribute, to);
    }

    private void Enter(ATTR_AreaBlitz stage, Vector3 to)
    {
        switch (stage)
        {
            case ATTR_AreaBlitz.Move:
                Hero.HeroActionAfterSub();
                break;
            case ATTR_AreaBlitz.Attack:
                Hero.HeroActionAfter();
                heroControl.StartRoutine(targetingToAttack(to));
                break;
            case ATTR_AreaBlitz.Passive:
                Hero.RemoveBuffDebuffBySkillId(heroControl.PassiveSkillId);
                heroControl.Passive.SetEnablePassiveSkill(true);
                break;
        }
    }

    private IEnumerator targetingToAttack(Vector3 targetPosition)
    {
        Hero.Resettrg_hero_action_after_attack();
        for (float time = 0; time <= timeOut; time += KyGameTimer.Game.deltaTime)
        {
            if (Vector3.Distance(Position, targetPosition) <= trigAttackDistance) break;
            yield return null;
        }
        Hero.trg_hero_action_after_attack();
    }

    private void Attack(KyBattleObject target)
    {
        AttackParam attack = NewAttackAhead(target, StrikeAttr, endAttackSkillParamBuffer);
        attack.hit_pos = target.Transform.Position;
        attack.power = m_strike.Power(1, StrikeAttr);
        if (KyBattleController.IsAttackReduceObjEnable) attack.from_pos = startPosition;
        Send(target, attack);
    }
}
