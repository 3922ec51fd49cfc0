/*
 * Work runs once a frame and does what the current mode asks for, with the heroes in enterdList as
 * the possible targets. That list is emptied at each physics step and filled again through
 * AddEnteredHero. In gatling mode only the owner's client searches for a target, while the others
 * get theirs through ApplySync; the shot itself waits until the clip calls SendAttack. Repairs and
 * slashes need no clip event: they come from a timer that runs while the animator is in the
 * matching state.
 */
using battle;

namespace Vandrix;

// What the pod does in its three modes.
public sealed partial class KyBattleHeroPdControl
{
    /// <summary>So many frames lie between two searches for a target.</summary>
    private const int SearchPause = 5;

    private static readonly int s_isAttackHash = Animator.StringToHash("IsAttack"), s_isRepairHash = Animator.StringToHash("IsRepair");
    private static readonly int s_idleHash = Animator.StringToHash("Idle"), s_repairHash = Animator.StringToHash("Repair");
    private static readonly int s_bladeHash = Animator.StringToHash("Blade");

    /// <summary>The heroes that the last physics step has found in the sphere.</summary>
    private readonly List<KyBattleHeroControl> enterdList = [];
    private KyBattleHeroControl? gatlingTarget;
    /// <summary>
    /// Frames still to wait; the search runs when it falls below 0.
    /// </summary>
    private int gatlingTargetSearchFrame;

    /// <summary>Seconds for which it has been repairing or slashing.</summary>
    private float m_workTimer;

    public KyBattleObject? GetGatlingTarget() => gatlingTarget != null ? gatlingTarget.Hero : null;

    public void AddEnteredHero(KyBattleHeroControl heroControl)
    {
        if (IsAtHeightOf(heroControl)) enterdList.Add(heroControl);
    }

    /// <summary>A shot, when the pod's clip calls for one.</summary>
    public void SendAttack(float aAtkRate, int aAttr, string? aAnim)
    {
        // The clip can still call for a shot after its target has been lost.
        if (gatlingTarget == null) return;

        AttackParam shot = NewAttack(Mode.Gatling, (ATK_ATTR)aAttr | ATK_ATTR.DAMAGE_SKILL, gatlingTarget.Transform.Position);
        // Reads the attributes, so it has to follow the making of the shot.
        shot.power = SkillOf(Mode.Gatling).Power(aAtkRate, shot.attr);
        shot.hit_pos = shot.to_pos;
        KyBattleController.NotifyAttack(owner, gatlingTarget.Hero, ref shot, null);
    }

    private bool IsAtHeightOf(KyBattleHeroControl other) => other.Hero.CheckHeight(other.Transform.Position.Y - Transform.Position.Y);

    private void Work()
    {
        // The end of the game counts as "Other" here without touching the animator's own mode: the
        // target is dropped and both flags go off.
        Mode mode = KyBattleController.IsGameEnded ? Mode.Other : CurrentMode;
        if (mode != Mode.Gatling) gatlingTarget = null;
        else if (owner.IsLocalPlayer) UpdateGatlingTarget();

        bool isHurt = Hero.Hp < Hero.MaxHp;
        animator.SetBool(s_isAttackHash, gatlingTarget != null);
        animator.SetBool(s_isRepairHash, mode == Mode.Repair && isHurt);
        // A healthy owner sets the time back, so the first repair comes a whole interval after
        // repairing has begun.
        if (mode == Mode.Repair && !isHurt) m_workTimer = 0;
        else if (mode == Mode.Repair && IsIn(s_repairHash) && IsWorkDue(mode)) Repair();
        else if (mode == Mode.Blade && IsIn(s_bladeHash) && IsWorkDue(mode)) Slash();
    }

