/*
 * Walks the nodes of a parsed file and gathers the names of assets and templates with the types
 * wanted for them. Of starts at the roots; the Collect overloads go down from object to component
 * to single value and share one set, so a name used twice with the same type is listed once.
 */
namespace Engine;

/// <summary>The assets and templates that a file names, as far as its lines tell without building it.</summary>
internal static class TreeNeeds
{
    public static IEnumerable<(string Name, Type Type)> Of(TreeFile file)
    {
        var needs = new HashSet<(string, Type)>();
        foreach (ObjectNode root in file.Roots) Collect(file, root, needs);
        return needs;
    }

    private static void Collect(TreeFile file, ObjectNode node, HashSet<(string, Type)> into)
    {
        if (node.Nested.Length > 0) into.Add((file[node.Nested].ToString(), typeof(SceneObject)));
        for (ComponentNode? component = node.FirstComponent; component is not null; component = component.Next)
        {
            // The place 0 is harmless because the exception is dropped here. A failure skips the
            // rest of this component, while what it already added stays.
            try { Collect(file, component, ComponentClass.Of(ComponentTypes.Find(file[component.Type], 0)), into); }
            catch (TreeException) { }                   // reported when the template is built
        }
        for (ObjectNode? child = node.FirstChild; child is not null; child = child.Next) Collect(file, child, into);
        if (node.Over is not null) Collect(file, node.Over, into);
    }

    private static void Collect(TreeFile file, ComponentNode component, ComponentClass known, HashSet<(string, Type)> into)
    {
        int arguments = 0;
        foreach (FieldNode field in component.FieldsIn(file))
        {
            // Unnamed fields take the component's argument names in turn; named fields do not use
            // one up.
            ReadOnlySpan<char> name = field.Field.Length > 0
                ? file[field.Field]
                : arguments < known.Arguments.Count ? known.Arguments[arguments++] : "";
            if (!field.IsBinding && known.Find(name) is { } member) Collect(file[field.Value], member.Type, into);
        }
    }

    /// <summary>
    /// Besides assets, an engine object's value counts when it has a slash and does not begin with
    /// `~`, `/` or `.`: `props/lamp` is added, `./lamp` is not.
    /// </summary>
    private static void Collect(ReadOnlySpan<char> value, Type type, HashSet<(string, Type)> into)
    {
        if (TemplateMember.ElementOf(type) is { } element)
        {
            // A value without brackets is a list of one, as TreeValues.ReadList has it.
            if (value[0] != '[') Collect(value, element, into);
            else if (typeof(EngineObject).IsAssignableFrom(element))
                for (var items = new TreeItems(value, 0, '['); items.Next(out ReadOnlySpan<char> item, out _);)
                    Collect(item, element, into);
        }
        else if (value is not "none" && (typeof(Asset).IsAssignableFrom(type) || IsTemplate(value, type)))
            into.Add((TreeText.Unquote(value, 0), type));
    }

    /// <summary>The value names a template, and no object of the file itself.</summary>
    private static bool IsTemplate(ReadOnlySpan<char> value, Type type) =>
        typeof(EngineObject).IsAssignableFrom(type) && value.Contains('/') && value[0] is not ('~' or '/' or '.');
}
