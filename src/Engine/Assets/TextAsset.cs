using System.Text;

namespace Engine;

/// <summary>A text or any other bytes.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    private string? _text;

    public TextAsset(string text) : this(Encoding.UTF8.GetBytes(text)) { }

    public byte[] Bytes => bytes;

    /// <summary>The bytes as UTF-8, without a byte-order mark.</summary>
    public string Text => _text ??= Encoding.UTF8.GetString(bytes.AsSpan().StartsWith("\uFEFF"u8) ? bytes.AsSpan(3) : bytes);
}
