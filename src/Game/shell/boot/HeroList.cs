/*
 * Gives each hero record a row through Fill; ShowChosen then refreshes the rows, so that their
 * marks follow the present choice, and scrolls to the hero's position.
 */
using Main.Common;

namespace Boot;

public sealed class HeroItem
{
    public required KyMasterDataHeroRecord hero;
}

/// <summary>All heroes, to pick one.</summary>
public sealed class HeroList : CustomListView<HeroComponent, HeroItem>
{
    public void Fill() =>
        DataSource = new ObservableList<HeroItem>(KyMasterDataHero.GetRecordList().Select(static hero => new HeroItem { hero = hero }));

    public void ShowChosen(int heroId)
    {
        UpdateItems();
        ScrollTo(DataSource.ToList().FindIndex(item => item.hero.id == heroId));
    }
}
