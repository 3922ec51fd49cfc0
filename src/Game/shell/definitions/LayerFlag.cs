namespace Vandrix;

/// <summary>Sets of layers, for rays and cameras.</summary>
public static class LayerFlag
{
    public const int
        Default = 1 << LayerId.Default, Attack = 1 << LayerId.Attack, BattleObj = 1 << LayerId.BattleObj,
        LandObjSSAO = 1 << LayerId.LandObjSSAO, Hero = 1 << LayerId.Hero, LandObj = 1 << LayerId.LandObj,
        Camera = 1 << LayerId.Camera, StageCollider = 1 << LayerId.StageCollider, Fx = 1 << LayerId.Fx,
        MovableObj = 1 << LayerId.MovableObj, HideArea = 1 << LayerId.HideArea, DischargeArea = 1 << LayerId.DischargeArea,
        UI_3D = 1 << LayerId.UI_3D, BuffDebuffArea = 1 << LayerId.BuffDebuffArea, KillerObj = 1 << LayerId.KillerObj,
        UI_OverrayEffect = 1 << LayerId.UI_OverrayEffect, LiveArea = 1 << LayerId.LiveArea, BulletObj = 1 << LayerId.BulletObj,
        CutIn = 1 << LayerId.CutIn, StageColliderNoHitHero =
            1 << LayerId.StageColliderNoHitHero, DistortionObj = 1 << LayerId.DistortionObj,
        AR = 1 << LayerId.AR, BattleArea = 1 << LayerId.BattleArea;

    /// <summary>What stops sight and shots.</summary>
    public const int BG = Default | StageColliderNoHitHero;

    /// <summary>The ground and the walls that heroes meet: what a hero calls <c>LAYER_MASK_BG</c>.</summary>
    public const int DefaultAndStageCollider = Default | StageCollider;
}
