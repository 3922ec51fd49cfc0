using System.Reactive;
using System.Reactive.Linq;
using Main.Abatar.CardGacha;
using Main.Account.DeckEdit;
using Main.Account.Hero;
using Main.Common;
using Main.Sns;
using Main.Windows;
using HeroGachaList = Main.Abatar.HeroGacha.GachaList;

namespace Vandrix;

// Where the lessons at home find what they point at. Each finder waits until its target is shown.
public sealed partial class KyTutorialManager
{
    private const string NewsPath = MainUiPath + "/SNSViewRoot/", WindowsPath = MainUiPath + "/Windows/";
    private const string FooterPath = MainUiPath + "/Buttons/FooterRoot/Buttons/Buttons/";
    private const string AccountPath = MainUiPath + "/Contents/MenuAccountRoot/", GachaPath = MainUiPath + "/Contents/MenuAbatarRoot/";
    private const string CardListPath = AccountPath + "MenuCard/SceneObject/BodyWindow/CardRoot/ListView";
    private const string DeckPanelPath = CardListPath + "/ScrollRect/ViewPort/Content/DeckInfoPanel/DeckInfoPanel/";
    private const string CardChangePath = WindowsPath + "ChangeDeckCard/Contents/Window/";

    // Footer and boxes

    public static IObservable<Button> GetHomeFooterButtonAsObservable() => Find<Button>(FooterPath + "ButtonHome");
    public static IObservable<Button> GetHeroFooterButton() => Find<Button>(FooterPath + "ButtonHero");
    public static IObservable<Button> GetCardFooterButtonAsObservable() => Find<Button>(FooterPath + "ButtonCard");
    public static IObservable<Button> GetGachaFooterButtonAsObservable() => Find<Button>(FooterPath + "ButtonGacha");

    public static IObservable<Button> GetCloseCommonButtonAsObservable() =>
        Find<Button>(MainUiPath + "/Contents/MenuCloseButtons/OneHierarchy/ButtonClose/ButtonClose");

    public static IObservable<Button> GetTimeRewardButton() =>
        Find(NewsPath + "SNSMenu/SNSViewButton", static (SNSButtonManager buttons) => buttons.TimeReward.m_Button);

    public static IObservable<TimeRewardComponent> GetTimeRewardComponent() =>
        Find(NewsPath + "MenuTimeReward", static (TimeRewardListView list) =>
            Array.Find(list.m_Contents.m_slots, static slot => slot.Item?.obtainBy == structure.TimeReward.ObtainBy.Tutorial));

    public static IObservable<Button> GetChipRewardCloseButtonAsObservable() =>
        Find<Button>(WindowsPath + "TimeRewardCardGet/Contents/Window/Info00/ButtonRoot/Button/Image");

    private static Button? GetLevelUpButton() =>
        GetComponentFromChildOfObjectAt<Button>(WindowsPath + "LvUpRewardGet/Contents/Window/Buttons", 0);

    // Decks and cards

    public static IObservable<Button> GetFirstCardInDeckAsObservable() => Find(DeckPanelPath + "CardListRoot", static (DeckCardList deck) =>
        deck.Components is [{ Item: >= 1 } first, _, _, _, ..] ? first.btnSelect : null);

    public static IObservable<Button> GetCurrentSelectedCardReinforceButton() =>
        Find<Button>(DeckPanelPath + "CardEditWindow/CardInfo/ParamWindow/CardEditButton");

    public static IObservable<Button> GetCurrentSelectedCardChangeButton() => Find(CardListPath, static (CardList list) => list
        .GetVisibleComponents()
        .Select(static row => row.CardEditWindow)
        .Where(static window => window != null && window.Transform.LocalScale.Y > 0.5f)
        .Select(static window => window.btnChangeCard)
        .FirstOrDefault());

    public static IObservable<CardList> GetDeckCardListAsObservable() => Find<CardList>(CardListPath);

    public static IObservable<Unit> ScrollToCardAsObservable(int cardId) =>
        GetDeckCardListAsObservable().SelectMany(list => Streams.Frames(2).Do(_ => list.ScrollToCardRowWithoutClick(cardId)));

