/*
 * Leads a trail to each hero that its owner has marked and later sets off bursts along it. Setup
 * reads the distances and times from the skill and has to come first. StartConnectSmoke then
 * creates the trails and records them in targetList, and StartFire starts one Fire routine for
 * each entry. The mover on each trail supplies the burst positions, and PlantPole creates the
 * effects and the damaging bullet there.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A special in two steps: a trail creeps to each enemy whom the hero has marked, then bursts run along the trails.</summary>
public sealed class KyBattleSkillSmokeTracking : Component
{
    private const string PoleEffect = "fx_iw00_special_02_FirePole";
    private const float fireExplodeTimeout = 5;

    private readonly List<OrfekHSSmokeTarget> targetList = [];
    private KyBattleHeroControl owner = null!;

    /// <summary>Who gets so far, squared, from where it stood at the first burst is no longer followed.</summary>
    private float toleranceDistanceAfterFired = 5;

    /// <summary>
    /// These values hold only until Setup replaces them with those of the skill.
    /// </summary>
    private float fireEffectDistanceSpan = 5, smokeExtendTime = 1, fireExtendTime = 1;

    private readonly record struct OrfekHSSmokeTarget(
        KyBattleHeroControl HeroControl, KyBattleFxSmokeMover Mover, KyDestroyTimer? DestroyTimer);

    public void Setup(KyBattleHeroControl hero, KySkillParamGrowth skillParam)
    {
        owner = hero;
        toleranceDistanceAfterFired = skillParam.Skill01Param01;
        fireEffectDistanceSpan = skillParam.Skill01Param02;
        smokeExtendTime = skillParam.Skill01Param03;
        fireExtendTime = skillParam.Skill01Param04;
    }

    /// <summary>
    /// The sender is compared too, so a mark left by another hero with the same skill does not
    /// count.
    /// </summary>
    public static bool HasMarked(KyBattleHero hero, KyBattleObject? target)
    {
        if (target == null) return false;
        foreach (KyBattleObjectBuffDebuff entry in target.GetBuffDebuffList())
            if (entry.Effect == MASTER_CARD_ID.SKILL_SMOKE_DEBUF && entry.SenderId == hero.m_Id) return true;
        return false;
    }

    public void StartConnectSmoke()
    {
        // Entries of an earlier use are dropped, so StartFire works only on the trails made by the
        // latest call.
        targetList.Clear();
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
        {
            if (hero == owner || !HasMarked(owner.Hero, hero.Hero)) continue;
            // The trail starts one unit above the owner's position; Fire takes that unit off again
            // before it plants a burst.
            Vector3 start = owner.Transform.Position + Vector3.UnitY;
            SceneObject? smoke = SkillFx.At(start, Quaternion.Identity, "fx_iw00_special_05_smoketarget_MtT");
            if (smoke == null) continue;
            var mover = smoke.GetOrAddComponent<KyBattleFxSmokeMover>();
            mover.Setup(hero.Hero, smokeExtendTime, fireEffectDistanceSpan, toleranceDistanceAfterFired);
            targetList.Add(new OrfekHSSmokeTarget(hero, mover, smoke.GetComponent<KyDestroyTimer>()));
        }
    }

    public void StartFire()
    {
        foreach (OrfekHSSmokeTarget target in targetList)
            if (target.Mover != null) StartRoutine(Fire(target));
    }

    /// <summary>For developers: bursts on a grid about the middle of the stage.</summary>
    public void FireTest()
    {
        const int Half = 10;
        const float Pause = 0.01f;
        StartRoutine(Plant());

        IEnumerator Plant()
        {
            // Both loops run from -10 to 9, which makes 400 bursts. At a span of 5 they reach from
            // -50 to 45 on each axis.
            for (int x = -Half; x < Half; x++)
            {
                for (int z = -Half; z < Half; z++)
                {
                    SkillFx.At(new Vector3(x, 0, z) * fireEffectDistanceSpan, Quaternion.Identity, PoleEffect);
                    yield return new WaitSeconds(Pause);
                }
            }
        }
    }

    private IEnumerator Fire(OrfekHSSmokeTarget target)
    {
        KyBattleFxSmokeMover mover = target.Mover;
        mover.FireStart();
        // Spreads the bursts over fireExtendTime: 1 second and 20 positions give a pause of 0.05.
        // The lower bound of 1 avoids a division by zero when there are no positions. The count is
        // read once, after FireStart, so the pause stays the same for the whole trail.
        float span = fireExtendTime / Math.Max(1, mover.GetCurrentFirePosCount());
        // The loop also ends as soon as the mover has no further position to give.
        for (float timer = 0; timer < fireExplodeTimeout && mover.GetCurrentFirePosition() is { } next; timer += owner.Hero.deltaTime)
        {
            PlantPole(next.Pos - Vector3.UnitY);
            yield return new WaitSeconds(span);
        }
        // Reached even when no burst was planted, so the trail is stopped and its destroy timer,
        // if it has one, is ended.
        mover.Stop();
        if (target.DestroyTimer != null) target.DestroyTimer.End();
    }

    /// <summary>
    /// Two effects share the place: the pole gets the team's colours, while the damage comes from
    /// the bullet inside the second, set up with the special's values from HeroReal.
    /// </summary>
    private void PlantPole(Vector3 place)
    {
        SceneObject? pole = SkillFx.At(place, Quaternion.Identity, PoleEffect);
        KyBattleUtility.AdaptTeamColor(pole, owner.Hero.GroupColorId);
        KyBattleUtility.AdaptColorFilterOwner(pole, owner.UserId, owner.Hero.GroupColorId, aDisableInReplay: false);
        SceneObject? blast = SkillFx.At(place, Quaternion.Identity, "fx_iw00_special_99_1");
        if (blast != null && blast.TryGetComponentInChildren(out KyBattleSkillBullet? bullet))
            bullet.Setup(owner, owner.HeroReal.HeroSpecialParamGrowth, null, 0, 0);
    }
}
