using Main.CacheData;
using Main.Common;

namespace Main.Battle.Rank;

/// <summary>A member of an arena room's team, or a place that waits for one.</summary>
public sealed class FriendDeckListComponent : FixedListPanelComponent<FriendDeckListItem>
{
    public TextLabel txtUserName = null!;
    public Image imgUserIcon = null!, imgUserRank = null!, imgHero = null!;

    /// <summary>Its parent holds all that tells of the member.</summary>
    public TextLabel txtHeroName = null!;
    public Image imgHeroType = null!;
    public SceneObject imgWaiting = null!;

    public override void SetData(FriendDeckListItem item)
    {
        Item = item;
        imgWaiting.SetActive(item.waiting);
        txtHeroName.Transform.Parent!.SceneObject.SetActive(!item.waiting);
        if (item.waiting) return;
        structure.User? user = item.frendDeck.user;
        KyMasterDataHeroRecord hero = HeroOf(item.frendDeck);
        txtUserName.Text = user.Name();
        txtHeroName.Text = hero.Name;
        disposables.Add(imgUserIcon.ShowLoaded(user.IconPath()));
        disposables.Add(imgUserRank.ShowLoaded(user?.battleRank.RankPath()));
        disposables.Add(imgHero.ShowLoaded(hero.UiManMenu()));
        disposables.Add(imgHeroType.ShowLoaded(hero.UiIcon()));
    }

    /// <summary>The stand-in for a hero that this client does not know.</summary>
    internal static KyMasterDataHeroRecord HeroOf(structure.FriendDeckInfo member) =>
        KyMasterDataHero.GetById(member.heroInfo?.heroId ?? 0) ?? KyMasterDataHero.GetById(KyMasterDataHero.FAIL_SAFE_HERO_ID)!;
}
