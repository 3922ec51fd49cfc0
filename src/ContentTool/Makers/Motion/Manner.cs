namespace Vandrix.ContentTool;

/// <summary>
/// How a hero plays the common clips: "guard.door" replaces "guard" for those who hold a door, and the stand has a temper of its own.
/// </summary>
public sealed record Manner(string Hold, string Stand)
{
    /// <summary>The ways to carry a prop with which all common clips work.</summary>
    public static readonly string[] Holds = ["club", "vane", "staff", "wheel", "door", "horn"];

    public static Manner Of(Recipe hero) =>
        new(hero.Of("prop").Text("hold", ""), string.Join(' ', hero.Of("stand").Options.Select(word => word.Text)));
}
