/*
 * Turns the nodes of a parsed file into scene objects in three passes. Build first walks the
 * roots: Object makes or nests an object, and Lay applies styles, the line's own settings,
 * components and children, calling itself for what lies deeper. Fields that can hold references
 * are only noted on the way; SetReferences fills them when the tree is complete, and CheckRequired
 * looks for gaps last. _file and _styled always belong to the line being worked on, and whoever
 * switches them has to put them back.
 */
using System.Reflection;

namespace Engine;

/// <summary>
/// Makes templates out of nodes. A mistake is reported and what it stands in left out; references are looked up when all
/// objects are there.
/// </summary>
internal sealed partial class TreeBuilder
{
    private readonly TreeContext _context;
    private readonly TreeValues _values;
    private readonly List<SceneObject> _roots = [];
    /// <summary>
    /// Components that a line of the current Lay has already taken, so that a second line of the
    /// same class does not change the first one's.
    /// </summary>
    private readonly List<Component> _claimed = [];
    /// <summary>
    /// The styles being laid at this moment, outermost first; a name that is met again here would
    /// never end.
    /// </summary>
    private readonly List<string> _openStyles = [];
    private readonly List<TreePlacement> _placed = [];

    /// <summary>The file whose lines are worked on, and the object in which its references begin; null: the whole file.</summary>
    private TreeFile _file;
    private SceneObject? _styled;

    /// <summary>
    /// The value reader gets the builder itself, and so comes back to Find for references.
    /// </summary>
    private TreeBuilder(TreeFile file, TreeContext context)
    {
        (_file, _context) = (file, context);
        _values = new TreeValues(this);
    }

    /// <param name="started">gets the roots before the references are looked up, so that a template can refer to one that refers to it</param>
    public static List<SceneObject> Build(TreeFile file, TreeContext context, Action<List<SceneObject>>? started = null) =>
        Build(file, context, started, out _);

    /// <summary>
    /// The order matters: started sees complete roots whose references are still unset, and
    /// required fields can be judged only after SetReferences. The list given to started is the one
    /// returned.
    /// </summary>
    public static List<SceneObject> Build(
        TreeFile file, TreeContext context, Action<List<SceneObject>>? started, out List<TreePlacement> placed)
    {
        var builder = new TreeBuilder(file, context);
        foreach (ObjectNode root in file.Roots) builder.Object(root, null);
        started?.Invoke(builder._roots);
        builder.SetReferences();
        builder.CheckRequired();
        placed = builder._placed;
        return builder._roots;
    }

    private void Report(int at, string what) => _context.Report(_file.ErrorAt(at, what));

    /// <summary>
    /// A path node makes nothing: it can only change an object that exists, so arriving here means
    /// that its target was not found.
    /// </summary>
    private void Object(ObjectNode node, SceneObject? parent)
    {
        if (node.IsPath)
        {
            Report(node.At, $"there is no object {node.Name} to reach into");
            return;
        }
        // A child of a rectangle becomes a rectangle too, unless its place is in space; a root
        // made here never does.
        bool isFlat = parent?.Transform is Ui.RectTransform && !node.Place.IsInSpace;
        SceneObject o = node.Nested.Length > 0 ? Nested(node) : new SceneObject(node.Name!, isTemplate: true, isFlat);
        if (parent is null) _roots.Add(o);
        else o.Transform.Attach(parent.Transform);
        Lay(node, o);
    }

    private SceneObject Nested(ObjectNode node)
    {
        string path = _file[node.Nested].ToString();
        // Asked before nesting, because a template that contains itself would otherwise be built
        // without end. In both failures a placeholder takes the spot, so the node's children and
        // components still have an object to stand on.
        SceneObject? copy = _context.IsBeingBuilt(path) ? null : _context.Nest(path);
        if (copy is null)
        {
            Report(node.Nested.Start, _context.IsBeingBuilt(path)
                ? $"{path} contains the template that stands here: it would never end"
                : $"there is no template {path}{NearestName.Hint(path, _context.Names(typeof(SceneObject)))}");
            copy = Placeholders.Template(path);
        }
        if (node.Name is not null) copy.Name = node.Name;
        // Numbered from 0 in the order of nesting, across the whole build. The file is the one
        // being read, which is the styles' file when a style nests the template.
        _placed.Add(new TreePlacement(_file.Name, _placed.Count, path, copy));
        return copy;
    }

