using System.Numerics;
using Engine;

namespace Vandrix;

/// <summary>A few lit shapes that turn: what the program shows while there is no scene to open.</summary>
internal sealed class Showcase : Component
{
    private readonly List<Transform> _turning = [];

    protected override void CreationStep()
    {
        Camera camera = new SceneObject("Camera", typeof(Camera), typeof(ColorTable)) { Tag = "MainCamera" }.GetComponent<Camera>()!;
        camera.FieldOfView = 45;
        camera.Transform.Position = new Vector3(0, 5, -13);
        camera.Transform.LookAt(new Vector3(0, 0.9f, 0));
        new SceneObject("Light", typeof(Light)).Transform.Forward = new Vector3(0.6f, -1, 0.5f);
        Show(Mesh.Plane, new Color(0.66f, 0.80f, 0.60f), new Vector3(0, 0, 0), new Vector3(40));
        _turning.Add(Show(Mesh.Cube, new Color(0.93f, 0.66f, 0.36f), new Vector3(-1.5f, 0.6f, 0.4f), new Vector3(1.2f)));
        _turning.Add(Show(Mesh.Capsule, new Color(0.56f, 0.42f, 0.74f), new Vector3(0, 1.1f, 0), Vector3.One));
        _turning.Add(Show(Mesh.Sphere, new Color(0.36f, 0.70f, 0.66f), new Vector3(1.5f, 0.6f, 0.4f), new Vector3(1.2f)));
    }

    protected override void FrameStep()
    {
        foreach (Transform shape in _turning) shape.Rotate(new Vector3(0, 40 * Time.Delta, 0), world: true);
    }

    private static Transform Show(Mesh mesh, Color color, Vector3 place, Vector3 size)
    {
        var shape = new SceneObject(mesh.Name, typeof(MeshRenderer));
        (shape.Transform.Position, shape.Transform.LocalScale) = (place, size);
        MeshRenderer renderer = shape.GetComponent<MeshRenderer>()!;
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, new Material(Shader.Stage) { Color = color });
        return shape.Transform;
    }
}
