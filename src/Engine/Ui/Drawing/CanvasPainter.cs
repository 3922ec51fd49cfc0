/*
 * Repaints each root canvas that is dirty or holds places from an older atlas version, and lists
 * the pictures of all roots. Painting one canvas first sets the static fields for its space and
 * pixel size, then walks its branch, parents before children, handing alpha and clip down. Draw
 * writes a graphic's corners into room reserved in the picture and commits what the clip leaves.
 * These fields are shared, so canvases must be painted one after another.
 */
using System.Runtime.InteropServices;

namespace Engine.Ui;

/// <summary>
/// Turns the shown canvases into triangles. It needs no GPU, so tests can look at what would be drawn; a canvas on which
/// nothing has changed keeps its picture.
/// </summary>
public static class CanvasPainter
{
    private static readonly List<CanvasPicture> s_pictures = [];
    private static readonly Texture2D s_white = new(1, 1, [uint.MaxValue]);

    private static CanvasPicture s_picture = null!;
    private static Matrix4x4 s_toPicture;
    private static bool s_isOverlay;
    private static float s_scale, s_pixel;              // a pixel's width in the picture's units; 0 in the world
    private static Vector2 s_corner;
    private static int s_paintedFrame;
    private static Scene? s_paintedScene;

    internal static Atlas Atlas { get; } = new();

    /// <summary>One picture for each root canvas, the lowest first. The list is good until the next call.</summary>
    public static IReadOnlyList<CanvasPicture> Paint()
    {
        // When the scene painted last is unloaded, this raises the atlas version, so all canvases
        // are painted anew below.
        if (s_paintedScene is { IsLoaded: false }) Atlas.BeginScene();
        s_paintedScene = Scenes.Active;
        Atlas.BeginFrame();
        IReadOnlyList<Canvas> roots = Canvas.Roots;
        PaintDirty(roots);
        // Emptying raises the version, so the second run repaints all roots and only what they
        // show comes back in. It also sets the atlas's age to 0, which holds off the next emptying
        // here for 30 paints unless a scene is unloaded.
        if (Atlas.CanMakeRoom)
        {
            Atlas.Empty();
            PaintDirty(roots);
            if (Atlas.IsFull) Log.Error("The canvases show more pictures and text than fits into the atlas.");
        }
        s_pictures.Clear();
        for (int i = 0; i < roots.Count; i++) s_pictures.Add(roots[i].Picture);
        return s_pictures;
    }

    /// <summary>For canvases in the scene, which are asked one by one.</summary>
    internal static void PaintOnce(int frame)
    {
        if (s_paintedFrame == frame) return;
        s_paintedFrame = frame;
        Paint();
    }

    private static void PaintDirty(IReadOnlyList<Canvas> roots)
    {
        for (int i = 0; i < roots.Count; i++)
            if (roots[i].IsDirty || roots[i].Picture.AtlasVersion != Atlas.Version) Paint(roots[i]);
    }

    private static void Paint(Canvas canvas)
    {
        // Cleared before the walk, so that a change reported during it leads to another painting.
        canvas.IsDirty = false;
        s_picture = canvas.Picture;
        s_picture.Clear();
        s_picture.AtlasVersion = Atlas.Version;
        (s_isOverlay, s_scale) = (canvas.IsOverlay, canvas.ScaleFactor);
        (s_pixel, s_corner) = s_isOverlay
            ? (1, Vector2.Zero)
            : (canvas.Space == CanvasSpace.World ? 0 : 1 / s_scale, canvas.RectTransform.Rect.Position);
        s_toPicture = s_isOverlay ? Matrix4x4.Identity : canvas.RectTransform.WorldToLocal;
        (int width, int height) = Application.Screen;
        Walk(canvas.RectTransform, 1, s_isOverlay ? new Rect(0, 0, width, height) : new Rect(-1e9f, -1e9f, 2e9f, 2e9f));
        if (!s_isOverlay) s_picture.Finish();
    }

    private static void Walk(Transform t, float alpha, Rect clip)
    {
        if (!t.SceneObject.ActiveSelf) return;
        if (t is RectTransform rect)
        {
            // Set ahead of the returns below, so that a group faded to 0 still knows which canvas
            // to mark dirty when its alpha rises.
            rect.ShownBy = s_picture.Canvas;
            if (rect.OwnCanvas is { Enabled: false }) return;
            if (rect.Group is { } group) alpha *= Math.Clamp(group.Alpha, 0, 1);
            // Written this way round, the test also stops at NaN, which Math.Clamp lets through.
            if (!(alpha > 0)) return;
            if (rect.Graphic is { } graphic) Draw(graphic, rect, alpha, clip);
            // Narrowed only after drawing: a mask cuts what lies below it, not its own graphic.
            if (rect.Mask is not null) clip = Rect.Intersect(clip, BoundsOf(rect));
            if (clip is not { Width: > 0, Height: > 0 }) return;
        }
        for (int i = 0; i < t.ChildCount; i++) Walk(t.GetChild(i), alpha, clip);
    }

