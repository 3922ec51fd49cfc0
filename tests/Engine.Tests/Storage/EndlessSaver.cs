using System.Globalization;

namespace Engine.Tests;

/// <summary>
/// A program that saves until it is killed: one entry after another, each time with the next number, which it prints once that is saved.
/// </summary>
internal static class EndlessSaver
{
    public static readonly string[] Keys = ["Small", "Large", "Group?tag=Small", "Group?tag=ByTurns"];

    public static string KeyOf(int number) => Keys[number % Keys.Length];

    /// <summary>The number, so often that large values take several of the disk's blocks, and no two in a row are as long.</summary>
    public static int[] ValueOf(int number) => [.. Enumerable.Repeat(number, (number % 8 is 1 or 5 or 7 ? 3000 : 1) + number % 7)];

    /// <param name="args">the store's folder, and the first number</param>
    public static void Main(string[] args)
    {
        var store = new SaveStore(args[0]);
        int first = int.Parse(args[1], CultureInfo.InvariantCulture);
        using var output = new BinaryWriter(Console.OpenStandardOutput());
        // It ends some time even if the test has died.
        for (int number = first; number < first + 100_000; number++)
        {
            store.Save(KeyOf(number), ValueOf(number));
            output.Write(number);
        }
    }
}
