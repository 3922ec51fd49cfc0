using System.Globalization;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Writes a template or a scene as text, an object or component a line.</summary>
/// <param name="path">without extension</param>
internal sealed class TreeWriter(string path)
{
    private readonly StringBuilder _text = new();

    /// <summary>A template, whose root is called like its file.</summary>
    /// <param name="nested">another one that it begins as</param>
    public static TreeWriter Begin(string path, string? nested = null) =>
        new TreeWriter(path).Line(0, Path.GetFileName(path) + (nested is null ? "" : $" < {nested}"));

    /// <param name="level">0 for the root</param>
    public TreeWriter Line(int level, string text)
    {
        _text.Append(' ', level * 2).Append(text).Append('\n');
        return this;
    }

    public static string At(Vector3 place) => place == default ? "" : $" at {Number(place.X)},{Number(place.Y)},{Number(place.Z)}";
    public static string Turn(float yaw) => yaw == 0 ? "" : $" turn 0,{Number(yaw)},0";
    public static string Size(Vector3 size) => $"({Number(size.X)},{Number(size.Y)},{Number(size.Z)})";
    public static string Number(float value) => (MathF.Round(value, 5) + 0).ToString("0.#####", CultureInfo.InvariantCulture);

    public MadeFile ToFile() => new(path + ".tree", Encoding.UTF8.GetBytes(_text.ToString()));
}
