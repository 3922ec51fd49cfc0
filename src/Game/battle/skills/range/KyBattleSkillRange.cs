/*
 * Holds the state that the set-up, the frame steps and the network code share, and answers what
 * sort of object this is. The answers come from the skill's record and from m_SkillParam: Kind
 * decides how the object ends and when its effect shows, the record's area shape whether it stands
 * or moves along, and single record ids make exceptions. CountLife, UpdateEmitting and
 * IsNeedSyncPos act on these answers. The links to hero, skill and area are null until they are
 * set, so Record, Kind and Owner must not be read before that. Effects that belong under the
 * object are made by CreateEffect, which also gives them the team's colour.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>
/// What a skill leaves on the stage: a trap, a bomb, a strike from afar, a zone, a turret. Every client runs a copy of it.
/// </summary>
public partial class KyBattleSkillRange : KyBattleObject, IBattleSkillObjectLimitterObject
{
    /// <summary>
    /// The order is not the course of a life: Prepare stands last but comes before Emitting. None
    /// and End have no step in onUpdate, so only the clock and the removal of the warning go on in
    /// them.
    /// </summary>
    public enum EState { None, AirWait, Emitting, Fire, Ending, EndWait, End, Prepare }

    /// <summary>It ends by time, goes off when somebody comes near, stays, or goes off by time.</summary>
    public enum ELifeType { Unknown, Time, Approach, Permanent, TimerFire }

    /// <summary>It stays where it is put, or goes along with its owner.</summary>
    public enum EMoveType { Unknown, Stand, Owner }

    /// <summary>When the skill's own effect shows.</summary>
    public enum EEffectType { Unknown, None, Permanent, OnFire, OnWork, Emitting, AttachPos }

    /// <summary>In frames.</summary>
    public const int GROUND_CHECK_INTERVAL = 5;

    /// <summary>
    /// Handed out as it is by SynchronizableSkillRangeComponents, so whoever changes that list
    /// changes this one.
    /// </summary>
    private readonly List<ISynchronizableSkillRangeComponent> m_synchronizableHeroComponents = [];
    private KyBattleHeroControl m_battleHeroControlLink = null!;
    private KySkillParamGrowth m_skillParamGrowthLink = null!;
    /// <summary>
    /// The meaning of its numbers depends on the kind: param3 is the attack interval of a turret
    /// and the time between the blows of a continuous kind, while param1 or param4 tells some kinds
    /// whether they end by time.
    /// </summary>
    private KySkillParamGrowth.Parameter m_SkillParam;
    private KyBattleBuffDebuffArea m_area = null!;
    /// <summary>
    /// The second is passed by reference to the area at each continuous blow; the first also
    /// supplies the card id by which effects are adapted.
    /// </summary>
    private AttackParam m_baseAttackParam, m_attackParam;
    private EState m_state;

    /// <summary>The thing itself, its working, the mark that its own team sees, and the warning while it prepares.</summary>
    private SceneObject? m_goObj, m_goEffect, m_goMark, m_goPrepare;

    /// <summary>
    /// Null until SetRigidbody is called; until then ChangePosition writes to the transform
    /// directly.
    /// </summary>
    private RigidBody? m_rigidbody;
    private KyBattleSkillTurretControl? m_turretCtrl;
    private KyBattleSkillTracking? m_tracking;
    private KyBattleSkillFxGrowthEffect? m_growthEffect;
    private KyBattleSkillLayerStand? m_layerStand;
    private float m_damageDelay, m_PrepareDestroyTime = -1;
    /// <summary>
    /// While set, UpdateEmitting looks for a floor and ends the object when there is none.
    /// </summary>
    private bool m_isNeedGroundCheck;

    /// <summary>The fraction of a second of a land's growth that its owner has not been given yet.</summary>
    public float ExpandingAreaTimeSecondsTemp { get; set; }

    /// <summary>
    /// For kinds bound to a land this is the KyStageLand itself, and a change of its group can end
    /// the object.
    /// </summary>
    public KyBattleObject? SelectedTarget { get; set; }

    /// <summary>Seconds: of its life so far, since it was set up, of its whole life, and left to prepare.</summary>
    public float ElapsedTime { get; set; }
    /// <summary>
    /// Grows in every state, unlike ElapsedTime, which CountLife moves only while emitting. The
    /// matching time in a received record tells whether its place is newer than the last one taken.
    /// </summary>
    public float TotalElapsedTime { get; set; }
    public float LifeTime { get; set; }
    public float PrepareTime { get; set; }

    /// <summary>For those that are thrown.</summary>
    public Vector3? initialVelocity { get; set; }

    public EState State => m_state;
    public KyBattleHeroControl HeroControl => m_battleHeroControlLink;
    public KySkillParamGrowth SkillParam => m_skillParamGrowthLink;
    public KySkillParamGrowth.Parameter BaseSkillParamParameter => m_SkillParam;
    public KyBattleBuffDebuffArea Area => m_area;
    public AttackParam BaseAttackParam => m_baseAttackParam;

    private KyMasterDataCardSkillRecord Record => m_skillParamGrowthLink.SkillParamLink!;
    /// <summary>
    /// Card ids and kinds share one enum but come from different fields: this names the card, Kind
    /// what it does. Comparing the wrong one still compiles.
    /// </summary>
    private MASTER_CARD_ID RecordId => (MASTER_CARD_ID)Record.id;
    private MASTER_CARD_ID Kind => (MASTER_CARD_ID)m_SkillParam.skillType;
    private MASTER_HERO_ID Shape => (MASTER_HERO_ID)Record.area_shape;
    /// <summary>
    /// Fails when the hero is gone, so whatever can run then must test HeroControl first.
    /// </summary>
    private KyBattleHero Owner => m_battleHeroControlLink.Hero;
    private bool AimsAtEnemies => (MASTER_CARD_ID)Record.target is TARGET_ENEMY or TARGET_ENEMYONE;

    /// <summary>One hero throws the cards that others set down.</summary>
    private bool IsThrownCard => HeroControl.Rule.ThrowsTraps && Record.skill_state == (int)STATE_SET;

    public int GetSkillType() => m_SkillParam.skillType;
    /// <summary>
    /// Also false when there is no hero, so an object without one counts as a copy.
    /// </summary>
    public bool IsLocalPlayer() => HeroControl != null && HeroControl.IsLocalPlayer;
    public bool IsNeedGroundCheck() => m_isNeedGroundCheck;
    public bool IsEnable() => m_area != null && m_area.IsEnable;

    public void SetEnable(bool isEnabled)
    {
        if (m_area != null) m_area.SetEnable(isEnabled);
    }

    public void SetEffectObject(string name) => m_goObj = CreateEffect(name);

    /// <summary>Seconds from going off to the blow.</summary>
    public void SetDamageDelay(float delay) => m_damageDelay = delay;

    /// <param name="freezeXY">it can only fall and rise</param>
    public void SetRigidbody(Vector3 velocity, bool freezeRotation, bool freezeXY = false)
    {
        // A second call takes the same body, sets it up again and adds the velocity to what it
        // already has.
        m_rigidbody = SceneObject.GetOrAddComponent<RigidBody>();
        m_rigidbody.Mass = 1;
        m_rigidbody.Drag = 0;
        m_rigidbody.AngularDrag = 0.05f;
        m_rigidbody.Frozen = freezeRotation ? FrozenAxes.Rotation : FrozenAxes.None;
        // X and Z are held, which is the level plane; Y, the height, stays free.
        if (freezeXY) m_rigidbody.Frozen |= FrozenAxes.PositionX | FrozenAxes.PositionZ;
        m_rigidbody.Interpolation = BodyInterpolation.Interpolate;
        m_rigidbody.Detection = BodyDetection.Continuous;
        m_rigidbody.AddVelocity(velocity);
    }

    /// <param name="effectScale">from 0 to 1</param>
    public void UpdateRangeScale(float scale, float effectScale)
    {
        m_area.UpdateRangeScale(scale);
        if (m_growthEffect == null) return;
        // Compares the old scale with the new one, so it must stand before the assignment. From
        // 0.9 to 1 the effect is made once; from 1 to 1 it is not made again.
        if (RecordId == HR_ACTION37 && effectScale >= 1 && m_growthEffect.m_scale < 1) CreateEffect("fx_dn00_action_02");
        m_growthEffect.m_scale = effectScale;
    }

    /// <summary>
    /// CountLife acts on this: Time only ends the object, Approach and TimerFire can also fire it,
    /// and Permanent and Unknown are not counted at all. A new kind that is not entered here
    /// therefore never ends by its life time.
    /// </summary>
    public ELifeType GetLifeType() => Kind switch
    {
        SKILL_SET_DAMAGE or SKILL_SET_LARGE_DAMAGE or SKILL_SET_UPPER_DAMAGE or SKILL_HERO_TRACKING_NEAR_LA
            or SKILL_SET_SURPRISE_BOX => ELifeType.Approach,
        SKILL_SET_TIMER_DAMAGE or SKILL_SET_TIMER_LARGE_DAMAGE or SKILL_SET_TIMER_UPPER_DAMAGE or SKILL_REMOTE_DAMAGE
            or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE or SKILL_REMOTE_HEAL or SKILL_HERO_TELEPORT_RANGE =>
                ELifeType.TimerFire,
        SKILL_AROUND_PARMANENT_HEAL or SKILL_TRACKING_NEAR or SKILL_AROUND_FRIEND_SELF_HEAL => ELifeType.Permanent,
        SKILL_SET_DAMAGE_CONTINUOUS or SKILL_RUVORUZA_SUMMON or SKILL_SET_CONTINUOUS_BUFF or SKILL_RANDOM_SHOW_EFFECT
            or SKILL_HERO_TURRET or SKILL_HERO_TURRET_MOVE_MYSELF or SKILL_HERO_AIRDROP or SKILL_HERO_COOLDOWN_FIELD => ELifeType.Time,
        SKILL_SET_DAMAGE_OVER_TIME or SKILL_SET_LANDPOINT_ON or SKILL_SET_DOWN_ATTACK or SKILL_SET_DOWN_DEFENCE
            or SKILL_SET_DOWN_SPEED or SKILL_SET_DOWN_TIME or SKILL_SET_UP_ATTACK or SKILL_SET_UP_DEFENCE or SKILL_SET_UP_SPEED
            or SKILL_SET_UP_TIME or SKILL_SET_LIFE or SKILL_REMOTE_HEAL_OVER_TIME or SKILL_SET_DOWN_ATTACK_DEFENCE_SPEED
            or SKILL_FREELAND_DAMAGE_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_SET_MINI_WALL => TimeIfAny(m_SkillParam.param1),
        SKILL_REMOTE_SILENT_OVER_TIME => TimeIfAny(m_SkillParam.param4),
        _ => ELifeType.Unknown,
    };

    /// <summary>
    /// Decided by the shape alone, not by the kind. A shape that is not listed counts as not
    /// standing, so it gets no mark and its place is not sent.
    /// </summary>
    public EMoveType GetMoveType() => Shape switch
    {
        MASTER_HERO_ID.AREA_SET_FAN or MASTER_HERO_ID.AREA_SET_SQUARE or MASTER_HERO_ID.AREA_SET_CIRCLE or MASTER_HERO_ID.AREA_FRIEND_LAND
            or MASTER_HERO_ID.AREA_ENEMY_LAND or MASTER_HERO_ID.AREA_ALL_LAND or MASTER_HERO_ID.AREA_ENEMY_ONE_SET_CIRCLE
            or MASTER_HERO_ID.AREA_SET_SQUARE_OFFSET => EMoveType.Stand,
        MASTER_HERO_ID.AREA_FAN or MASTER_HERO_ID.AREA_SQUARE or MASTER_HERO_ID.AREA_CIRCLE or MASTER_HERO_ID.AREA_SQUARE_OFFSET
            or MASTER_HERO_ID.AREA_CIRCLE_OFFSET => EMoveType.Owner,
        _ => EMoveType.Unknown,
    };

    /// <summary>
    /// A record without a file has no effect, whatever its kind. UpdateEmitting shows only Emitting
    /// and OnWork by itself; the other answers are for different moments.
    /// </summary>
    public EEffectType GetEffectType() => Record.file.Length == 0 ? EEffectType.None : Kind switch
    {
        SKILL_SET_DAMAGE or SKILL_SET_LARGE_DAMAGE or SKILL_SET_UPPER_DAMAGE or SKILL_SET_TIMER_DAMAGE
            or SKILL_SET_TIMER_LARGE_DAMAGE or SKILL_SET_TIMER_UPPER_DAMAGE or SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE
            or SKILL_REMOTE_UPPER_DAMAGE or SKILL_REMOTE_HEAL or SKILL_SET_SURPRISE_BOX => EEffectType.OnFire,
        SKILL_SET_DAMAGE_OVER_TIME or SKILL_SET_LANDPOINT_ON or SKILL_SET_DOWN_ATTACK or SKILL_SET_DOWN_DEFENCE
            or SKILL_SET_DOWN_SPEED or SKILL_SET_DOWN_TIME => EEffectType.OnWork,
        SKILL_SET_UP_ATTACK or SKILL_SET_UP_DEFENCE or SKILL_SET_UP_SPEED or SKILL_SET_UP_TIME or SKILL_SET_LIFE
            or SKILL_AROUND_PARMANENT_HEAL or SKILL_HERO_TURRET or SKILL_HERO_TURRET_MOVE_MYSELF
            or SKILL_AROUND_FRIEND_SELF_HEAL => EEffectType.Permanent,
        SKILL_REMOTE_HEAL_OVER_TIME or SKILL_FREELAND_DAMAGE_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME
            or SKILL_REMOTE_SILENT_OVER_TIME or SKILL_SET_MINI_WALL => EEffectType.Emitting,
        SKILL_TRACKING_NEAR or SKILL_SET_DAMAGE_CONTINUOUS or SKILL_SET_CONTINUOUS_BUFF => EEffectType.None,
        SKILL_HERO_TELEPORT_RANGE => EEffectType.AttachPos,
        _ => EEffectType.Unknown,
    };

    public static bool IsExplosiveSkillId(int id) =>
        (MASTER_CARD_ID)id is SKILL_SET_DAMAGE or SKILL_SET_LARGE_DAMAGE or SKILL_SET_UPPER_DAMAGE;

    /// <summary>
    /// Asks all three skill types of the record, whereas Kind knows only the one that this object
    /// carries out.
    /// </summary>
    public bool IsExplosiveSkill() =>
        IsExplosiveSkillId(Record.skill_type1) || IsExplosiveSkillId(Record.skill_type2) || IsExplosiveSkillId(Record.skill_type3);

    /// <summary>The player sees where the own team's traps and zones lie.</summary>
    public bool IsNeedMark()
    {
        if (GetMoveType() != EMoveType.Stand || GroupId != KyBattleController.GetLocalPlayerGroupId()) return false;
        // These cards get no mark even if their kind is listed below, so they must be sorted out
        // first.
        if (RecordId is SP_SKILL45 or SP_SKILL49 or HR_PASSIVE04 or HR_PASSIVE37 or HR_ACTION04 or HR_ACTION48) return false;
        // The first part is a range of enum values: a member put between the two ends gets a mark
        // without being named here.
        return Kind is (>= SKILL_SET_DAMAGE and <= SKILL_SET_UP_TIME) or SKILL_SET_LIFE
            or SKILL_SET_DAMAGE_CONTINUOUS or SKILL_SET_CONTINUOUS_BUFF;
    }

    /// <summary>What a hero leaves behind who was carried off into the air must come down first.</summary>
    public bool IsAirWaitSkill() => HeroControl != null && HeroControl.VuvudiruSpecialKill
        && (RecordId == HR_PASSIVE04 || (RecordId == HR_PASSIVE37 && Kind == SKILL_TRACKING_NEAR));

    /// <summary>
    /// A time of 8 gives Time; 0 or less means that it stays.
    /// </summary>
    private static ELifeType TimeIfAny(float seconds) => seconds > 0 ? ELifeType.Time : ELifeType.Permanent;

    private SceneObject? CreateEffect(string name) => Dress(SkillFx.Under(Transform, name));

    /// <summary>
    /// With a hero, the colour follows his colour group and user id; without one, the object's own
    /// group. Null passes through, so callers must expect it.
    /// </summary>
    private SceneObject? Dress(SceneObject? effect)
    {
        if (effect == null) return null;
        if (HeroControl != null) effect.SendTeamColor((EGroupId)Owner.GroupColorId, HeroControl.UserId);
        else effect.SendTeamColor((EGroupId)GroupId);
        // The card id must be in m_baseAttackParam before the first effect is made.
        effect.AdaptToCard(m_baseAttackParam.card_id);
        return effect;
    }

    private string GetSkillEffectName()
    {
        // A full name such as fx_abc stays as it is, while bomb becomes fx_skill_bomb_01. The
        // hero, if there is one, may then change the name.
        string name = Record.file.StartsWith("fx_", StringComparison.Ordinal) ? Record.file : $"fx_skill_{Record.file}_01";
        return HeroControl != null ? KyBattleUtility.GetSkillEffectName(name, Record, HeroControl, -1) : name;
    }
}
