/*
 * Puts up one hedge between two posts and clears it away when its time is over. RaiseHedge runs
 * when the newer top has risen: it makes the lights first, then the wall with its trigger,
 * obstacle and damage field. Lights and wall get the same duration on timers of their own, but it
 * is the end of the wall's effect that turns both posts off and drops the hedge from the lists
 * shared with the rest of the class. Directions are taken level, so uneven ground does not tilt
 * the hedge.
 */
using System.Reactive.Linq;

namespace Vandrix;

// One hedge: its volume, and what shows it.
public sealed partial class KyBattleSkillTeslaCoilHero
{
    /// <summary>Nobody jumps over it.</summary>
    private const float FieldHeight = 150;
    private const float NavigationRefreshDelay = 0.5f;

    /// <summary>
    /// Height is dropped, so rotations made from this stay level and its length is the ground
    /// distance: posts at (0, 0, 0) and (6, 2, 8) give (6, 0, 8), length 10.
    /// </summary>
    private static Vector3 FlatWay(Component from, Component to) => (to.Transform.Position - from.Transform.Position) with { Y = 0 };
    private static Vector3 Middle(Component start, Component end) => (start.Transform.Position + end.Transform.Position) / 2;

    private static void EndAfter(KyBattleFxInOutEffect effect, float duration)
    {
        effect.OutTimer.IsEnabled = true;
        effect.OutTimer.Time = duration;
        // The count starts afresh, so an effect that is already showing gets the whole duration
        // again.
        effect.OutTimer.Reset();
    }

    private void RaiseHedge(structure.TeslaCoilFieldInfo info, KyBattleSkillTeslaCoil start, KyBattleSkillTeslaCoil end)
    {
        CreateEffects(start, end, info.life);
        KyBattleSkillTeslaCoilField field = CreateField(info.id, start, end, info.life);
        fields.Add(field);
        // The wall's out effect is the clock for the whole hedge; Take(1) keeps the clean-up to a
        // single run.
        field.GetComponent<KyBattleFxInOutEffect>()!.OnOutEffectEnd.Take(1).Subscribe(_ => End()).BindTo(this);

        void End()
        {
            start.TurnOff();
            end.TurnOff();
            if (SceneObject.ActiveInHierarchy) this.CallAfterTime(NavigationRefreshDelay, KyBattleController.ForceUpdateOffMeshLinks);
            fields.Remove(field);
            // The record goes together with the field, so PrepareSync no longer sends this hedge.
            fieldInfoList.Remove(info);
        }
    }

    private KyBattleSkillTeslaCoilField CreateField(int id, KyBattleSkillTeslaCoil start, KyBattleSkillTeslaCoil end, float duration)
    {
        var wall = new SceneObject("tesla_coil_field") { Layer = LayerId.BulletObj };
        KyBattle3dRoot.Regist(wall, true);
        Vector3 way = FlatWay(start, end);
        // The centre lies at 75 in world height, half of 150, whatever ground the posts stand on.
        wall.Transform.Position = Middle(start, end) with { Y = FieldHeight / 2 };
        wall.Transform.Rotation = Maths.LookRotation(way);
        // LookRotation points z along the line, so z takes the length and x the thickness.
        wall.Transform.LocalScale = new Vector3(width, FieldHeight, way.Length());
        wall.AddComponent<BoxCollider>().IsTrigger = true;

        var obstacle = wall.AddComponent<NavObstacle>();
        // Zero or less leaves the obstacle the size it came with.
        if (navmeshObstacleSizeX > 0) obstacle.Size = obstacle.Size with { X = navmeshObstacleSizeX };
        obstacle.Carving = true;
        EndAfter(wall.AddComponent<KyBattleFxInOutEffect>(), duration);

        var field = wall.AddComponent<KyBattleSkillTeslaCoilField>();
        field.SetParameters(heroControl, damageInterval, attribute, pushPower, width, warpMargin, skillParamGrowth);
        field.LifeTime = duration;
        field.Id = id;
        return field;
    }

    private void CreateEffects(KyBattleSkillTeslaCoil start, KyBattleSkillTeslaCoil end, float duration)
    {
        CreateSpan("fx_gb00_special_02", start, end, height: 1, duration);
        CreateSpan("fx_gb00_special_03", start, end, LineHeight(start, end), duration);
        CreateSpan("fx_gb00_special_04", start, end, end.TopEffectHeight, duration);
        CreateVerticalLightningEffect(start, duration);
        CreateVerticalLightningEffect(end, duration);
        CreateHorizontalLightningEffect(start, end, duration);
        CreateHorizontalLightningEffect(end, start, duration);
    }

    /// <summary>An effect whose x runs along the line between the two tops.</summary>
    private void CreateSpan(string name, KyBattleSkillTeslaCoil start, KyBattleSkillTeslaCoil end, float height, float duration)
    {
        Vector3 way = FlatWay(start, end), place = Middle(start, end) with { Y = LineHeight(start, end) };
        // The quarter turn lays x, the stretched axis, on the line; LookRotation alone would lay z
        // there.
        Quaternion along = Maths.LookRotation(way) * Maths.Euler(0, -90, 0);
        SceneObject? span = KyBattleFactory.CreateEffect(name, place, along, new Vector3(way.Length(), height, 1), selfManage: true);
        KyBattleFxInOutEffect? inOut = Dress(span, duration);
        // A life too short for the whole entrance, as a late record may bring, goes without it.
        if (inOut != null && duration >= inOut.InEffect.Duration) inOut.PlayIn(reset: true);
        var sheets = span.Part<KyBattleFxTeslaCoilParticleSystemRotation>();
        if (sheets != null) sheets.Length = way.Length() / 2;
    }

    private void CreateVerticalLightningEffect(KyBattleSkillTeslaCoil coil, float duration)
    {
        KyBattleFxInOutEffect? shown = coil.VerticalLightningEffect;
        // A post shared by two hedges may still show its lightning from the first. That one gets
        // new time, so a second is not laid over it.
        if (shown != null && shown.IsActive)
        {
            EndAfter(shown, duration);
            shown.PlayIn(reset: false);
        }
        else coil.VerticalLightningEffect = Dress(SkillFx.Under(coil.Transform, "fx_gb00_special_07"), duration);
    }

    private void CreateHorizontalLightningEffect(KyBattleSkillTeslaCoil from, KyBattleSkillTeslaCoil to, float duration)
    {
        float distance = Vector3.Distance(from.Transform.Position, to.Transform.Position), full = from.LightningEffectHorizontalThreahold;
        // Below the threshold the bolt shrinks with the distance: 3 of 12 gives 0.25. A threshold
        // of zero takes the first branch, so nothing is divided by it.
        var scale = new Vector3(1, 1, distance >= full ? 1 : distance / full);
        Vector3 top = from.TopObject.Transform.Position;
        Dress(KyBattleFactory.CreateEffect("fx_gb00_special_08", top, Maths.LookRotation(FlatWay(from, to)), scale), duration);
    }

    private KyBattleFxInOutEffect? Dress(SceneObject? effect, float duration)
    {
        effect.DressFor(heroControl);
        var inOut = effect.Part<KyBattleFxInOutEffect>();
        if (inOut != null) EndAfter(inOut, duration);
        return inOut;
    }
}
