/*
 * Builds the lessons of a match as iterators of steps, which Chain.Of runs one after another,
 * moving on when a step gives a value or ends. Where a lesson needs an object on the stage, Stage
 * comes first, the later steps wait on that object and show windows, and the last line destroys
 * it. A step's result is there only after its yield, so lesson.Value must not be read earlier.
 * Lecture serves the lessons that only show numbered windows and stage nothing.
 */
using System.Reactive;
using System.Reactive.Linq;
using static Vandrix.SystemTextMaster.SystemTextId;
using static Vandrix.TEXT_ID_TUTORIAL;
using static Vandrix.TutorialWindowType;

namespace Vandrix;

// The lessons within the first match, and three that only talk.
public sealed partial class KyTutorialManager
{
    private const float LevelRingSize = 0.25f;
    private const string FirstCardName = "Card1", HeroButtonName = "HeroButton";

    /// <summary>
    /// The call does not run the iterator: its body starts at subscription, and a second
    /// subscription plays the lesson from its beginning.
    /// </summary>
    public IObservable<Unit> PlayBattleTeamTutorial() => Chain.Of(TeamSteps());
    public IObservable<Unit> PlayBattleLvUpTutorial() => Chain.Of(LevelSteps());
    public IObservable<Unit> PlayBattleSkillTutorial() => Chain.Of(SkillSteps());
    public IObservable<Unit> PlayBattleSpAttackTutorial() => Chain.Of(SpecialSteps());

    /// <summary>
    /// The long form has six windows, MESSAGE25 to MESSAGE30; LessonOf picks the form with four
    /// once the lesson is on record.
    /// </summary>
    public IObservable<Unit> PlayBattleDataChipTutorial() => Chain.Of(DataChipSteps(
        TX_TUTORIAL_BATTLE_MESSAGE25, TX_TUTORIAL_BATTLE_MESSAGE26, TX_TUTORIAL_BATTLE_MESSAGE27,
        TX_TUTORIAL_BATTLE_MESSAGE28, TX_TUTORIAL_BATTLE_MESSAGE29, TX_TUTORIAL_BATTLE_MESSAGE30));

    public IObservable<Unit> PlayBattle2ndDataChipTutorial() => Chain.Of(DataChipSteps(
        TX_TUTORIAL_BATTLE_MESSAGE25, TX_TUTORIAL_BATTLE_MESSAGE28, TX_TUTORIAL_BATTLE_MESSAGE29, TX_TUTORIAL_BATTLE_MESSAGE30));

    public IObservable<Unit> PlayDashAttackTutorial() =>
        Lecture(Text(TX_TUTORIAL_DASHATTACK_TITLE, "チュートリアル [ダッシュ攻撃編]"), "TX_TUTORIAL_DASHATTACK_MESSAGE", pages: 5);

    public IObservable<Unit> PlayAttrAttackTutorial() =>
        Lecture(Text(TX_TUTORIAL_ATTRATTACK_TITLE, "チュートリアル [属性攻撃編]"), "TX_TUTORIAL_ATTRATTACK_MESSAGE", pages: 9);

    public IObservable<Unit> PlaySpecialGaugeTutorial() =>
        Lecture(Text(TX_TUTORIAL_SPECIALGAUGE_TITLE, "チュートリアル [スペシャルゲージ編]"), "TX_TUTORIAL_SPECIALGAUGE_MESSAGE", pages: 9);

    /// <summary>
    /// Finds the texts by name: with TX_TUTORIAL_DASHATTACK_MESSAGE, page 2 of 5 parses
    /// TX_TUTORIAL_DASHATTACK_MESSAGE02 and gets a header ending in (2/5). The pages are built as
    /// soon as Lecture is called, so the enum must hold a two-digit name for each page up to the
    /// count; a gap throws ArgumentException before the first window opens.
    /// </summary>
    private IObservable<Unit> Lecture(string header, string textName, int pages) => Chain.Of(WhileTimeStands(
    [
        .. Enumerable.Range(1, pages)
            .Select(page => Tell(Top, $"{header}({page}/{pages})", Enum.Parse<TEXT_ID_TUTORIAL>($"{textName}{page:00}"))),
    ]));

