/*
 * Plays a lesson by its TutorialId and keeps the record of finished ones in step with the server.
 * PlayTutorialAsObservable loads the data, has LessonOf turn the id into a stream, plays it and
 * reports it if asked; PlayAllHomeTutorial sends the home ids through that same method. The record
 * is KyGameStatus.Instance.tutorials, which Keep replaces with the server's answer and IsFinished
 * reads. Both iterators here run in a Chain, so their finally blocks restore the lesson count and
 * the main UI also after an error or a dropped subscription.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main;
using Main.CacheData;
using Network.WebSocket;
using structure;
using static structure.TutorialId;

namespace Vandrix;

/// <summary>Plays the lessons, and knows which of them the player has had.</summary>
public sealed partial class KyTutorialManager : Component
{
    private const string MainUiPath = "MainUIRoot/Centor";

    /// <summary>
    /// Played in this order. HomeSequence also checks it to see whether anything is left to do, so
    /// an id added here starts the sequence again for players who lack it.
    /// </summary>
    private static readonly TutorialId[] s_homeSequence =
    [
        TUTORIAL_ID_HOME_00_PUSH_NOTIFICATION, TUTORIAL_ID_HOME_01_CHIP, TUTORIAL_ID_HOME_02_CARD_LEVEL_UP, TUTORIAL_ID_HOME_03_CARD_GACHA,
        TUTORIAL_ID_HOME_04_DECK, TUTORIAL_ID_HOME_05_HERO_GACHA, TUTORIAL_ID_HOME_99_COMPLETE,
    ];

    private static KyTutorialManager? instance;
    /// <summary>
    /// A count, not a flag, so that lessons may overlap: when one of two ends, it goes from 2 to 1
    /// and IsPlaying stays true.
    /// </summary>
    private int m_lessonsUnderWay;

    /// <summary>What the battle's skip button does.</summary>
    [NotInTemplate] public Action SkipBattleTutorial = static () => { };

    /// <summary>Comes into being at its first use, and outlives scenes.</summary>
    public static KyTutorialManager Instance
    {
        get
        {
            if (instance != null) return instance;
            var holder = new SceneObject("TutorialManager");
            holder.KeepAcrossScenes();
            return instance = holder.AddComponent<KyTutorialManager>();
        }
    }

    /// <summary>A lesson or the page on a feature is under way, also between two of its windows.</summary>
    public bool IsPlaying => m_lessonsUnderWay > 0;

    /// <summary>The lessons of the first visit at home lead the player now.</summary>
    public bool IsInHomeSequence { get; private set; }

    public static bool IsFinished(TutorialId id) => KyGameStatus.Instance.tutorials.Contains((int)id);

    /// <summary>Asks at once.</summary>
    public static IObservable<Unit> GetTutorialProgress() =>
        ObservableSocket.Request(new message.ReqGetTutorial()).Select(static answer => Keep(answer.tutorialId));

    /// <summary>Tells the server, unless it knows of them all.</summary>
    public static IObservable<Unit> UpdateTutorialProgress(params TutorialId[] tutorialIds) => Observable.Defer(() =>
    {
        // Checked at subscription, against the record of that moment. It holds for an empty list
        // too, which therefore sends nothing. With one of two ids finished, the request goes out
        // and carries both.
        if (tutorialIds.All(IsFinished)) return Observable.Return(Unit.Default);
        var request = new message.ReqSetTutorial();
        request.tutorialId.AddRange(tutorialIds.Select(static id => (int)id));
        return ObservableSocket.Request(request).Select(static answer => Keep(answer.tutorialId));
    });

    public static void DisableMainUI() => SwitchMainUI(false);

    public static void EnableMainUI() => SwitchMainUI(true);

    public IObservable<Unit> PlayTutorialAsObservable(TutorialId tutorialId, bool skipIfPlayed, bool isUpdateProgress)
    {
        return Chain.Of(Steps());

        IEnumerable<IObservable<Unit>> Steps()
        {
            // A skipped lesson still gives one value and completes, as Chain does at an iterator's
            // end, so the caller goes on as after a played one.
            if (skipIfPlayed && IsFinished(tutorialId)) yield break;
            m_lessonsUnderWay++;
            try
            {
                // Must come before LessonOf: Lecture looks up its header as soon as it is called,
                // not when it is played.
                yield return Together(ObservableMasterData.Load<KyMasterDataAll>(), ObservableMasterData.LoadText(TEXT_GROUP_INDEX.TUTORIAL));
                if (LessonOf(tutorialId) is not { } lesson) yield break;
                yield return lesson;
                // Reached only when the lesson has ended without an error, so one that was broken
                // off is not reported here.
                if (isUpdateProgress) yield return UpdateTutorialProgress(tutorialId);
            }
            finally
            {
                m_lessonsUnderWay--;
            }
        }
    }

    /// <summary>Goes on at the first lesson that the player has not had, and ends with the home scene.</summary>
    public void PlayAllHomeTutorial() => Chain.Of(HomeSequence())
        .Subscribe(static _ => { }, static error => Log.Warning($"The lessons at home were broken off: {error}"))
        .BindTo(MainControl.Instance);

    protected override void CreationStep()
    {
        // Instance sets the field only after AddComponent returns, so its own manager passes this
        // check whenever it runs; another one made while that one lives destroys itself.
        if (instance != null && instance != this) Destroy(this);
    }

    /// <summary>
    /// The answer replaces the whole list, so an id that the server leaves out counts as unfinished
    /// again.
    /// </summary>
    private static Unit Keep(List<int> finished)
    {
        KyGameStatus.Instance.tutorials = finished;
        return Unit.Default;
    }

    private static void SwitchMainUI(bool isOn) =>
        YbUtility.SetComponentEnable(GetComponentFromObjectName<GraphicRaycaster>(MainUiPath), isOn);

    private static IObservable<Unit> Together(params IObservable<Unit>[] steps) => Streams.WhenAll(steps).AsUnit();

    /// <summary>A lesson would wait for ever for the screen behind a request that has failed.</summary>
    private static IObservable<Unit> UntilRequestFails(IObservable<Unit> lesson) =>
        ObservableSocket.Failures.SelectMany(Observable.Throw<Unit>).Amb(lesson);

    private IEnumerable<IObservable<Unit>> HomeSequence()
    {
        if (s_homeSequence.All(IsFinished)) yield break;
        IsInHomeSequence = true;
        DisableMainUI();
        try
        {
            foreach (TutorialId id in s_homeSequence)
            {
                // Finished ids end at once: with the first two on record, play begins at
                // TUTORIAL_ID_HOME_02_CARD_LEVEL_UP. The stream gives no value before its end, so
                // in UntilRequestFails a request that fails earlier wins the Amb and breaks off
                // the whole sequence.
                IObservable<Unit> lesson = PlayTutorialAsObservable(id, skipIfPlayed: true, isUpdateProgress: true);

                // The last one only shows the home, which gets over refused requests by itself.
                yield return id == TUTORIAL_ID_HOME_99_COMPLETE ? lesson : UntilRequestFails(lesson);
            }
        }
        finally
        {
            // Without the finally, a sequence that was broken off would leave the main UI deaf to
            // touches and its windows and markers on the canvas.
            IsInHomeSequence = false;
            Destroy(rootObject);
            EnableMainUI();
        }
    }

    /// <summary>
    /// Gives null for an id without a lesson, which the caller ends without reporting it. The
    /// record is read before the lesson is reported, so a first play of TUTORIAL_ID_DATACHIP gets
    /// the long form; the short one comes up only with skipIfPlayed false, as a finished id is
    /// otherwise skipped earlier.
    /// </summary>
    private IObservable<Unit>? LessonOf(TutorialId id) => id switch
    {
        TUTORIAL_ID_MOVE => PlayBattleMoveTutorial(),
        TUTORIAL_ID_ATTACK => PlayBattleAttackTutorial(),
        TUTORIAL_ID_LAND => PlayBattleLandTutorial(),
        TUTORIAL_ID_CAPTURE => PlayBattleCaptureTutorial(),
        TUTORIAL_ID_TEAM => PlayBattleTeamTutorial(),
        TUTORIAL_ID_LVUP => PlayBattleLvUpTutorial(),
        TUTORIAL_ID_SKILL => PlayBattleSkillTutorial(),
        TUTORIAL_ID_SPATTACK => PlayBattleSpAttackTutorial(),
        TUTORIAL_ID_DATACHIP => IsFinished(id) ? PlayBattle2ndDataChipTutorial() : PlayBattleDataChipTutorial(),
        TUTORIAL_ID_DASHATTACK => PlayDashAttackTutorial(),
        TUTORIAL_ID_ATTRATTACK => PlayAttrAttackTutorial(),
        TUTORIAL_ID_SPECIALATTACK => PlaySpecialGaugeTutorial(),
        TUTORIAL_ID_HOME_00_PUSH_NOTIFICATION => PlayHome00PushNotificationTutorial(),
        TUTORIAL_ID_HOME_01_CHIP => PlayHome01ChipTutorial(),
        TUTORIAL_ID_HOME_02_CARD_LEVEL_UP => PlayHome02CardLevelUpTutorial(),
        TUTORIAL_ID_HOME_03_CARD_GACHA => PlayHome03CardGachaTutorial(),
        TUTORIAL_ID_HOME_04_DECK => PlayHome04DeckTutorial(),
        TUTORIAL_ID_HOME_05_HERO_GACHA => PlayHome05HeroGachaTutorial(),
        TUTORIAL_ID_HOME_99_COMPLETE => PlayHome99EndTutorial(),
        TUTORIAL_ID_HOME_BATTLE_ARENA => PlayHomeBattleArenaTutorial(),
        TUTORIAL_ID_HOME_CHALLENGE_BATTLE => PlayHomeChallengeBattleTutorial(),
        TUTORIAL_ID_HOME_PRESENT_BOX => PlayHomePresentBoxTutorial(),
        TUTORIAL_ID_HOME_MISSION => PlayHomeMissionTutorial(),
        TUTORIAL_ID_HOME_HERO_TICKET => PlayHomeHeroTicketTutorial(),
        TUTORIAL_ID_HOME_LIMIT_BREAK => PlayHomeLimitBrakeTutorial(),
        TUTORIAL_ID_HOME_HERO_CUSTOM => PlayHomeHeroCustomTutorial(),
        TUTORIAL_ID_HOME_COMPETITION => PlayHomeCompetitionTutorial(),
        TUTORIAL_ID_HOME_BATTLE_2ON2 => PlayHomeBattl2On2Tutorial(),
        TUTORIAL_ID_HOME_HERO_RANKING_RECENT => PlayHomeHeroRankingTutorial(),
        _ => null,
    };

    /// <summary>A lesson has found that it has nothing to show. It counts as played.</summary>
    public sealed class TutorialSkipException : Exception
    {
        public TutorialSkipException() { }
        public TutorialSkipException(string message) : base(message) { }
        public TutorialSkipException(string message, Exception innerException) : base(message, innerException) { }
    }
}
