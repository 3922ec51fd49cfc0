namespace Vandrix;

/// <summary>Her folding rule, with which she slides along the chalk line. Unfolded it sweeps instead.</summary>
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
