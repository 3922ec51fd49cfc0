using Engine;
using Engine.Desktop;
using SkiaSharp;

namespace Game.Bench;

/// <summary>A page of pictures that are taken one after another, row by row.</summary>
/// <param name="kept">what is kept of a picture</param>
internal sealed class StripSheet(int rows, SKRect kept, IPainter painter) : IDisposable
{
    public const int Columns = 8;
    private const int CellWidth = 240;

    private readonly int _cellHeight = (int)(kept.Height * CellWidth / kept.Width);
    private readonly SKBitmap _page = new(CellWidth * Columns, (int)(kept.Height * CellWidth / kept.Width) * rows);
    private int _count;

    /// <param name="step">lets the one frame pass that is drawn</param>
    public void Add(string text, Action step)
    {
        using SKImage picture = Take(step);
        using var canvas = new SKCanvas(_page);
        (int row, int column) = Math.DivRem(_count++, Columns);
        var cell = SKRect.Create(column * CellWidth, row * _cellHeight, CellWidth - 2, _cellHeight - 2);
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
        using SKData png = _page.Encode(SKEncodedImageFormat.Png, 100);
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
