namespace Engine;

/// <summary>Gives the ground on its object and below an area of its own: agents walk only where their mask allows it.</summary>
public sealed class NavArea : Component
{
    /// <summary>A number of <see cref="NavMesh.AreaFromName"/>.</summary>
    [TemplateField]
    public int Area { get; set; } = NavMesh.NotWalkable;
}
