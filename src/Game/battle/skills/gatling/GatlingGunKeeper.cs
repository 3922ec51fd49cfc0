/*
 * Sets guns down for one hero, updates them and takes them away, with gatlingGunObjects as the one
 * list that all paths share. On the owner's client a cast goes through
 * CreateNewGatlingGunByLocalSkill, FrameStep drops guns that are spent or too many, and
 * PrepareSync writes the rest into the sync info. On the receiving side ApplySync makes the list
 * match the records, and Handle passes single target changes to a gun between them. Both sides
 * build guns through CreateNewGatlingGun, so Initialize must have stored the hero and skill first.
 * Subclasses supply the limit, the effects and the place in the sync info.
 */
using battle;
using static Vandrix.KyBattleSkillGatlingGunHolder;

namespace Vandrix;

/// <summary>Keeps the guns that a hero has set down by one skill. The owner's client places and removes them; the others follow.</summary>
public abstract class GatlingGunKeeper : Component, ISynchronizableHeroComponent, IActionPacketHandler
{
    /// <summary>
    /// Every context gets these two. The second is half a height, so the stream's box is 2 * 0.1 =
    /// 0.2 high.
    /// </summary>
    private const float CastRadius = 0.3f, HalfStreamHeight = 0.1f;

    /// <summary>The oldest first.</summary>
    protected readonly List<KyBattleSkillGatlingGunObject> gatlingGunObjects = [];
    protected KyBattleHeroControl heroControl = null!;
    private readonly structure.GatlingGunSkillStatus skillStatusCache = new();
    private KySkillParamGrowth skillParamGrowth = null!;
    /// <summary>
    /// The id for the next gun set down here. Take moves it past each gun made from a record: after
    /// record 7 the next local gun is 8.
    /// </summary>
    private int gatlingGunIdCandidate;
    private float damageInterval, damageReductionMinDistance, damageReductionMaxDistance, damageReductionValue;

    public ACTION_ID[] SupportedActionIds => [ACTION_ID.OBJECT_ACTIVATE, ACTION_ID.OBJECT_DEACTIVATE];

