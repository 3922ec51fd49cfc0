using Engine;
using Engine.Desktop;
using SkiaSharp;

namespace Game.Bench;

/// <summary>A page of pictures that are taken one after another, row by row.</summary>
/// <param name="kept">what is kept of a picture</param>
/// <param name="cellWidth">how wide each stands on the page</param>
/// <param name="columns">how many stand in a row</param>
internal sealed class StripSheet(
    int rows, SKRect kept, IPainter painter, int cellWidth = StripSheet.CellWidth, int columns = StripSheet.Columns) : IDisposable
{
    public const int Columns = 8, CellWidth = 240;

    private readonly int _cellHeight = (int)(kept.Height * cellWidth / kept.Width);
    private readonly SKBitmap _page = new(cellWidth * columns, (int)(kept.Height * cellWidth / kept.Width) * rows);
    private int _count;

    /// <param name="step">lets the one frame pass that is drawn</param>
    public void Add(string text, Action step)
    {
        using SKImage picture = Take(step);
        using var canvas = new SKCanvas(_page);
        (int row, int column) = Math.DivRem(_count++, columns);
        var cell = SKRect.Create(column * cellWidth, row * _cellHeight, cellWidth - 2, _cellHeight - 2);
        canvas.DrawImage(picture, kept, cell, new SKSamplingOptions(SKFilterMode.Linear));
        if (text.Length == 0) return;
        using SKTypeface face = SKTypeface.FromFile(Path.Combine(Resources.Folders[0], "fonts/NotoSansJP_500Medium.ttf"));
        using var font = new SKFont(face, 13);
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(cell.Left, cell.Top, font.MeasureText(text) + 8, 17, paint);
        paint.Color = SKColors.Black;
        canvas.DrawText(text, cell.Left + 3, cell.Top + 13, SKTextAlign.Left, font, paint);
    }

    public void EndRow() => EndMove(columns);

    /// <summary>The next picture stands where the next move begins, whatever became of this one.</summary>
    /// <param name="frames">of a move</param>
    public void EndMove(int frames) => _count = (_count + frames - 1) / frames * frames;

    public void Save(string file)
    {
        using var filled = new SKBitmap();
        int height = Math.Max(1, (_count + columns - 1) / columns) * _cellHeight;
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
