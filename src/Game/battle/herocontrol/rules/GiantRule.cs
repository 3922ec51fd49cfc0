using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>She grows to a giant, whom the cameras follow from farther away.</summary>
public sealed class GiantRule : HeroRule
{
    /// <summary>She wins at her usual size, but for her other pose.</summary>
    public override void Win(int rank)
    {
        if (rank == 1 && Control.OtherWinAnimation) return;
        if (rank == 1 && Control.BattlePlayer.m_heroFaceTextureController is var face && face != null) face.EnableHighResolution();
        if (SceneObject.TryGetComponent(out KyBattleSkillHeroScaleing? scaling)) scaling.ResetScale();
    }

    public override MASTER_HERO_ID? Camera(bool isFinish)
    {
        if (Control.CustomLevel != 1) return null;
        if (Hero.IsDashing() || Hero.IsDashJump()) return CAM_DASH_HUGE_DB00;
        if (Hero.IsDashAir()) return CAM_DASH_JUMP_HUGE_DB00;
        return Hero.IsDashLanding() ? CAM_DASH_LANDING_HUGE_DB00 : null;
    }
}
