/*
 * Lists the heroes of the master data and keeps one marked. SetData starts with the player's main
 * hero; SelectHero moves the mark and writes the choice to the screens' arguments.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Battle.Rank;

/// <summary>All heroes with their values, of which one is chosen.</summary>
public sealed class HeroListPanel : CustomListView<HeroListPanelComponent, HeroListPanelItem>
{
    private int heroId;

    public void SetData()
    {
        heroId = ObservableUserData.User!.mainHeroId;
        // The rows are made once the master data has loaded, and the id to mark is read from the
        // field at that moment.
        ObservableMasterData.Load<KyMasterDataHero>().Subscribe(_ => DataSource = new(
            KyMasterDataHero.GetRecordList().Select(hero => new HeroListPanelItem(hero) { selected = hero.id == heroId }))).BindTo(this);
    }

    public void SelectHero(int heroId)
    {
        this.heroId = heroId;
        MainViewArgs.Instance.HeroId = heroId;
        foreach (HeroListPanelItem item in DataSource) item.selected = item.record.id == heroId;
        UpdateItems();
    }
}

/// <summary>A hero's row.</summary>
public sealed class HeroListPanelItem(KyMasterDataHeroRecord record)
{
    public readonly KyMasterDataHeroRecord record = record;
    public bool selected, interactable = true;
}