    private IEnumerable<IObservable<Unit>> TeamSteps()
    {
        string header = Text(TX_TUTORIAL_TEAM_TITLE, "チームの説明");
        var lesson = Stage<KyBattleTeamTutorial>("Tutorial/TeamTutorial");
        yield return lesson;
        yield return Tell(Top, header + " (1/2)", TX_TUTORIAL_BATTLE_MESSAGE00);
        yield return Tell(Top, header + " (2/2)", TX_TUTORIAL_BATTLE_MESSAGE01);
        yield return lesson.Value.StartBattle();
        Destroy(lesson.Value.SceneObject);
    }

    private IEnumerable<IObservable<Unit>> LevelSteps()
    {
        string header = Text(TX_TUTORIAL_LVUP_TITLE, "レベルアップのチュートリアル");
        var lesson = Stage<KyBattleLvUpTutorial>("Tutorial/LvUpTutorial");
        yield return lesson;
        yield return Chain.Of(WithGoal(TX_TUTORIAL_GOAL_LEVEL, lesson.Value.WaitLvUp));

        // Only describes the ring, which is made when the chain below reaches it. The Do then sets
        // target, scale and shade while the new copy is still hidden, so the ring is not seen in a
        // wrong place first.
        Awaited<KyTutorialGuide> ring = new(ShowGuideCircleAsObservable().Do(static guide =>
        {
            guide.SetTargetRectTransform(GetPlayerLevelTrans(), isRectUICameraNull: true);
            guide.SetScale(LevelRingSize);
            guide.SetIsActiveBackgroundRoot(false);
        }));
        // The ring must be the first step, to be there during the four windows and to fill
        // ring.Value for the closing below. The page counts go by window, not by text number:
        // (3/4) shows MESSAGE05.
        yield return Chain.Of(WhileTimeStands(
            ring,
            Tell(Top, header + " (1/4)", TX_TUTORIAL_BATTLE_MESSAGE02),
            Tell(Top, header + " (2/4)", TX_TUTORIAL_BATTLE_MESSAGE03),
            Tell(Top, header + " (3/4)", TX_TUTORIAL_BATTLE_MESSAGE05),
            Tell(Top, header + " (4/4)", TX_TUTORIAL_BATTLE_MESSAGE06)));
        ring.Value.Close();
        Destroy(lesson.Value.SceneObject);
    }

    private IEnumerable<IObservable<Unit>> SkillSteps()
    {
        string header = Text(TX_TUTORIAL_SKILL_TITLE, "スキルのチュートリアル");
        var staged = Stage<KyBattleSkillTutorial>("Tutorial/SkillTutorial");
        yield return staged;
        KyBattleSkillTutorial lesson = staged.Value;
        yield return Chain.Of(WithGoal(TX_TUTORIAL_GOAL_ENEMY, lesson.WaitMoveCloseEnemy));

        // Kept in a variable because the window outlives the chain that opens it: it stays while
        // the player drags the card, and is closed through useIt.Value below.
        Awaited<KyTutorialWindow> useIt = Ask(Top, header, TX_TUTORIAL_BATTLE_MESSAGE11);
        yield return Chain.Of(WhileTimeStands(
            Tell(Top, header, TX_TUTORIAL_BATTLE_MESSAGE07, TX_TUTORIAL_BATTLE_MESSAGE08),
            Tell(Top, header, TX_TUTORIAL_BATTLE_MESSAGE09, TX_TUTORIAL_BATTLE_MESSAGE10),
            useIt,
            Chain.Of(WithDragOn(FirstCardName, lesson.WaitInputSkill))));
        yield return Together(lesson.WaitExecSkill(), useIt.Value.CloseAsObservable());

        yield return Chain.Of(WhileTimeStands(Tell(Top, header, TX_TUTORIAL_BATTLE_MESSAGE12, TX_TUTORIAL_BATTLE_MESSAGE13,
            TX_TUTORIAL_BATTLE_MESSAGE14, TX_TUTORIAL_BATTLE_MESSAGE15, TX_TUTORIAL_BATTLE_MESSAGE16)));
        Destroy(lesson.SceneObject);
    }

