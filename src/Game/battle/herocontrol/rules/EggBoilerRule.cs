using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>
/// Her timer, which the camera shows while its sand runs, and the hen hatch that stays behind when something warps her away.
/// </summary>
public sealed class EggBoilerRule : HeroRule
{
    private const int ClockCostume = 4;
    private const float HatchDistance = 15;

    public override void AfterBuffs(ref int level)
    {
        if (!KyBattleController.IsGameRunning && KyBattleController.IsGameResultCutting) level = Control.CostumeNo == ClockCostume ? 1 : 0;
    }

    public override MASTER_HERO_ID CameraOf(MASTER_HERO_ID usual)
    {
        if (!Control.IsAppearBackClock) return usual;
        if (Hero.IsIdle()) return CAM_IDLE_HS_OA00;
        return Hero.IsMoving() ? CAM_MOVE_HS_OA00 : usual;
    }

    public override void Warp(Vector3 from)
    {
        bool isActing = Hero.IsHeroAction() || Hero.IsHeroActionAfter();
        if (Hero.IsVuvudiruStun() || !isActing || Vector3.Distance(from, Transform.Position) <= HatchDistance) return;
        string effect = $"fx_oa00_HA_start_{Control.CostumeNo:D2}";
        KyBattleFactory.CreateEffect(effect, from, Transform.Rotation, Vector3.One, selfManage: true);
    }
}