    public static IObservable<Button> GetCardButtonInCardListAsObservable(int cardId) => Find(CardListPath, (CardList list) => list
        .GetVisibleComponents()
        .SelectMany(static row => row.GetComponentsInChildren<CardListCell>())
        .Where(cell => cell.CardId == cardId)
        .Select(static cell => cell.btnSelect)
        .FirstOrDefault());

    public static IObservable<Button> GetCardButtonInCardChangeWindowAtAsObservable(int index) =>
        Find(CardChangePath + "DeckInfoPanel/DeckWindow/CardListRoot", (ChangeDeckCard_CardList deck) =>
            index < deck.Components.Count ? deck.Components[index].btnSelect : null);

    public static IObservable<Button> GetApplyButtonInCardChangeWindowAsObservable() =>
        Find<Button>(CardChangePath + "ButtonRoot/ButtonSubmit");

    public static IObservable<CardInfoView> GetCardInfoViewAsObservable() => Find<CardInfoView>(AccountPath + "MenuCardSpecRoot");

    public static IObservable<CardInfoView> GetCardInfoView() => GetCardInfoViewAsObservable();

    public static IObservable<Button> GetCardLevelUpButtonAsObservable() =>
        Find<Button>(AccountPath + "MenuCardSpecRoot/InfoRoot00/InfoPanel/ButtonRoot/LvUPButton");

    // Draws

    public static IObservable<Button> GetTutorialCardGachaButtonAsObservable(int gachaId) =>
        Find(GachaPath + "MenuGacha/CardGachaList/Content/GachaList", (GachaList list) =>
            list.Components.Where(draw => draw.Item?.gachaId == gachaId).Select(static draw => draw.btnPlay1).FirstOrDefault());

    public static IObservable<Button> GetTutorialHeroGachaButtonAsObservable(int gachaId) =>
        Find(GachaPath + "MenuGacha/HeroGachaList/Content/GachaList", (HeroGachaList list) =>
            list.Components.Where(draw => draw.Item?.gachaId == gachaId).Select(static draw => draw.btnPlay1).FirstOrDefault());

    public static IObservable<SwipeButton> GetCardGachaSwipeButtonAsObservable() =>
        Find<SwipeButton>(GachaPath + "SingleGachaStartRoot/CardButtonRoot/CardButton00");

    public static IObservable<Button> GetCardGachaResultNextButtonAsObservable() =>
        Find<Button>(GachaPath + "GachaCardViewRoot/NextButton");

    public static IObservable<Button> GetCardGachaResultCloseButtonAsObservable() => GetCloseCommonButtonAsObservable();

    public static IObservable<Button> GetChangeGachaToHeroButtonAsObservable() => Find<Button>(GachaPath + "MenuGacha/Buttons/HeroButton");

    public static IObservable<Button> GetHeroGachaScreenButtonAsObservable() =>
        Find<Button>(GachaPath + "HeroGachaStartRoot/CardButtonRoot/Window");

    public static IObservable<Button> GetHeroGachResultBackButtonAsObservable() =>
        Find<Button>(GachaPath + "HeroGachaResultRoot/ButtonReturn");

    public static IObservable<Button> GetHeroMedalResultCloseButtonAsObservable() =>
        Find<Button>(WindowsPath + "SimpleRewardGet/Contents/Window/RewardRoot/Button/ButtonClose");

    /// <summary>Scrolls first: a hero far down the list has no tile until then.</summary>
    public static IObservable<Button> GetHeroButtonAndScrollInHeroListPanel(int heroId) =>
        Find(AccountPath + "MenuHero/HeroList", (HeroListPanel list) =>
        {
            int index = list.DataSource.ToList().FindIndex(item => item.heroInfo?.heroId == heroId);
            if (index >= 0) list.ScrollTo(index);
            return list.GetVisibleComponents().Where(tile => tile.Index == index).Select(static tile => tile.btnSelect).FirstOrDefault();
        });

    private static IObservable<T> Find<T>(string path) where T : Component => GetComponentFromObjectNameAsObservable<T>(path);

    private static IObservable<T> Find<TOwner, T>(string path, Func<TOwner, T?> pick) where TOwner : Component where T : Component =>
        GetComponentFromObjectNameAsObservable(path, found => found.TryGetComponent(out TOwner? owner) ? pick(owner) : null);
}
