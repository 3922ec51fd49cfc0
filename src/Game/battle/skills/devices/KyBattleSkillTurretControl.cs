/*
 * Runs a turret from frame to frame on two separate clocks, one for the shots that are seen and
 * one for the damage that is sent. After the preparation, each frame aims, reloads and then
 * attacks, so a bullet that finishes loading can be fired in the same frame. Loading effects wait
 * in one list and move to the magazine list when their time comes; Fire takes the oldest from
 * there. TargetObject, the attack data and AttackInterval are set from outside, and without a
 * target only the reloading goes on.
 */
namespace Vandrix;

/// <summary>Turns a turret to the target that its skill object has chosen, shows its shots and sends their damage.</summary>
public sealed class KyBattleSkillTurretControl : Component
{
    /// <summary>Seconds: damage is sent no more often than this, and a shot leaves so much before its damage.</summary>
    private const float ShortestSend = 0.05f, ShotLead = 0.05f;

    /// <summary>Degrees a frame.</summary>
    private const float TurretTurn = 5, BulletTurn = 25;

    private const float BulletSpeed = 100;
    private const int SmallMagazine = 3, LargeMagazine = 7, LargeMagazineQuality = 3;

    /// <param name="_timing">the time on the reload's clock at which it is loaded</param>
    private readonly record struct ChargeStruct(float _timing, SceneObject _sceneObject);

    [TemplateField(Required = true)] public Transform m_trRotAxis = null!, m_trMuzzle = null!;

    /// <summary>The effects of a bullet that flies, that is being loaded and that is loaded, and of the muzzle.</summary>
    public string bulletTemplateName = "", chargeTemplateName = "", magazineBulletTemplateName = "", firingTemplateName = "";

    public string firingSoundName = "se_fg00_sp01";
    public float reloadTime;

    /// <summary>They show only while there is a target.</summary>
    public SceneObject[] attackEffectList = [];

    /// <summary>The box in which bullets are loaded.</summary>
    public Vector3 magazineRange = new(10, 1.5f, 4);

    private readonly List<SceneObject> m_MagazineList = new(16);
    private readonly List<ChargeStruct> m_ChargeMagazineList = new(16);
    private AttackParam m_attackParam;
    private float attackInterval, attackParamAttackInterval;
    private float m_attackIntervalWork, m_attackParamAttackIntervalWork, m_reloadIntervalWork;
    private int attackParamCnt = 1, magazineMax = SmallMagazine;
    private bool m_UseMazzle, m_UseMagazine;

    public int GroupId { get; set; }
    public KyBattleObject? TargetObject { get; set; }

    /// <summary>Frames that it still waits before it aims and fires.</summary>
    public int PrepareFrame { get; set; }

    /// <summary>With one, the power follows the owner's from shot to shot.</summary>
    public KyBattleSkillRange? SkillRangeLink { get; set; }

    /// <summary>Seconds between shots.</summary>
    public float AttackInterval
    {
        get => attackInterval;
        set
        {
            attackInterval = value;
            CalcAttackParamInterval();
        }
    }

    /// <summary>
    /// Serves as the pattern for each send: Attack overwrites its positions and repeat values and,
    /// with a linked range that has a hero, its power.
    /// </summary>
    public void SetAttackParam(ref AttackParam attack) => m_attackParam.Clone(ref attack, CloneRule.ALL_COPY);
    public void AddMagazineBurret(List<SceneObject> bullets) => m_MagazineList.AddRange(bullets);

    /// <summary>The loaded bullets, the oldest first.</summary>
    public List<SceneObject> GetMagazineBurretList() => m_MagazineList;

    public void ClearMagazineBurretList() => m_MagazineList.Clear();

    /// <summary>Counts a frame of the preparation down.</summary>
    public bool IsPrepare()
    {
        if (PrepareFrame <= 0) return false;
        PrepareFrame--;
        return true;
    }

    protected override void StartStep()
    {
        // Decides where a shot starts when there is a magazine: at the muzzle, or, for an object
        // with this name, at the loaded bullet itself.
        m_UseMazzle = !Name.Contains("fx_re00_special_01", StringComparison.Ordinal);
        m_UseMagazine = magazineBulletTemplateName.Length > 0;
        magazineMax = KyConfigParam.QualityLevel < LargeMagazineQuality ? SmallMagazine : LargeMagazine;
    }

    protected override void FrameStep()
    {
        foreach (SceneObject effect in attackEffectList) effect.SetActive(TargetObject != null);
        if (IsPrepare()) return;
        float dt = KyGameTimer.Game.deltaTime;
        if (TargetObject != null) Aim(TargetObject.Transform.Position);
        if (m_UseMagazine) Reload(dt);
        if (TargetObject != null) Attack(TargetObject, dt);
        else m_attackIntervalWork = m_attackParamAttackIntervalWork = 0;
    }

    private static void Turn(Transform part, Vector3 point, float degrees)
    {
        // Height is dropped, so parts turn towards the point on the level only. A point straight
        // above or below gives a zero vector, for which no rotation can be built, and the part
        // keeps its own.
        Vector3 way = ((point - part.Position) with { Y = 0 }).Normalized();
        if (way != Vector3.Zero)
            part.Rotation = Maths.LookRotation(Maths.RotateTowards(part.Forward, way, degrees * Maths.DegreesToRadians, 0));
    }

