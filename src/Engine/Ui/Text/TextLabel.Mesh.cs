namespace Engine.Ui;

public partial class TextLabel
{
    protected override void BuildMesh(List<UiVertex> triangles)
    {
        if ((Text.Length == 0 && Icon == null)
            || FontSize <= 0
            || FontSize * MeshScale < SmallestPixels
            || Color.A <= 0
            || !LayOutInside(out int lines))
            return;
        // The whole text's outline lies below all of its characters.
        if (OutlineWidth > 0 && OutlineColor.A > 0)
            AddGlyphs(triangles, lines, OutlineWidth, OutlineColor with { A = OutlineColor.A * Color.A });
        AddGlyphs(triangles, lines, 0, ShownColor);
        if (Icon != null) AddIcon(triangles, lines);
    }

    private void AddIcon(List<UiVertex> triangles, int lines)
    {
        TextLine first = s_layout.Lines[0];
        float size = first.Size * IconSize;
        var place = new Rect(Left(first) - s_iconRoom, Top(lines) - first.Height / 2 - size / 2, size, size);
        triangles.AddQuad(place, new Rect(0, 0, 1, 1), ShownColor.ToBytes());
    }

    /// <summary>As the rectangle allows; gives the number of lines to show.</summary>
    private bool LayOutInside(out int lines)
    {
        Vector2 size = RectTransform.Rect.Size;
        float width = WrapHorizontal ? size.X : float.PositiveInfinity;
        lines = 0;
        s_isCut = false;
        if (!LayOut(width)) return false;
        if (Shrinks && !Fits(size))
        {
            // Wrapped lines change with the size, so it is approached in steps.
            float scale = WrapHorizontal ? 0.95f : MathF.Max(SmallestShrink, size.X / MathF.Max(s_layout.Width + s_iconRoom, 1));
            LayOut(width, scale);
            for (; !Fits(size) && scale > SmallestShrink + 0.01f; LayOut(width, scale)) scale -= 0.05f;
            s_isCut = !Fits(size);
            if (s_isCut) s_layout.CutAfter(CountLines(size.Y), UsedFont!, size.X - s_iconRoom);
        }
        lines = OverflowVertical ? s_layout.Lines.Length : CountLines(size.Y);
        return true;
    }

    private static bool Fits(Vector2 size) => s_layout.Width + s_iconRoom <= size.X + 0.5f && s_layout.Height <= size.Y + 0.5f;

    private static int CountLines(float height)
    {
        int count = 0;
        foreach (TextLine line in s_layout.Lines)
        {
            height -= line.Height;
            if (height < -0.5f && count > 0) break;
            count++;
        }
        return count;
    }

    private void AddGlyphs(List<UiVertex> triangles, int lines, float outline, Color color)
    {
        Font font = UsedFont!;
        uint bytes = color.ToBytes();
        GlyphCache cache = CanvasPainter.Atlas.Glyphs;
        float top = Top(lines), scale = MeshScale;
        for (int i = 0; i < lines; i++)
        {
            TextLine line = s_layout.Lines[i];
            // Lines begin on whole pixels of the screen, and glyphs are drawn for the place where they stand.
            float left = MathF.Round(Left(line) * scale),
                baseline = MathF.Round((top - line.Height / 2 - line.Size * font.CapHeight / 2) * scale);
            foreach (ref readonly LaidGlyph g in s_layout.Glyphs.Slice(line.First, line.Count))
            {
                float size = MathF.Min(g.Size * scale, GlyphCache.LargestSize), stretch = g.Size * scale / size;
                float pen = left + g.X * scale, quarters = size < GlyphCache.SmallSize ? MathF.Round(pen * 4) : MathF.Round(pen) * 4;
                pen = MathF.Floor(quarters / 4);
                GlyphPicture picture = cache.Get(font, g.Character, Math.Max(1, (int)MathF.Round(size * 4)),
                    (int)MathF.Round(outline * size * 4), (int)(quarters - pen * 4));
                if (picture.Area.Width == 0) continue;
                Rect area = picture.Area, source = picture.Place.Area;
                var place = new Rect((pen + area.X * stretch) / scale, (baseline + area.Y * stretch) / scale, area.Width * stretch / scale,
                    area.Height * stretch / scale);
                triangles.AddQuad(place, new Rect(source.X, source.MaxY, source.Width, -source.Height), bytes, picture.Place.Page + 1);
            }
            top -= line.Height;
        }
    }

    /// <summary>The upper side of the text, in the rectangle's units.</summary>
    private float Top(int lines)
    {
        float height = 0;
        for (int i = 0; i < lines; i++) height += s_layout.Lines[i].Height;
        Rect rect = RectTransform.Rect;
        return ((int)Align / 3) switch { 0 => rect.MaxY, 1 => rect.Center.Y + height / 2, _ => rect.Y + height };
    }

    private float Left(in TextLine line)
    {
        Rect rect = RectTransform.Rect;
        return ((int)Align % 3) switch { 0 => rect.X + s_iconRoom, 1 => rect.Center.X + (s_iconRoom - line.Width) / 2, _ => rect.MaxX - line.Width };
    }
}
