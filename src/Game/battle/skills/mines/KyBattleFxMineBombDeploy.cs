/*
 * Lays a ring of mines and runs it until none is left. Deploy reads the skill's numbers, creates
 * the mines and stores the attack that they take their power from. FrameStep flies them outward,
 * arms them at the end of the flight and forces off the rest shortly before their time is up.
 * Their places are computed from the index, the progress and the hero's synced random value rather
 * than sent, while touches and forced ends come in through ApplySync.
 */
namespace Vandrix;

/// <summary>Scatters a ring of mines around its hero, alike on all clients, and sets them off before their time is over.</summary>
public sealed class KyBattleFxMineBombDeploy : Component
{
    /// <summary>What a message means: one mine was touched, or all go off.</summary>
    public const int Touched = 1, Forced = 2;

    /// <summary>How high above the ground a mine lies.</summary>
    public const float DEFAULT_Y_OFFSET = 1.5f;

    /// <summary>So many seconds before their end they are set off.</summary>
    private const float AlertTime = 2;

    /// <summary>Every third mine flies nearly the same curve.</summary>
    private const float FactorStep = 0.333333f;

    /// <summary>The effect of one mine.</summary>
    public string TemplateName = "";

    /// <summary>Over the flight, from 0 to 1; the offsets count in radii.</summary>
    public MinMaxCurve RelativeSizeCurve = 1, RelativeXOffsetCurve = 0, RelativeYOffsetCurve = 0, RelativeZOffsetCurve = 1;

    /// <summary>
    /// Mines that have been destroyed stay here as null until the next FrameStep, so the loops that
    /// a message can start test for it.
    /// </summary>
    private readonly List<KyBattleFxMineBomb> bombObjLists = [];
    private KyBattleHeroControl? owner;
    private KyDestroyTimer? destroyTimer;
    /// <summary>
    /// Made once in Deploy, so a mine's power does not follow later changes of the hero.
    /// </summary>
    private AttackParam attackParamCache;
    private float lifetTime = 10, radius = 10, deployTime, timer;
    private int bombAmount = 8;
    private bool isAlerted, isDeployFinished;

    /// <summary>
    /// The flight counts on top of the lifetime: with 1 and 10 seconds, a timer at 9 leaves 2, and
    /// the forced end begins.
    /// </summary>
    public float GetRestLifeTime() => deployTime + lifetTime - timer;
    public AttackParam GetAttackParamCache() => attackParamCache;

    public void Deploy(KyBattleHeroControl hc)
    {
        owner = hc;
        // Marks this as the hero's latest ring; a mine compares against it before it reports a
        // touch.
        hc.MineBombDeploy = this;
        KySkillParamGrowth skill = hc.HeroReal.HeroSpecialParamGrowth;
        lifetTime = skill.Skill01Param01;
        // A fraction is cut off, so 8.9 gives 8 mines.
        bombAmount = (int)skill.Skill01Param02;
        radius = skill.Skill01Param03;
        deployTime = skill.Skill01Param04;

        bombObjLists.Clear();
        SceneObject.EndAfter(lifetTime + deployTime);
        // Needs the numbers read above, since each mine's landing place is worked out from the
        // radius and the amount as it is created.
        for (int i = 0; i < bombAmount; i++) CreateMine(hc, i);

        timer = 0;
        isAlerted = isDeployFinished = false;
        attackParamCache = KyBattleUtility.CreateAttackParamFromSkillParam(hc, skill, 0, null, 1);
    }

    public void ForceExplode()
    {
        foreach (KyBattleFxMineBomb mine in bombObjLists)
            if (mine != null) mine.PrepareToExplode(isTouched: false);
        // Keeps FrameStep from forcing the ring again, also when the order came by message.
        isAlerted = true;
        // Only the owner's client announces it, so the others do not send a received order on.
        if (owner != null && owner.IsLocalPlayer) KyNetworkController.SendActionSyncDizizouHSExplode(owner.UserId, 0, Forced);
    }

    /// <param name="id">the mine that was touched</param>
    public void ApplySync(int id, int type)
    {
        if (type == Forced) ForceExplode();
        if (type != Touched) return;
        // Looks for the mine's own number and not its place in the list, which shifts when
        // destroyed mines are removed.
        foreach (KyBattleFxMineBomb mine in bombObjLists)
            if (mine != null && mine.BombIdx == id) mine.PrepareToExplode(isTouched: true);
    }

