/*
 * Checks that pictures pass through PNG unchanged and through JPG nearly so, and that undecodable
 * bytes give an error and a pattern instead of an exception. The reading textures start at 1 by 1,
 * so LoadImage has to take over the size of the picture.
 */
using Engine.Testing;

namespace Engine.Tests.Assets;

public sealed class TextureTests
{
    [Test]
    public void A_png_keeps_every_pixel()
    {
        var texture = new Texture2D(3, 2, [0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0x80FFFFFF, 0xFF123456, 0xFF000000]);
        var read = new Texture2D(1, 1);
        Assert.That(read.LoadImage(texture.EncodePng()), Is.True);
        Assert.That((read.Width, read.Height), Is.EqualTo((3, 2)));
        Assert.That(read.Pixels, Is.EqualTo(texture.Pixels));
    }

    [Test]
    public void A_jpg_comes_close()
    {
        uint[] pixels = new uint[64 * 64];
        Array.Fill(pixels, 0xFF4080C0);
        var read = new Texture2D(1, 1);
        Assert.That(read.LoadImage(new Texture2D(64, 64, pixels).EncodeJpg(25)), Is.True);
        // The picture has one colour throughout, so the pixel in column 32 of row 32 can stand for
        // it.
        Color color = Color.FromBytes(read.Pixels[64 * 32 + 32]), wanted = Color.FromBytes(0xFF4080C0);
        Assert.That((color.ToVector() - wanted.ToVector()).Length(), Is.LessThan(0.03f));
    }

    [Test]
    public void A_broken_picture_is_reported_and_shows_a_pattern()
    {
        using var stage = new Stage();
        byte[] whole = new Texture2D(40, 40).EncodePng();
        var texture = new Texture2D(1, 1) { Name = "banner" };
        Assert.That(texture.LoadImage("<html>404</html>"u8), Is.False);
        Assert.That(texture.LoadImage([]), Is.False);
        // 20 bytes hold the 8 of the PNG signature and just a part of the header chunk.
        Assert.That(texture.LoadImage(whole.AsSpan(0, 20)), Is.False);
        Assert.That(texture.Pixels.Distinct().Count(), Is.EqualTo(2));
        Assert.That(stage.TakeErrors(), Has.Length.EqualTo(3).And.All.Contains("banner"));
    }
}
