using System.Reactive;
using System.Reactive.Linq;
using Main.Account.DeckEdit;
using Main.Common;
using Main.Windows;

namespace Vandrix;

// The steps that the lessons at home are made of.
public sealed partial class KyTutorialManager
{
    /// <summary>For a list to unfold a row, or to scroll to it.</summary>
    private const float SettlingSeconds = 0.25f;

    private static void BlockAll(KyTutorialTouchBlock block)
    {
        block.SetTargetRectTransform(null, isRectUICameraNull: false);
        block.BlockMode = TutorialTouchBlockMode.All;
    }

    /// <summary>Leads through the window of a new level, if one waits for the last window to go.</summary>
    private IEnumerable<IObservable<Unit>> LeadThroughLevelUp(KyTutorialTouchBlock block)
    {
        BlockAll(block);
        yield return WindowsAtRest();
        for (Button? button; (button = GetLevelUpButton()) != null;)
        {
            yield return WaitForTap(button, block, GuideSizeNormal, null, reverseTapScaleY: false);
            BlockAll(block);
            yield return WindowsAtRest();
        }
    }

    /// <summary>After a tap: until the window that it has closed is gone, and the next one has come.</summary>
    private static IObservable<Unit> WindowsAtRest() =>
        Streams.EveryFrame.Where(static _ => WindowsManager.Instance.IsAtRest).Take(1).AsUnit();

    /// <summary>Nothing can be touched during these steps but what they point at.</summary>
    private IObservable<Unit> Blocked(Func<KyTutorialTouchBlock, IEnumerable<IObservable<Unit>>> steps) =>
        ShowTouchBlockAsObservable().Do(BlockAll).SelectMany(block => Chain.Of(steps(block)).Finally(() =>
        {
            if (block != null) block.Close();
        }));

    private IObservable<Unit> Say(params TEXT_ID_TUTORIAL[] bodies) => Tell(TutorialWindowType.Mid, "", bodies);

    /// <summary>Leads to a tap on a button at the screen's lower edge.</summary>
    private IObservable<Unit> LeadBelow(IObservable<Button> find, KyTutorialTouchBlock block) =>
        find.SelectMany(button => ShowGuideAndWaitForTap(button, block, GuideSizeNormal, null, reverseTapScaleY: true));

    /// <summary>Leads to a tap on a button that could otherwise be held, dragged or scrolled away.</summary>
    private IObservable<Unit> LeadInList(IObservable<Button> find, KyTutorialTouchBlock block, IObservable<Unit>? after = null) =>
        find.SelectMany(button => Chain.Of(TapOnly(button, block, after)));

    private IEnumerable<IObservable<Unit>> TapOnly(Button button, KyTutorialTouchBlock block, IObservable<Unit>? after)
    {
        ScrollView? list = button.GetComponentInParent<ScrollView>();
        Component?[] others =
            [list, button.GetComponent<DeckCardListDragSupport>(), button.GetComponent<ObservableLongPointerDownTrigger>()];
        Component?[] switchedOff = Array.FindAll(others, static other => other != null && other.Enabled);
        yield return Streams.Timer(SettlingSeconds);
        if (list != null) list.Reveal(RectOf(button));
        yield return Streams.Timer(SettlingSeconds);
        foreach (Component? other in switchedOff) YbUtility.SetComponentEnable(other, false);
        try
        {
            yield return ShowGuideAndWaitForTap(button, block, GuideSizeNormal, after, reverseTapScaleY: false);
        }
        finally
        {
            foreach (Component? other in switchedOff) YbUtility.SetComponentEnable(other, true);
        }
    }

    /// <summary>Points at a button while a window tells of it. Both go with the tap.</summary>
    private IEnumerable<IObservable<Unit>> PointWhileAsking(Button button, KyTutorialWindow window, KyTutorialTouchBlock block)
    {
        Awaited<KyTutorialGuide> guide = GuideOn(button);
        yield return guide;
        window.Transform.SetAsLastSibling();
        yield return WaitForTap(button, block, GuideSizeNormal, null, reverseTapScaleY: false);
        yield return Together(guide.Value.CloseAsObservable(), window.CloseAsObservable());
    }
}
