using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Whom an action reaches, and what it sends them.
public abstract partial class KyHeroAction
{
    protected const ATK_ATTR StrikeAttr = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.HERO_ACTION;
    private const float ShortestDirection = 0.001f;

    private readonly List<KyBattleObject> targetsCache = [];
    private List<float>? dummyParamsBuffer = [];

    protected Vector3 Position => Hero.Transform.Position;

    /// <summary>Those in the action's range. All forms answer the same list, which the next call fills anew.</summary>
    public List<KyBattleObject> GetAffectObjects(float rangeScale = 1, bool includeMuteki = false) =>
        GetAffectObjectsWithCustomForwardOffset(0, rangeScale, includeMuteki);

    public List<KyBattleObject> GetAffectObjectsWithCustomForwardOffset(float customForwardOffset, float rangeScale, bool includeMuteki) =>
        GetAffectObjects(Growth, Hero.Transform.Forward, rangeScale, includeMuteki, customForwardOffset, customHeight: -1, offset: 0);

    /// <summary>With the range turned towards a point.</summary>
    public List<KyBattleObject> GetAffectObjects(Vector3 targetPosition, float rangeScale)
    {
        Vector3 way = targetPosition - Position;
        Vector3 forward = way.LengthSquared() > 0.01f ? way.Normalized() : Hero.Transform.Forward;
        return GetAffectObjects(Growth, forward, rangeScale, includeMuteki: false, customForwardOffset: 0, customHeight: -1, offset: 0);
    }

    public List<KyBattleObject> GetAffectObjects(KySkillParamGrowth skillParamGrowth, Vector3 forward,
        float rangeScale, bool includeMuteki, float customForwardOffset, float customHeight, float offset)
    {
        targetsCache.Clear();
        var target = (MASTER_CARD_ID)skillParamGrowth.SkillParamLink!.target;
        if (target == TARGET_ME) targetsCache.Add(Hero);
        if (target is TARGET_ME or TARGET_NONE) return targetsCache;

        List<KyBattleObject> inRange = heroControl.Search.GetSkillAttackRangeObject(
            skillParamGrowth, forward, (int)target, isArround: false, includeMuteki, isCheckHeight: true, customHeight,
            KyBattleHeroControl.Pivot.Bottom, offset, rangeScale, ignoreInvisible: false, customForwardOffset);
        foreach (KyBattleObject found in inRange)
            if (IsAimedAt(found, target)) targetsCache.Add(found);
        return targetsCache;
    }

    public void SetHeroDirection(Vector3 targetPosition)
    {
        Vector3 direction = DirectionTo(Hero.Transform, targetPosition);
        Hero.SetRotation(ref direction);
        heroControl.ResetRemoteRotYDelta();
    }

    public static Vector3 GetHitPosition(KyBattleObject targetBattleObject) => targetBattleObject.GetHitPosition();

    public static Vector3 GetDirection(Transform source, Transform target) => DirectionTo(source, target.Position);

    /// <summary>Those in the range of one of the action's further rows.</summary>
    /// <param name="offset">lifts the range</param>
    protected List<KyBattleObject> GetAffectObjects(StrikeRow row, float forwardOffset = 0, float offset = 0) =>
        GetAffectObjects(row.Growth, Hero.Transform.Forward, rangeScale: 1, includeMuteki: false, forwardOffset, customHeight: -1, offset);

    protected static bool IsHeroOrInLobby(KyBattleObject target) => target is KyBattleHero || KyBattleController.IsLobby();

    protected bool CanSee(KyBattleObject target) => heroControl.CheckRaycastTarget(target, float.MaxValue);

    protected AttackParam NewAttack(ATK_ATTR attr, List<float>? effects = null) =>
        new() { owner = Hero, sender = Hero, attr = attr, param = effects };

    /// <summary>An attack that pushes the way the hero faces.</summary>
    protected AttackParam NewAttackAhead(KyBattleObject target, ATK_ATTR attr, List<float> effects)
    {
        AttackParam attack = NewAttack(attr, effects);
        attack.from_pos = Position;
        attack.to_pos = Position + Hero.Transform.Forward;
        attack.hit_pos = GetHitPosition(target);
        return attack;
    }

    protected void Send(KyBattleObject target, AttackParam attack) =>
        KyBattleController.NotifyAttack(heroControl, target, ref attack, null);

    /// <summary>The power of all three slots of the action's row.</summary>
    protected int SkillPower(float attackRate, int attribute) => SkillPower(Growth, attackRate, attribute);

    /// <summary>The same for a further row that the action strikes with.</summary>
    protected int SkillPower(KySkillParamGrowth skill, float attackRate, int attribute)
    {
        dummyParamsBuffer?.Clear();
        return KyBattleUtility.CalcSkillPower(heroControl.BattlePlayer, skill.SkillParamLink, skill, attackRate,
            ref dummyParamsBuffer, (ATK_ATTR)attribute);
    }

    /// <summary>A further row at the hero's level; none when there is no such row.</summary>
    protected KySkillParamGrowth? GrowRow(int recordId)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById(recordId) is not { } record) return null;
        KyBattleHeroReal status = heroControl.HeroReal;
        var skill = new KySkillParamGrowth();
        skill.SetParamAndCalcGrowth(record, status.HeroLevel, status.HeroRecordLink.at_growth, KySkillParamGrowth.Type.HeroAction, 0);
        return skill;
    }

    /// <summary>For a passive that the action sets going: it has its full time again.</summary>
    protected void RenewPassiveSkill()
    {
        Hero.RemoveBuffDebuffBySkillId(heroControl.PassiveSkillId);
        heroControl.Passive.SetEnablePassiveSkill(true);
    }

    /// <summary>A multiple of the hero's attack, with its buffs.</summary>
    protected float AttackRatioPower(float ratio, ATK_ATTR attr) =>
        KyBattleUtility.CalcBuffDebuffParam(heroControl.HeroReal.TotalAttack * ratio, Hero.GetBuffDebuffList(),
            SkillPotency.OfStrikes, attr);

    /// <summary>Has the copies of this action carry out what the owner's client has just decided.</summary>
    protected void TellCopies(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId = 0, int targetType = 0) =>
        KyNetworkControllerHub.SendActionSendSkillSync(
            heroControl.UserId, ActionTypeNumber, position, to, attackRate, attribute, targetId, targetType);

    protected void CountUse() => heroControl.Hold.CountUse();

    private bool IsAimedAt(KyBattleObject found, MASTER_CARD_ID target) => target switch
    {
        TARGET_ENEMY or TARGET_ENEMYONE => found.GroupId != Hero.GroupId,
        TARGET_FRIEND or TARGET_FRIENDONE => found.GroupId == Hero.GroupId,
        TARGET_EXCEPT_SELF => found is KyBattleHero && found != Hero,
        _ => true,
    };

    private static Vector3 DirectionTo(Transform source, Vector3 point)
    {
        Vector3 way = point - source.Position;
        return way.Length() > ShortestDirection ? way.Normalized() : source.Forward;
    }
}
