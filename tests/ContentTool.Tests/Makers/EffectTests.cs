using System.Numerics;
using Engine;

namespace Vandrix.ContentTool.Tests;

/// <summary>The pictures and meshes that effects are made of.</summary>
public sealed class EffectTests
{
    private static RecipeLine Line(string text) => new Recipe("effects.txt", text, new Mistakes()).Lines[0];

    [Test]
    public void AShapeHasADeepEdgeThatGoesFirstAndAPaleCoreThatStays()
    {
        Texture2D picture =
            new EffectPicture(Line("shape box size=20,20 edge=.3 core=.6 goes=thin path=M10,10L90,10L90,90L10,90Z")).Paint();
        Color At(int x) => Color.FromBytes(picture.Pixels[10 * 20 + x]);
        Assert.That((At(0).A, At(2).A), Is.EqualTo((0f, 1f)));
        Assert.That(new[] { At(2).R, At(5).R, At(10).R }, Is.EqualTo(new[] { 0, 0.5f, 1 }).Within(0.01f));
        Assert.That(new[] { At(2).G, At(5).G, At(10).G }, Is.Ordered.Descending);
    }

    [TestCase("edge lane length=4 width=2", 1, 4)]
    [TestCase("edge fan radius=3 angle=180", 3, 3)]
    public void AnEdgeLiesOnTheInnerSideOfItsArea(string recipe, float halfWidth, float length)
    {
        Bounds bounds = EffectMesh.Of(Line(recipe))!.Bounds;
        Assert.That(Vector3.Distance(bounds.Size, new Vector3(2 * halfWidth, 0, length)), Is.LessThan(0.01f));
        Assert.That(bounds.Center.Z, Is.EqualTo(length / 2).Within(0.01f));
    }
}
