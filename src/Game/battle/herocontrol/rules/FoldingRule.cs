namespace Vandrix;

/// <summary>Her folding rule, on which the hero slides along the chalk line. Unfolded it is too long for that, and sweeps instead.</summary>
public sealed class FoldingRule : HeroRule
{
    public override void Forget(Moment moment)
    {
        if (moment != Moment.Form) return;
        bool isUnfolded = Hero.param_mode_change != 0;
        HugsWalls = isUnfolded ? Deeds.Action : Deeds.Always;
        LiftsFeet = isUnfolded ? Deeds.None : Deeds.Special;
    }
}
