/*
 * Resolves the references in field values once the whole tree stands, and then checks that
 * required fields are filled. SetReferences replays the fields that Set put aside; reading their
 * values leads back into Find, which looks for an asset, an object of the tree or, last, a
 * template. _file, _styled and _owner say where a reference begins, so they must be set before
 * Find is called. Errors thrown on the way are reported for one field at a time, and the rest goes
 * on.
 */
using System.Globalization;

namespace Engine;

internal sealed partial class TreeBuilder : ITreeReferences
{
    /// <summary>
    /// Answers by type, shared by all builders, since a type's fields do not change while the
    /// program runs.
    /// </summary>
    private static readonly Dictionary<Type, bool> s_holdsObjects = [];
    private readonly List<Reference> _references = [];
    /// <summary>
    /// Filled by Component for classes with required fields; the place is that of the class name,
    /// where a missing value is reported.
    /// </summary>
    private readonly List<(Component Component, TreeFile File, int At)> _toCheck = [];

    /// <summary>The object on which the field stands whose value is read.</summary>
    private SceneObject _owner = null!;

    /// <summary>
    /// Keeps the file and the styled object of the moment: by the time the field is set, the
    /// builder has moved on to other lines.
    /// </summary>
    private readonly record struct Reference(Component Component, TemplateMember Member, FieldNode Field, TreeFile File, SceneObject? Styled);

    /// <summary>
    /// Goes in the order of the lines, so that a later line for the same field still overrides a
    /// style's.
    /// </summary>
    private void SetReferences()
    {
        foreach (Reference r in _references)
        {
            _file = r.File;
            _styled = r.Styled;
            _owner = r.Component.SceneObject;
            try { SetNow(r.Component, r.Member, r.Field); }
            catch (TreeException e) { Report(e.At, e.Message); }
        }
    }

    /// <summary>
    /// Must come after SetReferences, as a field that holds a reference is empty until then. Null,
    /// an empty text and an empty collection count as not set; 0 and false count as set.
    /// </summary>
    private void CheckRequired()
    {
        foreach ((Component component, TreeFile file, int at) in _toCheck)
            foreach (TemplateMember member in ComponentClass.Of(component.GetType()).Required)
                if (member.Get(component) is null or "" or System.Collections.ICollection { Count: 0 })
                    _context.Report(file.ErrorAt(at, $"{component.GetType().Name}.{member.Name} must be set"));
    }

    /// <summary>
    /// Decides whether a field has to wait for SetReferences. It looks through element types and
    /// the template fields of records, so a list of records with a Sprite inside counts too.
    /// </summary>
    private static bool HoldsObjects(Type type)
    {
        if (type.IsPrimitive || type == typeof(string)) return false;
        if (s_holdsObjects.TryGetValue(type, out bool known)) return known;
        s_holdsObjects[type] = false;                   // for records that hold themselves
        // Overwrites the provisional false. A record with a field of its own type and a Sprite
        // gets false for the first, true for the second, and so true as a whole.
        return s_holdsObjects[type] = typeof(EngineObject).IsAssignableFrom(type) || typeof(IBoundEvent).IsAssignableFrom(type)
            || (TemplateMember.ElementOf(type) is { } element
                ? HoldsObjects(element)
                : !type.IsEnum && TemplateMember.Of(type).Any(static m => HoldsObjects(m.Type)));
    }

    /// <summary>
    /// Gives null only for "none" or for a missing asset without a placeholder; other failures
    /// throw at the place of the mistake.
    /// </summary>
    public EngineObject? Find(Type type, ReadOnlySpan<char> text, int at)
    {
        if (text is "none") return null;
        if (typeof(Asset).IsAssignableFrom(type)) return Asset(type, TreeText.Unquote(text, at), at);
        ReadOnlySpan<char> target = text;
        Type? wanted = null;
        int colon = text.LastIndexOf(':'), index = 0;
        // A quote behind the last colon means that the colon belongs to a quoted name: "A:B" in
        // quotes is one name, but with :AlphaTween after the closing quote it is split there.
        if (colon > 0 && !text[colon..].Contains('"'))
        {
            target = text[..colon];
            wanted = ComponentAt(text[(colon + 1)..], at + colon + 1, out index);
            if (!type.IsAssignableFrom(wanted))
                throw new TreeException(at + colon + 1, $"a {type.Name} is wanted here, and {wanted.Name} is none");
        }
        string? missing = FindObject(target, at, out SceneObject? found);
        if (missing is null) return Take(found!, type, wanted, index, at);
        // What no object of the file is called can be a template.
        string name = TreeText.Unquote(target, at);
        // Objects of the tree go before templates of the same name. Text that begins with ~, / or
        // . can only mean an object, so it never falls through to a template.
        if (target[0] is not ('~' or '/' or '.') && _context.Find(name, typeof(SceneObject)) is SceneObject template)
            return Take(template, type, wanted, index, at);
        throw new TreeException(at, target[0] is '~' or '/' ? missing : missing + ", and no template");
    }

