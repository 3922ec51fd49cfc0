using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>What a sprinter's dash ends in: a strike, or a jump.</summary>
public sealed class HeroDashAttacks(KyBattleHeroControl control) : HeroTopic(control)
{
    private readonly List<float> paramsBufferForDashSkillJumpAttack = [];
    private bool m_trgDashAttaking, m_trgDashSkillJump, m_trigSkillJumpAttack;
    private int m_dashAttackCount;

    /// <summary>A dash attack has been asked for and not begun.</summary>
    public bool IsAttackComing => m_trgDashAttaking;
    public bool IsJumpComing => m_trgDashSkillJump;
    public int AttackCount => m_dashAttackCount;

    private HeroHits Hits => Control.Hits;

    private KySkillParamGrowth ActionSkill => Control.HeroReal.HeroActionParamGrowth;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_trgDashSkillJump = false;
        if (moment == Moment.Frame) m_trigSkillJumpAttack = false;
    }

    public void DropAttack() => m_trgDashAttaking = false;

    /// <summary>Those that the owner has made before this client knew of the hero.</summary>
    public void SyncAttackCount(int count) => m_dashAttackCount = count;

    /// <summary>The clip of the jump tells when it strikes.</summary>
    public void SetExecSkillJumpAttack() => m_trigSkillJumpAttack = true;

    public void DashAttack()
    {
        if (KyBattleController.IsGameResultCutting) return;
        if (!m_trgDashAttaking) Hero.DashAttack();
        m_trgDashAttaking = true;
    }

    public void SpecialDashAttack()
    {
        if (KyBattleController.IsGameResultCutting) return;
        if (!m_trgDashAttaking) Hero.SpecialDashAttack();
        m_trgDashAttaking = true;
    }

    /// <summary>Place, direction and speed count only when they come from the owner.</summary>
    public void DashSkillJump(bool fromRemote, Vector3 from, Vector3 to, Vector3 speed)
    {
        if (KyBattleController.IsGameResultCutting || !IsFinite(from + to + speed)) return;
        if (fromRemote)
        {
            Hero.SetMove(speed);
            Control.Face(to - from);
            Control.ResetRemoteRotYDelta();
        }
        if (m_trgDashSkillJump) return;
        Hero.DashSkillJump();
        Control.Push(Vector3.UnitY * Control.Buffs.JumpForce, 0, aIsIgnoreState: true, aIsIgnorePushGuardBuff: true);
        m_trgDashSkillJump = true;
    }

    public bool CheckDashSkillJump()
    {
        if (!Control.Buffs.TurnsDashIntoJump || !Control.IsLocalPlayer || !Hero.IsDashing() || Control.IsInputDash) return false;
        if (Control.SpecialSkill.IsComing || Control.Cards.IsRequested || Control.Taunting.IsComing) return false;
        KyStageLand? land = Control.Areas.CapturingLand;
        if (land != null && Control.CanLandCapture(land, dashCheck: false)) return false;
        return Control.Dash.CheckDashSkillJumpThreshold() && Hero.HasBuffDebuffByEffectId(SKILL_DASH_JUMP);
    }

    public bool CheckDashAttack()
    {
        KyBattleObject? target = Control.TargetObj;
        if (Control.Buffs.TurnsDashIntoJump || !Control.Attacks.IsLivingEnemy(target) || !Hero.IsDashing()) return false;
        if (Control.SpecialSkill.IsComing || Control.Cards.IsRequested || !Control.Dash.CheckDashAttackThreshhold()) return false;
        float distance = Control.DistanceTo(target);
        if (distance > Control.HeroRecord.dash_at_length * Control.GiantAttackRangeRatio + float.Epsilon) return false;
        Vector3 head = Control.Gaze.HeadPosition, chest = target.Transform.Position + Vector3.UnitY * (target.Height / 2);
        return !Physics.RayCast(head, (chest - head).Normalized(), out _, distance, LayerFlag.Default, TriggerHits.Ignore);
    }

    public void ActionDashAttack(float dt)
    {
        if (Hero.TrigChangeStateTag()) BeginDashAttack();
        if (Control.IsFrozenByDebuff) Hits.MeanFor(null);
        foreach (AttackRate strike in Control.Triggers.Strikes)
            if (Hits.Target != null) DashStrike(Hits.Target, strike);
    }

    private void BeginDashAttack()
    {
        Control.ResetStateFlag();
        m_trgDashAttaking = false;
        KyBattleObject? target = Control.TargetObj;
        Hits.MeanFor(target);
        m_dashAttackCount++;
        Control.Track.SyncAfterState();
        if (!Control.IsLocalPlayer) return;
        Hits.CountLifeOf(target);
        var (type, id, life) = (TypeOf(target), IdOf(target), Hits.TargetGenerateCount);
        Vector3 to = target != null ? target.Transform.Position : Position + Transform.Forward;
        if (Hero.IsSpecialDashAttackBuff)
            KyNetworkController.SendActionSpecialDashAttack(type, id, life, m_dashAttackCount, Position, to, Control.UserId);
        else KyNetworkController.SendActionDashAttack(type, id, life, m_dashAttackCount, Position, to, Control.UserId);
    }

    private void DashStrike(KyBattleObject target, AttackRate strike)
    {
        ATK_ATTR attributes = Hits.CardAttributes | ATK_ATTR.DASH | (ATK_ATTR)strike._attr;
        AttackParam attack = Hits.CreateHit(target, Hits.TargetGenerateCount, attributes);
        if (attack.HasAttr(ATK_ATTR.DAMAGE_LARGE)) AddDashPush(ref attack, SKILL_LARGE_DAMAGE);
        if (attack.HasAttr(ATK_ATTR.DAMAGE_MIDIUM)) AddDashPush(ref attack, SKILL_MID_DAMAGE);
        attack.SetSkillRecordId(ActionSkill.SkillParamLink?.id ?? 0);
        float power = Hits.AttackPower(Control.HeroRecord.dash_attack_ratio * strike._rate, attack.attr);
        if (Hero.IsSpecialDashAttackBuff)
        {
            power = SumOfEffects(Control.Special, SKILL_DASH_ATTACK_NODEFENCE_BUFF).param2 * Control.HeroReal.TotalAttack;
            attack.attr |= ATK_ATTR.PENETRATION | ATK_ATTR.SPECIAL;
            Control.AddDashAttackNoDefenceBuffCount();

            // This hit reaches the other clients by its message; their copy would land it a second time.
            if (!Control.IsLocalPlayer) return;
            Hits.SendForceAttack(new ForceAttackInfo(target, target.GenerateCount, power, attack.attr));
        }
        power = AddActionSkill(ref attack, power);
        attack.SetAndClampPower(power);
        KyBattleController.NotifyAttack(Control, target, ref attack, null);
        Hits.HitStop(power, ref attack);
        if (Control.PassiveSkillId == (int)HR_PASSIVE17) StrikeWithPassive(target);
    }

    private void AddDashPush(ref AttackParam attack, MASTER_CARD_ID reaction)
    {
        attack.AddParam(reaction, 0, Control.HeroReal.TotalDashAttackPush, Control.HeroRecord.at_push_time, 0);
        attack.attr |= ATK_ATTR.DAMAGE_SKILL;
    }

    /// <summary>A sprinter's action row changes its dash attack.</summary>
    /// <returns>the power that the hit has now</returns>
    private float AddActionSkill(ref AttackParam attack, float power)
    {
        var row = (MASTER_CARD_ID)(ActionSkill.SkillParamLink?.id ?? 0);
        if (row is HR_ACTION38 or HR_ACTION50 or HR_ACTION56 or HR_ACTION62) attack.attr |= ATK_ATTR.HERO_ACTION;
        if (row == HR_ACTION38) AddGuardBreak(ref attack, power);
        float rolled = row == HR_ACTION50 ? TakeRollingTime() : 0;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
        {
            KySkillParamGrowth.Parameter effect = EffectAt(ActionSkill, i);
            bool isRoll = row == HR_ACTION50 && effect.skillType == (int)SKILL_UP_DASH_DASHATTACK;
            if (isRoll || (row == HR_ACTION56 && effect.skillType == (int)SKILL_HS_GUAGE_DECREASE)) attack.AddParam(effect);
            if (isRoll) power *= RollingFactor(effect, rolled);
        }
        return power;
    }

    /// <summary>The hit is stronger when it finds something to break.</summary>
    private void AddGuardBreak(ref AttackParam attack, float power)
    {
        AddAllEffects(ref attack, ActionSkill);
        List<float>? unused = [];
        int breaking = KyBattleUtility.CalcSkillPower(Player, ActionSkill.SkillParamLink, ActionSkill, 1, ref unused, attack.attr);
        float bonus = power * SumOfEffects(ActionSkill, SKILL_DASH_ATTACK_BREAK_UP).param1;
        attack.powerSuccess = KyBattleUtility.FixOverflow(breaking + MathF.Truncate(bonus));
        attack.SetAndClampPowerFailure(power);
    }

    private float TakeRollingTime()
    {
        if (!Control.SceneObject.TryGetComponent(out KyBattleSkillDashRollingAttack? rolling)) return 0;
        float seconds = rolling.DashDuration;
        rolling.ResetDuration();
        return seconds;
    }

    /// <summary>Grows from 1 after param1 seconds of dashing to param3 after param2 seconds.</summary>
    private static float RollingFactor(KySkillParamGrowth.Parameter effect, float seconds) =>
        effect.param2 - effect.param1 <= float.Epsilon
            ? effect.param3
            : Maths.Lerp(1, effect.param3, Maths.InverseLerp(effect.param1, effect.param2, seconds));

    private void StrikeWithPassive(KyBattleObject target)
    {
        KySkillParamGrowth passive = Control.HeroReal.HeroPassiveParamGrowth;
        AttackParam attack = Hits.AimAt(target) with { attr2 = ATK_ATTR_2.HERO_PASSIVE };
        attack.SetSkillRecordId(Control.PassiveSkillId);
        AddAllEffects(ref attack, passive);
        KyBattleController.NotifySkillAttack(Control, ref attack, passive, [target], target);
    }

    private static void AddAllEffects(ref AttackParam attack, KySkillParamGrowth skill)
    {
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++) attack.AddParam(EffectAt(skill, i));
    }

    private static (float param1, float param2) SumOfEffects(KySkillParamGrowth skill, MASTER_CARD_ID kind)
    {
        float first = 0, second = 0;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
        {
            KySkillParamGrowth.Parameter effect = EffectAt(skill, i);
            if (effect.skillType != (int)kind) continue;
            first += effect.param1;
            second += effect.param2;
        }
        return (first, second);
    }

    public void ActionDashSkillJump(float dt)
    {
        if (Hero.TrigChangeStateTag())
        {
            Control.ResetStateFlag();
            if (Control.IsLocalPlayer)
                KyNetworkControllerHub.SendActionDashSkillJump(Control.UserId, Position, Position + Transform.Forward, Flat(Hero.Speed));
        }
        if (!m_trigSkillJumpAttack || ActionSkill.SkillParamLink is not { } record) return;
        m_trigSkillJumpAttack = false;
        List<float>? effects = paramsBufferForDashSkillJumpAttack;
        effects.Clear();
        int power = KyBattleUtility.CalcSkillPower(Player, record, ActionSkill, 1, ref effects, 0);
        foreach (KyBattleObject target in Control.Search.GetSkillAttackRangeObject(ActionSkill, Transform.Forward, record.target))
        {
            if (!Control.CheckSkillTargetMatching(target, ActionSkill)) continue;
            AttackParam attack = Hits.AimAt(target) with { power = power, attr = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.HERO_ACTION };
            attack.param = [.. paramsBufferForDashSkillJumpAttack];
            KyBattleController.NotifyAttack(Control, target, ref attack, null);
        }
    }
}
