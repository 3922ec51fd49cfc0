/*
 * Leads the player through a first card draw and a first hero draw. Each lesson asks whether its
 * draw is on sale and still unused, and otherwise gives one value at once without any step. The
 * steps lead to the draw button, hand the screen over in BeginReveal until the player starts the
 * reveal, wait for the sequence to finish and then lead on through the results. The result of the
 * draw is read from MainViewArgs as soon as the reveal's button is there. The card's id is saved
 * for the deck lesson, while the hero's id is only passed on to MeetHero.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using static structure.TutorialId;
using static Vandrix.TEXT_ID_TUTORIAL;
using static Vandrix.TutorialWindowType;

namespace Vandrix;

// The first draw of a card, and of a hero. Both are the screen's ordinary draws, which the lesson only leads to.
public sealed partial class KyTutorialManager
{
    /// <summary>
    /// One record holds both ids: param1 is the card draw and param2 the hero draw. Callers cast
    /// them to int.
    /// </summary>
    private static KyMasterDataAllRecord Draws => KyMasterDataAll.GetRequired(vdx_Param_All_ID.TUTORIAL_GACHA_ID);

    /// <summary>It is on sale, and the player has never drawn it.</summary>
    public static IObservable<bool> IsCardGachaAvailable(int gachaId) =>
        Together(ObservableMasterData.Load<KyMasterDataCardGacha>(), ObservableUserData.GetCardGacha(useCache: false)).Select(_ =>
            KyMasterDataCardGacha.GetRecordById(gachaId)?.IsOnSale() == true
            && ObservableUserData.CardGacha.Get(gachaId) is null or { total_count: 0 });

    /// <inheritdoc cref="IsCardGachaAvailable"/>
    public static IObservable<bool> IsHeroGachaAvailable(int gachaId) =>
        Together(ObservableMasterData.Load<KyMasterDataHeroGacha>(), ObservableUserData.GetHeroGacha(useCache: false)).Select(_ =>
            KyMasterDataHeroGacha.GetRecordById(gachaId)?.IsOnSale() == true
            && ObservableUserData.HeroGacha.Get(gachaId) is null or { total_count: 0 });

    /// <summary>
    /// The answer uses freshly fetched draw counts, not cached ones. A player without a record for
    /// this draw counts as never having drawn, but a draw missing from the master data counts as
    /// not available.
    /// </summary>
    public IObservable<Unit> PlayHome03CardGachaTutorial() => IsCardGachaAvailable((int)Draws.param1)
        .SelectMany(isAvailable => isAvailable ? Blocked(CardDrawSteps) : Observable.Return(Unit.Default));

    public IObservable<Unit> PlayHome05HeroGachaTutorial() => IsHeroGachaAvailable((int)Draws.param2)
        .SelectMany(isAvailable => isAvailable ? Blocked(HeroDrawSteps) : Observable.Return(Unit.Default));

    /// <summary>The whole screen can be touched, until the player has begun the reveal.</summary>
    private IEnumerable<IObservable<Unit>> BeginReveal(TEXT_ID_TUTORIAL text, IObservable<KyTutorialUIObject> showHand,
        IObservable<Unit> begun, KyTutorialTouchBlock block)
    {
        Awaited<KyTutorialWindow> window = Ask(Top, "", text);
        Awaited<KyTutorialUIObject> hand = new(showHand);
        yield return window;
        yield return hand;
        // Opened only now, right before the step that waits for the gesture, so that the player
        // cannot make it while the window and hand are still coming.
        block.BlockMode = TutorialTouchBlockMode.None;
        EnableMainUI();
        yield return begun;
        // Locked again as soon as the reveal has begun, so no stray touch reaches the screen while
        // it plays.
        DisableMainUI();
        BlockAll(block);
        // The hand's closing is not waited for; only the window's is.
        hand.Value.Close();
        yield return window.Value.CloseAsObservable();
    }

    private IEnumerable<IObservable<Unit>> CardDrawSteps(KyTutorialTouchBlock block)
    {
        yield return Say(TX_TUTORIAL_CARD_MESSAGE00, TX_TUTORIAL_CARD_MESSAGE01, TX_TUTORIAL_CARD_MESSAGE02);
        yield return LeadBelow(GetGachaFooterButtonAsObservable(), block);
        yield return Streams.Frames(2);
        // The progress is passed along with the tap on the draw button, unlike in the level and
        // deck lessons, which report it first. A player who leaves before drawing has therefore
        // not used the lesson up.
        yield return LeadInList(GetTutorialCardGachaButtonAsObservable((int)Draws.param1), block,
            after: UpdateTutorialProgress(TUTORIAL_ID_HOME_03_CARD_GACHA));

        Awaited<SwipeButton> pack = new(GetCardGachaSwipeButtonAsObservable());
        yield return pack;
        // Takes the last card of the result, which must not be empty. It is saved before the
        // reveal, so leaving during the animation does not lose it; DrawnCardToPutIn reads it
        // later.
        KySave.SaveTutorialCard(ObservableUserData.User!.userId, MainViewArgs.Instance.ResPlayCardGacha!.forEffect[^1].cardId);
        yield return Streams.Timer(1);
        // Placed once and then let go: a hand that kept its target would follow the pack in each
        // frame as the player swipes it.
        IObservable<KyTutorialUIObject> hand = ShowSwipeAsObservable().Do(shown => shown.SetTargetPositionOnce(RectOf(pack.Value)));
        yield return Chain.Of(BeginReveal(TX_TUTORIAL_CARD_MESSAGE03, hand, pack.Value.OnSwipeAsObservable(), block));
        // The sequence is found by its object's name, so it must exist under that name by now. Its
        // end is awaited before the result's button is looked for.
        yield return GetComponentFromObjectName<CardGachaSequence>("SingleCardGachaSequence")!.sequenceComponeteSubject;

        Awaited<Button> next = new(GetCardGachaResultNextButtonAsObservable());
        yield return next;
        yield return Streams.Timer(0.3f);
        yield return WaitForTap(next.Value, block, GuideSizeNormal, null, reverseTapScaleY: true);
        yield return Streams.Timer(0.5f);
        yield return Say(TX_TUTORIAL_CARD_MESSAGE04, TX_TUTORIAL_CARD_MESSAGE05);
        yield return LeadBelow(GetCardGachaResultCloseButtonAsObservable(), block);
    }

    private IEnumerable<IObservable<Unit>> HeroDrawSteps(KyTutorialTouchBlock block)
    {
        yield return Say(TX_TUTORIAL_HERO_MESSAGE00, TX_TUTORIAL_HERO_MESSAGE01, TX_TUTORIAL_HERO_MESSAGE02);
        yield return LeadBelow(GetGachaFooterButtonAsObservable(), block);
        yield return LeadInList(GetChangeGachaToHeroButtonAsObservable(), block);
        yield return Streams.Frames(2);
        yield return LeadInList(GetTutorialHeroGachaButtonAsObservable((int)Draws.param2), block,
            after: UpdateTutorialProgress(TUTORIAL_ID_HOME_05_HERO_GACHA));

        Awaited<Button> call = new(GetHeroGachaScreenButtonAsObservable());
        yield return call;
        // The last hero of the result is the one that MeetHero later looks for in the list.
        int heroId = MainViewArgs.Instance.ResPlayHeroGacha!.forEffect[^1].heroId;
        yield return Streams.Timer(1);
        yield return Chain.Of(RevealHeroUnskipped(call.Value, block));
        yield return Say(TX_TUTORIAL_HERO_MESSAGE04, TX_TUTORIAL_HERO_MESSAGE05);
        yield return LeadBelow(GetHeroGachResultBackButtonAsObservable(), block);
        yield return Streams.Timer(0.5f);

        Awaited<Button> takeMedal = new(GetHeroMedalResultCloseButtonAsObservable());
        yield return takeMedal;
        // Nothing but a dialog can be touched for the two seconds in which the medal is shown, so
        // it is not closed before the guide points at the button.
        BlockAll(block);
        yield return Streams.Timer(2);
        yield return ShowGuideAndWaitForTap(takeMedal.Value, block, GuideSizeNormal, Streams.Timer(0.1f), reverseTapScaleY: true);
        yield return Chain.Of(MeetHero(heroId, block));
    }

    private IEnumerable<IObservable<Unit>> RevealHeroUnskipped(Button call, KyTutorialTouchBlock block)
    {
        HeroGachaSequence reveal = GetComponentFromObjectName<HeroGachaSequence>("HeroGachaSequence")!;
        // The old state is kept and put back, rather than simply switching the skip button on,
        // because it may have been off before the lesson.
        bool couldBeSkipped = reveal.IsSkipButtonEnabled;
        reveal.IsSkipButtonEnabled = false;
        try
        {
            yield return Chain.Of(BeginReveal(TX_TUTORIAL_HERO_MESSAGE03, ShowTapAsObservable(), call.Click.AsObservable(), block));
            // Waited for inside the try, so that skipping stays off until the reveal is over and
            // not just until it starts.
            yield return reveal.sequenceComponeteSubject;
        }
        finally
        {
            reveal.IsSkipButtonEnabled = couldBeSkipped;
        }
    }

    private IEnumerable<IObservable<Unit>> MeetHero(int heroId, KyTutorialTouchBlock block)
    {
        yield return LeadBelow(GetHomeFooterButtonAsObservable(), block);
        yield return Streams.Timer(0.3f);
        yield return Say(TX_TUTORIAL_HERO_MESSAGE06);
        yield return LeadBelow(GetHeroFooterButton(), block);
        yield return Say(TX_TUTORIAL_HERO_MESSAGE07);
        // The list is scrolled to the drawn hero, whose place depends on what else the player
        // owns.
        yield return LeadInList(GetHeroButtonAndScrollInHeroListPanel(heroId), block);
        yield return Say(TX_TUTORIAL_HERO_MESSAGE08, TX_TUTORIAL_HERO_MESSAGE09);
        yield return LeadBelow(GetHomeFooterButtonAsObservable(), block);
        yield return Streams.Timer(0.3f);
        yield return Say(TX_TUTORIAL_HERO_MESSAGE10, TX_TUTORIAL_HERO_MESSAGE11, TX_TUTORIAL_HERO_MESSAGE12);
    }
}
