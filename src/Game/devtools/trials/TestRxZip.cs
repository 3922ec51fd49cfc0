/*
 * On a press of Q, runs two ways of adding up the same numbers and logs the sum and the
 * milliseconds of each. Both must give three times the count, so equal results show that the
 * timings compare like with like.
 */
using System.Diagnostics;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Compares many streams of one value with one stream of many: Q logs how long each takes.</summary>
public sealed class TestRxZip : Component
{
    public int count;

    protected override void FrameStep()
    {
        if (!Input.WasPressed(Key.Q)) return;
        Measure("TestObservableSingle", AddStreams);
        Measure("TestObservableArray", AddArrays);
    }

    private static void Measure(string name, Func<int> add)
    {
        long start = Stopwatch.GetTimestamp();
        int sum = add();
        Log.Info($"{name} result = {sum} {(long)Stopwatch.GetElapsedTime(start).TotalMilliseconds}ms");
    }

    private int AddStreams()
    {
        int sum = 0;
        Observable.Zip(Enumerable.Range(0, count).Select(static _ => Observable.Return(1 + 2))).Subscribe(values => sum = values.Sum());
        // Observable.Return delivers during Subscribe, so the sum is ready here. With a count of
        // 3, three streams of 3 give 9.
        return sum;
    }

    private int AddArrays()
    {
        int sum = 0;
        int[] ones = [.. Enumerable.Repeat(1, count)], twos = [.. Enumerable.Repeat(2, count)];
        Observable.Return(ones.Zip(twos, static (one, two) => one + two).ToArray()).Subscribe(values => sum = values.Sum());
        return sum;
    }
}
