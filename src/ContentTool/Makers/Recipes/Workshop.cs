using System.Reflection;

namespace Vandrix.ContentTool;

/// <summary>
/// A library of parts that recipes call by name: the line "hair crest" runs the method HairCrest of the class that builds.
/// </summary>
public abstract class Workshop
{
    private static readonly Dictionary<Type, Dictionary<string, MethodInfo>> s_parts = [];

    protected void Make(RecipeLine line)
    {
        Dictionary<string, MethodInfo> parts = PartsOf(GetType());
        if (parts.TryGetValue(line.Part + line.Style, out MethodInfo? method))
        {
            method.CreateDelegate<Action<RecipeLine>>(this)(line);
            line.CheckAllAsked();
            return;
        }
        string[] styles = [.. parts.Keys.Where(name => name.StartsWith(line.Part, StringComparison.OrdinalIgnoreCase))
            .Select(name => name[line.Part.Length..].ToLowerInvariant())];
        if (styles.Length == 0) line.Mistake($"no part \"{line.Part}\"{NearestName.Hint(line.Part + line.Style, parts.Keys)}");
        else line.Mistake($"no {line.Part} \"{line.Style}\"{NearestName.Hint(line.Style, styles)}");
    }

    private static Dictionary<string, MethodInfo> PartsOf(Type type)
    {
        lock (s_parts)
        {
            if (!s_parts.TryGetValue(type, out Dictionary<string, MethodInfo>? parts))
                s_parts[type] = parts = type.GetMethods(BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                    .Where(m => m.GetParameters() is [{ ParameterType: var only }]
                        && only == typeof(RecipeLine)
                        && m.ReturnType == typeof(void))
                    .ToDictionary(m => m.Name, StringComparer.OrdinalIgnoreCase);
            return parts;
        }
    }
}
