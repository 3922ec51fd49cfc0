/*
 * Sets posts for a hero and joins each neighbouring pair by a hedge. On the owner's client
 * CreateNewCoil adds a post and reserves the joining; FrameStep counts the delay down and
 * ActivateCoil lifts both tops, whose end of rising leads to RaiseHedge. Elsewhere ApplySync comes
 * to the same ActivateCoil from the records that PrepareSync has written. FrameStep also retires
 * old posts. Posts and hedges each have a list of objects and a list of records, which must be
 * kept in step.
 */
using System.Reactive.Linq;
using battle;

namespace Vandrix;

/// <summary>Keeps a hero's posts, and the hedges that each new one makes with the one before it.</summary>
/// <remarks>The owner's client sets them; the others build them from its records. All take them away by themselves.</remarks>
public sealed partial class KyBattleSkillTeslaCoilHero : Component, ISynchronizableHeroComponent
{
    public const int Id = (int)MASTER_CARD_ID.SKILL_HERO_TESLA_COIL;

    /// <summary>No more are built from records: a match cannot have as many at once.</summary>
    private const int MostParts = 16;

    /// <summary>
    /// Oldest first. Entry i belongs to entry i of coilInfoList, so the two are added to and
    /// removed from together.
    /// </summary>
    private readonly List<KyBattleSkillTeslaCoil> teslaCoils = [];
    private readonly List<KyBattleSkillTeslaCoilField> fields = [];
    private readonly List<structure.TeslaCoilInfo> coilInfoList = [];
    /// <summary>
    /// A record is here from the moment the tops start to rise, its field not before they are up;
    /// this list can therefore be longer than fields.
    /// </summary>
    private readonly List<structure.TeslaCoilFieldInfo> fieldInfoList = [];
    private KyBattleHeroControl heroControl = null!;
    private KySkillParamGrowth skillParamGrowth = null!;
    private float activationDuration, damageInterval, width, navmeshObstacleSizeX, pushPower, warpMargin, activationDelay;
    private ATK_ATTR attribute = ATK_ATTR.SPECIAL;

    /// <summary>Ids only rise, so a record with a lower one has been built before.</summary>
    private int fieldIdCandidate = 1, coilIdCandidate = 1;
    private bool isActivationReserved;

    public int CoilCount => teslaCoils.Count;

    /// <summary>
    /// Must come before ApplySync, which caps the life of a hedge at activationDuration; that is 0
    /// until it is set here.
    /// </summary>
    public void SetParameters(float activationDuration, float damageInterval, float pushPower, float width, float warpMargin,
        float navmeshObstacleSizeX, KySkillParamGrowth skillParamGrowth)
    {
        this.activationDuration = activationDuration;
        this.damageInterval = damageInterval;
        this.pushPower = pushPower;
        this.width = width;
        this.warpMargin = warpMargin;
        this.navmeshObstacleSizeX = navmeshObstacleSizeX;
        this.skillParamGrowth = skillParamGrowth;
    }

    public void CreateNewCoil(ATK_ATTR attribute)
    {
        if (!heroControl.IsLocalPlayer) return;
        this.attribute = attribute;
        // A pair still waiting is joined before the new post is added, because ActivateCoil takes
        // the last two. With posts 1 and 2 waiting, adding 3 first would join 2 and 3 and leave
        // out 1 and 2.
        if (isActivationReserved) ActivateCoil();

        float yaw = Transform.EulerAngles.Y;
        // Made at the origin first: the place depends on SetupOffset, which is read from the post
        // itself.
        KyBattleSkillTeslaCoil? coil = CreateCoil(Vector3.Zero, yaw);
        if (coil == null) return;
        Vector3 place =
            Transform.GetObjectSpawnPositionForHero(coil.SetupOffset, heroControl.Hero.Height / 2, 0, LayerFlag.DefaultAndStageCollider);
        coil.Transform.Position = place;
        AddCoil(coil, new structure.TeslaCoilInfo { id = coilIdCandidate, position = place.ToPosition(), rotationY = yaw });
        // The first post has no partner yet.
        if (CoilCount < 2) return;
        activationDelay = coil.ActivationDelay;
        isActivationReserved = true;
        if (activationDelay <= 0) ActivateCoil();
    }

    /// <summary>Joins the two newest posts.</summary>
    public void ActivateCoil()
    {
        // Cleared even when nothing can be joined, so FrameStep does not try again.
        isActivationReserved = false;
        if (heroControl.IsLocalPlayer && CoilCount >= 2)
            ActivateCoil(fieldIdCandidate, teslaCoils[^2], teslaCoils[^1], activationDuration, attribute);
    }

