/*
 * Draws the selection box: Init places the corner marks and adds twelve dotted lines, and SetColor
 * tints both. CreationStep replaces the two materials with copies owned by this object, which
 * DestructionStep destroys again. Init is meant to run once per object, after CreationStep: it
 * hands the copies on, scales the corner positions in place and adds new lines, so a second call
 * would scale again and double the lines.
 */
namespace Vandrix;

/// <summary>A box of dotted lines with marked corners, around the piece that is about to be put or erased.</summary>
public sealed class KyStageMakerSelecterAnchr : Component
{
    [TemplateField(Required = true)] public Mesh capsuleMesh = null!;
    [TemplateField(Required = true)] public Material capsuleMaterial = null!, cornerMaterial = null!;

    public void Init(Vector3 center, Vector3 size)
    {
        Transform? corners = Transform.Find("Corner");
        foreach (Renderer corner in corners == null ? [] : corners.GetComponentsInChildren<Renderer>())
        {
            // Multiplied axis by axis: a corner at (0.5, 0.5, 0.5) moves to (1, 0.5, 1.5) for a
            // size of (2, 1, 3).
            corner.Transform.LocalPosition *= size;
            corner.SharedMaterial = cornerMaterial;
        }
        Vector3 half = size / 2;
        Vector3[] top = Ring(center + new Vector3(0, half.Y, 0)), bottom = Ring(center - new Vector3(0, half.Y, 0));
        // Both rings list their corners in the same order, so index i in one lies straight above
        // index i in the other. The remainder closes the ring: corner 3 is joined to corner 0.
        for (int i = 0; i < top.Length; i++)
        {
            AddLine(top[i], top[(i + 1) % top.Length]);
            AddLine(bottom[i], bottom[(i + 1) % bottom.Length]);
            AddLine(top[i], bottom[i]);
        }

        Vector3[] Ring(Vector3 middle) =>
        [
            middle + new Vector3(-half.X, 0, half.Z), middle + new Vector3(half.X, 0, half.Z),
            middle + new Vector3(half.X, 0, -half.Z), middle + new Vector3(-half.X, 0, -half.Z),
        ];
    }

    public void AddLine(Vector3 s, Vector3 e)
    {
        Transform line = StageMakerObjects.MakeNode("Line", Transform);
        line.LocalPosition = s;
        // The dots run along the forward axis, so the line's node is turned to look from s to e.
        line.LocalRotation = Maths.LookRotation(e - s);
        CapsuleDotLineRenderer dots = line.SceneObject.AddComponent<CapsuleDotLineRenderer>();
        dots.CapsuleMesh = capsuleMesh;
        dots.CapsuleMaterial = capsuleMaterial;
        // The line takes whole metres: a distance of 2.6 becomes 3, and one below half a metre
        // becomes 0 and shows no dots.
        dots.Length = (int)MathF.Round(Vector3.Distance(s, e));
    }

    public void SetColor(Color cornerColor, Color capsuleColor)
    {
        // Corners and lines share these materials, so ones that are already built change colour
        // too.
        cornerMaterial.Color = cornerColor;
        capsuleMaterial.Color = capsuleColor;
    }

    protected override void CreationStep()
    {
        // Without copies, SetColor would recolour every other object that uses the same material.
        capsuleMaterial = new Material(capsuleMaterial);
        cornerMaterial = new Material(cornerMaterial);
    }

    protected override void DestructionStep()
    {
        Destroy(capsuleMaterial);
        Destroy(cornerMaterial);
    }
}
