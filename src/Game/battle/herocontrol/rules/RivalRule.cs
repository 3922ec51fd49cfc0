namespace Vandrix;

/// <summary>He enjoys it more to have won against his old rival.</summary>
public sealed class RivalRule : HeroRule
{
    public MASTER_HERO_ID Rival;

    public override bool WinsOtherwise(int rank) => rank == 1 && KyBattleController.GetAllPlayer().Exists(IsBeatenRival);

    public override void Win(int rank)
    {
        if (Control.OtherWinAnimation) Control.Gaze.EnableIK(false);
    }

    private bool IsBeatenRival(KyBattleHeroControl other) => other.Is(Rival) && other.Hero.GroupId != Hero.GroupId;
}
