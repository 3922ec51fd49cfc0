/*
 * Builds three lessons as sequences of steps, where each yielded stream is one step and the code
 * after it relies on that step being over. The level and deck lessons go through WhenInDeckEditor,
 * which loads the player's cards and decks, checks that the lesson can be played and only then
 * runs the steps under a touch block. The limit break lesson checks nothing beforehand and
 * switches the main UI off and on by itself. An Awaited has to be yielded before its Value is
 * read. The deck lesson depends on the card id that the card draw lesson saves.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main.Abatar.CardGacha;
using Main.Account.DeckEdit;
using Main.CacheData;
using Main.Common;
using static structure.TutorialId;
using static Vandrix.TEXT_ID_TUTORIAL;
using static Vandrix.TutorialWindowType;

namespace Vandrix;

// The lessons in the deck editor: a card gains a level, the drawn card goes into the deck, a card's limit is broken.
public sealed partial class KyTutorialManager
{
    /// <summary>
    /// The place in the change window whose card the player is led to swap for the drawn one.
    /// </summary>
    private const int ReplacedSlot = 3;
    private const string LimitBreakClip = "Rebirth_RewardRoot";

    public IObservable<Unit> PlayHome02CardLevelUpTutorial() => WhenInDeckEditor(CanLevelUpFirstCard, LevelUpSteps);

    /// <summary>
    /// The card is looked up a second time when the steps are made; the check just before has found
    /// it, which is why the value is taken without another test.
    /// </summary>
    public IObservable<Unit> PlayHome04DeckTutorial() =>
        WhenInDeckEditor(static () => DrawnCardToPutIn() is not null, block => DeckSteps(block, DrawnCardToPutIn()!.Value));

    public IObservable<Unit> PlayHomeLimitBrakeTutorial() => Chain.Of(LimitBreakSteps());

    public static IObservable<Unit> WaitCardBreakEffect() => GetCardInfoView()
        .SelectMany(static screen => Streams.FromRoutine<Unit>((observer, _) => WaitCardBreakEffectRoutine(observer, screen)));

    /// <summary>
    /// Gives its one value when the limit break clip no longer plays. The conditions are tested
    /// anew in each frame, so it also ends when the player is switched off, and at once when there
    /// is no effect or no such clip.
    /// </summary>
    public static IEnumerator WaitCardBreakEffectRoutine(IObserver<Unit> observer, CardInfoView screen)
    {
        SceneObject? flash = screen.LimitBreakingObject;
        ClipPlayer? player = flash == null ? null : flash.GetComponent<ClipPlayer>();
        while (player != null && player.IsActiveAndEnabled && player.IsPlaying && player[LimitBreakClip] is not null) yield return null;
        observer.OnNext(Unit.Default);
        observer.OnCompleted();
    }

    /// <summary>
    /// The user has to be loaded already; callers treat a missing deck as a lesson that cannot be
    /// played.
    /// </summary>
    private static structure.DeckInfo? MainDeck() => ObservableUserData.Deck.Get(ObservableUserData.User!.mainDeckNo);

    /// <summary>Without enough energy, or at its limit, the button that the lesson points at is locked.</summary>
    private static bool CanLevelUpFirstCard()
    {
        if (MainDeck() is not { } deck || ObservableUserData.Card.Get(deck.card1) is not { } card) return false;
        // Compares the level now with the level if all battle exp were spent on the card. With 100
        // exp on the card and 50 to spend, the level for 150 has to be higher than the one for
        // 100.
        return LevelOf(card.exp + ObservableUserData.User!.battleExp) > LevelOf(card.exp);

        int LevelOf(int exp) => KyMasterDataCardExp.Instance.GetLevelInfoByExp(card.cardId, card.count, exp, card.limitBreak).level;
    }

    /// <summary>None unless this player has drawn it, owns it and can still put it in.</summary>
    private static int? DrawnCardToPutIn()
    {
        // The id was stored by CardDrawSteps under the same user id, so another account on this
        // device does not get this player's card.
        if (KySave.LoadTutorialCard(ObservableUserData.User!.userId) is not { } id || MainDeck() is not { } deck) return null;
        bool isInDeck = id == deck.card1 || id == deck.card2 || id == deck.card3 || id == deck.card4;
        return ObservableUserData.Card.Get(id) is null || isInDeck ? null : id;
    }

    /// <summary>
    /// The check runs after the loads, since it reads what they fetch. The filter is reset first,
    /// as a filter left by the player could hide the card that the lesson points at. If the check
    /// fails, one value comes at once, so whatever follows goes on, and no progress is reported.
    /// </summary>
    private IObservable<Unit> WhenInDeckEditor(Func<bool> isPossible, Func<KyTutorialTouchBlock, IEnumerable<IObservable<Unit>>> steps) =>
        Together(
                ObservableUserData.GetCard(useCache: true),
                ObservableUserData.GetDeck(useCache: true),
                ObservableMasterData.Load<KyMasterDataCard>(),
                ObservableMasterData.Load<KyMasterDataCardExp>())
            .Do(static _ => ObservableUserData.CardFilter = new CardList.FilterInfo())
            .SelectMany(_ => isPossible() ? Blocked(steps) : Observable.Return(Unit.Default));

    private IEnumerable<IObservable<Unit>> LevelUpSteps(KyTutorialTouchBlock block)
    {
        // Reported before the player has done anything, so a lesson broken off later has been
        // reported all the same.
        yield return UpdateTutorialProgress(TUTORIAL_ID_HOME_02_CARD_LEVEL_UP);
        yield return Say(TX_TUTORIAL_LEVELUP_MESSAGE00);
        yield return LeadBelow(GetCardFooterButtonAsObservable(), block);
        yield return Streams.Frames(2);
        yield return LeadInList(GetFirstCardInDeckAsObservable(), block);
        yield return LeadInList(GetCurrentSelectedCardReinforceButton(), block);

        Awaited<CardInfoView> screen = new(GetCardInfoViewAsObservable());
        Awaited<Button> charge = new(GetCardLevelUpButtonAsObservable());
        yield return screen;
        yield return charge;
        Awaited<KyTutorialGuide> guide = GuideOn(charge.Value);
        Awaited<KyTutorialWindow> holdIt = Ask(Top, "", TX_TUTORIAL_LEVELUP_MESSAGE01);
        yield return guide;
        yield return holdIt;
        // The stream handed over is the screen's level-up event, not the press itself, as a press
        // that is let go too early changes nothing.
        yield return WaitForLongPress(charge.Value, block, screen.Value.onLevelUp.AsObservable(), GuideSizeNormal, null);
        yield return Streams.NextFrame();
        // The player may still be holding when the level rises. Ending the press here keeps the
        // button from counting as held while the next windows are up. The button must carry this
        // trigger.
        charge.Value.GetComponent<ObservableStraightPointerDownTrigger>()!.PointerUp();      // whatever finger or key holds it
        yield return Together(holdIt.Value.CloseAsObservable(), guide.Value.CloseAsObservable());

        yield return Say(TX_TUTORIAL_LEVELUP_MESSAGE02, TX_TUTORIAL_LEVELUP_MESSAGE03);
        yield return Say(TX_TUTORIAL_LEVELUP_MESSAGE04, TX_TUTORIAL_LEVELUP_MESSAGE05);
        yield return LeadBelow(GetCloseCommonButtonAsObservable(), block);
        yield return LeadBelow(GetHomeFooterButtonAsObservable(), block);
    }

    private IEnumerable<IObservable<Unit>> DeckSteps(KyTutorialTouchBlock block, int cardId)
    {
        yield return UpdateTutorialProgress(TUTORIAL_ID_HOME_04_DECK);
        yield return LeadBelow(GetCardFooterButtonAsObservable(), block);
        yield return Streams.Frames(2);
        // The list is scrolled before the card's button is pointed at, since the card may lie
        // anywhere in a long list.
        yield return ScrollToCardAsObservable(cardId);
        yield return LeadInList(GetCardButtonInCardListAsObservable(cardId), block);
        yield return LeadInList(GetCurrentSelectedCardChangeButton(), block);

        Awaited<Button> replaced = new(GetCardButtonInCardChangeWindowAtAsObservable(ReplacedSlot));
        yield return replaced;
        // Blocked before the window appears, so the player cannot choose a card during the two
        // seconds left for reading.
        BlockAll(block);
        Awaited<KyTutorialWindow> chooseIt = Ask(Bot, "", TX_TUTORIAL_CARD_MESSAGE06);
        yield return chooseIt;
        yield return Streams.Timer(2);
        yield return Chain.Of(PointWhileAsking(replaced.Value, chooseIt.Value, block));

        Awaited<Button> apply = new(GetApplyButtonInCardChangeWindowAsObservable());
        Awaited<KyTutorialWindow> keepIt = Ask(Top, "", TX_TUTORIAL_CARD_MESSAGE07);
        yield return apply;
        yield return keepIt;
        yield return Chain.Of(PointWhileAsking(apply.Value, keepIt.Value, block));

        yield return Say(TX_TUTORIAL_CARD_MESSAGE08, TX_TUTORIAL_CARD_MESSAGE09, TX_TUTORIAL_CARD_MESSAGE10);
        yield return LeadBelow(GetHomeFooterButtonAsObservable(), block);
    }

    private IEnumerable<IObservable<Unit>> LimitBreakSteps()
    {
        DisableMainUI();
        // The main UI comes back even if a step fails or the sequence is disposed halfway;
        // otherwise the player would be left with a dead screen.
        try
        {
            yield return Streams.NextFrame();
            // Elsewhere there is no effect to wait for, and asking for the card view could hold
            // the lesson up.
            if (Main.Common.MainContentViewManager.Instance.CurrentView is CardInfoView) yield return WaitCardBreakEffect();
            yield return ShowPage(Text(TX_TUTORIAL_CARDLIMITBREAK_TITLE), TX_TUTORIAL_CARDLIMITBREAK_MESSAGE01);
        }
        finally
        {
            EnableMainUI();
        }
    }
}
