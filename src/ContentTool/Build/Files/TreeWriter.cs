using System.Globalization;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Writes a template as text, an object or component a line.</summary>
internal sealed class TreeWriter
{
    private readonly StringBuilder _text = new();

    /// <param name="level">0 for the root</param>
    public TreeWriter Line(int level, string text)
    {
        _text.Append(' ', level * 2).Append(text).Append('\n');
        return this;
    }

    public static string At(Vector3 place) => place == default ? "" : $" at {Number(place.X)},{Number(place.Y)},{Number(place.Z)}";
    public static string Turn(float yaw) => yaw == 0 ? "" : $" turn 0,{Number(yaw)},0";
    public static string Size(Vector3 size) => $"({Number(size.X)},{Number(size.Y)},{Number(size.Z)})";

    public byte[] ToBytes() => Encoding.UTF8.GetBytes(_text.ToString());

    private static string Number(float value) => MathF.Round(value, 5).ToString("0.#####", CultureInfo.InvariantCulture);
}