    /// <summary>Very quick shots are sent as one attack of several hits.</summary>
    private void CalcAttackParamInterval()
    {
        // At an interval of 0.02 the quotient 2.5 is cut to 2 and raised to 3, so three hits go
        // out every 0.06 seconds. At 0.2 it is one hit every 0.2 seconds.
        attackParamCnt = attackInterval is > 0 and < ShortestSend ? (int)(ShortestSend / attackInterval) + 1 : 1;
        attackParamAttackInterval = attackParamCnt * attackInterval;
    }

    private void Aim(Vector3 point)
    {
        Turn(m_trRotAxis, point, TurretTurn);
        foreach (SceneObject loaded in m_MagazineList)
            if (loaded != null) Turn(loaded.Transform, point, BulletTurn);
        foreach (ChargeStruct loading in m_ChargeMagazineList) Turn(loading._sceneObject.Transform, point, BulletTurn);
    }

    private void Reload(float dt)
    {
        m_reloadIntervalWork += dt;
        if (chargeTemplateName.Length > 0)
            for (int count = m_MagazineList.Count + m_ChargeMagazineList.Count; count < magazineMax; count++) Load();
        // Goes backwards because CompleteLoading removes the entry at the index.
        for (int i = m_ChargeMagazineList.Count - 1; i >= 0; i--)
            if (m_ChargeMagazineList[i]._timing <= m_reloadIntervalWork) CompleteLoading(i);
        // Entries hold absolute times on this clock, so it returns to zero only with a full
        // magazine and not after each bullet.
        if (m_MagazineList.Count == magazineMax) m_reloadIntervalWork = 0;
    }

    private void Load()
    {
        // With the default box this gives -5 to 5 across, 0 to 1.5 up and -2 to 2 along, all local
        // to the turret; the effect is then raised by 1.
        Vector3 place = magazineRange * new Vector3(Randoms.Range(-0.5f, 0.5f), Randoms.Range(0f, 1f), Randoms.Range(-0.5f, 0.5f));
        SceneObject? loading = KyBattleFactory.CreateEffect(
            chargeTemplateName, place + Vector3.UnitY, m_trRotAxis.LocalRotation, Vector3.One, 1, Transform, aIsLocal: true);
        if (loading == null) return;
        KyBattleUtility.AdaptTeamColor(loading, GroupId);
        // With the clock at 4 and a reload time of 1.5, the bullet is loaded once the clock
        // reaches 5.5.
        m_ChargeMagazineList.Add(new ChargeStruct(m_reloadIntervalWork + reloadTime, loading));
    }

    private void CompleteLoading(int index)
    {
        SceneObject loading = m_ChargeMagazineList[index]._sceneObject;
        // Made before the loading effect is switched off, so that it takes over place, rotation
        // and scale. If it cannot be made, the slot is free and Reload fills it again.
        SceneObject? loaded = CreateAt(loading.Transform, magazineBulletTemplateName, Transform);
        m_ChargeMagazineList.RemoveAt(index);
        loading.SetActive(false);
        if (loaded != null) m_MagazineList.Add(loaded);
    }

    private void Attack(KyBattleObject target, float dt)
    {
        m_attackIntervalWork += dt;
        m_attackParamAttackIntervalWork += dt;
        // At an interval of 0.2 the first shot shows at 0.15 and its damage follows at 0.2. Taking
        // off the whole interval leaves the clock at -0.05, so the next shot comes at 0.35 and
        // keeps its lead.
        if (m_attackIntervalWork >= attackInterval - ShotLead)
        {
            Fire(target);
            m_attackIntervalWork -= attackInterval;
        }
        if (m_attackParamAttackIntervalWork < attackParamAttackInterval) return;

        m_attackParam.hit_pos = target.GetHitPosition();
        m_attackParam.from_pos = Transform.Position;
        m_attackParam.to_pos = target.Transform.Position;
        m_attackParam.repeatedHitRate = attackInterval;
        m_attackParam.repeatedHitCnt = attackParamCnt;
        // Recomputed for each send; without a linked range or its hero, the last power stays in
        // force.
        if (SkillRangeLink != null && SkillRangeLink.HeroControl != null)
            m_attackParam.power = SkillRangeLink.CalcTurretAttackPower(ref m_attackParam);
        target.SendAttack(ref m_attackParam);
        m_attackParamAttackIntervalWork = 0;
    }

    /// <summary>Only shows a shot: the damage does not wait for the magazine.</summary>
    private void Fire(KyBattleObject target)
    {
        Transform from = m_trMuzzle;
        if (m_UseMagazine)
        {
            // With nothing loaded no shot is shown, yet Attack still takes the interval off, so
            // the rhythm holds.
            if (m_MagazineList is not [var oldest, ..]) return;
            m_MagazineList.RemoveAt(0);
            // A destroyed bullet still uses up its place and this shot.
            if (oldest == null) return;
            oldest.SetActive(false);
            if (!m_UseMazzle) from = oldest.Transform;
        }
        if (firingTemplateName.Length > 0) CreateAt(from, firingTemplateName, null);
        KyAudioManager.PlaySe3D(firingSoundName, m_trMuzzle.Position);

        var bullet = CreateAt(from, bulletTemplateName, null).Part<KyBattleFxMoveToTarget>();
        if (bullet == null) return;
        bullet.Speed = BulletSpeed;
        bullet.FallbackSpeed = Vector3.UnitZ * BulletSpeed;
        bullet.IsParticleSystemEmitOffWhenArrival = true;
        bullet.SetTarget(target);
    }

    private SceneObject? CreateAt(Transform place, string name, Transform? parent)
    {
        SceneObject? effect = KyBattleFactory.CreateEffect(name, place.Position, place.Rotation, place.WorldScale, 1, parent);
        KyBattleUtility.AdaptTeamColor(effect, GroupId);
        return effect;
    }
}
