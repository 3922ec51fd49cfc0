/*
 * Checks weighted choice, shuffling and small number helpers against fixed expectations. The
 * helpers are static, so the tests share no fixture. Chance is made repeatable by passing the
 * value or a seeded generator, or by seeding the common one first.
 */
namespace Game.Tests;

/// <summary>Choices by chance, and the numbers around them.</summary>
public sealed class RandomTests
{
    /// <summary>
    /// The value is a share of the total weight: with 1, 1, 2 a value of 0.5 means 2 of 4, which
    /// still falls to index 1, as upper bounds are inclusive. Values above 1 pick the last item,
    /// and weights of zero or less are passed over even at the ends.
    /// </summary>
    [TestCase(new[] { 1f, 1, 2 }, 0f, 0)]
    [TestCase(new[] { 1f, 1, 2 }, 0.25f, 0)]
    [TestCase(new[] { 1f, 1, 2 }, 0.5f, 1)]
    [TestCase(new[] { 1f, 1, 2 }, 0.6f, 2)]
    [TestCase(new[] { 1f, 1, 2 }, 1.5f, 2)]
    [TestCase(new[] { 0f, 3 }, 0f, 1)]
    [TestCase(new[] { 2f, 0 }, 1f, 0)]
    [TestCase(new[] { -1f, 2 }, 1f, 1)]
    public void Weights_decide_which_item_a_value_picks(float[] weights, float value, int expected) =>
        Assert.That(RandomEx.SelectRandomItem([.. weights.Select((w, i) => new RandomEx.WeightValuePair<int>(w, i))], value),
            Is.EqualTo(expected));

    [Test]
    public void Same_seed_shuffles_alike()
    {
        int[] first = YbUtility.Shuffle(Enumerable.Range(0, 20).ToArray(), new Random(7));
        List<int> second = YbUtility.Shuffle(Enumerable.Range(0, 20).ToList(), new Random(7));
        Assert.That(second, Is.EqualTo(first));
        Assert.That(first, Is.Not.Ordered);
        Assert.That(first, Is.EquivalentTo(Enumerable.Range(0, 20)));
    }

    [Test]
    public void Parallel_lists_stay_side_by_side()
    {
        Randoms.Seed(3);
        List<int> a = [.. Enumerable.Range(0, 20)], b = [.. a.Select(static n => n * 2)], c = [.. a], d = [.. a];
        a.ShuffleWithSameList(b, c, d);
        Assert.That(a, Is.Not.Ordered);
        Assert.That(b, Is.EqualTo(a.Select(static n => n * 2)));
        Assert.That(c.Concat(d), Is.EqualTo(a.Concat(a)));
        List<int> shorter = [1, 2, 3];
        int[] before = [.. a];
        // Lists of unequal length are refused as a whole: neither changes.
        a.ShuffleWithSameList(shorter);
        Assert.That(a.Concat(shorter), Is.EqualTo(before.Concat([1, 2, 3])));
    }

    [TestCase(180f, -180f)]
    [TestCase(-180f, -180f)]
    [TestCase(540f, -180f)]
    [TestCase(-190f, 170f)]
    [TestCase(45f, 45f)]
    [TestCase(3.6e10f, 0f)]
    [TestCase(float.PositiveInfinity, 0f)]
    [TestCase(float.NaN, 0f)]
    public void Angles_come_back_into_half_a_turn_either_way(float angle, float expected)
    {
        float clamped = MathEx.ClampAngleDelta(angle);
        // Floats near 3.6e10 lie 4096 apart, so this one is no exact multiple of 360. Just the
        // range is checked and the expected 0 is ignored.
        if (angle == 3.6e10f) Assert.That(clamped, Is.InRange(-180, 180));
        else Assert.That(clamped, Is.EqualTo(expected));
    }

    [Test]
    public void Units_round_down_and_up() =>
        Assert.That((MathEx.CeilToInt(41, 20), MathEx.CeilToInt(40, 20), MathEx.FloorInt(-1, 20)), Is.EqualTo((60, 40, -20)));

    /// <summary>
    /// The sign is not counted. int.MinValue has no positive int counterpart, so negating it first
    /// would fail.
    /// </summary>
    [TestCase(0, 1)]
    [TestCase(-100, 3)]
    [TestCase(99, 2)]
    [TestCase(int.MinValue, 10)]
    public void Digits_are_counted(int number, int expected) => Assert.That(number.GetDigit(), Is.EqualTo(expected));
}
