using Engine;
using Engine.Desktop;
using SkiaSharp;

namespace Game.Bench;

/// <summary>A page of pictures that are taken one after another, row by row.</summary>
/// <param name="kept">what is kept of a picture</param>
/// <param name="cellWidth">how wide each stands on the page</param>
internal sealed class StripSheet(int rows, SKRect kept, IPainter painter, int cellWidth = StripSheet.CellWidth) : IDisposable
{
    public const int Columns = 8, CellWidth = 240;

    private readonly int _cellHeight = (int)(kept.Height * cellWidth / kept.Width);
    private readonly SKBitmap _page = new(cellWidth * Columns, (int)(kept.Height * cellWidth / kept.Width) * rows);
    private int _count;

    /// <param name="step">lets the one frame pass that is drawn</param>
    public void Add(string text, Action step)
    {
        using SKImage picture = Take(step);
        using var canvas = new SKCanvas(_page);
        (int row, int column) = Math.DivRem(_count++, Columns);
        var cell = SKRect.Create(column * cellWidth, row * _cellHeight, cellWidth - 2, _cellHeight - 2);
        canvas.DrawImage(picture, kept, cell, new SKSamplingOptions(SKFilterMode.Linear));
        using SKTypeface face = SKTypeface.FromFile(Path.Combine(Resources.Folders[0], "fonts/NotoSansJP_500Medium.ttf"));
        using var font = new SKFont(face, 13);
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(cell.Left, cell.Top, font.MeasureText(text) + 8, 17, paint);
        paint.Color = SKColors.Black;
        canvas.DrawText(text, cell.Left + 3, cell.Top + 13, SKTextAlign.Left, font, paint);
    }

    /// <summary>The next picture is the first of the next row, whatever became of this one.</summary>
    public void EndRow() => _count = (_count + Columns - 1) / Columns * Columns;

    public void Save(string file)
    {
        using var filled = new SKBitmap();
        int height = Math.Max(1, (_count + Columns - 1) / Columns) * _cellHeight;
        _page.ExtractSubset(filled, SKRectI.Create(_page.Width, Math.Min(height, _page.Height)));
        using SKData png = filled.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        Console.WriteLine(file);
    }

    public void Dispose() => _page.Dispose();

    private SKImage Take(Action step)
    {
        Pictures.Painter = painter;
        try
        {
            step();
            return SKImage.FromEncodedData(Texture2D.FromWindow().EncodePng());
        }
        finally { Pictures.Painter = null; }
    }
}
