/*
 * A bomb that runs through three phases in onUpdate: the fuse, the delay between the closing
 * effect and the blast, and a rest before it is removed. Create builds the object and adds the
 * component, whose onAwake supplies the body that Initialize then sets hopping. isFired and
 * isDamaged mark the phases already passed, so the effect and the blast happen once each.
 */
namespace Vandrix;

/// <summary>Hops up, waits for its fuse, goes off, and a moment later throws up the enemies around it.</summary>
public sealed class KyHeroActionBombObject : KyHeroActionDetonatableObject
{
    /// <summary>Seconds from going off to the blast, as the effects are made.</summary>
    public const float UsualDelay = 2 / 3f;

    private const float HopSpeed = 2, SecondsAfterBlast = 3, BodyRadius = 0.3f;

    private KyBattleHeroControl ownerHeroControl = null!;
    /// <summary>
    /// Taken when the bomb is set, so the blast spares the group that the owner had then.
    /// </summary>
    private int ownerGroupId, damage;
    private float totalElapsedTime, time, delay, range;
    private ATK_ATTR attackAttribute;
    private string endFxName = "";
    private SceneObject? startFxObject;
    private RigidBody rigidBody = null!;
    private List<float> paramsBuffer = [];
    private bool isFired, isDamaged;

    /// <param name="to">the point that it faces</param>
    public static KyHeroActionBombObject Create(Vector3 position, Vector3 to, KyBattleHeroControl ownerHeroControl,
        float time, float damage, float force, float range, float delay, ATK_ATTR attackAttribute, string startFxName, string endFxName)
    {
        var place = new SceneObject("HeroActionBomb") { Layer = LayerId.BulletObj };
        place.Transform.Position = position;
        place.Transform.LookAt(to);
        KyBattle3dRoot.Regist(place, true);
        // The component has to be awake before Initialize, which writes to rigidBody.
        var bomb = place.AddComponent<KyHeroActionBombObject>();
        bomb.Initialize(ownerHeroControl, time, damage, force, range, delay, attackAttribute, startFxName, endFxName);
        return bomb;
    }

    public void Initialize(KyBattleHeroControl ownerHeroControl, float time, float damage, float force, float range, float delay,
        ATK_ATTR attackAttribute, string startFxName, string endFxName)
    {
        this.ownerHeroControl = ownerHeroControl;
        this.time = time;
        this.damage = KyBattleUtility.FixOverflow(damage);
        this.range = range;
        this.delay = delay;
        this.attackAttribute = attackAttribute;
        this.endFxName = endFxName;
        ownerGroupId = ownerHeroControl.Hero.GroupId;
        startFxObject = CreateFx(startFxName);
        paramsBuffer = EffectList.OfKnockUp(force, ownerHeroControl.HeroReal.HeroActionParamGrowth.SkillParamLink!.id);
        isFired = isDamaged = false;
        rigidBody.Velocity = Vector3.UnitY * HopSpeed;
    }

    /// <summary>
    /// Adds to the hop instead of replacing it: a throw of (3, 0, 0) right after Initialize gives
    /// (3, 2, 0).
    /// </summary>
    public void SetVelocity(Vector3 velocity) => rigidBody.AddVelocity(velocity);

    protected override void onAwake()
    {
        base.onAwake();
        SceneObject.GetOrAddComponent<SphereCollider>().Radius = BodyRadius;
        rigidBody = SceneObject.GetOrAddComponent<RigidBody>();
        // Keeps the bomb facing the point given to Create, however it knocks against things.
        rigidBody.Frozen = FrozenAxes.Rotation;
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        totalElapsedTime += deltaTime;
        // With a fuse of 3 and a delay of 0.5, the closing effect starts at about 3 seconds and
        // the blast follows at about 3.5.
        if (totalElapsedTime < time || isDamaged) return;
        if (!isFired)
        {
            Execute();
            // The delay starts to run in the next frame, so even a delay of 0 leaves the blast one
            // frame behind the effect.
            return;
        }
        delay -= deltaTime;
        if (delay > 0) return;
        // The centre is where the bomb is now, which may differ from where it went off.
        Blast(ownerHeroControl, ownerGroupId, Transform.Position, range, damage, attackAttribute, paramsBuffer);
        // The effects hang under the bomb and would vanish with it, so it stays for a while.
        // isDamaged stops further blasts in that time.
        Destroy(SceneObject, SecondsAfterBlast);
        isDamaged = true;
    }

    private void Execute()
    {
        CreateFx(endFxName);
        if (startFxObject != null) startFxObject.SetActive(false);
        rigidBody.UseGravity = false;
        isFired = true;
    }

    /// <summary>The effects go with the bomb, so none of them may come from the pool.</summary>
    private SceneObject? CreateFx(string name)
    {
        SceneObject? effect = SkillFx.Under(Transform, name);
        // Once the owner is gone, the stored group number stands in for the colour number.
        KyBattleUtility.AdaptTeamColor(effect, ownerHeroControl != null ? ownerHeroControl.Hero.GroupColorId : ownerGroupId);
        return effect;
    }
}
