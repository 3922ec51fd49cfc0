/*
 * Turns the recipes into jobs: one for each card and one for all cut-outs. The book is read while
 * the jobs are listed, so its mistakes appear even if no job runs; the painting waits until a
 * job's files are enumerated. All jobs share the book and only read it, each with painters of its
 * own.
 */
namespace Vandrix.ContentTool;

/// <summary>Paints the cards' pictures in the three sizes that the game asks for.</summary>
internal static class CardMaker
{
    public const string Glyphs = "cards/glyphs.txt", Cards = "cards/cards.txt";

    public static IEnumerable<Job> Jobs(SourceFolder source, Mistakes mistakes)
    {
        if (!source.Has(Glyphs) || !source.Has(Cards)) return [];
        var book = new CardBook(Glyphs, source.Text(Glyphs), Cards, source.Text(Cards), mistakes);
        string[] code = ["Makers/Recipes", "Makers/Cards", "Build/Files"];
        // The card file is not among the inputs. Each card hands over its own lines as recipe
        // instead, which tells its changes from those of other cards.
        return book.Cards
            .Select(card => new Job("card " + card.File, [Glyphs], code, _ => Make(new CardPainter(book), card)) { Recipe = card.Text })
            .Append(new Job("cut-outs", [Glyphs], code, _ => CutOuts(book)));
    }

    private static IEnumerable<MadeFile> CutOuts(CardBook book)
    {
        foreach ((string name, (string glyph, string attribute)) in book.CutOuts)
        {
            using SKBitmap picture = new CardPainter(book).CutOut(glyph, attribute);
            using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
            yield return new MadeFile($"textures/cut/{name}.png", png.ToArray());
            // The material names the texture without its extension.
            foreach (MadeFile material in EffectMaker.Materials($"fx/cut_{name}", $"_MainTex = textures/cut/{name}\n"))
                yield return material;
        }
    }

    /// <summary>
    /// The card is painted once, when the first file is asked for, and the bitmap lives until the
    /// enumeration ends. All three sizes are 3:4 like the painting, so nothing is stretched.
    /// </summary>
    private static IEnumerable<MadeFile> Make(CardPainter painter, Card card)
    {
        using SKBitmap picture = painter.Draw(card);
        yield return Sized($"Card/1024/ui_game_skill_{card.File}_1024.jpg", picture, 768, 1024);
        yield return Sized($"Card/ui_game_skill_{card.File}.jpg", picture, 384, 512);
        yield return Sized($"CardUI/Deck00/ui_game_deck_{card.File}.jpg", picture, 240, 320);
    }

    private static MadeFile Sized(string path, SKBitmap picture, int width, int height)
    {
        using SKBitmap sized = picture.Resize(new SKSizeI(width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        return MadeFile.Jpeg(path, sized);
    }
}
