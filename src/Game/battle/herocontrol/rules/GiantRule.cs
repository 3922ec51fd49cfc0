using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>She grows to a giant, whom the cameras follow from farther away.</summary>
public sealed class GiantRule : HeroRule
{
    public override MASTER_HERO_ID? Camera(bool isFinish)
    {
        if (Control.CustomLevel != 1) return null;
        if (Hero.IsDashing() || Hero.IsDashJump()) return CAM_DASH_HUGE_DB00;
        if (Hero.IsDashAir()) return CAM_DASH_JUMP_HUGE_DB00;
        return Hero.IsDashLanding() ? CAM_DASH_LANDING_HUGE_DB00 : null;
    }
}
