using System.Reactive;
using System.Reactive.Linq;
using Main;
using Main.CacheData;
using Main.Sns;
using structure;
using static Vandrix.TEXT_ID_TUTORIAL;
using static Vandrix.TutorialWindowType;

namespace Vandrix;

// The first visit at home: its beginning with the box from the first match, and its end.
public sealed partial class KyTutorialManager
{
    private const float QuickOpeningSeconds = 2;

    public IObservable<Unit> PlayHome00PushNotificationTutorial() => Blocked(_ => [Say(TX_TUTORIAL_PUSH_MESSAGE00)]);

    public IObservable<Unit> PlayHome01ChipTutorial() =>
        Blocked(ChipSteps).Catch(static (TutorialSkipException _) => Observable.Return(Unit.Default));

    public static IObservable<Unit> PlayHome99EndTutorial() => Chain.Of(EndSteps());

    private static IEnumerable<IObservable<Unit>> EndSteps()
    {
        yield return UpdateTutorialProgress(TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END);
        EnableMainUI();
        FoxUtility.foxRecord(FoxUtility.FoxFlg.TUTORIAL);
        yield return FooterMenu.Instance.ShowInitViewAsObservable().AsUnit();
    }

    private IEnumerable<IObservable<Unit>> ChipSteps(KyTutorialTouchBlock block)
    {
        yield return ObservableUserData.GetTimeReward(useCache: true).AsUnit();
        if (!ObservableUserData.TimeReward.List().Exists(static box => box.obtainBy == TimeReward.ObtainBy.Tutorial))
            throw new TutorialSkipException("チュートリアルチップがない。");
        yield return Say(TX_TUTORIAL_ANALYSIS_MESSAGE00);
        yield return GetTimeRewardButton().SelectMany(button => ShowGuideAndWaitForTap(button, block, GuideSizeSmall, null, false));

        Awaited<TimeRewardComponent> slot = new(GetTimeRewardComponent());
        yield return slot;
        Awaited<KyTutorialGuide> guide = GuideOn(slot.Value.btnOpen);
        yield return guide;
        yield return Tell(Bot, "", TX_TUTORIAL_ANALYSIS_MESSAGE01);
        yield return slot.Value.ForceAnalyzeAsObservable(QuickOpeningSeconds);
        Awaited<KyTutorialWindow> openIt = Ask(Bot, "", TX_TUTORIAL_ANALYSIS_MESSAGE02);
        yield return openIt;
        yield return WaitForTap(slot.Value.btnOpen, block, GuideSizeNormal, null, reverseTapScaleY: false);
        yield return Together(
            guide.Value.CloseAsObservable(),
            openIt.Value.CloseAsObservable(),
            UpdateTutorialProgress(TutorialId.TUTORIAL_ID_HOME_01_CHIP));

        yield return Streams.Timer(1.5f);
        yield return GetChipRewardCloseButtonAsObservable().SelectMany(button => WaitForTap(button, block, GuideSizeNormal, null, false));
        yield return Chain.Of(LeadThroughLevelUp(block));       // the box's experience may have brought a level
        yield return Say(TX_TUTORIAL_ANALYSIS_MESSAGE04);
    }
}
