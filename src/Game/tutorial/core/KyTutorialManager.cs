using System.Reactive;
using System.Reactive.Linq;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Plays the lessons, and knows which of them the player has had.</summary>
public sealed class KyTutorialManager : Singleton<KyTutorialManager>
{
    /// <summary>Skips the battle lesson that runs.</summary>
    public Action? SkipBattleTutorial { get; set; }

    /// <summary>Asks at once.</summary>
    public static IObservable<Unit> GetTutorialProgress() =>
        ObservableSocket.Request(new message.ReqGetTutorial()).Select(static answer => Keep(answer.tutorialId));

    /// <summary>Tells the server, unless it knows of them all.</summary>
    public static IObservable<Unit> UpdateTutorialProgress(params structure.TutorialId[] tutorialIds) => Observable.Defer(() =>
    {
        var request = new message.ReqSetTutorial();
        request.tutorialId.AddRange(tutorialIds.Select(static id => (int)id));
        if (request.tutorialId.TrueForAll(KyGameStatus.Instance.tutorials.Contains)) return Observable.Return(Unit.Default);
        return ObservableSocket.Request(request).Select(static answer => Keep(answer.tutorialId));
    });

    public static void PlayAllHomeTutorial()
    {
        if (IsValid) throw new NotSupportedException();
    }

    private static Unit Keep(List<int> finished)
    {
        KyGameStatus.Instance.tutorials = finished;
        return Unit.Default;
    }
}