    /// <summary>Changes an object as a node says: styles first, then the line itself, components and children.</summary>
    private void Lay(ObjectNode node, SceneObject o)
    {
        // Styles go first, so that whatever the line says itself overrides them.
        if (node.Styles is not null) foreach (Piece style in node.Styles) LayStyle(style, o);
        node.Place.Apply(o);
        if (node.Layer is not null) SetLayer(node, o);
        if (node.Tag is not null) o.Tag = node.Tag;
        if (node.IsActive is { } isActive) o.SetActive(isActive);
        // Cleared only after the styles, which claim components of their own: this line must be
        // free to change what they brought.
        _claimed.Clear();
        for (ComponentNode? component = node.FirstComponent; component is not null; component = component.Next) Component(component, o);
        if (node.FirstChild is not null) Children(node.FirstChild, o);
        // Comes last and starts with no claims, so it changes the components set above, and its
        // values win.
        if (node.Over is not null) Lay(node.Over, o);
    }

    /// <summary>
    /// Lays the style's node on the object as if it were written there. Meanwhile _file is the
    /// styles' file, from which the node's pieces are cut, and _styled is the object, so that ~ and
    /// / search below it and not in the whole tree.
    /// </summary>
    private void LayStyle(Piece word, SceneObject o)
    {
        string name = _file[word].ToString();
        TreeFile? styles = _context.Styles;
        ObjectNode? style = styles?.Roots.Find(s => s.Name == name);
        if (style is null || _openStyles.Contains(name))
        {
            Report(word.Start, style is null
                ? $"there is no style {name}{NearestName.Hint(name, styles?.Roots.Select(static s => s.Name!) ?? [])}"
                : $"the style {name} contains itself");
            return;
        }
        (TreeFile file, SceneObject? styled) = (_file, _styled);
        (_file, _styled) = (styles!, o);
        _openStyles.Add(name);
        Lay(style, o);
        _openStyles.Remove(name);
        (_file, _styled) = (file, styled);
    }

    /// <summary>A child of that name which was there before is changed, the second of the name by the second line, and so on.</summary>
    private void Children(ObjectNode first, SceneObject parent)
    {
        // Counted before anything is added, so that lines of this block never change each other's
        // objects. With one child Row and three lines Row, the first changes it and the other two
        // make new ones.
        int before = parent.Transform.ChildCount;
        HashSet<SceneObject>? changed = null;
        for (ObjectNode? node = first; node is not null; node = node.Next)
        {
            SceneObject? existing = null;
            if (node.IsPath)
            {
                existing = Descend(parent, node.Name!);
                // Only the template is left out; the rest of the line is still laid on the
                // existing object.
                if (existing is not null && node.Nested.Length > 0)
                    Report(node.Nested.Start, $"{node.Name} is there already: a template stands in an object of its own");
            }
            else if (node.Nested.Length == 0)
                for (int i = 0; i < before && existing is null; i++)
                {
                    SceneObject child = parent.Transform.GetChild(i).SceneObject;
                    // Add is false for a child that an earlier line has taken, and the search goes
                    // on to the next of that name.
                    if (child.Name == node.Name && (changed ??= []).Add(child)) existing = child;
                }
            if (existing is null) Object(node, parent);
            else Lay(node, existing);
        }
    }

    /// <summary>
    /// Takes a number or a name: "5" is layer 5, other text is looked up. Outside 0 to 31 the
    /// object keeps its layer.
    /// </summary>
    private void SetLayer(ObjectNode node, SceneObject o)
    {
        if (!int.TryParse(node.Layer, out int layer)) layer = LayerMask.NameToLayer(node.Layer!);
        if (layer is >= 0 and < 32) o.Layer = layer;
        else Report(node.At, $"there is no layer {node.Layer}{NearestName.Hint(node.Layer, LayerMask.Names)}");
    }

