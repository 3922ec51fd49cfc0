namespace Engine;

/// <summary>Texts and bytes that are handed on as they are.</summary>
internal sealed class TextFormat() : AssetFormat(typeof(TextAsset), "texts", ".txt", ".json", ".csv", ".bytes")
{
    public override object Decode(string file, byte[] bytes) => new TextAsset(bytes);
}
