namespace Vandrix.ContentTool;

/// <summary>A land as the stage's recipe tells it. Its models are told from its own middle; what wears the owner's colour takes the team's tint.</summary>
/// <param name="Id">11 to 15 for A to E</param>
/// <param name="Owner">blue, red or free</param>
/// <param name="Radius">of the ground that belongs to it at the start</param>
public sealed record Land(int Id, Vector3 Place, string Owner, float Radius)
{
    /// <summary>Paving, lamp and landmark.</summary>
    public Model Model { get; } = new();

    /// <summary>The broken line around its ground, empty while that is no larger than the paving.</summary>
    public Model Border { get; } = new();

    public EGroupId Group => Enum.Parse<EGroupId>(Owner, ignoreCase: true);
    public string Tint => Group switch { EGroupId.Blue => Paint.BlueTeam, EGroupId.Red => Paint.RedTeam, _ => "#FFF3CF" };
    public char Letter => (char)('A' + Id - 11);
}
