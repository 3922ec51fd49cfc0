using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A part of a picture as one line of text: the picture, then x, y, width and height from its top left, then the borders left, bottom,
/// right and top.
/// </summary>
internal sealed class SpriteFormat() : AssetFormat(typeof(Sprite), "sprites", ".sprite")
{
    private const int Numbers = 8;

    public override object Decode(string file, byte[] bytes)
    {
        string[] words = Encoding.UTF8.GetString(bytes).Split([' ', ',', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[Numbers];
        bool isWhole = words.Length == Numbers + 1;
        for (int i = 0; i < Numbers && isWhole; i++) isWhole = float.TryParse(words[i + 1], CultureInfo.InvariantCulture, out numbers[i]);
        return isWhole ? (words[0], numbers) : throw new InvalidDataException("a sprite is a picture and eight numbers");
    }

    public override bool HasNeeds => true;

    public override IEnumerable<(string Name, Type Type)> Needs(object decoded, string path) =>
        [((((string, float[]))decoded).Item1, typeof(Texture2D))];

    public override EngineObject Complete(object decoded, AssetStore store, string path)
    {
        (string picture, float[] n) = ((string, float[]))decoded;
        if (store.Find(picture, typeof(Texture2D)) is not Texture2D texture)
            throw new InvalidDataException($"no texture \"{picture}\"{NearestName.Hint(picture, store.Names(typeof(Texture2D)))}");
        return new Sprite(texture, new Rect(n[0], n[1], n[2], n[3]), new Vector4(n[4], n[5], n[6], n[7]));
    }

    public static byte[] Encode(string texture, Rect area, Vector4 border) => Encoding.UTF8.GetBytes(
        FormattableString.Invariant($"{texture} {area.X},{area.Y},{area.Width},{area.Height} {border.X},{border.Y},{border.Z},{border.W}\n"));
}
