/*
 * Turns contacts with a flying body and its trail into attacks by the hero who summoned it.
 * CreationStep builds a pool of trigger boxes, and Initialize takes power and interval from the
 * skill before each use. AfterFrameStep records where the body is and lays the boxes on the
 * recorded poses. A box hands its contacts on through ChildColliderWrapper; IsValidTarget decides
 * who may be hurt, OnObjectEnter strikes at the first contact, and AfterFrameStep strikes again as
 * time inside adds up.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>
/// The long body of something that its effect flies over the stage: a box at its head, and more of them along the way that it has
/// come. It hurts whom it touches, and again at every interval.
/// </summary>
public sealed class KyBattleSkillSummonDragon : KyBattleSkillFieldBase<KyBattleHeroControl, bool>
{
    private const ATK_ATTR attackAttribute = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.SKILL | ATK_ATTR.SPECIAL;

    /// <summary>Seconds of flight between two boxes of the tail.</summary>
    public float ColliderInterval = 0.2f;
    public int MaxTailColliderCount = 10;

    /// <summary>
    /// Oldest first, and no longer than tailColliderTransforms after RecordPose, so that one index
    /// serves a pose and its box.
    /// </summary>
    private readonly List<ColliderPose> tailColliderPoses = [];
    private readonly List<Transform> tailColliderTransforms = [];
    private KyBattleHeroControl? heroControl;
    private KySkillParamGrowth? skillParamGrowth;
    private List<float>? paramsBuffer;
    private float elapsedTime, damageInterval;
    private int damage;

    private readonly record struct ColliderPose(Vector3 Position, Quaternion Rotation);

    /// <summary>A skill without the summoning effect gives a body that hurts nobody.</summary>
    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth)
    {
        this.heroControl = heroControl;
        this.skillParamGrowth = skillParamGrowth;
        // A body that is used again must not begin with the trail of its last flight: the poses go
        // and the boxes are switched off, but kept.
        tailColliderPoses.Clear();
        elapsedTime = 0;
        paramsBuffer = null;
        foreach (Transform tail in tailColliderTransforms) tail.SceneObject.SetActive(false);

        for (int slot = 0; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
        {
            if (skillParamGrowth.GetSkillId(slot) != (int)SKILL_HERO_SUMMON_DRAGON) continue;
            damageInterval = SkillInterval.Of(skillParamGrowth.EffectAt(slot).param1);
            damage = KyBattleUtility.CalcSkillPower(
                heroControl.BattlePlayer, skillParamGrowth.SkillParamLink, skillParamGrowth, 1, ref paramsBuffer, attackAttribute);
            return;
        }
    }

    /// <summary>
    /// The power was worked out once in Initialize, so the strikes of one flight share it. The blow
    /// is sent from the nearest box of the tail, since the head may be far off by then.
    /// </summary>
    public void SendDamage(KyBattleObject targetObject)
    {
        if (heroControl == null || targetObject == null) return;
        var attack = new AttackParam
        {
            owner = heroControl.Hero,
            sender = heroControl.Hero,
            power = damage,
            attr = attackAttribute,
            param = paramsBuffer,
            hit_pos = targetObject.GetHitPosition(),
            from_pos = NearestTailTo(targetObject.Transform.Position),
            to_pos = targetObject.Transform.Position,
        };
        KyBattleController.NotifyAttack(heroControl, targetObject, ref attack, null);
    }

    protected override void CreationStep()
    {
        var headCollider = GetComponent<BoxCollider>();
        // Without a box on the head no tail is made; RecordPose then drops each pose as soon as it
        // is added, and AfterFrameStep has nothing to lay.
        for (int i = 0; i < MaxTailColliderCount && headCollider != null; i++)
        {
            var tail = new SceneObject("Tail Collider") { Layer = SceneObject.Layer };
            tail.SetActive(false);
            tail.Transform.SetParent(Transform, keepWorldPlacement: false);
            tail.AddComponent<ChildColliderWrapper>().Parent = this;
            var box = tail.AddComponent<BoxCollider>();
            box.IsTrigger = headCollider.IsTrigger;
            box.Size = headCollider.Size;
            box.Center = headCollider.Center;
            tailColliderTransforms.Add(tail.Transform);
        }
    }

    protected override void AfterFrameStep()
    {
        RecordPose();
        // The boxes are children of the moving body and would be carried along, so each is put
        // back on its recorded pose every frame.
        for (int i = 0; i < tailColliderPoses.Count; i++)
        {
            Transform tail = tailColliderTransforms[i];
            tail.Position = tailColliderPoses[i].Position;
            tail.Rotation = tailColliderPoses[i].Rotation;
            tail.SceneObject.SetActive(true);
        }
        // Whole intervals are taken off and the rest is kept: with an interval of 0.5 and a time
        // of 1.2 there are two strikes, and 0.2 counts towards the next.
        foreach (ObjectWrapper inside in Wrappers)
            for (; inside.Time > damageInterval; inside.Time -= damageInterval) SendDamage(inside.TargetObject.Hero);
    }

    protected override bool IsValidTarget(KyBattleHeroControl targetObject)
    {
        if (heroControl == null || paramsBuffer is null || targetObject.IsDead || targetObject.Hero.IsMuteki(true)) return false;
        // TARGET_FRIEND takes in the summoner too, whose group is its own; a target kind not
        // listed lets everybody through.
        return (MASTER_CARD_ID)skillParamGrowth!.SkillParamLink!.target switch
        {
            TARGET_ENEMY => targetObject.Hero.GroupId != heroControl.Hero.GroupId,
            TARGET_FRIEND => targetObject.Hero.GroupId == heroControl.Hero.GroupId,
            TARGET_ME => targetObject == heroControl,
            TARGET_EXCEPT_SELF => targetObject != heroControl,
            _ => true,
        };
    }

    /// <summary>Head and tail may both report a newcomer in one step; only the first report is its entry.</summary>
    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper)
    {
        if (targetObjectWrapper.Data) return;
        targetObjectWrapper.Data = true;
        SendDamage(targetObjectWrapper.TargetObject.Hero);
    }

    private void RecordPose()
    {
        elapsedTime += KyGameTimer.Obj.deltaTime;
        if (elapsedTime < ColliderInterval) return;
        // Starting from zero gives one pose a frame at most: at 0.2 seconds and frames of 0.15,
        // every second frame records one.
        elapsedTime = 0;
        tailColliderPoses.Add(new ColliderPose(Transform.Position, Transform.Rotation));
        // The oldest pose makes room, so ten boxes cover about the last two seconds of flight.
        if (tailColliderPoses.Count > tailColliderTransforms.Count) tailColliderPoses.RemoveAt(0);
    }

    /// <summary>
    /// Goes through all boxes, laid or not; without any, the place itself comes back. Squared
    /// distances give the same order and save the root.
    /// </summary>
    private Vector3 NearestTailTo(Vector3 place)
    {
        Vector3 nearest = place;
        float shortest = float.MaxValue;
        foreach (Transform tail in tailColliderTransforms)
        {
            float squared = Vector3.DistanceSquared(tail.Position, place);
            if (squared < shortest) (nearest, shortest) = (tail.Position, squared);
        }
        return nearest;
    }

    /// <summary>Lets a box of the tail report to the body.</summary>
    public sealed class ChildColliderWrapper : Component
    {
        public KyBattleSkillSummonDragon? Parent { get; set; }

        protected override void TriggerStayStep(Collider other)
        {
            if (Parent != null) Parent.ReportTrigger(other);
        }
    }
}
