namespace Vandrix.ContentTool;

internal sealed partial class Sheets
{
    /// <summary>The pieces of the stage maker as its catalogue shows them.</summary>
    public SKBitmap Pieces(PieceBook pieces)
    {
        const int Columns = 9, Cell = PiecePicture.Size + 12, Row = PiecePicture.Size + 34;
        string[] names = [.. pieces.Names];
        var page = new SKBitmap(Columns * Cell, (names.Length + Columns - 1) / Columns * Row);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_ground);
        SKBitmap[] pictures = [.. names.AsParallel().AsOrdered().Select(name => PiecePicture.Paint(pieces.Find(name)!))];
        foreach ((int i, SKBitmap picture) in pictures.Index())
        {
            (int x, int y) = (i % Columns * Cell, i / Columns * Row);
            canvas.DrawBitmap(picture, x, y, SKSamplingOptions.Default);
            picture.Dispose();
            Words(canvas, names[i], x + 8, y + Row - 8, 20);
        }
        return page;
    }
}
