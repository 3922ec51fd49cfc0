/*
 * Numbers the layers singly, as LayerFlag needs them to build its masks.
 */
namespace Vandrix;

/// <summary>The engine's layers.</summary>
public static class LayerId
{
    /// <summary>
    /// These are bit positions, not masks: Hero is 12, and its mask 1 &lt;&lt; 12 = 4096.
    /// </summary>
    public const int
        Default = 0, Attack = 8, BattleObj = 9, LandObjSSAO = 10, Hero = 12, LandObj = 13,
        Camera = 14, StageCollider = 15, Fx = 16, MovableObj = 17, HideArea = 18, DischargeArea = 19,
        UI_3D = 20, BuffDebuffArea = 21, KillerObj = 22, UI_OverrayEffect = 23, LiveArea = 24, BulletObj = 25,
        CutIn = 26, StageColliderNoHitHero = 27, DistortionObj = 28, AR = 29, BattleArea = 30;
}
