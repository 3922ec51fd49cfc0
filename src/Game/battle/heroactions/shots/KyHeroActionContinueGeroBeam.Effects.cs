using System.Collections;

namespace Vandrix;

// Each shot has a trail of its own, which stays where it is when the shot ends, and runs out there.
public sealed partial class KyHeroActionContinueGeroBeam
{
    private const string BeamMuzzlePlasmaFxName = "fx_mc00_HA_beam_rifle", BeamTrailFxName = "fx_mc00_HA_beam_trail";
    private const string BeamEmptyFxName = "fx_mc00_HA_empty";

    /// <summary>The trail's parts that keep their own scale.</summary>
    private static readonly HashSet<string> NonScalePtName =
        ["pt_beam_particle", "pt_beam_speed", "pt_spark_particle", "pt_beam_head_bill", "RangeArea"];

    private SceneObject? trailFxObj, plasmaFxObj, emptyFxObj;
    private float scaleOutTime;
    private Routine? playOutTimer;

    /// <summary>The trail is hidden while the muzzle is inside a wall.</summary>
    private bool lazyDisabled;

    private void SetActiveTrailBeam(bool flag)
    {
        if (flag) BeginTrail();
        else if (trailFxObj != null) EndTrail(trailFxObj);
    }

    private void SetActivePlazmaFx(bool flag) => ShowAtMuzzle(ref plasmaFxObj, BeamMuzzlePlasmaFxName, flag);
    private void SetActiveEmptyFx(bool flag) => ShowAtMuzzle(ref emptyFxObj, BeamEmptyFxName, flag);

    private void ShowAtMuzzle(ref SceneObject? effect, string name, bool isShown)
    {
        if (isShown == (effect != null && effect.ActiveSelf)) return;

        if (!isShown) effect!.SetActive(false);
        else (effect = SkillFx.Under(rifleTrans, name, selfManage: false)).DressFor(heroControl);
    }

    private void BeginTrail()
    {
        bulletsManager.Remove(trailFxObj);
        EngineObject.Destroy(trailFxObj);
        heroControl.StopRoutine(playOutTimer);
        bulletsManager.OnShootStart();
        lazyDisabled = false;
        CreateAndSetTrailFx();
    }

    private void CreateAndSetTrailFx()
    {
        trailFxObj = SkillFx.Under(rifleTrans, BeamTrailFxName);
        if (trailFxObj == null) return;

        bulletsManager.Add(trailFxObj);
        if (trailFxObj.TryGetComponent(out KyBattleSkillGeroBeamTrail? trail)) scaleOutTime = trail.ScaleOutTime;
        trailFxObj.DressFor(heroControl);
        Vector3 scale = bulletsManager.ParticleScale;
        for (int i = 0; i < trailFxObj.Transform.ChildCount; i++)
        {
            Transform part = trailFxObj.Transform.GetChild(i);
            if (!NonScalePtName.Contains(part.Name)) part.LocalScale = scale;
            if (part.SceneObject.TryGetComponent(out ParticleSystem? particles) && particles.VelocityOverLifetime is { } velocity)
                particles.VelocityOverLifetime = velocity with { Z = BulletSpeed };
        }
        foreach (KyBattleFxScaleChangeForScript part in trailFxObj.GetComponentsInChildren<KyBattleFxScaleChangeForScript>())
        {
            part.Time = scaleOutTime;
            part.SetOriginalScale(scale.X, scale.Y, scale.Z);
            part.SetCurrentTime(0);
        }
    }

    private void EndTrail(SceneObject trail)
    {
        KyBattle3dRoot.Regist(trail, true);
        DisableHitEffects();
        if (lazyDisabled || !trail.TryGetComponent(out KyBattleFxInOutEffect? inOut))
        {
            EngineObject.Destroy(trail);
            return;
        }
        playOutTimer = heroControl.StartRoutine(PlayOutLater(inOut));
        foreach (KyBattleFxScaleChangeForScript part in trail.GetComponentsInChildren<KyBattleFxScaleChangeForScript>()) part.Forward(true);
    }

    private IEnumerator PlayOutLater(KyBattleFxInOutEffect trail)
    {
        yield return new WaitSeconds(scaleOutTime);
        if (trail != null) trail.PlayOut(true, 0, false);
    }

    private void SetLazyEnableEffects()
    {
        if (lazyDisabled && trailFxObj != null) trailFxObj.SetActive(true);
        lazyDisabled = false;
    }

    private void SetLazyDisableEffects()
    {
        if (lazyDisabled) return;

        DisableHitEffects();
        if (trailFxObj != null) trailFxObj.SetActive(false);
        lazyDisabled = true;
    }

    private void DisableHitEffects()
    {
        var trail = trailFxObj.Part<KyBattleSkillGeroBeamTrail>();
        if (trail != null) trail.DisableHitEffectAll();
    }
}
