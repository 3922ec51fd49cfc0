using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// Materials as text, a property a line: "Shader = Hero", "_Outline = 0.25", "_Color = #FFCC00", "_MainTex = textures/an00_f",
/// "_ALPHATEST_ON = on", "Queue = 3000".
/// </summary>
internal sealed class MaterialFormat() : AssetFormat(typeof(Material), "materials", ".mat")
{
    private sealed record Line(int Number, string Name, string Value);

    public override object Decode(string file, byte[] bytes)
    {
        var lines = new List<Line>();
        int number = 0;
        foreach (string text in Encoding.UTF8.GetString(bytes).Split('\n'))
        {
            number++;
            if (text.StartsWith('#') || string.IsNullOrWhiteSpace(text)) continue;
            string[] pair = text.Split('=', 2, StringSplitOptions.TrimEntries);
            if (pair.Length < 2) throw new InvalidDataException($"line {number}: a property is written NAME = VALUE");
            lines.Add(new Line(number, pair[0], pair[1]));
        }
        return lines;
    }

    public override bool HasNeeds => true;

    public override IEnumerable<(string Name, Type Type)> Needs(object decoded, string path) =>
        ((List<Line>)decoded).Where(static line => line.Value.Contains('/')).Select(static line => (line.Value, typeof(Texture)));

    public override EngineObject Complete(object decoded, AssetStore store, string path)
    {
        var lines = (List<Line>)decoded;
        void Report(Line line, string text) => store.Report(new SourceError(path, line.Number, 1, text));
        string? name = lines.Find(line => line.Name == "Shader")?.Value;
        Shader? shader = name is null ? Shader.Stage : Shader.Find(name);
        if (shader is null)
            Report(lines.Find(line => line.Name == "Shader")!, $"no shader \"{name}\"{NearestName.Hint(name, Shader.Names)}");
        var material = new Material(shader ?? Shader.Stage);
        foreach (Line line in lines)
        {
            int id = Shader.PropertyId(line.Name);
            if (line.Name == "Shader") continue;
            if (line.Name == "Queue" && int.TryParse(line.Value, out int queue)) material.RenderQueue = queue;
            else if (line.Value is "on" or "off")
            {
                if (line.Value == "on") material.EnableKeyword(line.Name);
                else material.DisableKeyword(line.Name);
            }
            else if (!material.HasProperty(id))
                Report(line,
                    $"{material.Shader.Name} has no property \"{line.Name}\"{NearestName.Hint(line.Name, material.Shader.PropertyNames)}");
            else if (Color.TryParse(line.Value, out Color color)) material.SetColor(id, color);
            else if (Numbers(line.Value) is { } value) material.SetVector(id, value);
            else if (store.Find(line.Value, typeof(Texture)) is Texture texture) material.SetTexture(id, texture);
            else
                Report(line,
                    $"\"{line.Value}\" is no number, colour or texture{NearestName.Hint(line.Value, store.Names(typeof(Texture)))}");
        }
        return material;
    }

    private static Vector4? Numbers(string text)
    {
        string[] words = text.Split(',');
        if (words.Length > 4) return null;
        var value = new Vector4();
        for (int i = 0; i < words.Length; i++)
        {
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out float number)) return null;
            value[i] = number;
        }
        return value;
    }
}
