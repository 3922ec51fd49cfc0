namespace Vandrix;

/// <summary>Throws up all around a point on the ground, which lies the farther off the longer the action is held.</summary>
/// <param name="freezingTime">the force of the throw</param>
public sealed class KyHeroActionEndRangeUpperAttack(
    float chargeTime, float maxChargeTime, float freezingTime, KySkillParamGrowth skillParam) : ChargedHeroAction(chargeTime)
{
    /// <summary>How far below the point a target may stand, in heights of the hero.</summary>
    private const float OverwrapHeightBelowThresholdRatio = 0.5f;

    /// <summary>How the ground is looked for: from how high at most, in which steps, and how deep.</summary>
    private const float PositiveStopHeightThreshold = 12, PositiveHeightCheckStep = 2, NegativeStopHeightThreshold = 10;

    /// <summary>The radius that the strike's effects are made for.</summary>
    private const float EffectReferenceRadius = 1.2f;

    private const int LAYER_MASK_BG = LayerFlag.BG;

    /// <summary>A strike that waits for its effect.</summary>
    private record struct InvokeItem(Vector3 Position, float Time, int Attribute);

    private readonly float range = skillParam.AreaRange, upperForce = freezingTime;
    private readonly float minDistance = skillParam.SkillParamLink!.area_param2, maxDistance = skillParam.SkillParamLink.area_param3;
    private readonly List<InvokeItem> invokeList = [];
    private List<float> paramsBuffer = [];
    private float currentDistanceToTarget;

    /// <summary>With a target, only once the strike would reach it.</summary>
    public override bool IsChargeComplete => base.IsChargeComplete &&
        (heroControl.TargetObj == null || FlatDistance(Position, heroControl.TargetObj) < currentDistanceToTarget + range * 0.8f);

    protected override bool CountsAtRelease => false;

    public override void Initialize()
    {
        base.Initialize();
        paramsBuffer = EffectList.OfKnockUp(upperForce, Record.id);
    }

    public override void Update(float elapsedTime)
    {
        base.Update(elapsedTime);
        for (int i = invokeList.Count - 1; i >= 0; i--)
        {
            InvokeItem item = invokeList[i];
            item.Time -= elapsedTime;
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
        SceneObject? effect = name is null ? null : SkillFx.At(to, Hero.Transform.Rotation, name, scale: range / EffectReferenceRadius);
        KyBattleUtility.AdaptTeamColor(effect, Hero.GroupColorId);
        KyCustomDataStorage? data = effect.Part<KyCustomDataStorage>();
        float delay = data != null ? data.Get("delay", 0) : 0;
        if (delay > 0) invokeList.Add(new InvokeItem(to, delay, attribute));
        else Invoke(to, attribute);
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        currentDistanceToTarget = minDistance;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        if (currentChargeTime < chargeTime) return;
        bool isFull = currentChargeTime >= maxChargeTime;
        float share = isFull ? 1 : Maths.InverseLerp(chargeTime, maxChargeTime, currentChargeTime);
        currentDistanceToTarget = Maths.Lerp(minDistance, maxDistance, share);
        if (IsManual) KyBattleGuiUtility.OpenSkillRangeCircleOwner(Record.id, range, new Vector3(0, currentDistanceToTarget, 0));
        if (isFull && heroControl.IsLocalPlayer && !heroControl.IsEnableAI)
            heroControl.EndHeroAction(Position, Ahead(KyBattleHeroControl.HeroActionTargetPositionOffestLength), -1);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer || !TryGetApplyPosition(Ahead(currentDistanceToTarget), out Vector3 ground)) return;
        SendSkillForSync(Position, ground, attackRate, attribute, 0, 0);
        TellCopies(Position, ground, attackRate, attribute);
    }

    private Vector3 Ahead(float distance) => Position + Hero.Transform.Forward * distance;

    /// <summary>Looks down from the lowest free place above the point.</summary>
    private static bool TryGetApplyPosition(Vector3 to, out Vector3 apply)
    {
        Collider inside = null!;
        for (float height = PositiveHeightCheckStep; height <= PositiveStopHeightThreshold; height += PositiveHeightCheckStep)
        {
            Vector3 probe = to + Vector3.UnitY * height;
            if (Physics.OverlapSphere(probe, 0.001f, new Span<Collider>(ref inside), LAYER_MASK_BG) > 0) continue;
            if (!Physics.RayCast(probe, -Vector3.UnitY, out RayHit hit, height + NegativeStopHeightThreshold, LAYER_MASK_BG)) continue;
            apply = hit.Point;
            return true;
        }
        apply = to;
        return false;
    }

    private void Invoke(Vector3 point, int attribute)
    {
        AttackParam attack = NewAttack(StrikeAttr, paramsBuffer);
        attack.power = SkillPower(1, attribute);
        attack.from_pos = point;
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
        return above <= Hero.Height && above >= -Hero.Height * OverwrapHeightBelowThresholdRatio && FlatDistance(point, target) <= range;
    }

    private static float FlatDistance(Vector3 from, KyBattleObject to) => ((to.Transform.Position - from) with { Y = 0 }).Length();
}
