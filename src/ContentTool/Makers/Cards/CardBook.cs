/*
 * Parses the glyph file and the card file into the tables that CardMaker and CardPainter work
 * from. Both readers take one line after the other and add shapes or layers to the glyph or card
 * opened last. Wrong lines are reported with file, line and column, and reading goes on, so one
 * run shows many mistakes. Glyphs are read first, because the card lines are checked against them.
 */
using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>
/// The cards' recipes: "card ID FILE KIND ATTRIBUTE RARITY NAMES", below it a line for each glyph with place, size and angle.
/// The glyphs: "glyph NAME", below it a colour and an SVG path a line.
/// </summary>
internal sealed class CardBook
{
    /// <summary>
    /// CardPainter.DrawGround has a case for each of these; a kind without one would get only the
    /// plain ground.
    /// </summary>
    public static readonly string[] Kinds = ["front", "fan", "area", "long", "heal", "guard", "buff", "trap"];
    /// <summary>
    /// Each needs a palette in CardPainter, which looks it up without a check.
    /// </summary>
    public static readonly string[] Attributes = ["fire", "water", "tree"];
    /// <summary>
    /// The index is what Card.Rarity holds, so the order matters: "UR" is 3, the rank for which the
    /// painter draws rays.
    /// </summary>
    public static readonly string[] Rarities = ["N", "R", "SR", "UR"];
    private readonly Mistakes _mistakes;

    public CardBook(string glyphFile, string glyphs, string cardFile, string cards, Mistakes mistakes)
    {
        _mistakes = mistakes;
        ReadGlyphs(glyphFile, glyphs);
        ReadCards(cardFile, cards);
    }

    public List<Card> Cards { get; } = [];
    public Dictionary<string, List<(string Colour, SKPath Path)>> Glyphs { get; } = [];

    /// <summary>The pictures of glyphs that effects show, with the attribute whose colours they have.</summary>
    public Dictionary<string, (string Glyph, string Attribute)> CutOuts { get; } = [];

    private void ReadGlyphs(string file, string text)
    {
        List<(string, SKPath)>? glyph = null;
        foreach ((int line, Word[] words) in Word.Lines(text))
        {
            if (words[0].Text == "glyph" && words.Length is 2 or 3)
            {
                // A name that comes again replaces the shapes read before.
                Glyphs[words[1].Text] = glyph = [];
                if (words.Length == 3) ReadCutOuts(file, line, words[1].Text, words[2]);
            }
            else if (glyph is null) _mistakes.Add(file, line, 1, "a shape needs a glyph above it");
            else if (!CardPainter.IsColour(words[0].Text))
                _mistakes.Add(
                    file, line, words[0].Column, $"no colour \"{words[0].Text}\"{NearestName.Hint(words[0].Text, CardPainter.Colours)}");
            else if (SKPath.ParseSvgPathData(string.Join(' ', words.Skip(1).Select(word => word.Text))) is { } path)
                glyph.Add((words[0].Text, path));
            else _mistakes.Add(file, line, words[^1].Column, "this is no SVG path");
        }
    }

    /// <param name="palettes">attributes: the first one's picture has the glyph's name, the others' have theirs behind it</param>
    private void ReadCutOuts(string file, int line, string glyph, Word palettes)
    {
        foreach (string attribute in palettes.Text.Split(','))
        {
            if (!Attributes.Contains(attribute)) _mistakes.Add(file, line, palettes.Column, $"no attribute \"{attribute}\"");
            else if (!CutOuts.TryAdd(glyph, (glyph, attribute))) CutOuts[$"{glyph}_{attribute}"] = (glyph, attribute);
        }
    }

    private void ReadCards(string file, string text)
    {
        foreach ((int line, Word[] words) in Word.Lines(text))
        {
            if (words[0].Text == "card")
            {
                if (words.Length != 7 || !int.TryParse(words[1].Text, out int id))
                {
                    _mistakes.Add(file, line, 1, "a card is written: card ID FILE KIND ATTRIBUTE RARITY NAMES");
                    continue;
                }
                Cards.Add(
                    new Card(
                        id,
                        words[2].Text,
                        Choice(words[3], Kinds),
                        Choice(words[4], Attributes),
                        Array.IndexOf(Rarities, Choice(words[5], Rarities))));
            }
            else if (Cards.Count == 0) _mistakes.Add(file, line, 1, "a glyph needs a card above it");
            else
            {
                // What is no number becomes NaN, so one test below catches both wrong words and a
                // typed NaN. The invariant culture reads "0.5" alike on each machine.
                float[] numbers = [.. words.Skip(1)
                    .Select(word => float.TryParse(word.Text, CultureInfo.InvariantCulture, out float number) ? number : float.NaN)];
                if (!Glyphs.ContainsKey(words[0].Text))
                    _mistakes.Add(
                        file, line, words[0].Column, $"no glyph \"{words[0].Text}\"{NearestName.Hint(words[0].Text, Glyphs.Keys)}");
                else if (numbers.Length != 4 || numbers.Any(float.IsNaN))
                    _mistakes.Add(file, line, words[0].Column, "a glyph has a place, a size and an angle: four numbers");
                else Cards[^1].Layers.Add((words[0].Text, numbers[0], numbers[1], numbers[2], numbers[3]));
            }
            // Runs after Cards.Add, so a card's own line belongs to its text. Joining the words
            // with single spaces makes the text independent of spacing in the file.
            if (Cards.Count > 0) Cards[^1].Text += string.Join(' ', words.Select(word => word.Text)) + "\n";
            // Reports an unknown word but returns the first known one, so the card stays usable
            // and the rarity index cannot be -1.
            string Choice(Word word, string[] known)
            {
                if (known.Contains(word.Text)) return word.Text;
                _mistakes.Add(file, line, word.Column, $"no \"{word.Text}\"{NearestName.Hint(word.Text, known)}");
                return known[0];
            }
        }
    }
}
