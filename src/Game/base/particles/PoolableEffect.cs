/*
 * Rents copies of a template from a static pool set, with the template itself as the key. Rent is
 * called on the template; RePlayTweeners and ReturnByTimer are then called on the copy and return
 * it, so calls can be chained. The set has no actions of its own, so copies are shown when rented
 * and hidden when returned.
 */
using System.Reactive.Concurrency;

namespace Vandrix;

public enum PlayDirection { Reverse = -1, Forward = 1 }

/// <summary>An effect that is shown by tweens and used again. Its template is asked for copies.</summary>
public sealed class PoolableEffect : Component
{
    private static readonly ComponentPool<PoolableEffect> Pools = new();
    /// <summary>
    /// Set by Rent on the copy, not on the template; while it is null, the timer's return does
    /// nothing.
    /// </summary>
    private ComponentPool<PoolableEffect>.Pool? pool;

    public Transform CachedTransform { get; private set; } = null!;
    public Tweener[] Tweeners { get; private set; } = [];

    public PoolableEffect Rent()
    {
        ComponentPool<PoolableEffect>.Pool copies = Pools.GetPool(this);
        PoolableEffect copy = copies.Rent();
        copy.pool = copies;
        return copy;
    }

    public PoolableEffect RePlayTweeners(PlayDirection direction)
    {
        foreach (Tweener tweener in Tweeners) tweener.PlayFromStart(direction == PlayDirection.Forward);
        return this;
    }

    /// <param name="scheduler">none: game time</param>
    public PoolableEffect ReturnByTimer(float seconds, IScheduler? scheduler = null)
    {
        (scheduler ?? Streams.GameTime).Schedule(TimeSpan.FromSeconds(seconds), () => pool?.Return(this)).BindTo(this);
        return this;
    }

    /// <summary>Destroys the template's idle copies.</summary>
    public void Clear(bool callOnBeforeRent) => Pools.Clear(this, callOnBeforeRent);

    protected override void CreationStep()
    {
        CachedTransform = Transform;
        // Inactive children count too, so tweeners hidden at creation are also replayed.
        Tweeners = GetComponentsInChildren<Tweener>(includeInactive: true);
    }
}
