/*
 * Checks the camera's conversions between world and screen, the choice of the main camera, copying
 * and the order of drawing. Enter gives each test a stage of 200 by 100 pixels and a camera with a
 * field of view of 90 degrees; Leave disposes of the stage. The third component of a screen point
 * is its distance along the view, which lets ScreenToWorldPoint find the way back.
 */
using Engine.Testing;

namespace Engine.Tests.Drawing;

public sealed class CameraTests
{
    private Stage _stage = null!;
    private Camera _camera = null!;

    [SetUp]
    public void Enter()
    {
        _stage = new Stage(200, 100);
        _camera = new SceneObject("Camera").AddComponent<Camera>();
        _camera.FieldOfView = 90;
    }

    [TearDown]
    public void Leave() => _stage.Dispose();

    // 90 degrees: at distance 10 the picture's 100 pixels show 20 units.
    [TestCase(0, 0, 10, 100, 50, 10)]
    [TestCase(1, 0, 10, 105, 50, 10)]
    [TestCase(0, 1, 10, 100, 55, 10)]
    [TestCase(20, -10, 10, 200, 0, 10)]
    [TestCase(0, 0, -10, 100, 50, -10)]
    public void A_point_of_the_world_has_pixels_from_the_lower_left_and_a_distance(float x, float y, float z, float px, float py, float distance)
    {
        // One unit at distance 10 is 5 pixels, counted from the middle (100, 50), so (20, -10)
        // gives 100 + 100 and 50 - 50.
        Near(_camera.WorldToScreenPoint(new Vector3(x, y, z)), new Vector3(px, py, distance));
        // A point behind the camera has a negative distance and is not converted back here.
        if (z > 0) Near(_camera.ScreenToWorldPoint(new Vector3(px, py, distance)), new Vector3(x, y, z));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void Points_come_back_from_a_turned_camera_that_fills_a_part_of_its_texture(bool isOrthographic)
    {
        _camera.Orthographic = isOrthographic;
        _camera.TargetTexture = new RenderTexture(512, 102);
        _camera.ViewportRect = new Rect(0.5f, 0, 0.5f, 1);
        _camera.Transform.Position = new Vector3(3, -2, 7);
        _camera.Transform.EulerAngles = new Vector3(20, 130, 5);
        Vector3 point = _camera.Transform.TransformPoint(new Vector3(0.5f, 0.3f, 4));
        Vector3 screen = _camera.WorldToScreenPoint(point);
        // The view fills the right half of a texture 512 wide. Its pixels begin at 256, as they
        // count from the edge of the texture, not of the view.
        Assert.That(screen.X, Is.InRange(256, 512));
        Near(_camera.ScreenToWorldPoint(screen), point);
        (Vector3 origin, Vector3 direction) = _camera.ScreenPointToRay(new Vector2(screen.X, screen.Y));
        // The cross product grows with the distance of the point from the ray's line; the dot
        // product below rules out a ray that runs the other way.
        Assert.That(Vector3.Cross(point - origin, direction).Length(), Is.LessThan(1e-3f));
        Assert.That(Vector3.Dot(point - origin, direction), Is.GreaterThan(0));
    }

    [Test]
    public void The_main_camera_is_the_first_enabled_one_with_the_tag()
    {
        // The camera from Enter is enabled but was given no tag, so it does not count.
        Assert.That(Camera.Main, Is.Null);
        Camera first = new SceneObject("First") { Tag = "MainCamera" }.AddComponent<Camera>(),
            second = new SceneObject("Second") { Tag = "MainCamera" }.AddComponent<Camera>();
        Assert.That(Camera.Main, Is.SameAs(first));
        first.Enabled = false;
        Assert.That(Camera.Main, Is.SameAs(second));
        second.SceneObject.SetActive(false);
        Assert.That(Camera.Main, Is.Null);
    }

    [Test]
    public void A_camera_takes_over_all_settings_and_the_place_of_another()
    {
        (_camera.FieldOfView, _camera.Near, _camera.Far, _camera.Orthographic, _camera.OrthographicSize) = (30, 2, 20, true, 7);
        (_camera.Depth, _camera.CullingMask, _camera.Clear, _camera.BackgroundColor, _camera.AllowHdr, _camera.Shadows) =
            (5, 12, ClearMode.Depth, Color.Red, false, false);
        (_camera.TargetTexture, _camera.ViewportRect, _camera.ReplacementShader, _camera.PictureCopy) =
            (new RenderTexture(8, 8), new Rect(0, 0, 1, 0.5f), Shader.Stage, new RenderTexture(4, 4));
        _camera.Transform.Position = new Vector3(1, 2, 3);
        Camera copy = new SceneObject("Mask").AddComponent<Camera>(), fresh = new SceneObject("Fresh").AddComponent<Camera>();
        copy.CopyFrom(_camera);
        Assert.That(copy.Transform.Position, Is.EqualTo(new Vector3(1, 2, 3)));
        // The second check proves that the set-up above gave each member an unusual value; a
        // member left at its default would pass the first check even if CopyFrom forgot it. A new
        // member that TemplateMember lists for Camera therefore needs a value above too.
        foreach (TemplateMember member in TemplateMember.Of(typeof(Camera)))
        {
            Assert.That(member.Get(copy), Is.EqualTo(member.Get(_camera)), member.Name);
            Assert.That(member.Get(copy), Is.Not.EqualTo(member.Get(fresh)), $"{member.Name} has another value than the usual one");
        }
    }

    [Test]
    public void Cameras_tell_their_objects_before_they_draw_by_ascending_depth()
    {
        var told = new List<string>();
        // The cameras are made in another order than their depths, so the order of creation cannot
        // pass for that of drawing.
        foreach ((string name, float depth) in new[] { ("last", 3f), ("first", -1f), ("off", 0f) })
        {
            Camera camera = new SceneObject(name).AddComponent<Camera>();
            camera.Depth = depth;
            camera.Enabled = name != "off";
            camera.SceneObject.AddComponent<Teller>().Told = told;
        }
        _stage.Step();
        Assert.That(told, Is.EqualTo(["first", "last"]));
        told.Clear();
        SceneObject.Find("off")!.GetComponent<Camera>()!.Render();
        Assert.That(told, Is.EqualTo(["off"]), "a disabled camera draws when it is asked to");
    }

    /// <summary>
    /// Compares by distance, since converting through float matrices does not give back exact
    /// numbers.
    /// </summary>
    private static void Near(Vector3 actual, Vector3 expected) =>
        Assert.That((actual - expected).Length(), Is.LessThan(2e-3f), $"{actual} instead of {expected}");

    private sealed class Teller : Component
    {
        public List<string> Told { get; set; } = null!;
        protected internal override void BeforeRenderStep(Camera camera) => Told.Add(camera.Name);
    }
}
