namespace Servers.Game.Draws;

/// <summary>Draws among things of unequal chances.</summary>
internal static class Lots
{
    /// <param name="chanceOf">all together make 1</param>
    public static T Draw<T>(T[] things, Func<T, double> chanceOf, Random chance)
    {
        double lot = chance.NextDouble();
        foreach (T thing in things)
        {
            lot -= chanceOf(thing);
            if (lot < 0) return thing;
        }
        return things[^1];
    }
}
