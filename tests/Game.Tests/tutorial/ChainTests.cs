using System.Reactive;
using System.Reactive.Linq;
using Engine.Reactive;
using Vandrix;

namespace Game.Tests;

/// <summary>Lessons rely on their chain to clean up, however it ends.</summary>
public sealed class ChainTests
{
    [TestCase("value", "begun second cleaned done")]
    [TestCase("error", "begun cleaned failed")]
    [TestCase("dispose", "begun cleaned")]
    public void The_finally_block_runs_at_every_kind_of_end(string end, string expected)
    {
        List<string> seen = [];
        var step = new Signal<Unit>();
        IDisposable playing = Chain.Of(Steps()).Subscribe(_ => seen.Add("done"), _ => seen.Add("failed"));

        if (end == "value") step.OnNext(Unit.Default);
        else if (end == "error") step.OnError(new TimeoutException());
        else playing.Dispose();
        step.OnNext(Unit.Default);
        Assert.That(string.Join(' ', seen), Is.EqualTo(expected));

        IEnumerable<IObservable<Unit>> Steps()
        {
            try
            {
                yield return Observable.Empty<Unit>();
                seen.Add("begun");
                yield return step;
                seen.Add("second");
            }
            finally
            {
                seen.Add("cleaned");
            }
        }
    }
}
