using System.Reactive;
using System.Reactive.Linq;
using static Vandrix.TEXT_ID_TUTORIAL;

namespace Vandrix;

// A page or two that a screen shows when it is used for the first time.
public sealed partial class KyTutorialManager
{
    /// <summary>
    /// For a screen that goes on meanwhile. The introduction ends with it, and is shown again if it could not be recorded.
    /// </summary>
    public static void Introduce(structure.TutorialId feature, Component screen) => Instance
        .PlayTutorialAsObservable(feature, skipIfPlayed: true, isUpdateProgress: true)
        .Subscribe(static _ => { }, static _ => { })
        .BindTo(screen);

    public IObservable<Unit> PlayHomeBattleArenaTutorial() => Chain.Of(
    [
        ShowPage(Text(TX_TUTORIAL_ARENA_TITLE), TX_TUTORIAL_ARENA_MESSAGE00),
        ShowPage(Text(TX_TUTORIAL_ARENA_TITLE), TX_TUTORIAL_ARENA_MESSAGE01),
    ]);

    public IObservable<Unit> PlayHomeChallengeBattleTutorial() =>
        ShowPage(Text(TX_TUTORIAL_CHALLENGE_TITLE), TX_TUTORIAL_CHALLENGE_MESSAGE01);

    public IObservable<Unit> PlayHomePresentBoxTutorial() => ShowPage(Text(TX_TUTORIAL_PRESENT_TITLE), TX_TUTORIAL_PRESENT_MESSAGE01);

    public IObservable<Unit> PlayHomeMissionTutorial() => ShowPage(Text(TX_TUTORIAL_MISSION_TITLE), TX_TUTORIAL_MISSION_MESSAGE01);

    public IObservable<Unit> PlayHomeHeroTicketTutorial() => ShowPage(Text(TX_TUTORIAL_HEROTICKET_TITLE), TX_TUTORIAL_HEROTICKET_MESSAGE01);

    public IObservable<Unit> PlayHomeHeroCustomTutorial() => ShowPage(Text(TX_TUTORIAL_HEROCUSTOM_TITLE), TX_TUTORIAL_HEROCUSTOM_MESSAGE01);

    public IObservable<Unit> PlayHomeCompetitionTutorial() =>
        ShowPage(Text(TX_TUTORIAL_COMPETITION_TITLE), TX_TUTORIAL_COMPETITION_MESSAGE01, Text(TX_TUTORIAL_COMPETITION_IMAGE00));

    public IObservable<Unit> PlayHomeBattl2On2Tutorial() =>
        ShowPage(Text(TX_TUTORIAL_BATTLE_20N2_TITLE), TX_TUTORIAL_BATTLE_20N2_MESSAGE01, Text(TX_TUTORIAL_BATTLE_20N2_IMAGE00));

    public IObservable<Unit> PlayHomeHeroRankingTutorial() =>
        ShowPage(Text(TX_TUTORIAL_HERO_RANKING_TITLE), TX_TUTORIAL_HERO_RANKING_MESSAGE01);
}
