namespace Vandrix.ContentTool;

/// <summary>Up to three bones that carry a point; the first takes what the others leave.</summary>
public readonly record struct Skin(int A, int B = 0, float ShareB = 0, int C = 0, float ShareC = 0)
{
    public float ShareA => 1 - ShareB - ShareC;
}
