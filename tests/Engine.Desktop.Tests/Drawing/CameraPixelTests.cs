namespace Engine.Desktop.Tests.Drawing;

public sealed class CameraPixelTests
{
    private readonly Material _red = Studio.Plain(Color.Red), _green = Studio.Plain(Color.Green), _blue = Studio.Plain(Color.Blue);

    [Test]
    public void The_world_has_x_to_the_right_y_up_and_z_ahead()
    {
        using var studio = new Studio();
        Studio.Box(_red, new Vector3(1.5f, 0, 0));
        Studio.Box(_green, new Vector3(0, 1.5f, 0));
        Studio.Box(_blue, new Vector3(0, 0, 5));
        Texture2D p = studio.Draw();
        Assert.That((p.At(48, 32), p.At(32, 16), p.At(32, 32), p.At(16, 32)), Is.EqualTo(("red", "green", "blue", "black")));
    }
}
