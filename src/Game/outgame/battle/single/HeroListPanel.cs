using Main.Common;

namespace Main.Battle.Single;

/// <summary>The heroes that are out, as tiles.</summary>
public sealed class HeroListPanel : CustomTileView<HeroListPanelComponent, HeroListPanelItem>
{
    public void SetData() =>
        DataSource = new(KyMasterDataHero.GetRecordListForDisplay().Select(static hero => new HeroListPanelItem(hero, interactable: true)));
}

/// <summary>A hero's tile.</summary>
public sealed record HeroListPanelItem(KyMasterDataHeroRecord record, bool interactable);
