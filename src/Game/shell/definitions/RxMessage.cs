namespace Vandrix;

/// <summary>A message for the broker. Each class of messages has one object, which is filled anew for each publishing.</summary>
public abstract class RxMessage<T> where T : RxMessage<T>, new()
{
    private static readonly T cache = new();

    public static T Get() => cache;
}

/// <summary>The same with one parameter.</summary>
public abstract class RxMessage<T, P1> where T : RxMessage<T, P1>, new()
{
    private static readonly T cache = new();
    public P1 param1 = default!;

    public static T Get(P1 param1)
    {
        cache.param1 = param1;
        return cache;
    }
}

/// <summary>The same with two parameters.</summary>
public abstract class RxMessage<T, P1, P2> where T : RxMessage<T, P1, P2>, new()
{
    private static readonly T cache = new();
    public P1 param1 = default!;
    public P2 param2 = default!;

    public static T Get(P1 param1, P2 param2)
    {
        (cache.param1, cache.param2) = (param1, param2);
        return cache;
    }
}

/// <summary>The same with three parameters.</summary>
public abstract class RxMessage<T, P1, P2, P3> where T : RxMessage<T, P1, P2, P3>, new()
{
    private static readonly T cache = new();
    public P1 param1 = default!;
    public P2 param2 = default!;
    public P3 param3 = default!;

    public static T Get(P1 param1, P2 param2, P3 param3)
    {
        (cache.param1, cache.param2, cache.param3) = (param1, param2, param3);
        return cache;
    }
}

/// <summary>The same with four parameters.</summary>
public abstract class RxMessage<T, P1, P2, P3, P4> where T : RxMessage<T, P1, P2, P3, P4>, new()
{
    private static readonly T cache = new();
    public P1 param1 = default!;
    public P2 param2 = default!;
    public P3 param3 = default!;
    public P4 param4 = default!;

    public static T Get(P1 param1, P2 param2, P3 param3, P4 param4)
    {
        (cache.param1, cache.param2, cache.param3, cache.param4) = (param1, param2, param3, param4);
        return cache;
    }
}
