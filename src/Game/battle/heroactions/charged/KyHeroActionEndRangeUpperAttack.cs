/*
 * Picks a point on the ground at the skill event, shows the effect there and throws up the targets
 * around it, at once or after the delay that the effect carries. The owner finds the point and
 * runs SendSkillForSync itself, then tells the copies, which run the same method. Waiting strikes
 * lie in invokeList until Update has counted them down and calls Invoke.
 */
namespace Vandrix;

/// <summary>Throws up all around a point on the ground, which lies the farther off the longer the action is held.</summary>
/// <param name="freezingTime">the force of the throw</param>
public sealed class KyHeroActionEndRangeUpperAttack(float chargeTime, float maxChargeTime, float freezingTime)
    : GrowingThrow(chargeTime, maxChargeTime)
{
    /// <summary>How far below the point a target may stand, in heights of the hero.</summary>
    private const float OverwrapHeightBelowThresholdRatio = 0.5f;

    /// <summary>The radius that the strike's effects are made for.</summary>
    private const float EffectReferenceRadius = 1.2f;

    /// <summary>A strike that waits for its effect.</summary>
    private record struct InvokeItem(Vector3 Position, float Time, int Attribute);

    private readonly float upperForce = freezingTime;
    private readonly List<InvokeItem> invokeList = [];
    private List<float> paramsBuffer = [];

    /// <summary>With a target, only once the strike would reach it.</summary>
    public override bool IsChargeComplete => base.IsChargeComplete && ReachesTarget;

    /// <summary>
    /// Invoke counts the use instead, when the strike takes place.
    /// </summary>
    protected override bool CountsAtRelease => false;

    public override void Initialize()
    {
        base.Initialize();
        paramsBuffer = EffectList.OfKnockUp(upperForce, Record.id);
    }

    public override void Update(float elapsedTime)
    {
        base.Update(elapsedTime);
        // The countdown stands outside UpdateInternal, which stops at the owner's release, so a
        // waiting strike still falls. Going backwards lets RemoveAt drop an entry without skipping
        // another.
        for (int i = invokeList.Count - 1; i >= 0; i--)
        {
            InvokeItem item = invokeList[i];
            item.Time -= elapsedTime;
            // The item is a struct and was copied out, so the new time must be written back. A
            // delay of 0.5 with frames of 0.2 strikes in the third.
            invokeList[i] = item;
            if (item.Time > 0) continue;
            Invoke(item.Position, item.Attribute);
            invokeList.RemoveAt(i);
        }
    }

    /// <param name="to">the point on the ground</param>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        string? name = (MASTER_CARD_ID)Record.id switch
        {
            MASTER_CARD_ID.HR_ACTION40 => "fx_ib00_action_01",
            MASTER_CARD_ID.HR_ACTION21 => "fx_ig00_action_01",
            _ => null,
        };
        // A range of 3 scales the effect by 2.5.
        SceneObject? effect = name is null ? null : SkillFx.At(to, Hero.Transform.Rotation, name, scale: range / EffectReferenceRadius);
        KyBattleUtility.AdaptTeamColor(effect, Hero.GroupColorId);
        KyCustomDataStorage? data = effect.Part<KyCustomDataStorage>();
        // Without an effect or its data the delay is 0, and the strike falls at once.
        float delay = data != null ? data.Get("delay", 0) : 0;
        if (delay > 0) invokeList.Add(new InvokeItem(to, delay, attribute));
        else Invoke(to, attribute);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer || !TryGetApplyPosition(Ahead(currentDistanceToTarget), out Vector3 ground)) return;
        SendSkillForSync(Position, ground, attackRate, attribute, 0, 0);
        TellCopies(Position, ground, attackRate, attribute);
    }

    private void Invoke(Vector3 point, int attribute)
    {
        AttackParam attack = NewAttack(StrikeAttr, paramsBuffer);
        // The rate is fixed at 1; the one that came with the skill event does not reach the power.
        attack.power = SkillPower(1, attribute);
        attack.from_pos = point;
        // Stands before the loop, so a strike counts once, however many it hits, and also when it
        // hits nobody.
        CountUse();
        foreach (KyBattleObject target in BlastTargets.All())
        {
            if (!IsValidTarget(target) || !IsIntersected(point, target)) continue;
            attack.hit_pos = target.GetHitPosition();
            attack.to_pos = target.Transform.Position;
            Send(target, attack);
        }
    }

    private bool IsValidTarget(KyBattleObject target)
    {
        if (target.IsDeadReserve() || target.Hp < 1 || target.IsMuteki(true)) return false;
        return (MASTER_CARD_ID)Record.target switch
        {
            MASTER_CARD_ID.TARGET_ENEMY => target.GroupId != Hero.GroupId,
            MASTER_CARD_ID.TARGET_FRIEND => target.GroupId == Hero.GroupId,
            MASTER_CARD_ID.TARGET_ME => target == Hero,
            _ => false,
        };
    }

    private bool IsIntersected(Vector3 point, KyBattleObject target)
    {
        float above = target.Transform.Position.Y - point.Y;
        // With a height of 2, a target may stand from 1 below the point to 2 above it, both
        // included; the distance to it is measured flat.
        return above <= Hero.Height && above >= -Hero.Height * OverwrapHeightBelowThresholdRatio && FlatDistance(point, target) <= range;
    }
}