    private static void Draw(Graphic graphic, RectTransform rect, float alpha, in Rect clip)
    {
        ReadOnlySpan<UiVertex> mesh = CollectionsMarshal.AsSpan(graphic.GetMesh(s_scale, Atlas.Version));
        if (mesh.Length < 3) return;
        Matrix4x4 matrix = s_isOverlay ? rect.LocalToWorld : rect.LocalToWorld * s_toPicture;
        // Only text that is neither turned nor slanted moves to whole pixels. In the world s_pixel
        // is 0 and could not serve as the divisor in OnPixel.
        if (graphic.IsText && s_pixel > 0 && matrix is { M12: 0, M21: 0 })
            (matrix.M41, matrix.M42) = (OnPixel(matrix.M41, s_corner.X), OnPixel(matrix.M42, s_corner.Y));

        // A material's own patterns need places from 0 to 1, so it gets no part of the atlas.
        Material? material = graphic.Material == null ? null : graphic.Material;
        Texture? texture = graphic.Picture == null ? material is not null && !graphic.IsText ? s_white : null : graphic.Picture;
        // Stays in use when there is no texture: its area has no size, so each relative Uv lands
        // on the same white point and the corner colours show unchanged.
        AtlasPlace place = Atlas.White;
        float shownScale = s_pixel == 0 ? 1 : graphic.PictureScale * s_scale;          // in the world it may be seen from close by
        bool mayBeInAtlas = texture is not null && material is null && graphic.IsInAtlas;
        if (mayBeInAtlas && Atlas.Pictures.TryGet(texture, graphic.PictureArea, shownScale, out place)) texture = null;
        // The height is negative because a mesh counts Uv from the bottom and a texture from its
        // first row: with Y 0.25 and height 0.5, a Uv.Y of 0 gives 0.75 and 1 gives 0.25.
        Rect area = texture is null ? place.Area : PartOf(texture, graphic.PictureArea),
            source = new(area.X, area.MaxY, area.Width, -area.Height);
        Span<UiVertex> corners = s_picture.Reserve(mesh.Length);
        (Vector2 min, Vector2 max) = Place(mesh, corners, matrix, source, place.Page, graphic.Tint with { A = graphic.Tint.A * alpha });
        // Returning without a commit drops the corners, since the next Reserve hands out the same
        // room.
        if (max.X <= clip.X || max.Y <= clip.Y || min.X >= clip.MaxX || min.Y >= clip.MaxY) return;
        bool isInside = min.X >= clip.X && min.Y >= clip.Y && max.X <= clip.MaxX && max.Y <= clip.MaxY;
        s_picture.Commit(isInside ? mesh.Length : Clipper.Cut(s_picture, mesh.Length, clip), texture, material);
    }

    /// <summary>Where the corners come to lie in the picture and in the texture, and their bounds.</summary>
    private static (Vector2 Min, Vector2 Max) Place(
        ReadOnlySpan<UiVertex> mesh, Span<UiVertex> corners, in Matrix4x4 matrix, Rect source, int page, Color shade)
    {
        bool isTinted = shade != new Color(1, 1, 1, shade.A);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < mesh.Length; i++)
        {
            UiVertex v = mesh[i];
            v.Position = Vector3.Transform(v.Position, matrix);
            min = Vector3.Min(min, v.Position);
            max = Vector3.Max(max, v.Position);
            // A page above 0 is one more than the real page and marks a Uv that is already a place
            // in the atlas; 0 marks one relative to the picture.
            if (v.Page > 0) v.Page--;
            else (v.Uv, v.Page) = (source.Position + v.Uv * source.Size, page);
            // Without a tint only the alpha in the top byte changes: 255 at a shade of 0.5 becomes
            // 128.
            if (isTinted) v.Color = (Color.FromBytes(v.Color) * shade).ToBytes();
            else if (shade.A < 1) v.Color = v.Color & 0xFFFFFF | (uint)((v.Color >> 24) * shade.A + 0.5f) << 24;
            corners[i] = v;
        }
        return (new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
    }

    /// <summary>0 to 1 from the upper left.</summary>
    private static Rect PartOf(Texture texture, Rect area)
    {
        Vector2 size = Vector2.Max(new Vector2(texture.Width, texture.Height), Vector2.One);
        return ReferenceEquals(texture, s_white)
            ? new Rect(0, 0, 1, 1)
            : new Rect(area.X / size.X, area.Y / size.Y, area.Width / size.X, area.Height / size.Y);
    }

    /// <summary>
    /// Rounds the distance from the corner, where the pixel grid starts, not the place itself: with
    /// pixels of 0.5 and a corner at -100, 10.3 becomes 10.5.
    /// </summary>
    private static float OnPixel(float place, float corner) => corner + MathF.Round((place - corner) / s_pixel) * s_pixel;

    /// <summary>The upright rectangle around a mask.</summary>
    private static Rect BoundsOf(RectTransform rect)
    {
        Rect r = rect.Rect;
        Matrix4x4 matrix = rect.LocalToWorld * s_toPicture;
        // All four corners count, as a turned mask can have its extremes at any of them: 100 by
        // 100 at 45 degrees gives about 141 by 141.
        Vector3 a = Vector3.Transform(new Vector3(r.X, r.Y, 0), matrix), b = Vector3.Transform(new Vector3(r.MaxX, r.MaxY, 0), matrix);
        Vector3 c = Vector3.Transform(new Vector3(r.X, r.MaxY, 0), matrix), d = Vector3.Transform(new Vector3(r.MaxX, r.Y, 0), matrix);
        Vector3 min = Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)), max = Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d));
        return Rect.FromCorners(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
    }
}