    /// <summary>
    /// A mistake in an argument ends the line here, since later values depend on their position;
    /// Field catches its own, so a bad named field costs only itself. The component stays on the
    /// object either way.
    /// </summary>
    private void Component(ComponentNode node, SceneObject o)
    {
        try
        {
            Type type = ComponentTypes.Find(_file[node.Type], node.Type.Start);
            Component component = Existing(type, o) ?? o.AddComponent(type);
            _claimed.Add(component);
            ComponentClass known = ComponentClass.Of(type);
            if (known.Required.Length > 0) _toCheck.Add((component, _file, node.Type.Start));
            int arguments = 0;
            foreach (FieldNode field in node.FieldsIn(_file))
            {
                if (field.Field.Length == 0) Argument(component, known, field.Value, arguments++);
                else Field(component, known, field);
            }
        }
        catch (TreeException e) { Report(e.At, e.Message); }
        catch (TargetInvocationException e) { Report(node.Type.Start, $"{_file[node.Type]} cannot be made: {e.InnerException!.Message}"); }
        catch (InvalidOperationException e) { Report(node.Type.Start, e.Message); }         // the class itself is marked wrongly
    }

    /// <summary>One that a style, a nested template or another component brought, and that no line has changed yet.</summary>
    private Component? Existing(Type type, SceneObject o)
    {
        for (int i = 0; i < o.ComponentCount; i++)
            if (o.GetComponentAt(i) is var c && c.GetType() == type && !_claimed.Contains(c)) return c;
        return null;
    }

    /// <summary>
    /// A value without a field's name: either a short form, which works on the object itself, or
    /// the value for the field that the class lists at this index.
    /// </summary>
    private void Argument(Component component, ComponentClass known, Piece text, int index)
    {
        if (ShortForms.Find(_file[text]) is { } form)
        {
            if (form(component.SceneObject, _file[text][1..].ToString()) is { } wrong) throw new TreeException(text.Start, wrong);
            return;
        }
        if (index >= known.Arguments.Count)
        {
            // The first value too many ends the line, so the index equals the number allowed: with
            // two arguments the third value has index 2, "2 at the most".
            string most = index == 0 ? "no value" : $"{index} at the most";
            throw new TreeException(text.Start, $"{_file[text]}: {component.GetType().Name} takes {most} without a field's name");
        }
        TemplateMember member = known.Find(known.Arguments[index])
            ?? throw new TreeException(text.Start,
                $"{component.GetType().Name} names {known.Arguments[index]} as an argument, which is no template field");
        // The empty field name makes SetNow see no path, so the value replaces the whole field.
        Set(component, member, new FieldNode(default, text, false));
    }

    private void Field(Component component, ComponentClass known, FieldNode field)
    {
        try
        {
            ReadOnlySpan<char> name = _file[field.Field];
            // "Color.A" and "Points[1]" are looked up as Color and Points; SetNow works out the
            // rest again from the full text.
            int end = name.IndexOfAny('.', '[');
            if (end >= 0) name = name[..end];
            // A template field called Enabled would go before the component's own switch.
            if (known.Find(name) is { } member) Set(component, member, field);
            else if (name is "Enabled") component.Enabled = (bool)_values.Read(typeof(bool), _file[field.Value], field.Value.Start)!;
            else
                throw new TreeException(field.Field.Start,
                    $"{component.GetType().Name} has no field {name}{NearestName.Hint(name, known.Names)}");
        }
        catch (TreeException e) { Report(e.At, e.Message); }
    }

    /// <summary>Now, or with the references when the field can hold some.</summary>
    private void Set(Component component, TemplateMember member, FieldNode field)
    {
        // Depends on the member's type alone, so the lines for one member are either all set at
        // once or all put off, and their order holds.
        if (HoldsObjects(member.Type)) _references.Add(new Reference(component, member, field, _file, _styled));
        else SetNow(component, member, field);
    }

    private void SetNow(Component component, TemplateMember member, FieldNode field)
    {
        // For "Color.A" the path is ".A". The Min is for arguments, whose field name is empty and
        // shorter than the member's.
        ReadOnlySpan<char> value = _file[field.Value], path = _file[field.Field][Math.Min(member.Name.Length, field.Field.Length)..];
        try
        {
            if (field.IsBinding) Bind(component, member, field);
            else if (path.Length == 0) member.Set(component, _values.Read(member.Type, value, field.Value.Start));
            else
            {
                int pathAt = field.Field.Start + member.Name.Length;
                // Change works from the present value, and its result is set again, without which
                // a change inside a value type would be lost.
                member.Set(component, _values.Change(member.Type, member.Get(component), path, pathAt, value, field.Value.Start));
            }
        }
        catch (TargetInvocationException e)
        {
            // Reflection wraps what the component's own code throws; the inner message is what the
            // author of the file can use.
            throw new TreeException(field.Value.Start, $"{component.GetType().Name} refuses this: {e.InnerException!.Message}");
        }
    }
}