    /// <summary>Counts the time on, and tells when it has passed a multiple of the mode's interval.</summary>
    private bool IsWorkDue(Mode mode)
    {
        // With an interval of 2, going from 3.9 to 4.1 takes the quotient from 1.95 to 2.05, and
        // work is due. A long frame that passes two multiples still gives one piece of work. The
        // call moves the timer, which is why Work asks it last, after mode and state.
        float interval = SkillInterval.Of(SkillOf(mode).Growth.Skill02Param01), before = m_workTimer;
        m_workTimer += KyGameTimer.Game.deltaTime;
        return MathF.Floor(m_workTimer / interval) > MathF.Floor(before / interval);
    }

    private void UpdateGatlingTarget()
    {
        if (gatlingTarget != null)
        {
            if (enterdList.Contains(gatlingTarget) && CanShootAt(gatlingTarget.Hero)) return;

            gatlingTarget = null;
            // At 0 the countdown below drops to -1 at once, so a lost target is replaced in the
            // same frame if another can be found.
            gatlingTargetSearchFrame = 0;
            syncCounter++;
        }
        if (--gatlingTargetSearchFrame >= 0) return;

        // The next five calls count 4, 3, 2, 1, 0 and return; the sixth searches.
        gatlingTargetSearchFrame = SearchPause;
        gatlingTarget = FindBestTarget();
        if (gatlingTarget != null) syncCounter++;
    }

    private KyBattleHeroControl? FindBestTarget()
    {
        KyBattleHeroControl? best = null;
        float bestScore = float.MaxValue;
        foreach (KyBattleHeroControl other in enterdList)
        {
            if (other == null || other.Hero.GroupId == Hero.GroupId) continue;

            float score = KyBattleUtility.CalcTargetDist(Hero.Transform.Forward, Hero.Transform.Position, other.Transform.Position);
            // The lowest score wins, and of equal ones the first. The ray is cast only for a hero
            // that would beat the best so far.
            if (score < bestScore && CanShootAt(other.Hero)) (best, bestScore) = (other, score);
        }
        return best;
    }

    private bool CanShootAt(KyBattleHero other)
    {
        if (other.Hp < 1 || other.IsHide() || other.IsInvisible()) return false;

        // Aims at half the scaled height: a hero of height 2 at scale 1 is looked for 1 above its
        // feet. Only background in between hides it.
        Vector3 feet = other.Transform.Position, middle = feet + Vector3.UnitY * (other.Height * other.Transform.LocalScale.Y / 2);
        float reach = Vector3.Distance(Pod.Position, feet);
        return !Physics.RayCast(Pod.Position, (middle - Pod.Position).Normalized(), out _, reach, LayerFlag.BG, TriggerHits.Ignore);
    }

    private void Repair()
    {
        AttackParam heal = NewAttack(Mode.Repair, ATK_ATTR.HEAL, Hero.Transform.TransformPoint(Vector3.UnitZ));
        // The heal starts and lands at the hero, not at the pod as NewAttack has set it.
        heal.from_pos = heal.hit_pos = Hero.Transform.Position;
        KyBattleController.NotifyAttack(owner, Hero, ref heal, null);
    }

    private void Slash()
    {
        foreach (KyBattleHeroControl other in enterdList)
        {
            // The height is tested again because the hero may have moved since the physics step
            // that listed it.
            if (other == null || other.Hero.GroupId == Hero.GroupId || other.Hero.IsMuteki(true) || !IsAtHeightOf(other)) continue;

            AttackParam slash = NewAttack(Mode.Blade, ATK_ATTR.DAMAGE_SKILL, other.Transform.Position);
            slash.power = SkillOf(Mode.Blade).Power(1, slash.attr);
            slash.hit_pos = KyBattleUtility.CalcAttackHitPosition(Hero, other.Hero);
            other.Hero.SendAttack(ref slash);
        }
    }

    /// <summary>
    /// Power and hit_pos are left to the caller, since they depend on the mode and the target.
    /// </summary>
    private AttackParam NewAttack(Mode mode, ATK_ATTR attr, Vector3 to) => new()
    {
        owner = Hero,
        sender = Hero,
        attr = attr,
        attr2 = ATK_ATTR_2.HERO_PASSIVE,
        param = SkillOf(mode).Effects,
        from_pos = Pod.Position,
        to_pos = to,
    };
}
