using Main.Common;

namespace Main.Account.Analyze;

/// <summary>A list of heroes' names. No screen fills it.</summary>
public sealed class HeroListPanel : CustomListView<HeroListPanelComponent, HeroListPanelItem>;

/// <summary>One of its heroes.</summary>
public sealed record HeroListPanelItem(KyMasterDataHeroRecord hero);

/// <summary>Its row.</summary>
public sealed class HeroListPanelComponent : CustomListViewItem<HeroListPanelItem>
{
    public TextLabel txtName = null!;

    public override void SetData(HeroListPanelItem item)
    {
        Item = item;
        txtName.Text = item.hero.Name;
    }
}
