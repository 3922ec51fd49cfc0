/*
 * Chooses and remembers the enemy that the action pursues. On the owner's client SetTarget brings
 * hits and SetTargetFromRemote brings reports from other clients; both end in Consider, which
 * drops them or stores them through Keep and sends the choice out. A copy takes its target from
 * SetRemoteTarget or ApplySync instead. UpdateTargetEnable and UpdateEffect are to run every
 * frame, in that order, so that a lost target is let go before the mark is matched to it.
 */
using battle;

namespace Vandrix;

// Who is pursued. The owner decides, also by what the clients of the enemies that it has hurt tell it; all clients show the mark.
public sealed partial class KyHeroActionTeleportAttackPursue : ISynchronizableHeroComponent
{
    private const ATK_ATTR Unaimed = ATK_ATTR.DOT | ATK_ATTR.SUICIDE;

    private KyBattleHeroControl? target;
    private double targetKeepSatrtTime;
    private int targetGenerateCount;

    /// <summary>Of the hit that has set the target: its use of a card, the battle's clock, and how far it went.</summary>
    private int skillIndex;
    /// <summary>
    /// The distance starts at the largest value, so that the first card hit counts as nearer. The
    /// time stays 0 without UsesReports, and 0 means that there is nothing to compare with.
    /// </summary>
    private float gametime, targetDistance = float.MaxValue;

    /// <summary>Orders the messages that tell of a new target.</summary>
    private int targetCount;

    private SceneObject? targetEffect;
    private int targetEffectId;

    private static bool UsesReports => KyBattleParam.Instance.BATTLE_POROROCCHO_WARP_ATTACK_NEW_DECISION;

    private float KeptSeconds => (float)(Time.NowExact - targetKeepSatrtTime);

    /// <summary>The client of a hero that has been hurt tells the pursuer's.</summary>
    public static void SendTargetInfo(Vector3 from, Vector3 to, float gameTime, int skillId, ATK_ATTR attr, int skillType, int skillIndex,
        int damagerId, int attackerId)
    {
        if ((attr & Unaimed) != 0) return;
        KyNetworkController.SendActionSendTeleportAttackTargetSyncFromRemote(
            damagerId, from, to, gameTime, skillId, (int)attr, skillIndex, skillType, attackerId);
    }

    /// <summary>
    /// Null does not mean that the target has been dropped. Hiding is checked here but not by name
    /// in UpdateTargetEnable, so a target may be out of reach for a while and then be returned
    /// again.
    /// </summary>
    public KyBattleObject? GetTarget()
    {
        if (target == null || KeptSeconds >= keepTime || target.IsDead || target.Hero.IsHide()) return null;
        return target.Hero.GenerateCount == targetGenerateCount ? target.Hero : null;
    }

    public void SetTarget(
        KyBattleHeroControl? target, int skillId, float distance, ATK_ATTR attr, bool isMountType, int skillIndex, float gametime)
    {
        if (heroControl.IsLocalPlayer && (attr & Unaimed) == 0)
            Consider(target, IsCardHit(skillId, attr, isMountType, skillIndex), skillIndex, distance, gametime, counts: true);
    }

    public void SetTargetFromRemote(KyBattleHeroControl target, Vector3 to, Vector3 from, int skillId, int attr, int skillType,
        int skillIndex, float gametime)
    {
        // Comparisons with NaN are false, so Consider would take such a distance for a nearer one.
        // The test of the sum below covers both numbers, as either one makes it not finite.
        float distance = Vector3.Distance(from, to);
        if (!heroControl.IsLocalPlayer || target.Hero.GroupId == Hero.GroupId || !float.IsFinite(distance + gametime)) return;

        // The battle's clock runs down, so an earlier hit has the larger time.
        bool isEarlier = UsesReports && this.gametime > 0 && this.gametime < gametime;
        // An earlier hit is still welcome while it is fresh. With 100 stored, an interval of 3 and
        // the clock at 98, a report of 101 is 3 old and goes on to Consider, while one of 105 is 7
        // old and is dropped.
        if (isEarlier && MathF.Abs(KyBattleController.GameTimer - gametime) > KyBattleParam.Instance.BATTLE_PACKET_RESEND_INTERVAL_TIME)
            return;
        bool isCardHit = IsCardHit(skillId, (ATK_ATTR)attr, KyBattleUtility.IsMountType(skillType), skillIndex);
        Consider(target, isCardHit, skillIndex, distance, gametime, counts: false);
    }

