/*
 * Draws one place of a custom room's team from its FriendDeckListItem. A waiting place shows its
 * mark and nothing else; a taken one shows name, level, team change marks, hero and warnings.
 * FriendDeckListPanel calls SetData again for a place when a member is put into it.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Battle.Custom;

/// <summary>A member of a custom room, or a place that waits for one.</summary>
public sealed class FriendDeckListComponent : FixedListPanelComponent<FriendDeckListItem>
{
    public TextLabel txtUserName = null!, txtUserLevel = null!;
    public Image imgUserRank = null!, imgHero = null!, imgHeroType = null!;

    /// <summary>Its parent holds all that tells of the member.</summary>
    public SceneObject imgSelect = null!;
    public SceneObject imgWaiting = null!, imgChange = null!, imgImage = null!, imgQuestion = null!;
    /// <summary>
    /// In this order: same role, same card, same hero, as GetFriendDeckWarningInfo fills them.
    /// </summary>
    public Tweener imgWarning207 = null!, imgWarning208 = null!, imgWarning209 = null!;

    public override void SetData(FriendDeckListItem item)
    {
        Item = item;
        imgWaiting.SetActive(item.waiting);
        ShowParent(imgSelect.Transform, !item.waiting);
        // A waiting item has no member to read, and its details are hidden with the parent above.
        if (item.waiting) return;
        structure.User? user = item.frendDeck.user;
        txtUserName.Text = user.Name();
        txtUserLevel.Text = $"{user.Level()}";
        imgSelect.SetActive(item.isSelect);
        imgChange.SetActive(item.isChange);
        ShowHero(item);
        Warn(imgWarning207, item.warning.isWarning207);
        Warn(imgWarning208, item.warning.isWarning208);
        Warn(imgWarning209, item.warning.isWarning209);
    }

    /// <summary>
    /// Switches the parent, so the child needs one; a mark's frame goes with it.
    /// </summary>
    private static void ShowParent(Transform child, bool isShown) => child.Parent!.SceneObject.SetActive(isShown);

    /// <summary>From its start, so that all warnings blink in step.</summary>
    private static void Warn(Tweener mark, bool isWarned)
    {
        ShowParent(mark.Transform, isWarned);
        mark.PlayFromStart();
    }

    private void ShowHero(FriendDeckListItem item)
    {
        bool isShown = !item.isHideInfo;
        imgHero.SceneObject.SetActive(isShown);
        ShowParent(imgUserRank.Transform, isShown);
        ShowParent(imgHeroType.Transform, isShown);
        imgQuestion.SetActive(!isShown);
        imgImage.SetActive(isShown && item.isImage);
        if (item.heroImageScale is { } scale) imgHero.Transform.LocalScale = scale;
        // Leaves before the loads, so a hidden member's rank and hero pictures are not requested.
        if (!isShown) return;
        KyMasterDataHeroRecord hero = Rank.FriendDeckListComponent.HeroOf(item.frendDeck);
        disposables.Add(imgUserRank.ShowLoaded(item.frendDeck.user?.battleRank.RankPath()));
        disposables.Add(imgHero.ShowLoaded(hero.UiManMenu()));
        disposables.Add(imgHeroType.ShowLoaded(hero.UiIcon()));
    }
}
