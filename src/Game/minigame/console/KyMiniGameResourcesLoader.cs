using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>What all games of the console need before one starts anew: nothing, so far.</summary>
public sealed class KyMiniGameResourcesLoader : Singleton<KyMiniGameResourcesLoader>
{
    public IObservable<Unit> LoadMiniGameResourcesObservable() => Observable.Return(Unit.Default);
}