    protected abstract int MostGuns { get; }
    protected abstract string GunEffectName { get; }

    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth, float damageInterval,
        float damageReductionMinDistance, float damageReductionMaxDistance, float damageReductionValue)
    {
        this.heroControl = heroControl;
        this.skillParamGrowth = skillParamGrowth;
        this.damageInterval = damageInterval;
        this.damageReductionMinDistance = damageReductionMinDistance;
        this.damageReductionMaxDistance = damageReductionMaxDistance;
        this.damageReductionValue = damageReductionValue;
        gatlingGunObjects.Clear();
        gatlingGunIdCandidate = 0;
    }

    public void CreateNewGatlingGunByLocalSkill()
    {
        if (!heroControl.IsLocalPlayer) return;

        float yaw = heroControl.Transform.EulerAngles.Y;
        // The first place is provisional: the gun's own SpawnPositionOffset can be read only once
        // it exists, and moveToOffset then applies it. The id is used up even if no gun comes of
        // it.
        CreateNewGatlingGun(gatlingGunIdCandidate++, GroundBeside(Vector3.Zero), yaw, moveToOffset: true, life: -1, damageFromRemote: -1);
    }

    /// <param name="life">below 0: the skill's; so for the damage</param>
    public void CreateNewGatlingGun(int id, Vector3 position, float rotationY, bool moveToOffset, float life, int damageFromRemote)
    {
        SceneObject? made = SkillFx.At(position, Maths.Euler(0, rotationY, 0), GunEffectName, selfManage: true);
        if (made == null || !made.TryGetComponent(out KyBattleSkillGatlingGunObject? gun)) return;

        // A record already holds the final place, so only a local cast moves the gun here.
        if (moveToOffset) gun.Transform.Position = GroundBeside(gun.SpawnPositionOffset);
        gatlingGunObjects.Add(gun);
        KyBattleSkillGatlingGunContext context = CreateContext();
        // A damage from a record replaces what CreateContext worked out from this client's copy of
        // the hero; 0 counts as given.
        if (damageFromRemote >= 0) context.FixedDamageAmount = damageFromRemote;
        gun.Initialize(id, context);
        // Set after Initialize, so that the record's remaining life has the last word.
        if (life >= 0) gun.Life = life;
        SetTeamColorToEffect(made);
        // The gun is in the list by now, so a subclass that counts the guns counts this one too.
        OnGunCreated(gun);
    }

    /// <summary>
    /// Makes a new context at each call. The field rewrites DamageInterval in it and a record may
    /// replace its damage, so a shared one would carry values from gun to gun.
    /// </summary>
    public KyBattleSkillGatlingGunContext CreateContext()
    {
        var context = new KyBattleSkillGatlingGunContext
        {
            HeroControl = heroControl,
            SkillParamGrowth = skillParamGrowth,
            AttackAttribute2 = ATK_ATTR_2.REMOTE_ATTACK,
            DamageInterval = damageInterval,
            DamageReductionMinDistance = damageReductionMinDistance,
            DamageReductionMaxDistance = damageReductionMaxDistance,
            DamageReductionValue = damageReductionValue,
            CastRadius = CastRadius,
            OverwrapRadius = HalfStreamHeight,
        };
        Complete(context);
        SetFixedDamageAmount(context);
        return context;
    }

    /// <summary>A gun keeps the strength that its hero had when it was set down.</summary>
    public void SetFixedDamageAmount(KyBattleSkillGatlingGunContext context)
    {
        List<float>? effects = [];
        // Worked out at the full rate of 1. The loss over distance comes later, when the field
        // multiplies this amount by RateAt for each hit.
        context.FixedDamageAmount =
            KyBattleUtility.CalcSkillPower(heroControl.BattlePlayer, context.Record, skillParamGrowth, 1, ref effects, ATK_ATTR.NONE);
    }

    public void SetTeamColorToEffect(SceneObject effect) => KyBattleUtility.AdaptTeamColor(effect, heroControl.Hero.GroupId);

    public void PrepareSync(structure.SyncHeroInfo syncInfo)
    {
        // The same list is refilled at each call, so a sync info written earlier sees its contents
        // change too.
        skillStatusCache.gatlingGunInfoList.Clear();
        foreach (KyBattleSkillGatlingGunObject gun in gatlingGunObjects) skillStatusCache.gatlingGunInfoList.Add(gun.GetLatestCacheInfo());
        Write(syncInfo, skillStatusCache);
    }

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        // No status at all leaves the guns as they are, while an empty list removes every one.
        if (Read(syncInfo)?.gatlingGunInfoList is not { } records || KyBattleController.IsGameEnded) return;

        // Records beyond the limit are ignored, for making and for keeping. With a limit of 2,
        // guns 3 and 4 here and records 4, 5 and 6, gun 4 is updated, 5 is made, 6 is passed over
        // and 3 is removed.
        int count = Math.Min(MostGuns, records.Count);
        for (int i = 0; i < count; i++) Take(records[i]);
        for (int i = gatlingGunObjects.Count - 1; i >= 0; i--)
        {
            bool isListed = false;
            for (int j = 0; j < count; j++) isListed |= records[j].id == gatlingGunObjects[i].Id;
            if (!isListed) RemoveGun(i);
        }
    }

    /// <summary>The packet's target names the gun by its id, and the hero before it by its type.</summary>
    public void Handle(MltAction packet)
    {
        if (packet.subId != skillParamGrowth.SkillParamLink!.id || packet.id is not { } target) return;

        KyBattleSkillGatlingGunObject? gun = FindGun(target.id);
        KyBattleHeroPreciseColliderWrapper? hero = KyBattleSkillGatlingGunObject.BodyOf(target.type);
        if (gun == null || hero == null) return;

        if (packet.actionId == (int)ACTION_ID.OBJECT_ACTIVATE) gun.AddRemoteTarget(hero);
        else gun.RemoveRemoteTarget(hero);
    }

    /// <summary>Fills in the effects and flags of this kind of gun.</summary>
    protected abstract void Complete(KyBattleSkillGatlingGunContext context);
    protected abstract void OnGunCreated(KyBattleSkillGatlingGunObject gun);
    protected abstract structure.GatlingGunSkillStatus? Read(structure.SyncHeroInfo syncInfo);
    protected abstract void Write(structure.SyncHeroInfo syncInfo, structure.GatlingGunSkillStatus status);

    /// <summary>After the battle no record comes any more, so each client clears its own guns away.</summary>
    protected override void FrameStep()
    {
        bool isOver = KyBattleController.IsGameEnded;
        // A follower stops here during the battle: its guns stay, even with no life left, until a
        // record leaves them out. The owner may hold one too many until this step, which drops the
        // oldest.
        if (gatlingGunObjects.Count == 0 || !(isOver || heroControl.IsLocalPlayer)) return;

        while (gatlingGunObjects.Count > MostGuns) RemoveGun(0);
        for (int i = gatlingGunObjects.Count - 1; i >= 0; i--)
            if (isOver || gatlingGunObjects[i].Life <= 0) RemoveGun(i);
    }

    protected override void DestructionStep()
    {
        foreach (KyBattleSkillGatlingGunObject gun in gatlingGunObjects)
            if (gun != null) Destroy(gun.SceneObject);
    }

    private Vector3 GroundBeside(Vector3 offset) =>
        heroControl.Transform.GetObjectSpawnPositionForHero(offset, heroControl.Hero.Height / 2, 0, KyBattleHeroControl.LAYER_MASK_BG);

    private KyBattleSkillGatlingGunObject? FindGun(int id)
    {
        foreach (KyBattleSkillGatlingGunObject gun in gatlingGunObjects)
            if (gun.Id == id) return gun;
        return null;
    }

    private void Take(structure.GatlingGunInfo record)
    {
        Vector3 place = record.position.ToVector3();
        // One NaN or infinity in any part makes the whole sum non-finite, so a single test covers
        // them all. The record still counts as listed in ApplySync, so a gun with its id stays,
        // unchanged.
        if (!float.IsFinite(place.LengthSquared() + record.rotationY + record.life + record.targetAngle)) return;

        KyBattleSkillGatlingGunObject? gun = FindGun(record.id);
        if (gun != null) gun.UpdateByRemoteInfo(record);
        else
        {
            CreateNewGatlingGun(record.id, place, record.rotationY, moveToOffset: false, record.life, record.damage);
            gatlingGunIdCandidate = record.id + 1;
        }
    }

    private void RemoveGun(int index)
    {
        // Later guns move down one index, which is why the loops that call this run from the end.
        gatlingGunObjects[index].Destroy();
        gatlingGunObjects.RemoveAt(index);
    }
}
