/*
 * Once the charge has been held long enough, the owner's client brings out the row with two
 * volumes, a shield and a push field, and puts them away when the charge ends or is cancelled. The
 * volumes are made on first use and then only switched on and off. Copies do not decide this for
 * themselves: a status with a running number reaches them by message and by the sync record, and
 * runSync applies it only if the number is new. LateUpdatePushField has to run regularly while the
 * row is out, to move the push and end it.
 */
namespace Vandrix;

/// <summary>Holds a row of skittles ahead of the hero: they shove enemies off as they come, and weaken what passes through them.</summary>
public sealed class KyHeroActionTrumpSoldier : KyHeroAction, ISynchronizableHeroComponent
{
    private const int Dismissed = 0, Out = 1;

    /// <summary>The action's row with a range that reaches as far as the push.</summary>
    private readonly KySkillParamGrowth skillParamGrowth = new();
    /// <summary>
    /// One instance serves each charge: StartInternal adds it to the hero's works and
    /// CancelInternal removes that same one.
    /// </summary>
    private readonly KyHeroActionWork work = new KyHeroActionGuardWork(1);
    private readonly Vector3 reduceObjScale, reduceObjPos, pushObjScale, pushObjPos;
    private readonly float reduceRate, needChargeTime;
    private readonly KyBattleFxTrumpSoldierGroup? trumpGroup;
    private SceneObject? reduceObj, pushObj;
    private bool isReduceObjOn, isPushObjOn, isTrumpSoldierAppeared;
    private float currentChargeTime;
    /// <summary>
    /// On the owner's client the number of the last status sent, on a copy that of the last one
    /// accepted.
    /// </summary>
    private int syncCounter;

    /// <param name="growth">
    /// first slot: the shield's height, what it lets through, the push's depth, seconds to gather; second: the push's height and drop
    /// </param>
    public KyHeroActionTrumpSoldier(KySkillParamGrowth growth, KyBattleHeroControl parentHeroControl)
    {
        heroControl = parentHeroControl;
        // Only the copy is lengthened; the shield's depth below still comes from the record
        // itself. With a length of 5 and a push depth of 2, the copy reaches 7 and the shield
        // stays 5 deep.
        KyMasterDataCardSkillRecord record = growth.SkillParamLink!, longer = record.createCopy();
        longer.area_length_min += record.skill_type1_param3;
        longer.area_length_max += record.skill_type1_param3;
        KyBattleHeroReal status = heroControl.HeroReal;
        skillParamGrowth.SetParamAndCalcGrowth(
            longer, status.HeroLevel, status.HeroRecordLink.at_growth, KySkillParamGrowth.Type.HeroAction, 0);

        float width = record.area_param2, ahead = record.area_param3;
        reduceObjScale = new Vector3(width, skillParamGrowth.Skill01Param01, record.area_length_max);
        // Half the size is added because the place is the box's centre. A shield 2 high and 4
        // deep, 1 ahead, is centred at (0, 1, 3) and so reaches from 1 to 5 in front of the hero,
        // with its foot at height 0.
        reduceObjPos = new Vector3(0, reduceObjScale.Y / 2, reduceObjScale.Z / 2 + ahead);
        pushObjScale = new Vector3(width, skillParamGrowth.Skill02Param01, skillParamGrowth.Skill01Param03);
        // The drop sinks the box below the hero's feet: 3 high with a drop of 0.5 gives a centre
        // at height 1, from -0.5 to 2.5.
        pushObjPos = new Vector3(0, pushObjScale.Y / 2 - skillParamGrowth.Skill02Param02, pushObjScale.Z / 2 + ahead);
        reduceRate = skillParamGrowth.Skill01Param02;
        needChargeTime = skillParamGrowth.Skill01Param04;

        trumpGroup = SkillFx.Under(SkillFx.BodyOf(Hero), "fx_aa00_trump_group").Part<KyBattleFxTrumpSoldierGroup>();
        if (trumpGroup != null) trumpGroup.Initialize(heroControl, this);
        heroControl.Equipment.Synchronize(this);
    }

    public override void Dispose()
    {
        heroControl.Equipment.Unsynchronize(this);
        if (trumpGroup != null) EngineObject.Destroy(trumpGroup.SceneObject);
        EngineObject.Destroy(reduceObj);
        EngineObject.Destroy(pushObj);
        base.Dispose();
    }

    public void SetTurmpSoldierOn()
    {
        if (isTrumpSoldierAppeared) return;
        if (trumpGroup != null) trumpGroup.SetAppear();
        switchReduceObj(true);
        switchPushObj(true);
        isTrumpSoldierAppeared = true;
    }

