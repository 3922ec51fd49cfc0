/*
 * Builds a dotted line out of small capsule objects, laid along the z axis of a child node. This
 * happens once, in StartStep, so mesh, material, length and dot count have to be set before that;
 * changing the fields later does not alter the dots already made.
 */
namespace Vandrix;

/// <summary>A dotted line along its object's forward axis.</summary>
public sealed class CapsuleDotLineRenderer : Component
{
    // Of a dot: how much of its share of the line it fills.
    private const float Filled = 0.5f * 0.75f;

    public Mesh? capsuleMesh;
    public Material? capsuleMaterial;

    /// <summary>In whole metres, and how many dots each has.</summary>
    public int length = 5, numberOfDots = 5;
    public float thicknessOfDots = 0.025f;

    public Mesh? CapsuleMesh { get => capsuleMesh; set => capsuleMesh = value; }
    public Material? CapsuleMaterial { get => capsuleMaterial; set => capsuleMaterial = value; }
    public int Length { get => length; set => length = value; }
    public int NumberOfDots { get => numberOfDots; set => numberOfDots = value; }

    protected override void StartStep()
    {
        Transform axis = StageMakerObjects.MakeNode("axis", Transform);
        axis.SceneObject.Layer = LayerId.UI_3D;
        // The part of a metre that belongs to one dot. With 5 dots per metre it is 0.2, so the
        // dots of a line of 5 metres sit at 0.1, 0.3 and so on up to 4.9, 25 in all. A length or
        // dot count of 0 gives no dots.
        float share = 1f / numberOfDots;
        for (int i = 0; i < length * numberOfDots; i++) AddDot(axis, (i + 0.5f) * share, share);
    }

    private void AddDot(Transform axis, float place, float share)
    {
        Transform dot = StageMakerObjects.MakeNode("Capsule", axis);
        dot.SceneObject.Layer = LayerId.UI_3D;
        dot.LocalPosition = new Vector3(0, 0, place);
        // Tips the capsule's y axis onto the line, which is why the y scale below sets the dot's
        // extent along the line and x and z its thickness.
        dot.LocalEulerAngles = new Vector3(90, 0, 0);
        dot.LocalScale = new Vector3(thicknessOfDots, share * Filled, thicknessOfDots);
        MeshRenderer renderer = dot.SceneObject.AddComponent<MeshRenderer>();
        renderer.Mesh = capsuleMesh;
        // The material is shared and not copied per dot, so a colour change on it reaches the
        // whole line.
        renderer.SharedMaterials = [capsuleMaterial];
    }
}
