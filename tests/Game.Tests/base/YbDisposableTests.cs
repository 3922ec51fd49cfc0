/*
 * Follows YbDisposable through its two ways of release, a call to Dispose and the finalizer, by
 * letting a small subclass write each release into a list. InitializeDisposeFinalizePattern gives
 * a disposed object a second life, after which both ways work again.
 */
using System.Runtime.CompilerServices;

namespace Game.Tests;

/// <summary>What is released, and how often.</summary>
public sealed class YbDisposableTests
{
    private sealed class Resource(List<string> calls, bool fails = false) : YbDisposable
    {
        protected override void _onDisposeManaged() => calls.Add("managed");

        protected override void _onDisposeUnmanaged()
        {
            // The finalizer calls this on its own thread, hence the lock. The entry is made before
            // the throw, so a failing release is counted too.
            lock (calls) calls.Add("unmanaged");
            if (fails) throw new InvalidOperationException("cannot release");
        }
    }

    [Test]
    public void Releases_once_until_it_lives_again()
    {
        var calls = new List<string>();
        var resource = new Resource(calls);
        resource.Dispose();
        resource.Dispose();
        Assert.That(calls, Is.EqualTo(new[] { "managed", "unmanaged" }));
        Assert.That(resource.ThrowExceptionIfDisposed,
            Throws.TypeOf<ObjectDisposedException>().With.Property("ObjectName").EqualTo(typeof(Resource).FullName));
        resource.InitializeDisposeFinalizePattern();
        resource.ThrowExceptionIfDisposed();
        resource.Dispose();
        Assert.That(calls, Has.Count.EqualTo(4));
    }

    [Test]
    public void Reclaimed_object_releases_outside_resources_also_in_its_second_life_and_survives_failures()
    {
        var calls = new List<string>();
        Abandon(calls);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The first two entries come from Dispose. The finalizer adds one "unmanaged" for each of
        // the two objects and never "managed", because managed members may already be finalized by
        // then.
        Assert.That(calls, Is.EqualTo(new[] { "managed", "unmanaged", "unmanaged", "unmanaged" }));
        Assert.That(LoggedErrors.Take(), Has.Some.Contains("cannot release"));
    }

    /// <summary>
    /// Inlined, the locals could stay reachable in the calling test, and the collection would then
    /// finalize nothing.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Abandon(List<string> calls)
    {
        var revived = new Resource(calls);
        revived.Dispose();
        revived.InitializeDisposeFinalizePattern();
        _ = new Resource(calls, fails: true);
    }
}
