namespace Vandrix;

/// <summary>Who has never fallen in the match wins in another way.</summary>
public sealed class UnbeatenRule : HeroRule
{
    public override bool WinsOtherwise(int rank) => rank == 1 && Control.BattlePlayer.GetDeathCount() == 0;
}
