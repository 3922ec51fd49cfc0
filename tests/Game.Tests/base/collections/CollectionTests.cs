/*
 * Checks the extension methods that let lists, arrays and dictionaries answer with a default value
 * where the plain types would throw, and the MultiDictionary that keeps several values under one
 * key. Most cases fix an edge: empty, null, duplicate or missing input, and what a target still
 * holds after the call.
 */
namespace Game.Tests;

/// <summary>Lists, arrays and dictionaries.</summary>
public sealed class CollectionTests
{
    [Test]
    public void List_serves_as_a_stack()
    {
        List<int> list = [];
        Assert.That((list.Pop(), list.Peek(), ((List<int>?)null).Pop()), Is.EqualTo((0, 0, 0)));
        list.Push(1);
        list.Push(2);
        // The tuple is evaluated from left to right: Peek leaves the 2 for the first Pop, and the
        // count is read last.
        Assert.That((list.Peek(), list.Pop(), list.Pop(), list.Count), Is.EqualTo((2, 2, 1, 0)));
    }

    [Test]
    public void Backward_walk_lets_the_call_remove_and_end()
    {
        List<int> list = [1, 2, 3, 4];
        // Walking from the end, the removals at index 3 and then 1 move only elements that were
        // already visited.
        list.ForEachReverse((item, index) => { if (item % 2 == 0) list.RemoveAt(index); });
        Assert.That(list, Is.EqualTo(new[] { 1, 3 }));
        int calls = 0;
        // A callback that returns false ends the walk, here at the first call because 1 < 1 is
        // false.
        list.ForEachReverse((_, _) => ++calls < 1);
        Assert.That(calls, Is.EqualTo(1));
    }

    [Test]
    public void Buffers_take_what_is_kept()
    {
        List<int> source = [1, 2, 3, 4, 5], found = [9];
        int[] buffer = [7, 7];
        // A list as target is emptied first, so the 9 is gone.
        source.FindAllNonAlloc(found, static n => n > 3);
        Assert.That(found, Is.EqualTo(new[] { 4, 5 }));
        // An array sees only as many elements as it is long.
        Assert.That(source.FindAllNonAlloc(buffer, static n => n == 4), Is.Zero);
        // The result is the number of matches. Slots behind them keep their old content, here the
        // second 7, so readers must stop at that number.
        Assert.That(source.ToArray().FindAllNonAlloc(buffer, static n => n == 2), Is.EqualTo(1));
        Assert.That(buffer, Is.EqualTo(new[] { 2, 7 }));
    }

    /// <summary>
    /// Equal length and the same distinct values are enough: 1, 1, 2 matches 2, 2, 1 although the
    /// values occur a different number of times. Null equals only null, not an empty array.
    /// </summary>
    [TestCase(new[] { 1, 1, 2 }, new[] { 2, 2, 1 }, true)]
    [TestCase(new int[0], new int[0], true)]
    [TestCase(new[] { 1, 1 }, new[] { 1, 2 }, false)]
    [TestCase(new[] { 1 }, new[] { 1, 1 }, false)]
    [TestCase(null, new int[0], false)]
    [TestCase(null, null, true)]
    public void Same_elements_in_any_order(int[]? a, int[]? b, bool expected)
    {
        Assert.That(a.IsSame(b), Is.EqualTo(expected));
        // Asks the other way round on lists. With b null the call is skipped, and the result is
        // whether a is null too.
        Assert.That(b?.ToList().IsSame(a?.ToList()) ?? a is null, Is.EqualTo(expected));
    }

    [Test]
    public void Sequence_is_cut_when_it_is_read()
    {
        Assert.That(Enumerable.Range(1, 7).Buffer(3), Is.EqualTo(new int[][] { [1, 2, 3], [4, 5, 6], [7] }));
        // Nothing throws here, because the size is checked only when the first chunk is read.
        IEnumerable<IEnumerable<int>> wrong = Enumerable.Range(1, 7).Buffer(0);
        Assert.That(() => wrong.First(), Throws.ArgumentException.With.Message.StartsWith("Chunk size must be greater than 0."));
    }

    [Test]
    public void Dictionary_answers_with_what_was_there()
    {
        Dictionary<string, int> map = [];
        // Asking for a missing key gives the default and does not add the key.
        Assert.That((map.Get("a"), map.Count), Is.EqualTo((0, 0)));
        // Put and Rm return the value that was there before, or the default 0 if there was none.
        Assert.That((map.Put("a", 1), map.Put("a", 2), map.Rm("a"), map.Rm("a")), Is.EqualTo((0, 1, 2, 0)));
    }

    [Test]
    public void Key_keeps_its_values_in_order_and_stays_without_them()
    {
        var map = new MultiDictionary<string, int>();
        // An empty list of values creates no key, which is why the count below is 1.
        map.Add("none", []);
        map.Add("k", 1);
        map.Add("k", [1, 2]);
        Assert.That((map.Count, map.ContainsKey("none")), Is.EqualTo((1, false)));
        Assert.That(map["k"], Is.EqualTo(new[] { 1, 1, 2 }));
        // Each Remove takes one occurrence: of 1, 1, 2 the first call leaves a 1, the second takes
        // it and the third finds none. The && keeps this order.
        Assert.That(map.Remove("k", 1) && map.Contains("k", 1) && map.Remove("k", 1) && !map.Remove("k", 1) && map.Remove("k", 2));
        // The key outlives its last value, and only a key that was never added makes Contains
        // throw.
        Assert.That(map.ContainsKey("k"));
        Assert.That(() => map.Contains("other", 1), Throws.TypeOf<KeyNotFoundException>());
    }
}
