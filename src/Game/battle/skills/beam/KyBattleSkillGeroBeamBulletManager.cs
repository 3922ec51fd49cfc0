/*
 * Gathers the heroes that the beam's trails find and turns them into attacks. Trails registered
 * through Add call Enter while the action is shooting; FrameStep then picks those whose hit is due
 * and whose line is free, sends one attack for them all and empties the list. The trails also read
 * their speed, range, muzzle and hit interval from here. Initialize must come before Add, as a
 * trail copies the speed and range when it is set up.
 */
using battle;

namespace Vandrix;

/// <summary>Turns what a hero's beam passes through into hits: one at once, then one at each interval.</summary>
public sealed class KyBattleSkillGeroBeamBulletManager : Component
{
    private const int Obstacles = LayerFlag.Default | LayerFlag.LandObj;

    private readonly List<KyBattleSkillGeroBeamTrail> bulletList = [];
    private readonly List<HitInfo> hitInfoList = [];
    private readonly List<KyBattleObject> enterdList = [], checkedList = [];
    private KyHeroActionContinueGeroBeam heroAction = null!;
    private KyBattleHeroControl owner = null!;
    private float hitInterval = 1;

    public KyBattleHeroControl Owner => owner;
    public bool IsShooting => heroAction.IsShooting;
    public Transform RifleTrans => heroAction.RifleTrans;
    public float HitInterval => hitInterval;
    public float BulletSpeed => heroAction.BulletSpeed;
    public float Range => heroAction.Range;
    public Vector3 ParticleScale { get; set; }

    public void Initialize(KyHeroActionContinueGeroBeam heroAction)
    {
        this.heroAction = heroAction;
        hitInterval = heroAction.HitInterval;
        owner = heroAction.HeroControl;
        ParticleScale = heroAction.EffectScale;
    }

    public void Add(SceneObject? obj)
    {
        if (obj == null || !obj.TryGetComponentInChildren(out KyBattleSkillGeroBeamTrail? trail)) return;

        trail.Setup(this);
        bulletList.Add(trail);
    }

    public void Remove(SceneObject? obj) => Remove(obj.Part<KyBattleSkillGeroBeamTrail>());

    public void Remove(KyBattleSkillGeroBeamTrail? obj)
    {
        if (obj != null) bulletList.Remove(obj);
    }

    /// <summary>
    /// Forgets the running intervals, so a new shot hits its targets at once.
    /// </summary>
    public void OnShootStart()
    {
        enterdList.Clear();
        hitInfoList.Clear();
    }

    public void Enter(KyBattleObject aObj)
    {
        if (!enterdList.Contains(aObj)) enterdList.Add(aObj);
    }

    /// <summary>Counts a hit if one is due. Friends are not counted: for them one is due in every frame.</summary>
    public bool CheckHit(KyBattleObject aObj)
    {
        for (int i = 0; i < hitInfoList.Count; i++)
        {
            HitInfo info = hitInfoList[i];
            if (info.hitObj != aObj) continue;
            // With an interval of 0.5, a target hit now is refused until 0.5 seconds have
            // gathered; the count then restarts from 0 and drops any surplus.
            if (info.interval < hitInterval) return false;

            hitInfoList[i] = new HitInfo(aObj, info.hitCount + 1, 0);
            return true;
        }
        if (aObj.GroupId != owner.Hero.GroupId) hitInfoList.Add(new HitInfo(aObj, 1, 0));
        return true;
    }

    protected override void FrameStep()
    {
        // Nothing runs until Initialize has set the owner.
        if (owner == null) return;

        if (IsShooting)
        {
            if (heroAction.IsCollisionEnable) ReportHits();
            // Emptied even while collision is off, so that heroes found then do not turn into hits
            // later.
            enterdList.Clear();
        }
        // Runs after the shooting has ended too, so that the hit effects still time out. It goes
        // backwards because entries may be removed on the way.
        for (int i = bulletList.Count - 1; i >= 0; i--)
        {
            if (bulletList[i] == null) bulletList.RemoveAt(i);
            else bulletList[i].UpdateHitEffect();
        }
    }

    private void ReportHits()
    {
        // Time runs on for targets outside the beam as well, so one who steps out and back in is
        // neither hit early nor made to wait anew.
        for (int i = hitInfoList.Count - 1; i >= 0; i--)
        {
            if (hitInfoList[i].hitObj == null) hitInfoList.RemoveAt(i);
            else hitInfoList[i] = hitInfoList[i] with { interval = hitInfoList[i].interval + KyGameTimer.Game.deltaTime };
        }
        checkedList.Clear();
        // The order matters: CheckHit restarts an enemy's interval even if the line then proves
        // blocked, so the line is tested once per interval for an enemy.
        foreach (KyBattleObject found in enterdList)
            if (found != null && CheckHit(found) && IsInLineOfFire(found)) checkedList.Add(found);
        if (checkedList.Count == 0) return;

        AttackParam attackParam = KyBattleUtility.CreateAttackParamFromSkillParam(owner, heroAction.SkillParam, 0, null, 1);
        attackParam.attr |= ATK_ATTR.HERO_ACTION;
        KyBattleController.NotifySkillAttack(owner, ref attackParam, heroAction.SkillParam, checkedList, null);
    }

    private bool IsInLineOfFire(KyBattleObject target)
    {
        // The ray starts above the owner's position at the height of the rifle and runs level, so
        // a difference in height between the two heroes does not tilt it.
        Vector3 start = owner.Transform.Position with { Y = RifleTrans.Position.Y };
        Vector3 way = (target.Transform.Position - start) with { Y = 0 };
        return !Physics.RayCast(start, way.Normalized(), out _, way.Length(), Obstacles, TriggerHits.Ignore);
    }

    /// <param name="interval">seconds since the last hit</param>
    private record struct HitInfo(KyBattleObject hitObj, int hitCount, float interval);
}
