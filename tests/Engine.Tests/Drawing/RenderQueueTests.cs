/*
 * Checks what a render queue makes of a render list: the order of draws, the joining of equal
 * meshes, culling and freedom from garbage. Tests without a stage fill _list, and Build turns it
 * into the batches of _queue for a camera at the origin looking along +z. Tests with a stage make
 * objects through Box and let the engine draw them. Clear empties the list before each test, but
 * the materials are shared, so a test must not change them.
 */
using Engine.Testing;

namespace Engine.Tests.Drawing;

public sealed class RenderQueueTests
{
    private static readonly Material s_stone = new(Shader.Stage) { Name = "stone" },
        s_figure = new(Shader.Hero) { Name = "figure", RenderQueue = 3001 },
        s_glass = new(Shader.Find("Plain_BG_Transparent")!) { Name = "glass" }, s_fire = new(Shader.Find("Effect_Glow")!) { Name = "fire" };

    private readonly RenderList _list = new();
    private readonly RenderQueue _queue = new();

    [SetUp]
    public void Clear() => _list.Clear();

    [Test]
    public void Meshes_particles_strips_and_canvases_stand_in_one_queue_from_far_to_near()
    {
        AddBox(s_glass, 5);
        _list.AddParticles(null, s_glass, 3, At(9), 0);
        _list.AddStrips(null, s_glass, At(7), 0);
        _list.AddCanvas("sign", Matrix4x4.Identity, At(6), 0, 0);
        AddBox(s_stone, 20);
        AddBox(s_figure, 30);
        _list.AddParticles(null, s_fire, 3, At(50), 0);
        // The material's queue outranks the distance, so figure and fire come last although they
        // are farthest. Within one queue the order runs from 9 down to 5, and the canvas at 6
        // takes its place there. It has no material, so its name is empty.
        Assert.That(Drawn(), Is.EqualTo(["stone 20", "glass 9", "glass 7", " 6", "glass 5", "figure 30", "fire 50"]));
    }

    [Test]
    public void The_sorting_order_comes_before_the_distance()
    {
        _list.AddCanvas("front", Matrix4x4.Identity, At(9), 0, 2);
        _list.AddCanvas("back", Matrix4x4.Identity, At(5), 0, -1);
        AddBox(s_glass, 7);
        // By distance alone this would be 9, 7, 5; the sorting orders -1, 0 and 2 turn it around.
        Assert.That(Drawn(), Is.EqualTo([" 5", "glass 7", " 9"]));
    }

    [Test]
    public void Equal_boxes_become_one_draw_whatever_stands_between_them()
    {
        for (int i = 0; i < 600; i++) AddBox(i % 2 == 0 ? s_stone : s_figure, 10, x: i % 5);
        Build();
        Assert.That(_queue.Batches.ToArray().Select(static b => b.Count), Is.EqualTo([300, 300]));
        // Row0.W holds the x of an instance, which i % 5 spreads over 0 to 4.
        Assert.That(_queue.Instances.ToArray().Select(static i => i.Row0.W).Distinct().Order(), Is.EqualTo([0, 1, 2, 3, 4]));
    }

    [TestCase(0, 0, 10, true)]
    [TestCase(0, 0, -2, false, TestName = "behind")]
    [TestCase(0, 0, 101, false, TestName = "beyond the far plane")]
    [TestCase(0, 0, 100.4f, true, TestName = "reaching over the far plane")]
    [TestCase(10.4f, 0, 10, true, TestName = "reaching over the edge")]
    [TestCase(12, 0, 10, false, TestName = "beside the picture")]
    [TestCase(0, -12, 10, false, TestName = "below the picture")]
    public void Only_what_reaches_into_the_view_is_drawn(float x, float y, float z, bool isDrawn)
    {
        // At distance 10 the view reaches 10 to each side. A box around x = 10.4 starts at 9.9 and
        // is drawn; one around 12 starts at 11.5 and is not. In depth, 100.4 starts at 99.9,
        // before the far plane at 100.
        AddBox(s_stone, z, x, y);
        Build();
        Assert.That(_queue.Batches.Length, Is.EqualTo(isDrawn ? 1 : 0));
    }

    [Test]
    public void Renderers_know_whether_a_camera_saw_them()
    {
        using var stage = new Stage(100, 100);
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        MeshRenderer ahead = Box(new Vector3(0, 0, 5)), behind = Box(new Vector3(0, 0, -5)), hidden = Box(new Vector3(0, 0, 5));
        hidden.SceneObject.Layer = 3;
        // The mask leaves out layer 3 alone, so hidden stays unseen although it stands where ahead
        // does.
        camera.CullingMask = ~(1 << 3);
        stage.Step();
        Assert.That((ahead.IsVisible, behind.IsVisible, hidden.IsVisible), Is.EqualTo((true, false, false)));
        camera.Transform.EulerAngles = new Vector3(0, 180, 0);
        stage.Step(2);
        Assert.That((ahead.IsVisible, behind.IsVisible), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_warm_frame_leaves_no_garbage()
    {
        using var stage = new Stage(100, 100);
        new SceneObject("Camera").AddComponent<Camera>();
        new SceneObject("Light").AddComponent<Light>();
        for (int i = 0; i < 50; i++) Box(new Vector3(0, 0, 5 + i));
        // Three frames warm things up; the ten measured ones must not allocate a single byte on
        // this thread.
        stage.Step(3);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) Pictures.DrawFrame();
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    private static MeshRenderer Box(Vector3 place)
    {
        MeshRenderer renderer = new SceneObject("Box").AddComponent<MeshRenderer>();
        renderer.Transform.Position = place;
        (renderer.Mesh, renderer.SharedMaterial) = (Mesh.Cube, s_stone);
        return renderer;
    }

    private static Bounds At(float z) => new(new Vector3(0, 0, z), Vector3.One);

    /// <summary>
    /// The bounds are passed apart from the matrix and must agree with it: a cube of side 1 around
    /// the same point.
    /// </summary>
    private void AddBox(Material material, float z, float x = 0, float y = 0) =>
        _list.AddMesh(null, Mesh.Cube, 0, material, Matrix4x4.CreateTranslation(x, y, z), new Bounds(new Vector3(x, y, z), Vector3.One), 0);

    private void Build() => _queue.Build(_list, CameraView.Perspective(default, Quaternion.Identity, 90, 1, 0.3f, 100), ~0);

    private List<string> Drawn()
    {
        Build();
        var drawn = new List<string>();
        foreach (DrawBatch batch in _queue.Batches)
        {
            // A batch is named after the one item it points to in the list, however many it joins.
            DrawItem item = _list.Items[batch.Item];
            drawn.Add($"{(item.Material == null ? "" : item.Material.Name)} {item.Bounds.Center.Z}");
        }
        return drawn;
    }
}