    private IEnumerable<IObservable<Unit>> SpecialSteps()
    {
        string header = Text(TX_TUTORIAL_SPATTACK_TITLE, "スペシャルスキルのチュートリアル");
        var staged = Stage<KyBattleSpAttackTutorial>("Tutorial/SpAttackTutorial");
        yield return staged;
        KyBattleSpAttackTutorial lesson = staged.Value;
        yield return Chain.Of(WithGoal(TX_TUTORIAL_GOAL_LANDS, lesson.WaitBattle));

        Awaited<KyTutorialWindow> useIt = Ask(Top, header, TX_TUTORIAL_BATTLE_MESSAGE21);
        // FillSkillGaugeMax needs the Defer: these arguments are evaluated before the first window
        // opens, and a plain call would run the method then instead of after MESSAGE20.
        yield return Chain.Of(WhileTimeStands(
            Tell(Top, header, TX_TUTORIAL_BATTLE_MESSAGE17, TX_TUTORIAL_BATTLE_MESSAGE18),
            Tell(Top, header, TX_TUTORIAL_BATTLE_MESSAGE19, TX_TUTORIAL_BATTLE_MESSAGE20),
            Observable.Defer(lesson.FillSkillGaugeMax),
            useIt,
            Chain.Of(WithDragOn(HeroButtonName, lesson.WaitInputSkill))));
        yield return Together(lesson.WaitExecSkill(), useIt.Value.CloseAsObservable());

        yield return Chain.Of(WhileTimeStands(
            Tell(Top, header, TX_TUTORIAL_BATTLE_MESSAGE22, TX_TUTORIAL_BATTLE_MESSAGE23, TX_TUTORIAL_BATTLE_MESSAGE24)));
        Destroy(lesson.SceneObject);
    }

    /// <summary>A hand shows how a button of the deck is pushed up.</summary>
    private IEnumerable<IObservable<Unit>> WithDragOn(string buttonName, Func<IObservable<Unit>> wait)
    {
        Awaited<KyTutorialUIObject> hand = new(ShowDragAsObservable());
        yield return hand;
        // The chain resumes in the frame in which the hand was made, so the target is set before
        // the hand becomes visible.
        hand.Value.SetTargetRectTransform(GetComponentFromObjectName<RectTransform>(buttonName), false, isRectUICameraNull: false);
        // The try starts when the hand exists, so the finally has something to close; it does so
        // whether the wait ends, fails or is dropped with the subscription.
        try
        {
            yield return wait();
        }
        finally
        {
            hand.Value.Close();
        }
    }

    private IEnumerable<IObservable<Unit>> DataChipSteps(params TEXT_ID_TUTORIAL[] bodies)
    {
        var lesson = Stage<KyBattleDataChipTutorial>("Tutorial/DataChipTutorial");
        yield return lesson;
        yield return Chain.Of(WithGoal(TX_TUTORIAL_GOAL_WIN, lesson.Value.WaitBattleEnd));
        yield return lesson.Value.WaitShowDataChip();
        yield return Chain.Of(WhileTimeStands(
            Tell(Centre, Text(TX_TUTORIAL_DATACHIP_TITLE, "初チップ獲得"), bodies),
            KyBattleDataChipTutorial.ShowReward(false),
            ShowPage(SystemTextMaster.GetText(TX_TUTORIAL_BATTLE_OPERATION), TX_TUTORIAL_BATTLE_MESSAGE31, "Tutorial/tutorial0003"),
            ShowPage(SystemTextMaster.GetText(TX_TUTORIAL_TITLE), TX_TUTORIAL_BATTLE_MESSAGE32, "Tutorial/tutorial0004"),
            KyBattleDataChipTutorial.ShowReward(true)));
        Destroy(lesson.Value.SceneObject);
    }
}
