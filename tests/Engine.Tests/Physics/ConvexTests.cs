/*
 * Checks Convex.Distance on random point sets against a separating-plane test, so no second
 * distance algorithm is needed. The seed comes from a and b, which makes a failing case repeat
 * exactly.
 */
namespace Engine.Tests;

public sealed class ConvexTests
{
    /// <summary>
    /// The distance is right when both shapes lie on their own sides of two planes across the way between the found points.
    /// </summary>
    [Test]
    public void The_closest_points_of_any_two_shapes_are_the_closest([Values(1, 2, 3, 8)] int a, [Values(1, 2, 3, 8, 20)] int b)
    {
        var random = new Random(a * 100 + b);
        int apart = 0;
        for (int i = 0; i < 2000; i++)
        {
            Vector3[] first = Points(a, default), second = Points(b, Spot(4));
            float distance = Convex.Distance(first, second, out Vector3 onFirst, out Vector3 onSecond);
            Assert.That(Vector3.Distance(onFirst, onSecond), Is.EqualTo(distance).Within(1e-3f));
            // Overlapping or nearly touching sets give no usable direction to divide by.
            if (distance < 0.01f) continue;
            apart++;
            Vector3 way = (onSecond - onFirst) / distance;
            // No point of the first set may reach past its plane towards the second, and line by
            // line the reverse holds for the other.
            Assert.That(first.Max(p => Vector3.Dot(p - onFirst, way)), Is.LessThan(2e-3f));
            Assert.That(second.Min(p => Vector3.Dot(p - onSecond, way)), Is.GreaterThan(-2e-3f));
        }
        // Keeps the test from passing with nearly all rounds skipped.
        Assert.That(apart, Is.GreaterThan(500));

        Vector3 Spot(float size) => new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * size;
        Vector3[] Points(int count, Vector3 middle) => [.. Enumerable.Range(0, count).Select(_ => middle + Spot(2))];
    }
}
