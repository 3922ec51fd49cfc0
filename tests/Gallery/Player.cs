/*
 * Holds one player's data, of which only IsFollowed can change; number 2 is the user.
 */
namespace Gallery;

/// <summary>A made-up player.</summary>
public sealed class Player(int number, string name)
{
    public int Number => number;
    public string Name => name;
    public bool IsFollowed { get; set; }
    public bool IsMe => number == 2;
}
