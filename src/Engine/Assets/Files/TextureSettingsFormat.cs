using System.Text;

namespace Engine;

/// <summary>
/// A picture that is not to be read as pictures normally are: its file beside this one, then "repeat", "point" or "mipmapped".
/// </summary>
internal sealed class TextureSettingsFormat() : AssetFormat(typeof(Texture2D), "textures", ".texture")
{
    public override object Decode(string file, byte[] bytes) =>
        Encoding.UTF8.GetString(bytes).Split([' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    public override EngineObject Complete(object decoded, AssetStore store, string path)
    {
        var words = (string[])decoded;
        string? picture = words.Length == 0 ? null : path[..(path.LastIndexOf('/') + 1)] + words[0];
        if (picture is null || store.Files.Find(store.Files.NameOf(picture)) is not { } file)
            throw new InvalidDataException($"there is no picture {words.FirstOrDefault()} beside it");
        Texture2D texture = PictureFormat.Read(store.Files.Read(file));
        foreach (string word in words.Skip(1))
        {
            if (word == "repeat") texture.Wrap = TextureWrap.Repeat;
            else if (word == "point") texture.Filter = FilterMode.Point;
            else if (word == "mipmapped") texture.Filter = FilterMode.Mipmapped;
            else throw new InvalidDataException($"what does \"{word}\" mean?{NearestName.Hint(word, ["repeat", "point", "mipmapped"])}");
        }
        return texture;
    }
}