    public void SetRemoteTarget(int targetId, int targetType, int targetCount)
    {
        var type = (TARGET_TYPE)targetType;
        // A message that was overtaken has a count no higher than the last one taken and is
        // dropped. NONE clears the target; a type other than these two is ignored and leaves the
        // count as it was.
        if (heroControl.IsLocalPlayer || targetCount <= this.targetCount || type is not (TARGET_TYPE.NONE or TARGET_TYPE.PLAYER)) return;
        this.targetCount = targetCount;
        Keep(type == TARGET_TYPE.PLAYER ? KyBattleController.GetPlayerHero(targetId) : null);
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.pororocchoTarget = new structure.PororocchoTarget
    {
        id = Hero.m_Id,
        target = target != null ? KyNetworkUtility.CreateTargetId(target.Hero) : null,
        targetElapsedTime = KeptSeconds,
    };

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.pororocchoTarget is not { } told || told.id != Hero.m_Id) return;
        Keep(told.target is { type: (int)TARGET_TYPE.PLAYER } hero ? KyBattleController.GetPlayerHero(hero.id) : null);
        // Keep has just started the time anew, so it is moved back by what had already passed.
        // With a keepTime of 10 and 4 seconds told, 6 remain here too.
        targetKeepSatrtTime -= told.targetElapsedTime;
    }

    private static bool IsCardHit(int skillId, ATK_ATTR attr, bool isMountType, int skillIndex) =>
        skillId != 0 && skillIndex != 0 && !isMountType && (attr & (ATK_ATTR.HERO_ACTION | ATK_ATTR.SPECIAL)) == 0;

    /// <summary>Of those that one card hurts the nearest is pursued. While the action is ready, nobody takes the target's place.</summary>
    private void Consider(KyBattleHeroControl? hurt, bool isCardHit, int index, float distance, float time, bool counts)
    {
        // After card use 7 has hit at a distance of 4, use 7 at 3 goes through, use 7 at 4 or more
        // does not, use 6 never does, and use 8 does at whatever distance. Other hits skip this
        // test.
        if (isCardHit && (index < skillIndex || (index == skillIndex && distance >= targetDistance))) return;
        if (target == null || hurt == null || hurt == target || !isCharged)
        {
            Keep(hurt);
            skillIndex = index;
            targetDistance = distance;
            if (UsesReports) gametime = time;
            if (counts) targetCount++;
            structure.Target told = KyNetworkUtility.CreateTargetId(hurt != null ? hurt.Hero : null);
            KyNetworkController.SendActionSendTeleportAttackTargetSync(
                heroControl.UserId, ActionTypeNumber, told.id, told.type, targetCount);
        }
        // Forgets the distance even when a charged action has kept its target, so that the next
        // hit by a card of the same use is not measured against an older one.
        if (!isCardHit) targetDistance = float.MaxValue;
    }

    /// <summary>
    /// Keeping the same hero again restarts its time, so a further accepted hit prolongs the
    /// pursuit.
    /// </summary>
    private void Keep(KyBattleHeroControl? hero)
    {
        target = hero;
        targetGenerateCount = hero != null ? hero.Hero.GenerateCount : 0;
        targetKeepSatrtTime = Time.NowExact;
    }

    private void UpdateTargetEnable()
    {
        if (target == null) return;
        KyBattleHero body = target.Hero;
        bool isLost = heroControl.IsDead || target.IsDead || body.IsInvisible() || body.IsVuvudiruStun() || body.IsFallDeathDebuff
            || body.GenerateCount != targetGenerateCount || KeptSeconds > keepTime;
        // After the game each client clears its own target and sends nothing. Before that, only
        // the owner acts on a loss: the zero skill id makes this no card hit, and a null hero
        // passes Consider even when the action is charged.
        if (!KyBattleController.IsGameRunning) target = null;
        else if (isLost) SetTarget(null, 0, float.MaxValue, ATK_ATTR.NONE, false, 0, 0);
    }

    private void UpdateEffect()
    {
        // Comparing ids each frame catches a change whichever way it came. A repeated hit on the
        // same hero leaves its mark playing.
        int id = target != null ? target.Hero.m_Id : 0;
        if (id == targetEffectId) return;
        targetEffectId = id;
        if (targetEffect != null) targetEffect.SendPlayOut(reset: false);
        targetEffect = target != null ? GetTargetEffect(target) : null;
    }

    private static SceneObject? GetTargetEffect(KyBattleHeroControl marked)
    {
        SceneObject? mark = SkillFx.Under(marked.Transform, "fx_dq00_action_ready");
        if (mark == null) return null;
        if (marked.Rule.BecomesGiant)
        {
            var ownSize = mark.AddComponent<KyBattleFxNegateScale>();
            ownSize.SetHero(marked);
            ownSize.SetSuperHugeOnly();
            ownSize.SetOffsetPosSuperHuge(Vector3.UnitY * 0.2f);
        }
        // The head's place is read once, when the mark is made. Without such a bone the mark stays
        // where it was created.
        Transform? head = marked.Hero.HeroAnimation.FindTransform("Character1_Head");
        if (marked.Is(MASTER_HERO_ID.RB00) && marked.Hero.IsTeleporting()) mark.Transform.LocalPosition = Vector3.UnitY * 1.2f;
        else if (head != null) mark.Transform.Position = head.Position;
        mark.SendPlayIn(reset: true);
        return mark;
    }
}