    /// <summary>The push goes along with the skittles for as long as they are coming out.</summary>
    public void LateUpdatePushField()
    {
        if (pushObj == null) return;
        // The push ends by itself once the skittles are out, while the shield stays. The appeared
        // flag remains set, so the push returns only after the row has been dismissed and called
        // again.
        if (!trumpGroup!.IsAppearTrumpActive()) switchPushObj(false);
        else pushObj.Transform.LocalPosition = pushObjPos + Vector3.UnitZ * trumpGroup.GetAppearTrumpAverageZOffset();
    }

    /// <summary>
    /// The target fields carry no target here: they hold the number and the status that SendStatus
    /// put there.
    /// </summary>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        runSync(counter: targetId, status: targetType);

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.trumpSoldierStatus =
        new structure.TrumpSoldierStatus { id = Hero.Id, syncCounter = syncCounter, status = isTrumpSoldierAppeared ? Out : Dismissed };

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.trumpSoldierStatus is { } told && told.id == Hero.Id) runSync(told.syncCounter, told.status);
    }

    protected override void StartInternal()
    {
        currentChargeTime = 0;
        Hero.m_heroActionWorks.Add(work);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        // From here on the range is shown on each update, but the appeared flag lets the owner's
        // client send the status and count the use just once per appearance.
        if (currentChargeTime < needChargeTime) return;
        ShowActionRange();
        if (!heroControl.IsLocalPlayer || isTrumpSoldierAppeared) return;
        SendStatus(Out);
        SetTurmpSoldierOn();
        CountUse();
    }

    /// <summary>
    /// Letting go dismisses the row just as a cancel does; the time and positions play no part.
    /// </summary>
    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) => CancelInternal();

    protected override void CancelInternal()
    {
        HideActionRange();
        Hero.m_heroActionWorks.Remove(work);
        // A copy leaves its row standing until the owner's Dismissed status arrives.
        if (!heroControl.IsLocalPlayer) return;
        SendStatus(Dismissed);
        setTurmpSoldierOff();
    }

    /// <summary>
    /// Raised before sending, so the first status bears number 1 and passes a copy's initial 0.
    /// </summary>
    private void SendStatus(int status) => TellCopies(Vector3.Zero, Vector3.Zero, 0, 0, targetId: ++syncCounter, targetType: status);

    private void runSync(int counter, int status)
    {
        // The same status can come by both ways, or late. A copy at 3 ignores 2 and 3 and takes 4,
        // so an old status cannot undo a newer one.
        if (heroControl.IsLocalPlayer || counter <= syncCounter) return;
        syncCounter = counter;
        if (status == Dismissed) setTurmpSoldierOff();
        else if (status == Out) SetTurmpSoldierOn();
    }

    private void setTurmpSoldierOff()
    {
        if (!isTrumpSoldierAppeared) return;
        switchReduceObj(false);
        switchPushObj(false);
        if (trumpGroup != null) trumpGroup.SetOut();
        isTrumpSoldierAppeared = false;
    }

    private void switchReduceObj(bool on)
    {
        if (on == isReduceObjOn) return;
        isReduceObjOn = on;
        // An existing shield is only switched, as its setup was done when it was made.
        if (reduceObj != null)
        {
            reduceObj.SetActive(on);
            return;
        }
        reduceObj = CreateVolume("fx_aa00_reduce_obj", reduceObjScale, reduceObjPos);
        var shield = reduceObj.Part<KyBattleSkillAttackReduceObj>();
        if (shield != null) shield.Setup(heroControl, reduceRate, trumpGroup != null ? trumpGroup.SetDamage : null);
    }

    private void switchPushObj(bool on)
    {
        if (on == isPushObjOn) return;
        isPushObjOn = on;
        if (pushObj == null) pushObj = CreateVolume("fx_aa00_trump_push_field", pushObjScale, pushObjPos);
        if (pushObj == null) return;
        pushObj.SetActive(on);
        // Switched off, the push goes back to its starting place for the next time; switched on,
        // its bullet is set up afresh each time, with the lengthened range.
        if (!on) pushObj.Transform.LocalPosition = pushObjPos;
        else if (pushObj.TryGetComponent(out KyBattleSkillBullet? bullet)) bullet.Setup(heroControl, skillParamGrowth, null, 0, 0);
    }

    private SceneObject? CreateVolume(string name, Vector3 size, Vector3 place)
    {
        SceneObject? volume = SkillFx.Under(SkillFx.BodyOf(Hero), name, offset: place);
        if (volume != null) volume.Transform.LocalScale = size;
        return volume;
    }
}
