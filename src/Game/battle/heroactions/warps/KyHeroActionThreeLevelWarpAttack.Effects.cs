/*
 * Shapes the effects of the throw by the level and by finalDistanceToTarget. During the hold
 * setChargeEffect dresses the charge for the current level, and level 0 takes its signs away at
 * release. AdjustEffect receives effects as they appear and picks out the trail and the three
 * throws by name. It relies on Release having fixed the distance before the hero enters the state
 * after the action.
 */
namespace Vandrix;

// The charge, the thrown weapon and the trail fit themselves to the level and the distance.
public sealed partial class KyHeroActionThreeLevelWarpAttack : IEffectAdjustingAction
{
    private const string ChargeEffect = "fx_fn00_HA_charge", Trail = "fx_fn00_shift_trail";

    /// <summary>The weapon flies to so high above the ground; the trail has its full size from so long a way on.</summary>
    private const float AimHeight = 1.233f, FullTrailDistance = 10;

    /// <summary>By level. The cone turns in radians a second.</summary>
    private static readonly (float Spin, float Ring, float Cone, float Alpha)[] s_chargeLooks =
    [
        (1.5789474f, 2.25f, 8, 32 / 255f), (2.368421f, 2.8125f, 10, 64 / 255f), (3.1578948f, 3.375f, 12, 128 / 255f),
    ];

    /// <summary>With the seconds that each throw's clip takes from the throw to the vanishing.</summary>
    private static readonly (string Name, float Seconds)[] s_throws =
    [
        ("fx_fn00_action00", 0.4662f), ("fx_fn00_action01", 0.2997f), ("fx_fn00_action02", 0.3996f),
    ];

    private static readonly (string Name, float Length)[] s_streaks =
    [
        ("pt_fn00_shift_trail01", 500), ("pt_fn00_shift_trail02", 300), ("pt_fn00_shift_trail03", 400),
    ];

    private static readonly (string Name, Vector3 Size)[] s_clouds =
    [
        ("pt_fn00_shift_trail_EFF01", new(500, 100, 400)),
        ("pt_fn00_shift_trail_EFF02", new(300, 100, 200)),
        ("pt_fn00_shift_trail_EFF03", new(400, 100, 500)),
    ];

    private readonly ChargeParticle chargeGroundParticle = new(ChargeEffect, "pt_fn00_HA_ground");
    private readonly ChargeParticle chargeConeParticle = new(ChargeEffect, "pt_fn00_HA_cone");
    private Transform?[]? chargeLevelEffects;
    /// <summary>
    /// Starts at a value that is no level, so that the first call is never taken for a repetition.
    /// </summary>
    private int currentChrageEffectLevel = -1;

    public MASTER_CARD_ID ActionCode => MASTER_CARD_ID.AS_THREE_LEVEL_WARP_ATTACK;

    public void AdjustEffect(SceneObject go)
    {
        if (!Hero.IsHeroActionAfter()) return;
        if (Is(go, Trail)) FitTrail(go);
        // With a warpDelay of 0.4 the first throw gets 0.4 + 0.4662 - 0.1 = 0.7662 seconds, and
        // for a circle 10 away a speed of about 13.
        foreach ((string name, float seconds) in s_throws)
            if (Is(go, name)) Throw(go, warpDelay + seconds - 0.1f);
    }

    private static bool Is(SceneObject effect, string name) => effect.Name.Contains(name, StringComparison.Ordinal);

    /// <param name="level">0 when the weapon has been thrown</param>
    private void setChargeEffect(int level)
    {
        // When a particle is not there yet, the level is not recorded, so the call in the next
        // frame tries again.
        if (level == currentChrageEffectLevel || !chargeGroundParticle.Find(heroControl) || !chargeConeParticle.Find(heroControl)) return;
        currentChrageEffectLevel = level;
        // Looked up once and then kept. The parts are numbered from 00, so level 1 shows 00 and
        // level 3 shows 02; one that is not found stays null and is skipped.
        chargeLevelEffects ??= [.. Enumerable.Range(0, levelNum).Select(k => ChargeParticle.PartOf(heroControl, ChargeEffect, $"{k:00}"))];
        for (int k = 0; k < levelNum; k++)
            if (chargeLevelEffects[k] is var sign && sign != null) sign.SceneObject.SetActive(level == k + 1);
        chargeGroundParticle.System.SceneObject.SetActive(level > 0);
        // Level 0 has no row in s_chargeLooks; the index below would be -1.
        if (level == 0) return;

        (float spin, float ring, float cone, float alpha) = s_chargeLooks[level - 1];
        chargeGroundParticle.Resize(ring);
        chargeConeParticle.Resize(cone, alpha);
        chargeConeParticle.System.RotationOverLifetime = spin * Maths.RadiansToDegrees;
    }

    private void Throw(SceneObject weapon, float seconds)
    {
        if (weapon.TryGetComponent(out KyBattleFxMoveToTarget? mover))
        {
            // Aims at the enemy found on release, or at the empty circle. The speed comes from the
            // circle's distance in both cases.
            mover.SetTarget((targetForThrow != null ? targetForThrow.Transform.Position : Circle) + Vector3.UnitY * AimHeight);
            mover.Speed = finalDistanceToTarget / seconds;
        }
        if (weapon.TryGetComponentInChildren(out ParticleSystem? shape)) shape.StartLifetime = seconds;
    }

    private void FitTrail(SceneObject trailRoot)
    {
        // At a distance of 5 the share is 0.5: the first streak becomes 250 long, the first cloud
        // 250 wide with its other sides unchanged, and the root moves to -5.5. From 10 on nothing
        // grows further.
        float share = MathF.Min(finalDistanceToTarget / FullTrailDistance, 1);
        foreach (ParticleSystem system in trailRoot.GetComponentsInChildren<ParticleSystem>())
        {
            foreach ((string name, float length) in s_streaks)
                if (Is(system.SceneObject, name)) system.StartSize = length * share;
            foreach ((string name, Vector3 size) in s_clouds)
                if (Is(system.SceneObject, name)) system.ShapeSize = size with { X = size.X * share };
        }
        trailRoot.Transform.LocalPosition = new Vector3(0, 0.75f, -11 * share);
    }
}