    protected override void CreationStep() => destroyTimer = GetComponent<KyDestroyTimer>();

    protected override void FrameStep()
    {
        // True before Deploy and after disabling.
        if (owner == null) return;
        timer += KyGameTimer.Game.deltaTime;
        bombObjLists.RemoveAll(static mine => mine == null);
        // A flight time of zero skips this branch, so the division below is not reached with it.
        if (timer < deployTime)
        {
            foreach (KyBattleFxMineBomb mine in bombObjLists) Fly(mine, timer / deployTime);
        }
        else if (!isDeployFinished) Arm();
        if (!isAlerted && GetRestLifeTime() <= AlertTime) ForceExplode();
        // Also ends a ring for which no mine could be created.
        if (bombObjLists.Count == 0 && destroyTimer != null) destroyTimer.End();
    }

    /// <summary>A later ring may be the hero's by now.</summary>
    protected override void DisablingStep()
    {
        if (owner != null && owner.MineBombDeploy == this) owner.MineBombDeploy = null;
        owner = null;
    }

    private void CreateMine(KyBattleHeroControl hero, int index)
    {
        SceneObject? effect = SkillFx.At(Transform.Position, Transform.Rotation, TemplateName, selfManage: true);
        var mine = effect.Part<KyBattleFxMineBomb>();
        if (mine == null) return;
        // The remainder stays below 1 for a random value of 0 or more: with 0.25, index 1 gives
        // 0.583333 and index 4 gives 0.583332.
        float factor = (index * FactorStep + hero.SyncedRandomValue) % 1;
        // The landing place is the curve's end, at progress 1, before walls and drops are
        // considered.
        mine.Setup(hero, lifetTime + deployTime, this, factor, index, PlaceOnCurve(index, 1, factor));
        bombObjLists.Add(mine);
        effect.DressFor(hero);
    }

    private Vector3 PlaceOnCurve(int index, float progress, float factor)
    {
        var flat = new Vector3(RelativeXOffsetCurve.Evaluate(progress, factor), 0, RelativeZOffsetCurve.Evaluate(progress, factor));
        // Limits the sideways offset to one radius but not the height: 1.2 and 1.6 have the length
        // 2 and become 0.6 and 0.8.
        Vector3 offset = flat / MathF.Max(1, flat.Length()) + Vector3.UnitY * RelativeYOffsetCurve.Evaluate(progress, factor);
        // Spreads the mines evenly over the circle: with 8 of them, index 2 is turned by 90
        // degrees.
        Quaternion turn = Transform.Rotation * Maths.Euler(0, 360f / bombAmount * index, 0);
        return Transform.Position + Vector3.Transform(offset * radius, turn) + Vector3.UnitY * DEFAULT_Y_OFFSET;
    }

    private void Fly(KyBattleFxMineBomb mine, float progress)
    {
        Transform place = mine.Transform;
        float factor = mine.RandomFactor;
        place.LocalScale = new Vector3(RelativeSizeCurve.Evaluate(progress, factor) * mine.AdjusBombScale);
        // A corrected mine flies straight to its new target and takes only the height from the
        // curve. It lands exactly there if that curve ends at 0.
        place.Position = mine.IsTargetCorrected
            ? Maths.Lerp(Transform.Position, mine.TargetPosition, progress)
                + Vector3.UnitY * (RelativeYOffsetCurve.Evaluate(progress, factor) * radius)
            : PlaceOnCurve(mine.BombIdx, progress, factor);
        // Height is left out so that the mine turns without tilting. Right above the hero there is
        // no direction, and the former rotation stays.
        Vector3 outward = (place.Position - owner!.Transform.Position) with { Y = 0 };
        if (outward != Vector3.Zero) place.Rotation = Maths.LookRotation(outward);
    }

    /// <summary>All clients end the flight in the same place, however their frames have fallen.</summary>
    private void Arm()
    {
        foreach (KyBattleFxMineBomb mine in bombObjLists)
        {
            // Must come before arming, which casts its ray for the shadow from the mine's final
            // place.
            Fly(mine, 1);
            mine.SetDeployFinished();
        }
        isDeployFinished = true;
    }
}
