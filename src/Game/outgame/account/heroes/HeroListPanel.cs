using Main.Common;
using Main.Util;

namespace Main.Account.Hero;

/// <summary>All heroes that are out, owned or not.</summary>
public sealed class HeroListPanel : CustomTileView<HeroListPanelComponent, HeroListPanelItem>;

public sealed class HeroListPanelItem
{
    public KyMasterDataHeroRecord hero = null!;

    /// <summary>None for a hero that the player lacks.</summary>
    public structure.HeroInfo? heroInfo;
    public bool isMain, isSelect;
}

/// <summary>One of them. Of a hero that the player lacks only the outline is seen.</summary>
public sealed class HeroListPanelComponent : CustomListViewItem<HeroListPanelItem>
{
    public Image imgHero = null!, imgTypeIcon = null!;
    public TextLabel m_name = null!;
    public Button btnSelect = null!;
    public SceneObject mainHero = null!, selected = null!, imgLock = null!;

    /// <summary>The cell's ground while the hero is the main one, and while it is locked.</summary>
    public SceneObject m_mainGround = null!, m_lockedGround = null!;
    public Color m_lockedColor;
    public HeroListView heroListView = null!;

    public Button SelectButton => btnSelect;

    public override void SetData(HeroListPanelItem item)
    {
        Item = item;
        bool isLocked = item.heroInfo is null;
        disposables.Add(imgHero.ShowLoaded(item.hero.UiThumbnail()));
        disposables.Add(imgTypeIcon.ShowLoaded(item.hero.UiIcon()));
        imgHero.Color = isLocked ? m_lockedColor : Color.White;
        m_name.Text = item.hero.ShortName;
        mainHero.SetActive(item.isMain);
        m_mainGround.SetActive(item.isMain);
        selected.SetActive(item.isSelect);
        imgLock.SetActive(isLocked);
        m_lockedGround.SetActive(isLocked);
    }

    protected override void StartStep() => btnSelect.Click.Add(() =>
    {
        if (Item.isMain) return;
        if (Item.heroInfo is null) HeroListView.OpenIllustration(Item.hero, isFromList: true);
        else
        {
            HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_TAP00);
            heroListView.SelectHero(Item.hero.Id);
        }
    });
}
