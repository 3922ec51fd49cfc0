/*
 * Gathers what a camera's shaders need into one block of plain vectors and matrices. Of fills in
 * camera, light, ambient, fog, the nearest point lights and the circles; See is a separate step
 * that adds the sight values to a block already made. The order and size of the fields are the
 * memory layout, so a change here has to be matched in frame.glsl.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The values that all programs of a camera share, laid out as in frame.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameBlock
{
    /// <summary>
    /// The one field is repeated MaxPoints times in place, so the struct is indexed like an array
    /// without a reference in the block.
    /// </summary>
    [InlineArray(MaxPoints)]
    public struct Four
    {
        private Vector4 _first;
    }

    [InlineArray(MaxCircles)]
    public struct Circles
    {
        private Vector4 _first;
    }

    public const int MaxPoints = 4, MaxCircles = 7;

    public Matrix4x4 ViewProjection, Shadow;
    public Vector4 CameraPosition, CameraRight, CameraUp, CameraForward, LightDirection, LightColor, AmbientTop, AmbientSide, AmbientBottom, FogColor, FogShape;
    public Four PointPlace, PointColor;
    public Circles CirclePlace, CircleColor;
    public Vector4 Sight, SightFloor;

    public static FrameBlock Of(in CameraView view, RenderList list, int width, int height, bool isUpsideDown)
    {
        // The fourth components carry unrelated values: time, width, height, the vertical
        // projection scale, and 1 when the main light is black. Time starts over after 3600 so
        // that a float still resolves small steps.
        var frame = new FrameBlock
        {
            // In pictures the first row is on top, so they are drawn standing on their heads.
            ViewProjection = isUpsideDown ? view.ViewProjection * Matrix4x4.CreateScale(1, -1, 1) : view.ViewProjection,
            CameraPosition = new Vector4(view.Position, Time.Now % 3600),
            CameraRight = new Vector4(view.Right, width),
            CameraUp = new Vector4(view.Up, height),
            CameraForward = new Vector4(view.Forward, view.Projection.M22),
            LightDirection = new Vector4(list.LightDirection, list.LightColor is { R: <= 0, G: <= 0, B: <= 0 } ? 1 : 0),
            LightColor = list.LightColor.ToVector(),
            FogColor = SceneLook.FogColor.ToVector(),
            FogShape = FogShapeNow(),
        };
        bool isFlat = SceneLook.AmbientMode != AmbientMode.ThreeColors;
        frame.AmbientTop = (isFlat ? SceneLook.AmbientLight : SceneLook.SkyColor).ToVector() * SceneLook.AmbientIntensity;
        frame.AmbientSide = (isFlat ? SceneLook.AmbientLight : SceneLook.EquatorColor).ToVector() * SceneLook.AmbientIntensity;
        frame.AmbientBottom = (isFlat ? SceneLook.AmbientLight : SceneLook.GroundColor).ToVector() * SceneLook.AmbientIntensity;
        frame.TakeNearestPoints(list, view.Position);
        // Circles past the seventh are dropped in list order; unlike points they are not chosen by
        // distance.
        for (int i = 0; i < Math.Min(list.Circles.Length, MaxCircles); i++)
            (frame.CirclePlace[i], frame.CircleColor[i]) = (list.Circles[i].Place, list.Circles[i].Color.ToVector());
        return frame;
    }

    /// <summary>In pixels and distances along the view, so that a pixel needs to know no more than where it is.</summary>
    public void See(in Sight sight, in CameraView view, int width, int height, bool isUpsideDown)
    {
        Vector3 place = Vector3.Transform(sight.Place, view.View);
        float right = view.Projection.M11, up = isUpsideDown ? -view.Projection.M22 : view.Projection.M22;
        bool isFlat = view.Projection.M34 == 0;
        // Returning early leaves Sight and SightFloor as they were, which is zero in a block fresh
        // from Of. M34 is 0 for a projection without perspective, where the divisions by depth
        // below would not hold.
        if (sight.Radius <= 0 || place.Z < 0.1f || isFlat) return;
        // The radius in pixels: radius 1, M22 2, depth 10 and height 1000 give 1 * 2 / 10 * 500 =
        // 100, stored as 1 / 10000.
        float radius = sight.Radius * view.Projection.M22 / place.Z * height / 2;
        Sight = new Vector4((place.X * right / place.Z + 1) * width / 2, (place.Y * up / place.Z + 1) * height / 2, place.Z,
            1 / (radius * radius));
        float aside = view.Right.Y / right, above = view.Up.Y / up;
        // X and Y times the pixel's position, plus Z, give how much the view ray rises per unit of
        // depth; W is the floor's height relative to the camera. With width 1000 and aside 0.5, X
        // adds 0 at the left edge and 1 at the right, so the sideways share runs from -0.5 to 0.5.
        SightFloor = new Vector4(2 * aside / width, 2 * above / height, view.Forward.Y - aside - above, sight.Floor - view.Position.Y);
    }

    private static Vector4 FogShapeNow()
    {
        if (!SceneLook.Fog) return default;
        // The lower limit keeps the division finite when the fog's end is not beyond its start.
        float span = MathF.Max(SceneLook.FogEnd - SceneLook.FogStart, 1e-3f), density = SceneLook.FogDensity;
        const float Log2E = 1.442695f;
        // Each mode fills its own components and leaves the others 0. Linear from 10 to 60 gives
        // (0.02, -0.2), which is 0.5 at distance 35. Log2E rewrites powers of e as powers of two.
        return SceneLook.FogMode switch
        {
            FogMode.Linear => new Vector4(1 / span, -SceneLook.FogStart / span, 0, 0),
            FogMode.Exponential => new Vector4(0, 0, density * Log2E, 0),
            _ => new Vector4(0, 0, 0, density * density * Log2E),
        };
    }

    /// <summary>
    /// Keeps the lights nearest to the eye by letting a closer one replace the farthest kept so
    /// far. With squared distances 4, 9, 25 and 16, a light at 10 takes the place of the 25. The
    /// result is not sorted, and places left over stay black because PointColor starts as zero.
    /// </summary>
    private void TakeNearestPoints(RenderList list, Vector3 eye)
    {
        Span<float> distances = stackalloc float[MaxPoints];
        distances.Fill(float.MaxValue);
        for (int i = 0; i < MaxPoints; i++) PointPlace[i] = new Vector4(0, 0, 0, 1);
        foreach ((Vector4 place, Color color) in list.PointLights)
        {
            float distance = Vector3.DistanceSquared(new Vector3(place.X, place.Y, place.Z), eye);
            int farthest = 0;
            for (int i = 1; i < MaxPoints; i++) if (distances[i] > distances[farthest]) farthest = i;
            if (distance >= distances[farthest]) continue;
            (distances[farthest], PointPlace[farthest], PointColor[farthest]) = (distance, place, color.ToVector());
        }
    }
}
