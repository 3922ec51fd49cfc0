/*
 * Copies a tree of scene objects in two passes. CopyObject first builds the objects and their
 * components and notes each source with its counterpart in _map; Build then fills the copied
 * components' template members, sending references through that map. The result is a template
 * outside the world until Place attaches it, enters it into a scene and begins its life. Copying a
 * component copies the whole tree from its scene object down and returns the component's
 * counterpart.
 */
using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>Deep copies of scene objects: references inside the tree point into the copy, all others stay.</summary>
internal sealed class Copier
{
    private static readonly Dictionary<Type, FieldInfo[]> s_fieldsToCopy = [];
    private static readonly MethodInfo s_clone =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!;

    // PERF: a fight copies effects all the time. One copier serves them all, unless a copy is made in the middle of another.
    private static Copier? s_idle;

    /// <summary>
    /// From source to copy, for scene objects and components of the tree being copied; filled by
    /// CopyObject and emptied after each Build.
    /// </summary>
    private readonly Dictionary<EngineObject, EngineObject> _map = [];
    private readonly List<(Component From, Component To)> _components = [];

    public static T Copy<T>(T source, Transform? parent, (Vector3 Position, Quaternion Rotation)? world) where T : EngineObject
    {
        if (source is Asset asset) return (T)(EngineObject)asset.Duplicate();
        SceneObject from = source as SceneObject ?? ((Component)(EngineObject)source).SceneObject;
        (SceneObject to, EngineObject copy) = Build(from, source);
        to.Name += "(Clone)";
        // Under a template parent the copy stays a template: it is only attached, no steps run and
        // the world placement is not used.
        if (parent == null || !parent.SceneObject.IsTemplate) Place(to, parent, world);
        else to.Transform.Attach(parent);
        return (T)copy;
    }

    /// <summary>Takes a template itself into the world.</summary>
    public static void Place(SceneObject template, Transform? parent, (Vector3 Position, Quaternion Rotation)? world)
    {
        // A destroyed parent equals null but is still a reference; this turns it into a real null.
        template.Transform.Attach(parent == null ? null : parent);
        // Set after attaching, as these are world values, and before Life.Begin, so that creation
        // steps already see the final place.
        if (world is { } place) (template.Transform.Rotation, template.Transform.Position) = (place.Rotation, place.Position);
        template.Enter(parent == null ? Scenes.Active : parent.SceneObject.Scene!);
        Life.Begin(template);
    }

    /// <summary>A second template, with the first one's name.</summary>
    public static SceneObject CopyTemplate(SceneObject template) => Build(template, template).Tree;

    /// <returns>the whole copy, and what stands in it for the wanted object</returns>
    private static (SceneObject Tree, EngineObject Wanted) Build(SceneObject source, EngineObject wanted)
    {
        // Taking the idle copier leaves null behind, so a copy made during this one gets its own
        // map. If a copy throws, its half-filled copier is not put back.
        Copier copier = Interlocked.Exchange(ref s_idle, null) ?? new Copier();
        SceneObject tree = copier.Build(source);
        EngineObject found = copier._map[wanted];
        copier._map.Clear();
        copier._components.Clear();
        s_idle = copier;
        return (tree, found);
    }

    private SceneObject Build(SceneObject source)
    {
        SceneObject copy = CopyObject(source);
        // Needs the complete map: a member of the first object may refer to the last child.
        foreach ((Component from, Component to) in _components)
            foreach (TemplateMember member in TemplateMember.Of(from.GetType()))
                member.Set(to, CopyValue(member.Get(from)));
        return copy;
    }

    private SceneObject CopyObject(SceneObject from)
    {
        var to = new SceneObject(from.Name, isTemplate: true, from.Transform is Ui.RectTransform) { Layer = from.Layer, Tag = from.Tag };
        if (!from.ActiveSelf) to.SetActive(false);
        _map[from] = to;
        for (int i = 0; i < from.ComponentCount; i++)
        {
            Component source = from.GetComponentAt(i);
            // A component of the same type that already stands at this place is used, not added a
            // second time. Place 0 is the transform that came with the object.
            Component copy = i == 0
                ? to.Transform
                : i < to.ComponentCount && to.GetComponentAt(i).GetType() == source.GetType()
                    ? to.GetComponentAt(i)
                    : to.AddComponent(source.GetType());
            copy.Enabled = source.Enabled;
            _map[source] = copy;
            _components.Add((source, copy));
        }
        to.Transform.LocalRotation = from.Transform.LocalRotation;
        to.Transform.LocalScale = from.Transform.LocalScale;
        if (from.Transform is not Ui.RectTransform) to.Transform.LocalPosition = from.Transform.LocalPosition;
        for (int i = 0; i < from.Transform.ChildCount; i++)
            CopyObject(from.Transform.GetChild(i).SceneObject).Transform.Attach(to.Transform);
        return to;
    }

    /// <summary>
    /// Objects outside the copied tree are not in the map and stay shared with the source.
    /// </summary>
    private EngineObject InCopy(EngineObject o) => _map.GetValueOrDefault(o, o);

    private object? CopyValue(object? value)
    {
        switch (value)
        {
            case null or string or MinMaxCurve { CurveMax: null }: return value;
            case EngineObject o: return InCopy(o);
            case ICopied own: return own.Copy(InCopy);
            // Must come before IList, which arrays implement too although they cannot grow by Add.
            case Array array:
                var copied = (Array)array.Clone();
                // An int[] is finished after Clone; in an array of scene objects each element
                // still points to the source tree and is replaced.
                if (NeedsCopy(array.GetType().GetElementType()!))
                    for (int i = 0; i < copied.Length; i++) copied.SetValue(CopyValue(copied.GetValue(i)), i);
                return copied;
            case IList list:
                var result = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (object? item in list) result.Add(CopyValue(item));
                return result;
        }
        Type type = value.GetType();
        if (!NeedsCopy(type)) return value;
        object clone = s_clone.Invoke(value, null)!;
        // The clone is shallow, so its fields still hold the source's references until they are
        // replaced here.
        foreach (FieldInfo field in FieldsToCopy(type)) field.SetValue(clone, CopyValue(field.GetValue(clone)));
        return clone;
    }

    /// <summary>
    /// A struct of floats needs no copy, one with a list inside does; classes other than string do.
    /// </summary>
    private static bool NeedsCopy(Type type) =>
        type != typeof(string) && !type.IsPrimitive && !type.IsEnum && (!type.IsValueType || FieldsToCopy(type).Length > 0);

    /// <summary>The fields, private and inherited ones included, whose values hold references.</summary>
    private static FieldInfo[] FieldsToCopy(Type type)
    {
        if (s_fieldsToCopy.TryGetValue(type, out FieldInfo[]? fields)) return fields;
        s_fieldsToCopy[type] = [];                      // for types that hold themselves
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<FieldInfo>();
        // Reflection does not return the private fields of base classes, so each level is asked
        // for its own.
        for (Type? t = type; t is not null; t = t.BaseType)
            found.AddRange(t.GetFields(Own).Where(static f => NeedsCopy(f.FieldType)));
        return s_fieldsToCopy[type] = [.. found];
    }
}