    /// <summary>Both tops rise; the hedge comes when the newer one is up.</summary>
    public void ActivateCoil(int fieldId, KyBattleSkillTeslaCoil startCoil, KyBattleSkillTeslaCoil endCoil, float duration, ATK_ATTR attribute)
    {
        var info = new structure.TeslaCoilFieldInfo
        {
            id = fieldId,
            startCoilId = startCoil.Id,
            endCoilId = endCoil.Id,
            attribute = (int)attribute,
            life = duration,
        };
        fieldInfoList.Add(info);
        // Subscribed before TurnOn, so that an end reported at once is not missed. Take(1) matters
        // because this post can be the start of the next pair, and its top's later rise must not
        // raise this hedge again.
        endCoil.TopObject.OnTurnOnEnd.Take(1).Subscribe(_ => RaiseHedge(info, startCoil, endCoil)).BindTo(this);
        // Both tops go to one height, measured from the higher post: at 2 and 5 with an
        // ActivationHeight of 3, both rise to 8.
        float height = LineHeight(startCoil, endCoil);
        startCoil.TurnOn(startCoil.Transform.Position with { Y = height });
        endCoil.TurnOn(endCoil.Transform.Position with { Y = height });
        // After a record with id 4 this is 5, so the same record is passed over when it comes
        // again.
        fieldIdCandidate = fieldId + 1;
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo)
    {
        // A standing hedge is sent with the life its field has now; one whose tops are still
        // rising has no field and keeps its full duration.
        foreach (structure.TeslaCoilFieldInfo info in fieldInfoList)
            foreach (KyBattleSkillTeslaCoilField field in fields)
                if (field.Id == info.id) info.life = field.LifeTime;
        syncInfo.teslaCoilSkillStatus = new structure.TeslaCoilSkillStatus();
        syncInfo.teslaCoilSkillStatus.fieldInfoList.AddRange(fieldInfoList);
        syncInfo.teslaCoilSkillStatus.coilInfoList.AddRange(coilInfoList);
    }

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.teslaCoilSkillStatus is not { } status) return;
        // Posts come before hedges, since a hedge finds its two posts by id.
        foreach (structure.TeslaCoilInfo info in status.coilInfoList)
            if (info.id >= coilIdCandidate && CoilCount < MostParts) CreateCoilByCoilInfo(info);
        foreach (structure.TeslaCoilFieldInfo info in status.fieldInfoList)
        {
            // Written as a negation so that a life that is not a number is refused too.
            if (info.id < fieldIdCandidate || !(info.life > 0) || fieldInfoList.Count >= MostParts) continue;
            KyBattleSkillTeslaCoil? start = GetCoilById(info.startCoilId), end = GetCoilById(info.endCoilId);
            // The next id has not moved yet, so this record can still be built by a later sync,
            // once both posts are there.
            if (start == null || end == null) continue;
            attribute = (ATK_ATTR)info.attribute;
            ActivateCoil(info.id, start, end, MathF.Min(info.life, activationDuration), attribute);
        }
    }

    public KyBattleSkillTeslaCoil? GetCoilById(int id)
    {
        foreach (KyBattleSkillTeslaCoil coil in teslaCoils)
            if (coil.Id == id) return coil;
        return null;
    }

    protected override void CreationStep() => heroControl = GetComponent<KyBattleHeroControl>()!;

    protected override void FrameStep()
    {
        // The two checks run in turn, so two posts can go in one frame. The first leaves at least
        // two and the second at least one, so the newest post stays.
        if (CoilCount > 2 && !teslaCoils[0].IsTurnOn) RemoveOldestCoil();
        if (CoilCount >= 2 && teslaCoils[0].IsUsed && !teslaCoils[0].IsTurnOn && teslaCoils[1].IsUsed) RemoveOldestCoil();
        if (!isActivationReserved) return;
        activationDelay -= KyGameTimer.Obj.deltaTime;
        if (activationDelay <= 0) ActivateCoil();
    }

    protected override void DestructionStep()
    {
        // A part may have been destroyed already while it is still listed.
        foreach (Component part in teslaCoils.Concat<Component>(fields))
            if (part != null) Destroy(part.SceneObject);
    }

    private static float LineHeight(KyBattleSkillTeslaCoil start, KyBattleSkillTeslaCoil end) =>
        MathF.Max(start.Transform.Position.Y, end.Transform.Position.Y) + start.ActivationHeight;

    private void CreateCoilByCoilInfo(structure.TeslaCoilInfo info)
    {
        Vector3 place = info.position.ToVector3();
        // One sum tests all four numbers: if any of them is infinite or not a number, so is the
        // sum, and no post is built.
        KyBattleSkillTeslaCoil? coil = float.IsFinite(place.LengthSquared() + info.rotationY) ? CreateCoil(place, info.rotationY) : null;
        if (coil != null) AddCoil(coil, info);
    }

    private KyBattleSkillTeslaCoil? CreateCoil(Vector3 place, float yaw)
    {
        SceneObject? post = SkillFx.At(place, Maths.Euler(0, yaw, 0), "fx_gb00_special_01", selfManage: true);
        post.DressFor(heroControl);
        return post.Part<KyBattleSkillTeslaCoil>();
    }

    /// <summary>
    /// Shared by new posts and those from records; the id comes from the record in both cases, and
    /// the next free one follows it.
    /// </summary>
    private void AddCoil(KyBattleSkillTeslaCoil coil, structure.TeslaCoilInfo info)
    {
        coil.Id = info.id;
        coilIdCandidate = info.id + 1;
        teslaCoils.Add(coil);
        coilInfoList.Add(info);
        heroControl.Hero.SetSpecialSkillIntParam(CoilCount);
    }

    /// <summary>
    /// The post plays its own exit and is forgotten here at once, so DestructionStep no longer
    /// reaches it.
    /// </summary>
    private void RemoveOldestCoil()
    {
        teslaCoils[0].PlayOut();
        teslaCoils.RemoveAt(0);
        coilInfoList.RemoveAt(0);
    }
}
