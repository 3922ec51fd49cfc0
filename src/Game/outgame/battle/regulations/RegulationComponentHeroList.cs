using Main.Common;

namespace Main.Battle.Common;

/// <summary>The heroes that a rule bars, or could.</summary>
public sealed class RegulationComponentHeroList : FixedListPanel<RegulationComponentHeroListComponent, RegulationComponentHeroItem>;

/// <summary>A hero, and whether it is barred.</summary>
public sealed class RegulationComponentHeroItem
{
    public int heroId;
    public bool selected;
}