    /// <summary>
    /// Reports instead of throwing, so that the field still receives the placeholder.
    /// </summary>
    private EngineObject? Asset(Type type, string name, int at)
    {
        if (_context.Find(name, type) is { } found) return found;
        Report(at, $"there is no {type.Name} {name}{NearestName.Hint(name, _context.Names(type))}");
        return Placeholders.For(type, name);
    }

    /// <summary>`AlphaTween` or `AlphaTween[1]`</summary>
    private static Type ComponentAt(ReadOnlySpan<char> text, int at, out int index)
    {
        index = 0;
        int open = text.IndexOf('[');
        // Only digits are allowed between the brackets. "AlphaTween[1]" gives index 1; without
        // brackets the index stays 0, the first component.
        if (open > 0
            && !(text[^1] == ']' && int.TryParse(text[(open + 1)..^1], NumberStyles.None, CultureInfo.InvariantCulture, out index)))
            throw new TreeException(at + open, "the second component of a class is written Class[1]");
        return ComponentTypes.Find(open > 0 ? text[..open] : text, at);
    }

    /// <summary>What a field of that type takes from an object.</summary>
    private static EngineObject Take(SceneObject o, Type type, Type? wanted, int index, int at)
    {
        if (wanted is null && type.IsInstanceOfType(o)) return o;
        // "Component" alone would always mean the transform.
        bool isAny = wanted is null && type == typeof(Component);
        // The index goes down only on a match. For AlphaTween[1] the first match takes it from 1
        // to 0, and the second is returned.
        for (int i = isAny ? 1 : 0; i < o.ComponentCount; i++)
            if ((wanted ?? type).IsInstanceOfType(o.GetComponentAt(i)) && index-- == 0) return o.GetComponentAt(i);
        throw new TreeException(at, $"\"{o.Name}\" has no {(wanted ?? type).Name}");
    }

    /// <summary>Null, or what is wrong.</summary>
    private string? FindObject(ReadOnlySpan<char> text, int at, out SceneObject? found)
    {
        found = _owner;
        if (text is ".") return null;
        if (text.Length > 1 && text[0] == '~') return FindByName(TreeText.Unquote(text[1..], at + 1), out found);
        if (text.Length > 1 && text[0] == '/')
        {
            string path = TreeText.Unquote(text[1..], at + 1);
            // Inside a style, or with a single root, the path starts below that object and leaves
            // out its name. With several roots the first part names the root: "/Menu/Title" looks
            // for Title below Menu, and "/Menu" is the root itself.
            if (_styled is not null || _roots.Count == 1) found = Descend(_styled ?? _roots[0], path);
            else
            {
                int slash = path.IndexOf('/');
                SceneObject? root = _roots.Find(r => r.Name == (slash < 0 ? path : path[..slash]));
                found = root is null || slash < 0 ? root : Descend(root, path[(slash + 1)..]);
            }
            return found is null ? $"there is no object {text}" : null;
        }
        string below = TreeText.Unquote(text, at);
        found = Descend(_owner, below);
        if (found is not null) return null;
        string hint = NearestName.Hint(below, _owner.Transform.Children.Select(static child => child.Name));
        return $"there is no object {below} below \"{_owner.Name}\"{hint}";
    }

    /// <summary>
    /// The name must be unique in the whole tree, or below and including the styled object while a
    /// style's line is read; two matches are an error rather than a choice of the first.
    /// </summary>
    private string? FindByName(string name, out SceneObject? found)
    {
        var all = new List<SceneObject>();
        if (_styled is not null) Collect(_styled, name, all);
        else foreach (SceneObject root in _roots) Collect(root, name, all);
        found = all.Count == 1 ? all[0] : null;
        if (all.Count > 1) return $"{all.Count} objects are called {name}: give one a name of its own, or write a path";
        return found is not null ? null : $"no object is called {name}{NearestName.Hint(name, AllNames())}";
    }

    private static void Collect(SceneObject o, string name, List<SceneObject> into)
    {
        if (o.Name == name) into.Add(o);
        for (int i = 0; i < o.Transform.ChildCount; i++) Collect(o.Transform.GetChild(i).SceneObject, name, into);
    }

    private IEnumerable<string> AllNames() =>
        (_styled is null ? _roots : [_styled])
            .SelectMany(static r => r.GetComponentsInChildren<Transform>(true))
            .Select(static t => t.Name);

    private static SceneObject? Descend(SceneObject from, string path) => from.Transform.Find(path) is { } found ? found.SceneObject : null;
}
