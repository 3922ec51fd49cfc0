using Main.Sns;
using structure;

namespace Vandrix;

// Where the lessons at home find what they point at. Each finder waits until its target is shown.
public sealed partial class KyTutorialManager
{
    private const string NewsPath = MainUiPath + "/SNSViewRoot/", WindowsPath = MainUiPath + "/Windows/";

    public static IObservable<Button> GetTimeRewardButton() =>
        Find(NewsPath + "SNSMenu/SNSViewButton", static (SNSButtonManager buttons) => buttons.TimeReward.m_Button);

    public static IObservable<TimeRewardComponent> GetTimeRewardComponent() =>
        Find(NewsPath + "MenuTimeReward", static (TimeRewardListView list) => list.m_Contents.GetComponentsInChildren<TimeRewardComponent>()
            .FirstOrDefault(static slot => slot.Item?.obtainBy == TimeReward.ObtainBy.Tutorial));

    public static IObservable<Button> GetChipRewardCloseButtonAsObservable() =>
        Find<Button>(WindowsPath + "TimeRewardCardGet/Contents/Window/Info00/ButtonRoot/Button/Image");

    private static IObservable<T> Find<T>(string path) where T : Component => GetComponentFromObjectNameAsObservable<T>(path);

    private static IObservable<T> Find<TOwner, T>(string path, Func<TOwner, T?> pick) where TOwner : Component where T : Component =>
        GetComponentFromObjectNameAsObservable(path, found => found.TryGetComponent(out TOwner? owner) ? pick(owner) : null);
}
